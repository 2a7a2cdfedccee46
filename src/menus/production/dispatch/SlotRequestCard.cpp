/*
 * Draws one request of the board as a card: rewards, land, level, state, urgency and animation.
 * SetCardData takes the request and UpdateCardData draws everything from it, after working out the
 * state from the clock. While a party is out, a countdown runs, and at its end OnPartyBack draws
 * the card again and tells the owner. The previous state is handed to DrawAnim, so that an
 * animation plays when something has changed and not at each redraw.
 */
#include "menus/production/dispatch/SlotRequestCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotRequestCard, Component)
FIELDS(m_BigReward, m_NormalReward, ElementBG, SlotBG, LabelBG, m_Land, LvText, RequestText, StatusText,
       LockText, RemainTimeText, EmergencyRemainTimeText, EmergencyPanel, LockPanel, RefreshPanel, EndAnim,
       SelectImage, SlotAnim)
HANDLERS(OnButton)
NEEDS(m_BigReward, m_NormalReward, StatusText, RemainTimeText, EmergencyRemainTimeText, SlotAnim);

void ShowRequestRewards(const RequestMissionData& request, SlotItemCard& big, SlotItemCard& normal) {
    using namespace RequestRules;
    // An item that is not in the table hides its cell, so a request without a second reward leaves
    // no empty frame.
    auto show = [](SlotItemCard& cell, int itemID, int amount) {
        bool isKnown = static_cast<bool>(FindRowOf<DataItem_Item>(itemID));
        cell.GetObject().SetActive(isKnown);
        if (isKnown) cell.SetItem(itemID, amount);
    };
    auto& row = request.sRequestBaseData->excelData;
    // Silver together with a rune shows a general rune item with amount 0 in the big cell, in
    // place of the request's own big reward.
    if (row.reward1_type == SILVER && row.reward2_type == RUNE)
        show(big, row.reward2_rune_upgrade == FINE_RUNE ? SOME_FINE_RUNE : SOME_RUNE, 0);
    else
        show(big, request.nBigRewardID, request.nBigRewardCount);
    show(normal, request.nNormalRewardID, request.nNormalRewardAmount);
}

void ShowRequestLand(const RequestMissionData& request, const Ref<Image>& image) {
    constexpr const char* BY_ELEMENT[][2] = {{"Land_Coast", "Land_Lake"},
                                             {"Land_Mountains", "Land_Battlefield"},
                                             {"Land_Forest", "Land_Marsh"},
                                             {"Land_Plain", "Land_Castle"},
                                             {"Land_Swamp", "Land_Altar"}};
    // Clamping keeps the index inside the table: 0 is treated as 1 and 9 as 5. Element 3 in slot 4
    // gives Land_Forest, in slot 5 Land_Marsh.
    int element = std::clamp<int>(request.sRequestBaseData->excelData.elemental, 1, std::size(BY_ELEMENT));
    int other = request.nSlot % 2;  // neighbours on the board never look alike
    SetUI_ImageEnabled(image, ResManager::GetResSprite(BY_ELEMENT[element - 1][other]));
}

void SlotRequestCard::SetCardData(const Ptr<RequestMissionData>& data, bool isLock, bool isRefresh) {
    // A request without its base data counts as none, because all the drawing reads that row.
    m_RequestData = data && data->sRequestBaseData ? data : nullptr;
    m_isLock = isLock;
    GetObject().SetActive(static_cast<bool>(m_RequestData));
    if (!m_RequestData) {
        // NONE marks the card as empty, so the next request placed here is drawn as a first
        // appearance and not as a change of state.
        m_nType = State::NONE;
        return;
    }
    // The entrance plays only for an unlocked slot that has been reset and has no party sent out
    // yet.
    UpdateCardData(isRefresh && !isLock && data->nCompleteTime < 1 &&
                   UserData::sRequestMissionResetData->GetSlotReset(data->nSlot));
}

bool SlotRequestCard::IsPossibleToRefresh() const {
    // The state is tested first: an empty card is NONE, and its null m_RequestData is then never
    // touched.
    return m_nType == State::IDLE && m_RequestData->sRequestBaseData->excelData.emergency_time < 1;
}

