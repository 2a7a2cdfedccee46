#pragma once
#include "engine/objects/Component.h"

/// Holds the pictures of an effect level in the world, however the unit or the node above it is turned. They
/// are drawn for one who looks to the right, and mirrored when what is above looks to the left.
class FlatEffect : public Component {
public:
    void OnEnable() override { OnLateUpdate(); }
    void OnLateUpdate() override;

protected:
    bool m_Mirrors = true;  // false for what has letters in it
};
