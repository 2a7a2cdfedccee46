/*
 * Plays the outcome of a single party as a timed sequence. OnSet gathers the four parameters into
 * one result and hands it to the Reveal coroutine, which fills the card, then shows the reward
 * panel, then the hint. That hint is also the state that OnTouch reads. A reply to an item sale
 * goes straight on to the card and leaves the sequence alone.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "menus/production/dispatch/SlotRequestResultCard.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/RewardDetails.h"
#include "net/wire/PacketProtocol.h"
#include "state/quest/RequestMissionResultData.h"

/// The homecoming of one party. Opened with List{HeroDatas as they left, RequestMissionData, its rewards, its
/// big rewards}; the last two are ListInventoryDatas.
class ZiVuriPopup_RequestResult : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void OnTouch() {
        // Taps count for nothing until Reveal has switched the hint on, 0.7 + 0.45 = 1.15 seconds
        // after it began.
        if (m_GoOnHint->ActiveSelf()) Close();
    }

    Ref<SlotRequestResultCard> Result_Panel;
    Ref<Object> Reward_Panel, m_GoOnHint;

private:
    Routine Reveal(Ptr<RequestMissionResultData> result);
    void OnItemSold() { Result_Panel->RewardItemUpdate(); }
};

COMPONENT(ZiVuriPopup_RequestResult, MenuScene)
FIELDS(Result_Panel, Reward_Panel, m_GoOnHint)
HANDLERS(OnTouch) NEEDS(Result_Panel, Reward_Panel, m_GoOnHint);

void ZiVuriPopup_RequestResult::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_ItemSell, &ZiVuriPopup_RequestResult::OnItemSold);
}

void ZiVuriPopup_RequestResult::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto result = New<RequestMissionResultData>();
    result->mPrevHeroDatas = Param(data, 0, result->mPrevHeroDatas);
    result->sCompleteRequestMissionData = Param(data, 1, result->sCompleteRequestMissionData);
    result->lResultRewardInventoryDatas = Param(data, 2, result->lResultRewardInventoryDatas);
    result->lResultBigRewardInventoryDatas = Param(data, 3, result->lResultBigRewardInventoryDatas);
    // Without this a second OnSet would leave two sequences switching the same panels.
    StopAllRoutines();
    StartRoutine(Reveal(result));
}

Routine ZiVuriPopup_RequestResult::Reveal(Ptr<RequestMissionResultData> result) {
    m_GoOnHint->SetActive(false);
    Reward_Panel->SetActive(false);
    AudioController::PlayEffect("REQUEST_result");
    Result_Panel->SetCardData(result);
    Result_Panel->UpdateUI();
    CheerRequestResult(Result_Panel->GetBigSuccess());
    co_await Seconds(0.7f);
    Reward_Panel->SetActive(true);
    co_await Seconds(0.45f);
    m_GoOnHint->SetActive(true);

    // This is a copy, so appending the plain rewards leaves the result's own list of big rewards
    // as it was. Big rewards come first in it.
    auto rewards = result->lResultBigRewardInventoryDatas->Datas;
    std::ranges::copy(result->lResultRewardInventoryDatas->Datas, std::back_inserter(rewards));
    for (const Ptr<InventoryData>& reward : rewards) {
        // Other rewards cost no time: one rune among five rewards means a single quarter second.
        if (!reward->Is(_tagITEMTYPE::RUNE)) continue;
        ShowRewardDetail(*reward, false);
        co_await Seconds(0.25f);
    }
}
