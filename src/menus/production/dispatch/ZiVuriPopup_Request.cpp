/*
 * Shows the requests on a fixed row of cards and turns taps into packets: collect a finished
 * request, replace the offers, or open the party popup for the rest. Replies come back through the
 * handlers set in OnCreate and end in a redraw or in a result popup. Whether new requests make
 * their entrance is carried by m_hasNewRequests, which OnNewRequests sets and the next Draw uses
 * up. The cards hold the state of each request, so counts and buttons are worked out from them
 * after they have been filled.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/events/NextEvent.h"
#include "menus/production/dispatch/RequestGuide.h"
#include "menus/production/dispatch/SlotRequestCard.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "net/requests/quest/RequestMissions.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionResultData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

/// The board of requests, from which parties are sent out and welcomed back. Opened with true, it hands on to
/// the next of the popups that wait at home when it closes.
class ZiVuriPopup_Request : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    // The flag is cleared as it is read, so the entrance plays for one draw and later redraws are
    // quiet.
    void Draw() override { MakeList(std::exchange(m_hasNewRequests, false)); }
    void OnButtonGetRewardAll();
    void OnButtonRefresh();
    void OnButtonFreshEmergency();
    void OnButtonGameDesc();

    std::vector<Ref<SlotRequestCard>> m_slotCards;
    Ref<RequestGuide> m_Guide;
    Ref<Label> m_RequestCountText, m_BalloonLvText;
    Ref<Countdown> m_RefreshRemainText;
    Ref<Object> m_BalloonLvPanel, m_EmptyListPanel;
    Ref<Button> m_GetReawardAllButton;

private:
    void MakeList(bool isRefresh);
    void DrawItemInfo();
    std::vector<int> FinishedSlots() const;
    void CallbackClickItem(SlotRequestCard& card);
    void CallbackResetItem();
    void OnNewRequests();
    // The reply already carries its parameters in the form the result popup takes, so they are
    // passed on unchanged.
    void OnReward(int, const List& listParams) { ShowResult("ZiVuriPopup_RequestResult", listParams); }
    void OnRewards(int nResult, const List& listParams);
    void ShowResult(const char* popup, const List& listParams);

    bool isCheckNextPopup = false, m_hasNewRequests = false;
};

// The two fields under NEEDS are called directly when drawing; the other labels, panels and the
// button are reached only through the SetUI helpers.
COMPONENT(ZiVuriPopup_Request, MenuScene)
FIELDS(m_slotCards, m_Guide, m_RequestCountText, m_BalloonLvText, m_RefreshRemainText, m_BalloonLvPanel,
       m_EmptyListPanel, m_GetReawardAllButton)
HANDLERS(OnButtonGetRewardAll, OnButtonRefresh, OnButtonFreshEmergency, OnButtonGameDesc)
NEEDS(m_Guide, m_RefreshRemainText);

// Parties that may still be sent: with 3 open and 1 running, 2 are left.
static int FreeParties() {
    const RequestMissionDatas& board = *UserData::dRequestMissionDatas;
    return board.GetRequestMissionOpenPartyCount() - board.GetRequestMissionRunningPartyCount();
}

void ZiVuriPopup_Request::OnCreate() {
    MenuScene::OnCreate();
    for (auto& card : m_slotCards) {
        card->m_ClickHandler = Safe([this](SlotRequestCard& tapped) { CallbackClickItem(tapped); });
        card->m_ResetHandler = Safe([this] { CallbackResetItem(); });
    }
    // Sending or recalling a party brings no new offers, so these replies redraw without the
    // entrance, unlike the refresh below.
    OnReply(this, {IC_RequestMission_Start, IC_RequestMission_Cancel}, &MenuScene::Redraw);
    OnReply(this, IC_RequestMission_Refresh, &ZiVuriPopup_Request::OnNewRequests);
    OnReply(this, IC_RequestMission_GetReward, &ZiVuriPopup_Request::OnReward);
    OnReply(this, IC_RequestMission_GetRewardAll, &ZiVuriPopup_Request::OnRewards);
}

void ZiVuriPopup_Request::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    isCheckNextPopup = Param(data, 0, false);
    for (auto& [slot, request] : UserData::dRequestMissionDatas->Datas)
        request->FindBaseData();  // the language may have changed
    AudioController::PlayEffect("REQUEST_popup");
}

void ZiVuriPopup_Request::OnDisable() {
    MenuScene::OnDisable();
    // The flag is dropped before NextEvent runs, so disabling the popup again does not move on a
    // second time.
    if (std::exchange(isCheckNextPopup, false)) NextEvent();
}

// Drawing

void ZiVuriPopup_Request::MakeList(bool isRefresh) {
    const RequestMissionDatas& board = *UserData::dRequestMissionDatas;
    bool hasUrgentNews = false;
    auto next = board.Datas.begin();
    // Cards are filled in the order of the container, not by slot number. Cards left over get no
    // request, and those from GetRequestMissionOpenSlot on are locked: with 4 open slots, places 0
    // to 3 are usable.
    for (int place = 0; auto& card : m_slotCards) {
        Ptr<RequestMissionData> request;
        if (next != board.Datas.end()) {
            request = next->second;
            ++next;
        }
        card->SetCardData(request, place++ >= board.GetRequestMissionOpenSlot(), isRefresh);
        // Urgent news needs all of these: a draw for new requests, a request on the card, a time
        // limit in its row, and a slot marked as reset. m_RequestData is tested first because the
        // row is read right after it.
        hasUrgentNews |= isRefresh && card->m_RequestData &&
                         request->sRequestBaseData->excelData.emergency_time > 0 &&
                         UserData::sRequestMissionResetData->GetSlotReset(request->nSlot);
    }
    if (hasUrgentNews) AudioController::PlayEffect("REQUEST_urgent");
    // Has to follow the loop, since the button for collecting everything depends on the states the
    // cards have just taken.
    DrawItemInfo();
    m_Guide->SetBalloonScript(hasUrgentNews ? RequestGuide::URGENT : RequestGuide::ANY);
    // Cleared last, because the cards and the test above work with these marks; kept longer, they
    // would announce the same requests again.
    UserData::sRequestMissionResetData->ClearSlotReset();
}

void ZiVuriPopup_Request::DrawItemInfo() {
    constexpr int NEXT_PARTY_AT_LEVEL = 21463;
    const RequestMissionDatas& board = *UserData::dRequestMissionDatas;
    int parties = board.GetRequestMissionOpenPartyCount();
    SetUI_ActiveSelf(m_BalloonLvPanel, parties < RequestMissionData::SLOTS);
    SetUI_Text(m_BalloonLvText, GetMsg(NEXT_PARTY_AT_LEVEL, {Tuning("c_request_party_lv") * (parties - 1)}));
    // With fewer requests than open slots the board counts as bare and the counter reads 0/0,
    // whatever parties are free. Otherwise 1 of 3 parties running reads 2/3.
    bool isBare = board.Datas.Count() < board.GetRequestMissionOpenSlot();
    SetUI_ActiveSelf(m_EmptyListPanel, isBare);
    SetUI_Text(m_RequestCountText, isBare ? "0/0" : Format("{0}/{1}", FreeParties(), parties));
    SetUI_ButtonInteractable(m_GetReawardAllButton, !FinishedSlots().empty());
    m_RefreshRemainText->Until(UserData::sCharacterData->RequestRefreshCoolTime);
}

// Reads the cards rather than the store, so it is only as fresh as their last update. Locked cards
// are left out by IsReadyToCollect.
std::vector<int> ZiVuriPopup_Request::FinishedSlots() const {
    std::vector<int> slots;
    for (auto& card : m_slotCards)
        if (card->IsReadyToCollect()) slots.push_back(card->m_RequestData->nSlot);
    return slots;
}

// Called by a card whose party has just come back. The cards are not filled again; only the
// counter, the button and the guide have to follow.
void ZiVuriPopup_Request::CallbackResetItem() {
    DrawItemInfo();
    m_Guide->SetBalloonScript(RequestGuide::PARTY_IS_BACK);
}

// Taps

void ZiVuriPopup_Request::CallbackClickItem(SlotRequestCard& card) {
    constexpr int NO_FREE_PARTY = 21492;
    if (card.m_isLock || !card.m_RequestData || CheckSceneWaitKey()) return;
    // Only an offer needs a free party. Requests that are running or finished pass this test, so
    // they can be opened or collected while every party is out.
    if (card.m_nType == RequestRules::State::IDLE && FreeParties() < 1)
        return UIToastMsg::ShowToolTip(GetMsg(NO_FREE_PARTY), 2);
    if (card.IsReadyToCollect())
        return NetworkManager::SendPacket_RequestMissionGetReward(card.m_RequestData->nSlot);
    SSSceneManager::CheckPopUp("ZiVuriPopup_RequestDeck", List{&card, this});
}

void ZiVuriPopup_Request::OnButtonGetRewardAll() {
    if (auto slots = FinishedSlots(); !slots.empty() && !CheckSceneWaitKey())
        NetworkManager::SendPacket_RequestMissionGetRewardAll(slots);
}

void ZiVuriPopup_Request::OnButtonRefresh() {
    constexpr int NOTHING_TO_REPLACE = 25054, REALLY_REPLACE = 21523;
    // Checked before any price is named, so the player is not asked to pay when no unlocked card
    // can be replaced.
    if (std::ranges::none_of(m_slotCards,
                             [](auto& card) { return !card->m_isLock && card->IsPossibleToRefresh(); }))
        return UIToastMsg::ShowToolTip(GetMsg(NOTHING_TO_REPLACE), 2);
    // While the cooldown runs, the refresh costs gems and the packet's second argument is 1. Once
    // it has run out, a plain question is enough and the argument is 0.
    if (GetRemainTime(UserData::sCharacterData->RequestRefreshCoolTime) > 0)
        AskPrice(this, GetMsg(REALLY_REPLACE), {_tagITEMID::GEM, Tuning("c_request_refresh_cost")},
                 [] { NetworkManager::SendPacket_RequestMissionRefresh(0, 1); });
    else
        Ask(this, GetMsg(REALLY_REPLACE), [] { NetworkManager::SendPacket_RequestMissionRefresh(0, 0); });
}

void ZiVuriPopup_Request::OnButtonFreshEmergency() {
    // The first argument is 1 here and 0 for the ordinary refresh; there is no question and no
    // price.
    if (!CheckSceneWaitKey()) NetworkManager::SendPacket_RequestMissionRefresh(1, 0);
}

void ZiVuriPopup_Request::OnButtonGameDesc() {
    constexpr int HELP_TITLE = 40615, HELP = 40616;
    Explain(HELP_TITLE, HELP);
}

// Replies

void ZiVuriPopup_Request::OnNewRequests() {
    m_hasNewRequests = true;
    Redraw();
}

void ZiVuriPopup_Request::OnRewards(int, const List& listParams) {
    auto results = Param<Ptr<RequestMissionResultDatas>>(listParams, 0);
    if (!results || results->Datas.Count() < 1) return;
    // Several results go to the list popup whole. A single one is unpacked below for the popup
    // that OnReward also uses, so the order must match that reply: heroes, request, rewards, big
    // rewards.
    if (results->Datas.Count() > 1) return ShowResult("ZiVuriPopup_RequestResultList", listParams);
    const RequestMissionResultData& only = *results->Datas.begin()->second;
    ShowResult("ZiVuriPopup_RequestResult",
               List{only.mPrevHeroDatas, only.sCompleteRequestMissionData, only.lResultRewardInventoryDatas,
                    only.lResultBigRewardInventoryDatas});
}

/// The new requests wait with their entrance until the player looks at the board again.
void ZiVuriPopup_Request::ShowResult(const char* popup, const List& listParams) {
    SSSceneManager::CheckPopUp(popup, listParams, {}, Safe([this](SSController&) { OnNewRequests(); }));
}
