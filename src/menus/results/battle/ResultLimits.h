#pragma once
#include "engine/objects/Component.h"

class Countdown;
class Label;
struct BattleOutcome;

/// How long a special dungeon or a rift stays open, and how often the player may still enter it.
class ResultLimits : public Component {
public:
    void Show(const BattleOutcome& outcome);  // hidden after any other battle

protected:
    Ref<Countdown> m_riftTime, m_dungeonTime;  // the second counts days
    Ref<Label> m_EnterCountText;
};
