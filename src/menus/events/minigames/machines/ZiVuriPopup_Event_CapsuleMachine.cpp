/*
 * Shows what is left in each capsule machine and how far the spending of crystals has come towards
 * the next draw. MakeList works it all out from the stored record and a quest counter:
 * CapsuleRules gives each machine's remaining prizes and says whether a draw is available, and
 * each CapsuleMachine lays out its capsules and sets its own button. OnButtonGacha passes the
 * machine's clip and the request to WorkAndSend. Machines are numbered from 1 for the rules and
 * the request, but from 0 in the list.
 */
#include "data/ResManagerMessage.h"
#include "data/quest/QuestValueKey.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventQuests.h"
#include "menus/events/minigames/MiniGamePage.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "net/requests/event/EventGames.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/quest/QuestStore.h"
#include "util/event/GameRules.h"

/// One machine, with the prizes that are still under its glass.
class CapsuleMachine : public Component {
public:
    void SetData(const std::vector<const DataItem_Itemdrop::Row*>& prizes, bool hasDraw) {
        // The old capsules go first; otherwise every redraw would add to them, and prizes already
        // drawn would stay under the glass.
        for (auto& panel : m_lItemPanel) Cells::Clear(panel);
        // The panel follows from the prize's number, not its place in the list: 1 and 3 go to
        // panel 0, 2 and 4 to panel 1. So a capsule keeps its panel when others are drawn.
        for (auto* prize : prizes)
            Cells::Add(m_lItemPanel.at((prize->reward_num - 1) % 2), m_SlotItemCard, prize->reward_num,
                       [=](Object& capsule, int) {
                           capsule.FindIn<SlotItemCard>()->SetItem(prize->reward_itemidx, prize->itemcount);
                       });
        m_Empty->SetActive(prizes.empty());
        // A draw in hand is not enough: a machine that has been emptied stays locked while the
        // others can still be used.
        UtilFunction::SetUI_ButtonInteractable(m_GachaButton, hasDraw && !prizes.empty());
    }

protected:
    std::vector<Ref<Object>> m_lItemPanel;
    Ref<Object> m_SlotItemCard, m_Empty;
    Ref<Button> m_GachaButton;
};

COMPONENT(CapsuleMachine, Component)
FIELDS(m_lItemPanel, m_SlotItemCard, m_Empty, m_GachaButton) NEEDS(m_SlotItemCard, m_Empty);

/// Crystals that are spent anywhere earn draws at three machines.
class ZiVuriPopup_Event_CapsuleMachine : public MiniGamePage {
public:
    ZiVuriPopup_Event_CapsuleMachine() : MiniGamePage(_tagGMEVENT_TYPE::EVENTPAGE_CAPSULEMACHINE) {}

protected:
    void MakeList() override;
    void OnButtonGacha(int machine) {
        // The list counts from 0, so machine 1 is entry 0; the request takes the number unchanged.
        WorkAndSend(m_lCapsuleMachine.at(machine - 1)->GetObject().Get<ClipPlayer>(),
                    [=] { NetworkManager::SendPacket_CapsuleMachine(machine); });
    }

    std::vector<Ref<CapsuleMachine>> m_lCapsuleMachine;
    Ref<SlotQuestEventCard> m_DailyQuestCard;
    Ref<Slider> m_Gauge;
    Ref<Label> m_ValueText, m_RemainCountText;
};

COMPONENT(ZiVuriPopup_Event_CapsuleMachine, MiniGamePage)
FIELDS(m_lCapsuleMachine, m_DailyQuestCard, m_Gauge, m_ValueText, m_RemainCountText)
HANDLERS(OnButtonGacha) NEEDS(m_DailyQuestCard, m_ValueText, m_RemainCountText);

void ZiVuriPopup_Event_CapsuleMachine::MakeList() {
    constexpr int DRAWS_LEFT_TODAY = 72043;
    auto event = Scheduled();
    // The remaining prizes are worked out from the running event, so without one the page is left
    // as it was.
    if (!event) return;
    const CapsuleMachineData& record = *UserData::sCapsuleMachineData;
    int points =
        UserData::dOnceQuestValueDatas->GetCount(QuestValueKey(_tagQUESTCATEGORY::CRYSTAL_USE_TOTAL));
    bool hasPrizes = false;
    for (int machine = 0; auto& cell : m_lCapsuleMachine) {
        // Raised before use, so the first cell asks for machine 1.
        auto prizes = CapsuleRules::PrizesLeft(*event, record, ++machine);
        cell->SetData(prizes, CapsuleRules::HasDraw(record, points));
        // One machine with prizes is enough to keep the gauge below going.
        hasPrizes |= !prizes.empty();
    }
    EventQuests::Show(m_DailyQuestCard,
                      EventQuests::Of({CapsuleRules::DAILY_QUEST, CapsuleRules::DAILY_QUEST}));

    int each = Tuning("c_event_crystal_gacha_each"), eachDay = Tuning("c_event_crystal_gacha_turn");
    // What was spent beyond the draws already made: at 1000 a draw, 3400 points and 2 draws leave
    // 1400, which is one more draw and 400 towards the next. Once all machines are empty it shows
    // 0, as there is nothing left to save for.
    int unused = hasPrizes ? std::max(0, points - record.nTotalUseCount * each) : 0;
    UtilFunction::SetUI_SliderMaxMin(m_Gauge, static_cast<float>(each), 0, static_cast<float>(unused));
    m_ValueText->SetText(EventQuests::OutOf(unused, each));
    // Counts down: with 3 draws a day and 1 used, the message gets 2 and 3.
    m_RemainCountText->SetText(
        ResManagerMessage::GetMsg(DRAWS_LEFT_TODAY, {eachDay - record.nDailyUseCount, eachDay}));
}
