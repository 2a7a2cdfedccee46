/*
 * Lays a unit's skills out on a fixed set of cards and turns a tapped card back into its skill
 * slot. Show builds m_slots, where the index is the card and the value is the slot; marking,
 * tapping and lookup all go through it.
 */
#include "battle/hud/controls/SkillRow.h"

#include "battle/hud/controls/SkillWait.h"
#include "battle/rules/UnitOrders.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/cells/SlotSkillCard.h"

COMPONENT(SkillRow, Component) FIELDS(buttonList, tapped);

void SkillRow::OnCreate() {
    // Each handler keeps only its place and looks up the slot when tapped, so it stays right after
    // Show has dealt the cards anew.
    for (size_t place = 0; place < buttonList.size(); place++)
        buttonList[place]->slotClickHandler = Safe([this, place](auto&) {
            if (place < m_slots.size()) tapped.Raise(m_slots[place]);
        });
}

void SkillRow::Show(const PlayerBase& unit, bool hasAll) {
    m_slots.clear();
    // If slot 1 is a leader skill and hasAll is false, m_slots becomes 0, 2 and the second card
    // shows slot 2. The slot is counted on even when no card is given.
    for (int slot = 0; const UnitSkillData& skill : unit.m_lSkillData) {
        bool hasCard = hasAll || (skill.nLeaderSkill < 1 && !skill.m_bLock);
        if (hasCard && m_slots.size() < buttonList.size()) {
            ShowSkillSlot(*buttonList[m_slots.size()], unit, slot);
            m_slots.push_back(slot);
        }
        slot++;
    }
    for (size_t place = m_slots.size(); place < buttonList.size(); place++)
        buttonList[place]->GetObject().SetActive(false);
    Mark(unit.getSkillSlot(unit.m_nSelectSkillID));
}

void SkillRow::Clear() {
    m_slots.clear();
    for (auto& card : buttonList) card->GetObject().SetActive(false);
    currentButtonID = NO_SLOT;
}

void SkillRow::Mark(int slot) {
    currentButtonID = slot;
    for (size_t place = 0; place < m_slots.size(); place++)
        buttonList[place]->SetSelect(m_slots[place] == slot);
}

void SkillRow::Select(PlayerBase& unit, int slot) {
    Mark(slot);
    // Comes before the redraw, which gets only the unit and no slot.
    unit.setSkillSlot(slot);
    UnitOrders::RedrawAttackRange(unit);
}

Ref<SlotSkillCard> SkillRow::CardOf(int slot) const {
    auto found = std::ranges::find(m_slots, slot);
    return found == m_slots.end() ? nullptr : buttonList[static_cast<size_t>(found - m_slots.begin())];
}
