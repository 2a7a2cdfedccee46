/*
 * Shows the arena event in two independent parts: the current box with its gauge, button and
 * possible contents, and the milestones for fights over the whole event. MakeList fills both from
 * blocks of quests. ShowBox picks the box to show and stores its quest index, which the receive
 * button later sends.
 */
#include "data/ResManagerMessage.h"
#include "data/item/DataItem_Itemdrop.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/Cells.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/quest/QuestRewards.h"

/// A box for every five fights in the arena, four times a day, and milestones over the whole event.
class ZiVuriPopup_Event_Arena : public EventPage {
protected:
    void MakeList() override;
    void OnButtonReceive() { NetworkManager::SendPacket_QuestReward(m_nDailyQuestIndex); }

    Ref<Label> m_BoxCountText, m_ValueText, m_TotalText;
    Ref<Button> m_RecieveButton;
    std::vector<Ref<Object>> m_lArenaEnterGauge;
    Ref<SlotItemCard> m_RandomRewardItem;  // the template
    Ref<RewardTrack> m_Track;

private:
    void ShowBox(const EventQuests::Quests& boxes);

    int m_nDailyQuestIndex = 0;
};

COMPONENT(ZiVuriPopup_Event_Arena, EventPage)
FIELDS(m_BoxCountText, m_ValueText, m_TotalText, m_RecieveButton, m_lArenaEnterGauge, m_RandomRewardItem,
       m_Track)
HANDLERS(OnButtonReceive) NEEDS(m_BoxCountText, m_ValueText, m_TotalText, m_RandomRewardItem, m_Track);

void ZiVuriPopup_Event_Arena::MakeList() {
    // ShowBox steps back from the end of the list, so it must not get an empty one. Without boxes
    // that part of the page is left as it is.
    if (auto boxes = EventQuests::Of(EventBlocks::ARENA_BOXES); !boxes.empty()) ShowBox(boxes);
    auto [fights, most] = EventQuests::ShowMilestones(*m_Track, EventQuests::Of(EventBlocks::ARENA_FIGHTS));
    m_TotalText->SetText(Format("<color=#ffe682>{0}</color>/{1}", fights, most));
}

void ZiVuriPopup_Event_Arena::ShowBox(const EventQuests::Quests& boxes) {
    constexpr int FIGHTS_FOR_A_BOX = 5, FIGHTS = 72030;
    auto unopened = std::ranges::find_if_not(boxes, EventQuests::IsClaimed);
    // When every box is claimed, the search ends at boxes.end(), and the last box is shown
    // instead.
    const auto& box = **std::min(unopened, boxes.end() - 1);
    m_nDailyQuestIndex = box.excelData.index;

    bool isFull = ProgressOf(box) >= box.excelData.require;
    // A full box needs its own case, as 15 % 5 would light nothing. With 12 fights and a box that
    // requires 15, two lights are on; at 15 all five are.
    int pips = isFull ? FIGHTS_FOR_A_BOX : ProgressOf(box) % FIGHTS_FOR_A_BOX;
    std::string count = Format(isFull ? "<color=#ffe682>{0}</color>" : "<color=#f54b69>{0}</color>", pips);
    m_ValueText->SetText(ResManagerMessage::GetMsg(FIGHTS, {count, FIGHTS_FOR_A_BOX}));
    for (int pip = 0; auto& light : m_lArenaEnterGauge) light->SetActive(pip++ < pips);
    // The distance to the first unclaimed box is the number of boxes claimed before it.
    m_BoxCountText->SetText(
        EventQuests::OutOf(static_cast<int>(unopened - boxes.begin()), static_cast<int>(boxes.size())));
    // The second test keeps the button off once all boxes are claimed, when the last one is still
    // shown as full.
    UtilFunction::SetUI_ButtonInteractable(m_RecieveButton, isFull && unopened != boxes.end());

    ShowCells(m_RandomRewardItem->GetObject().Parent(), m_RandomRewardItem,
              DataItem_Itemdrop::Instance()->GetResources(box.excelData.reward_group),
              [](SlotItemCard& card, auto& drop) {
                  card.SetItem(drop->excelData.reward_itemidx, drop->excelData.itemcount);
              });
}
