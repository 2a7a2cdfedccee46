#pragma once
#include "engine/objects/Component.h"

class Label;
class Slider;
class SlotItemCard;

/// The lobby's bar of the week's stars, in steps of ten, with the reward at its end.
class ArenaStarBar : public Component {
public:
    void Update_Starreward();
    /// A star flies from there into the bar, which counts the new ones only when it has arrived.
    void FlyStarFrom(const Ref<Object>& row, int stars);

    void OnDisable() override;

protected:
    Ref<Slider> m_gauge;
    Ref<Label> m_count, m_streak;
    Ref<SlotItemCard> m_reward;
    Ref<Object> m_star, m_target;
    float m_riseSeconds = 0.6f, m_flySeconds = 0.7f, m_fadeSeconds = 0.3f;

private:
    void DrawStreak();
    Routine Corutine_MoveAreanStar(Ref<Object> row);

    int m_flyingStars = 0;
};
