#pragma once
#include "battle/field/PlayerBase.h"

class CanvasGroup;
class Image;
class Label;

/// One portrait of the turn-order bar. Its motions take game time.
class SlotHeroTurn : public Component {
public:
    static constexpr float MOVE_SECONDS = 0.7f, DEATH_SECONDS = 0.4f, SCALE_UP_SECONDS = 0.15f;

    void UpdateHero(const Ref<PlayerBase>& playerBase);
    bool IsDead() const { return !m_playerBase || m_playerBase->bDead; }

    /// `marker` stands where, and is as large as, the portrait of that turn.
    void AddSlotHero(const Object& marker, int nTurn);
    void MoveSlotHero(const Object& marker, int nTurn);
    void RemoveSlotHero();  // slides out, and is gone
    void PlayDeathEffect();
    void PlayScaleUpEffect();

    Ref<PlayerBase> m_playerBase;

protected:
    Ref<Image> m_turnSlotHero, m_turnSlotOutline, m_flash;
    Ref<Label> m_turnText;
    Ref<CanvasGroup> m_group;
    float m_SlotMoveX = 56;

private:
    /// From how it is now; in place of any other motion.
    void Go(glm::vec3 place, float scale, float alpha, float seconds, bool ends = false);
};
