/*
 * Draws prizes for tickets from a pool that holds a set number of each, turn by turn. MakeList
 * works out all that is shown from the stored record and the tickets, and leaves in
 * m_nRemainGachaCount how many draws can be made at once; both draw buttons go by that number, so
 * it must have run before they are of use. The next turn is asked for by the button, after a
 * question, or by MakeList itself when the pool has run out.
 */
#include "menus/events/minigames/machines/ZiVuriPopup_Event_LuckMachine.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/WhenFree.h"
#include "net/requests/event/EventGames.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "ui/popups/Ask.h"
#include "util/event/GameRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Event_LuckMachine, MiniGamePage)
FIELDS(m_FlowText, m_TotalRewardText, m_NextButton, m_GachaButton1, m_GachaButton10, m_lSlotItemCard,
       m_lGachaCountText, m_lGone, m_Machine)
HANDLERS(OnButtonGacha1, OnButtonGacha10, OnButtonNextFlow, OnButtonRewardInfo)
NEEDS(m_FlowText, m_TotalRewardText, m_Machine);

std::string ZiVuriPopup_Event_LuckMachine::TurnText(int turn) {
    constexpr int TURN = 21078;
    return GetMsg(TURN, {turn});
}

void ZiVuriPopup_Event_LuckMachine::MakeList() {
    constexpr int PRIZES_LEFT = 21079;
    int flow = UserData::sEventGachaData->nFlow;
    LuckPool pool = LuckPool::Of(*UserData::sEventGachaData);
    ShowTickets();
    // A machine that has not begun has flow 0 and is shown as turn 1.
    m_FlowText->SetText(TurnText(std::max(flow, 1)));
    m_TotalRewardText->SetText(GetMsg(PRIZES_LEFT, {pool.left, pool.total}));
    for (auto [prize, left] : pool.slots) {
        // Slots count from 1, and the same index serves all three lists, so each needs an entry
        // for every slot of the pool; at() throws otherwise.
        int place = prize->item_slot - 1;
        m_lSlotItemCard.at(place)->SetItem(prize->reward_itemidx, prize->reward_count);
        m_lGachaCountText.at(place)->SetText(
            Format("<color=#ffe682>{0}</color>/{1}", left, prize->reward_amount));
        m_lGone.at(place)->SetActive(left == 0);
    }

    // The smallest of the three decides: 7 prizes left and 4 tickets allow 4 draws, unless
    // MOST_AT_ONCE is lower still.
    m_nRemainGachaCount = std::min({pool.left, Tickets(), LuckPool::MOST_AT_ONCE});
    ShowDrawCount(m_GachaButton1, 1);
    ShowDrawCount(m_GachaButton10, m_nRemainGachaCount);
    SetUI_ButtonInteractable(m_GachaButton1, m_nRemainGachaCount > 0);
    SetUI_ButtonInteractable(m_GachaButton10, m_nRemainGachaCount > 1);
    // From two draws on only, since with one left it would do the same as the single button.
    SetUI_ActiveSelf(m_GachaButton10, m_nRemainGachaCount > 1);
    SetUI_ButtonInteractable(m_NextButton, pool.AllowsNextTurn(flow));

    // The test of the total keeps a turn without any prizes from passing for one that has been
    // drawn empty.
    bool isEmptied = flow >= 1 && pool.total > 0 && pool.left == 0 && Scheduled();
    // The page may be redrawn while the record still stands at the emptied turn. The exchange
    // remembers that turn, so the first redraw at flow 2 sends the request and the next ones do
    // not. It runs only when the turn is emptied, because of the &&.
    if (isEmptied && std::exchange(m_emptiedFlow, flow) != flow) SendNextFlow();
}

void ZiVuriPopup_Event_LuckMachine::ShowDrawCount(const Ref<Button>& button, int count) {
    constexpr int DRAW_SO_MANY = 21076;
    SetUI_ButtonText(button, GetMsg(DRAW_SO_MANY, {count}));
}

void ZiVuriPopup_Event_LuckMachine::OnButtonGacha1() {
    if (m_nRemainGachaCount > 0) DrawPrizes(1);
}

void ZiVuriPopup_Event_LuckMachine::OnButtonGacha10() {
    if (m_nRemainGachaCount > 1) DrawPrizes(m_nRemainGachaCount);
}

void ZiVuriPopup_Event_LuckMachine::DrawPrizes(int count) {
    WorkAndSend(m_Machine, [this, count] { NetworkManager::SendPacket_EventGacha(count, eGMEventType); });
}

void ZiVuriPopup_Event_LuckMachine::OnButtonNextFlow() {
    constexpr int REALLY_GO_ON = 21083;
    // Only the button asks first; the step taken by MakeList goes straight to SendNextFlow, as the
    // pool is empty by then.
    Ask(this, GetMsg(REALLY_GO_ON), [this] { SendNextFlow(); });
}

void ZiVuriPopup_Event_LuckMachine::SendNextFlow() {
    NetworkManager::SendWhenFree(*this, [this] { NetworkManager::SendPacket_EventGachaNext(eGMEventType); });
}

void ZiVuriPopup_Event_LuckMachine::OnButtonRewardInfo() {
    SSSceneManager::PopUp("ZiVuriPopup_LuckMachineReward");
}
