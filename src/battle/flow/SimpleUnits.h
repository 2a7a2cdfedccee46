#pragma once
#include "battle/field/PlayerBase.h"

// Units that a template may name in place of a PlayerBase. The battle neither walks nor plays them.

/// Does nothing by itself.
class EnemyPlayer : public PlayerBase {};

/// Walks its way, and then ends its turn.
class UserPlayer : public PlayerBase {
public:
    void OnUpdate() override;
};