void SlotRequestCard::UpdateCardData(bool isNew) {
    constexpr int OPENS_AT_LEVEL = 21470, OPEN_AT_FIRST = 3;
    const RequestMissionData& request = *m_RequestData;
    auto& row = request.sRequestBaseData->excelData;
    // The new state must be in place before the Draw methods run, since they read m_nType; the old
    // one is kept for DrawAnim.
    State before = std::exchange(m_nType, RequestRules::StateOf(request, GetNowGmTimeSecond()));
    ShowRequestRewards(request, *m_BigReward, *m_NormalReward);
    ShowRequestLand(request, m_Land);
    SetUI_Text(LvText, Format("Lv.{0}", request.nRequestLv));
    SetUI_Text(RequestText, row.name);
    SetUI_ImageEnabled(ElementBG, ResManager::GetResSprite(Format("i_pro_{0}", row.elemental)));
    SetUI_ActiveSelf(LockPanel, m_isLock);
    // Levels count from slot 3 in equal steps: with a step of 10, slot 5 opens at level 20.
    SetUI_Text(LockText,
               GetMsg(OPENS_AT_LEVEL, {(request.nSlot - OPEN_AT_FIRST) * Tuning("c_request_list_lv")}));
    DrawState();
    DrawUrgency();
    DrawAnim(before, isNew);
}

void SlotRequestCard::DrawState() {
    constexpr int TAKES = 21466, IS_OUT = 21467, IS_BACK = 21468, LONGEST = 3'600'000;
    struct Look {
        const char *label, *ink;
    };
    constexpr Look LOOKS[] = {
        {"request_label2", "#C3D5FF"}, {"request_label1", "#B1EFFF"}, {"request_label3", "#FFD093"}};
    // The state serves as the index, so the rows must keep the order of the states, and m_nType
    // has to be between 0 and 2 here.
    const Look& look = LOOKS[static_cast<int>(m_nType)];
    // The countdown and the label sit on the same object, so the text written below appears where
    // the countdown runs.
    Label& time = *RemainTimeText->GetObject().Get<Label>();
    SetUI_ImageEnabled(LabelBG, ResManager::GetResSprite(look.label));
    StatusText->SetColor(HexToColor(look.ink));
    time.SetColor(HexToColor(look.ink));
    SetUI_ActiveSelf(SelectImage, m_nType == State::FINISHED);
    SetUI_ActiveSelf(StatusText, m_nType != State::FINISHED);
    StatusText->SetText(GetMsg(m_nType == State::IDLE ? TAKES : IS_OUT));

    if (m_nType == State::RUNNING)
        return RemainTimeText->Until(m_RequestData->nCompleteTime, Safe([this] { OnPartyBack(); }));
    // A countdown left over from a running party has to end before the fixed text is set.
    RemainTimeText->Stop();
    int duration = std::min(m_RequestData->sRequestBaseData->excelData.time, LONGEST);
    time.SetText(m_nType == State::IDLE ? GetRemainTimeNumberStr(duration) : GetMsg(IS_BACK));
}

void SlotRequestCard::DrawUrgency() {
    // Urgency is a property of the request's row and colours the card in every state; the panels
    // for refresh and remaining time need an idle request as well.
    bool isUrgent = m_RequestData->sRequestBaseData->excelData.emergency_time > 0;
    bool waits = isUrgent && m_nType == State::IDLE;
    bool hasTime = GetRemainTime(m_RequestData->nAutoResetTime) > 0;
    SetUI_ImageEnabled(SlotBG, ResManager::GetResSprite(isUrgent ? "request_list_red" : "request_list"));
    SetUI_ActiveSelf(EmergencyPanel, isUrgent);
    // At most one of these two is shown: the remaining time until the reset is due, the refresh
    // panel from then on.
    SetUI_ActiveSelf(RefreshPanel, waits && !hasTime);
    SetUI_ActiveSelf(EmergencyRemainTimeText, waits && hasTime);
    if (waits) EmergencyRemainTimeText->Until(m_RequestData->nAutoResetTime, Safe([this] { DrawUrgency(); }));
}

/// The entrance and the start lead on to the states of rest by themselves.
void SlotRequestCard::DrawAnim(State before, bool isNew) {
    SetUI_ActiveSelf(EndAnim, m_nType == State::FINISHED);
    if (isNew) return SlotAnim->Play("UIFX_Request_new");
    if (m_nType == before) return;
    if (m_nType != State::RUNNING) return SlotAnim->Play("New State");
    // A card that first appears with its party already out goes straight to the running animation.
    // From idle to running, the start is played with its sound.
    if (before == State::NONE) return SlotAnim->Play("UIFX_Request_ing");
    AudioController::PlayEffect("REQUEST_progress");
    SlotAnim->Play("UIFX_Request_start");
}

void SlotRequestCard::OnPartyBack() {
    // Drawn before the handler is called, so the owner finds the card in its new state.
    UpdateCardData(false);
    AudioController::PlayEffect("REQUEST_progress");
    if (m_ResetHandler) m_ResetHandler();
}

void SlotRequestCard::OnButton() {
    if (m_ClickHandler) m_ClickHandler(*this);
}
