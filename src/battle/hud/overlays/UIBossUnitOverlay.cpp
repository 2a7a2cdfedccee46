/*
 * Fills a boss's skill cards from its skills on each draw, and marks the card of the one it
 * announces.
 */
#include "battle/hud/overlays/UIBossUnitOverlay.h"

#include "battle/hud/controls/SkillWait.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/cells/SlotSkillCard.h"

COMPONENT(UIBossUnitOverlay, UnitPanel) FIELDS(m_aBossUnitSkill, m_headupScale);

void UIBossUnitOverlay::Draw() {
    UnitPanel::Draw();
    updateSkill();
}

void UIBossUnitOverlay::updateSkill() {
    for (int slot = 0; auto& card : m_aBossUnitSkill) {
        if (slot < std::ssize(unit->m_lSkillData))
            ShowSkillSlot(*card, *unit, slot);
        else
            card->GetObject().SetActive(false);
        slot++;
    }
}

void UIBossUnitOverlay::SetHeadUpSkillSlot(int nSlotIdx) {
    constexpr int COMES_NEXT = 1, RESTS = -1;
    bool announces = nSlotIdx >= 0 && nSlotIdx < std::ssize(m_aBossUnitSkill);
    // The loop below reads skillShowData from the cards, so they are brought up to date first.
    updateSkill();
    for (int slot = 0; auto& card : m_aBossUnitSkill) {
        bool isNext = slot++ == nSlotIdx;
        auto skill = card->skillShowData ? card->skillShowData->skillData : nullptr;
        bool isMarked = announces && skill && skill->excelData.is_passive != 1;
        // With slot 1 announced, that card gets 1 and the larger scale, the other active skills
        // -1, passive or empty cards 0; with -1 all return to 0 and scale 1.
        card->SetBossRaidSkillState(!isMarked ? 0 : isNext ? COMES_NEXT : RESTS);
        card->GetObject().SetScale(glm::vec3(isNext ? m_headupScale : 1));
    }
}
