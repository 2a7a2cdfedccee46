/*
 * Lays out the dice game's track and moves the figure along it. Show builds the slots of a lap and
 * the links between jump slots, then puts the figure down. WalkTo and LeapTo both move through
 * Hop, which ends in StandOn, where m_nMoveSlot, the position and the facing are set together. The
 * track winds to and fro in rows of ten, and PlaceOf turns a slot's number into its position.
 */
#include "menus/events/minigames/dice/DiceBoard.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/events/DataItem_event_Marble.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "util/event/GameRules.h"

using namespace UtilFunction;
using enum DataItem_event_Marble::eMarbleSlotType;

class SlotMarbleCard : public Component {
public:
    void SetCardData(const DataItem_event_Marble::Row& slot) {
        auto type = static_cast<DataItem_event_Marble::eMarbleSlotType>(slot.Slot_type);
        SetUI_TextNumber(m_SlotNumberText, slot.Slot_number);
        SetUI_ActiveSelf(m_SlotNumberText, type != StartSlot && type != FinishSlot);
        // Slot_type is the index into m_lSlots, so the order of that list has to match the types.
        for (int look = 0; auto& object : m_lSlots) object->SetActive(look++ == slot.Slot_type);

        // Other types show no reward even if their row names one, and neither does an item without
        // a row.
        bool showsReward =
            (type == NormalSlot || type == JumpDestSlot) && RowOf<DataItem_Item>(slot.Reward_item);
        SetUI_ActiveSelf(m_RewardItemIcon, showsReward);
        SetUI_ActiveSelf(m_RewardItemAmount, showsReward);
        if (showsReward) ShowItemIcon(m_RewardItemIcon, slot.Reward_item);
        SetUI_TextNumber(m_RewardItemAmount, slot.Reward_amount);
    }

    void SetJumpArrowAngle(float nAngle) { m_JumpArrow->SetAngle(nAngle); }

protected:
    Ref<Label> m_SlotNumberText, m_RewardItemAmount;
    Ref<Image> m_RewardItemIcon;
    std::vector<Ref<Object>> m_lSlots;  // a look for each type
    Ref<Object> m_JumpArrow;
};

COMPONENT(SlotMarbleCard, Component)
FIELDS(m_SlotNumberText, m_RewardItemAmount, m_RewardItemIcon, m_lSlots, m_JumpArrow) NEEDS(m_JumpArrow);
COMPONENT(DiceBoard, Component)
FIELDS(m_SlotMarbleCard, m_Link, m_Character, m_Figure, m_pitch)
NEEDS(m_SlotMarbleCard, m_Link, m_Character, m_Figure);

static constexpr int SLOTS_IN_A_ROW = 10;

static bool IsWalkedLeftwards(int slot) {
    // Slots 1 to 10 run to the right, 11 to 20 to the left, 21 to 30 to the right again. Slot 0
    // gives -1 / 10, which is 0 in whole numbers, and so looks right.
    return (slot - 1) / SLOTS_IN_A_ROW % 2 == 1;
}

glm::vec3 DiceBoard::PlaceOf(int slot) const {
    // The start lies outside the rows of ten, one step before slot 1.
    if (slot == 0) return {0, 0, 0};
    int along = (slot - 1) % SLOTS_IN_A_ROW;
    // Columns go from 1 to 10. Slot 10 is at column 10 of row 0 and slot 11 right next to it at
    // column 10 of row 1; slot 20 is back at column 1.
    glm::vec2 field(IsWalkedLeftwards(slot) ? SLOTS_IN_A_ROW - along : along + 1,
                    (slot - 1) / SLOTS_IN_A_ROW);
    return {field * m_pitch, 0};
}

void DiceBoard::Show(int lap, int slot) {
    Ref<Object> slots = m_SlotMarbleCard->GetObject().Parent(), links = m_Link->Parent();
    // Show can be called again for another lap, so what the last one built is removed first.
    Cells::Clear(slots, m_SlotMarbleCard);
    Cells::Clear(links, m_Link);
    for (int number = 0; number <= DiceRules::FINISH; ++number) {
        auto row = DataItem_event_Marble::Instance()->GetResource(lap, number);
        // A lap need not have a row for every number; gaps are left empty.
        if (!row) continue;
        // Move_slot is where a jump from this slot leads.
        glm::vec3 from = PlaceOf(number), to = PlaceOf(row->excelData.Move_slot);
        Cells::Add(slots, m_SlotMarbleCard, number, [&](Object& cell, int) {
            cell.SetPosition(from);
            cell.Get<SlotMarbleCard>()->SetCardData(row->excelData);
            cell.Get<SlotMarbleCard>()->SetJumpArrowAngle(AngleToXY(from, to));
        });
        if (row->excelData.Slot_type != static_cast<int>(JumpStartSlot)) continue;
        Cells::Add(links, m_Link, number, [&](Object& link, int) {
            // The link is stretched to the distance between both slots, keeps its thickness, and
            // is centred halfway and turned along the line.
            link.SetSize({glm::distance(from, to), link.Size().y});
            link.SetPosition((from + to) / 2.f);
            link.SetAngle(AngleToXY(from, to));
        });
    }
    // A slot outside of the track is brought to its nearest end.
    StandOn(std::clamp(slot, 0, DiceRules::FINISH));
}

Routine DiceBoard::WalkTo(int slot) {
    m_Figure->Play("run");
    // Goes forwards only: with the figure at the slot or past it, no step is made. StandOn at the
    // end of each hop raises m_nMoveSlot, which brings the loop to its end.
    while (m_nMoveSlot < slot) {
        AudioController::PlayEffect("Footstep");
        co_await Hop(m_nMoveSlot + 1, 0.2f, 18);
    }
    AudioController::PlayEffect("Footstep_Stop");
    m_Figure->Play("stand");
}

Routine DiceBoard::LeapTo(int slot) {
    // Unlike a walk this goes straight to the target, forwards or back, in one higher and longer
    // hop.
    return Hop(std::clamp(slot, 0, DiceRules::FINISH), 0.5f, 70);
}

Routine DiceBoard::Hop(int slot, float seconds, float height) {
    auto fly = [this, from = PlaceOf(m_nMoveSlot), to = PlaceOf(slot), height](float share) {
        // A parabola over the straight way: 0 at both ends and the full height in the middle. For
        // a height of 18 a share of 0.25 gives 4 * 18 * 0.25 * 0.75 = 13.5, and 0.5 gives 18.
        m_Character->SetPosition(glm::mix(from, to, share) +
                                 glm::vec3(0, 4 * height * share * (1 - share), 0));
    };
    co_await Animate(0, seconds, fly);
    // The new slot counts only after the landing; until then m_nMoveSlot is the one the hop began
    // from.
    StandOn(slot);
}

void DiceBoard::StandOn(int slot) {
    m_nMoveSlot = slot;
    m_Character->SetPosition(PlaceOf(slot));
    // The figure faces the way its row is walked, so it turns round on reaching slot 11.
    m_Figure->SetLooksLeft(IsWalkedLeftwards(slot));
}
