#pragma once
#include "battle/field/PlayerBase.h"

/// Carries out, frame by frame, what units were told: it walks them, passes their turns, asks the AI for
/// those that it plays, and takes the dead away. On the object of the `PlayerManager`.
class UnitActions : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Step(PlayerBase& unit);
    void OnActionChanged(Ref<PlayerBase> unit, ACT before);
    void DrawBossRaidTargetRange();

    void Walk(PlayerBase& unit);
    void Stride(PlayerBase& unit, glm::vec3 way);
    Routine MoveWithinDuration(Ref<PlayerBase> unit, glm::vec3 end, float duration);

    // Only the unit whose turn it is ever walks.
    bool m_bFlyMoveControl = false;  // it has begun to land
    Ptr<RunningRoutine> m_glide;
};
