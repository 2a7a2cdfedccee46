/*
 * Moves and fades one portrait of the turn bar. Adding, moving, removing and enlarging all pass
 * through Go, which stops the motion under way and starts from the present position, size and
 * opacity, so a new order can come at any time without a leap. The death effect runs its own
 * animation and replaces any other motion as well.
 */
#include "battle/hud/panels/SlotHeroTurn.h"

#include "battle/hud/HudHelpers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(SlotHeroTurn, Component)
FIELDS(m_turnSlotHero, m_turnSlotOutline, m_flash, m_turnText, m_group, m_SlotMoveX)
NEEDS(m_turnSlotHero, m_turnSlotOutline, m_flash, m_turnText, m_group);

void SlotHeroTurn::UpdateHero(const Ref<PlayerBase>& playerBase) {
    m_playerBase = playerBase;
    ShowFace(*playerBase, m_turnSlotHero);
    m_turnSlotOutline->SetSprite(playerBase->m_bPlayerTeam ? "be_turn_slot_a" : "be_turn_slot_e");
}

void SlotHeroTurn::Go(glm::vec3 place, float scale, float alpha, float seconds, bool ends) {
    Object& object = GetObject();
    auto show = [=, this, &object, from = object.Position(), firstScale = object.Scale().x,
                 firstAlpha = m_group->Alpha()](float time) {
        // Fast at first and slow at the end: at half the time 0.875 of the way is done.
        float share = 1 - (1 - time) * (1 - time) * (1 - time);
        object.SetPosition(glm::mix(from, place, share));
        object.SetScale(glm::vec3(std::lerp(firstScale, scale, share)));
        m_group->SetAlpha(std::lerp(firstAlpha, alpha, share));
        if (ends && time == 1) object.Destroy();
    };
    StopAllRoutines();
    StartRoutine(UtilFunction::Animate(0, object.ActiveInScene() ? seconds : 0, show));
    // An object that is not active in the scene goes to its end state at once; with `ends` set it
    // is destroyed here.
    if (!object.ActiveInScene()) show(1);
}

// It starts invisible and m_SlotMoveX to the side of its marker, then slides in. It is activated
// first, since Go would skip the motion of an inactive object.
void SlotHeroTurn::AddSlotHero(const Object& marker, int nTurn) {
    GetObject().SetActive(true);
    GetObject().SetPosition(marker.Position() + glm::vec3(m_SlotMoveX, 0, 0));
    GetObject().SetScale(marker.Scale());
    m_group->SetAlpha(0);
    MoveSlotHero(marker, nTurn);
}

void SlotHeroTurn::MoveSlotHero(const Object& marker, int nTurn) {
    m_turnText->SetText(std::to_string(nTurn));
    // Aiming at the marker's own size also undoes an earlier PlayScaleUpEffect.
    Go(marker.Position(), marker.Scale().x, 1, MOVE_SECONDS);
}

void SlotHeroTurn::RemoveSlotHero() {
    GetObject().SetFirst();
    Go(GetObject().Position() - glm::vec3(m_SlotMoveX, 0, 0), GetObject().Scale().x, 0, MOVE_SECONDS, true);
}

void SlotHeroTurn::PlayDeathEffect() {
    StopAllRoutines();
    m_flash->GetObject().SetActive(true);
    StartRoutine(UtilFunction::Animate(0, DEATH_SECONDS, [this](float time) {
        // The flash goes from white to red while the portrait fades, slowly at first: at half the
        // time its opacity is still 0.75.
        m_flash->SetColor({1, 1 - time, 1 - time, 0.8f});
        m_group->SetAlpha(1 - time * time);
    }));
}

void SlotHeroTurn::PlayScaleUpEffect() {
    GetObject().SetLast();
    Go(GetObject().Position(), GetObject().Scale().x * 1.2f, 1, SCALE_UP_SECONDS);
}
