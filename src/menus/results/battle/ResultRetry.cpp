/*
 * Fills the panel under a result with rewards, prices and the clear time, and leads on to the next
 * battle. Begin prepares the cards while the panel is hidden, and Show brings it up with the rest.
 * Retry is the common way back into the same place for the button and for RepeatLoop: after the
 * checks it goes to the team screen, asks the player or calls SendStart. A refusal ends a run
 * through RepeatLoop::Stop, while a player by hand gets a message or an offer. OnButtonNext goes
 * no further than the team screen.
 */
#include "menus/results/battle/ResultRetry.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/StageChecks.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/adventure/Progress.h"
#include "menus/results/ResultExits.h"
#include "menus/results/RewardCards.h"
#include "menus/results/battle/RepeatLoop.h"
#include "menus/results/battle/ResultLimits.h"
#include "menus/results/battle/ResultTip.h"
#include "menus/results/battle/ZiVuriPopup_BattleResult.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "net/requests/account/Mail.h"
#include "net/requests/stage/StageRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/event/GMEventData.h"
#include "state/hero/DeckData.h"
#include "state/stage/BestPlayTimeData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/item/HeldItems.h"
#include "util/item/StorageLimits.h"
#include "util/stage/StageEntry.h"
#include "util/stage/StageQueries.h"

using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(ResultRetry, Component)
FIELDS(m_rewards, RewardSlotItemPerent, SlotItem, WinReDryButton, WinNextButton, LoseRetryButton,
       WinRetryCost, WinNextCost, LoseRetryCost, m_apText, m_RecordClearTimePanel, m_NewRecordClearTime,
       m_RecordClearTimeText, m_RecordClearBestTimeText, m_limits, m_tip)
HANDLERS(OnButtonRetry, OnButtonNext) NEEDS(RewardSlotItemPerent, SlotItem, m_limits, m_tip);

// Splits into minutes, seconds and hundredths: 83456 becomes 1, 23 and 45. Negative times show as
// zero, and anything over an hour as 60, 0 and 0.
std::string ClearTimeText(int milliseconds) {
    constexpr int TIME = 22117, ONE_HOUR_TICK_TIME = 3'600'000;
    int time = std::clamp(milliseconds, 0, ONE_HOUR_TICK_TIME);
    return GetMsg(TIME, {time / 60'000, time / 1000 % 60, time % 1000 / 10});
}

// What it shows

void ResultRetry::OnEnable() {
    Listen(UtilEventManager::checkPointUpdate, &ResultRetry::OnPointsChanged);
}

void ResultRetry::Begin() {
    GetObject().SetActive(false);
    MakeRewardDatas(*screen->Outcome().lListStageResultRewardDatas);
}

void ResultRetry::MakeRewardDatas(const ListInventoryDatas& rewards) {
    auto cards = RewardCards::Of(rewards.Datas, RepeatRules::IsRunning);
    ShowCells(RewardSlotItemPerent, SlotItem, cards, RewardCards::Fill);
    SetUI_ActiveSelf(m_rewards, !cards.empty());
}

/// During a sale the usual price stands before the lower one.
static std::string PriceText(int cost, AreaModeType mode) {
    // Without a sale the pattern has no second place, so the reduced price is passed but not
    // shown.
    return Format(ApPriceEvent(mode) ? "{0:#,0} → {1:#,0}" : "{0:#,0}", cost, ApCostOf(cost, mode));
}

void ResultRetry::Show() {
    const BattleOutcome& outcome = screen->Outcome();
    // Only a victory looks for a next stage; after a defeat this stays empty, which hides the
    // button for it.
    auto next =
        outcome.IsWin() ? FindRowOf<DataStage_StageBase>(outcome.stage->excelData.next_stage) : nullptr;
    GetObject().SetActive(true);
    SetUI_ActiveSelf(WinReDryButton, outcome.IsWin());
    SetUI_ActiveSelf(LoseRetryButton, !outcome.IsWin());
    SetUI_ActiveSelf(WinNextButton, static_cast<bool>(next));
    // Both labels are filled, though only one of their buttons is visible after a given result.
    for (auto& label : {WinRetryCost, LoseRetryCost})
        SetUI_Text(label, PriceText(outcome.stage->excelData.cost, outcome.Mode()));
    if (next) SetUI_Text(WinNextCost, PriceText(next->excelData.cost, outcome.Mode()));
    DrawActionPoints();
    DrawClearTime();
    m_limits->Show(outcome);
    m_tip->Show(outcome);
}

void ResultRetry::DrawActionPoints() {
    int most = NetworkManager::MaxApAtLevel(UserData::sCharacterData->GetPlayerLevel());
    SetUI_Text(m_apText, Format("{0}/{1}", UserData::sTicketData->AP, most));
}

void ResultRetry::DrawClearTime() {
    const BattleOutcome& outcome = screen->Outcome();
    const BattleResultData& result = *outcome.sBattleResultData;
    // A friend's hero in the team makes the time not count, so the whole panel is hidden.
    bool wasHelped = std::ranges::any_of(result.aMyHeroData->aUnitDatas, [](auto& unit) {
        return unit->nFriendCSN > 0 && unit->nFriendHSN > 0;
    });
    bool isTimed = outcome.IsWin() && outcome.stage->excelData.time_record_on_off > 0 && !wasHelped;
    SetUI_ActiveSelf(m_RecordClearTimePanel, isTimed);
    if (!isTimed) return;

    Ptr<BestPlayTimeData> record = UserData::dBestPlayTimeDatas->GetData(result.nStageIndex);
    int time = result.nRecordEndTime - result.nRecordStartTime, best = record ? record->nBestPlayTime : 0;
    bool areRecordsTold = CheckGame_StageClear(Tuning("c_store_summon_open"), 0);
    SetUI_Text(m_RecordClearTimeText, ClearTimeText(time));
    SetUI_Text(m_RecordClearBestTimeText, best > 0 ? GetMsg("Result_BestTime", {ClearTimeText(best)}) : "");
    // The test is equality because a new record is expected in the stored data already: then the
    // best time is this battle's own. A best of 0 means that there is none.
    SetUI_ActiveSelf(m_NewRecordClearTime, best > 0 && time == best && areRecordsTold);
}

// Once more

static bool HasActionPoints(int cost, AreaModeType mode) {
    // Compares with the price after any sale, not with the one in the stage's row.
    return UserData::sTicketData->AP >= ApCostOf(cost, mode);
}

// The wait check belongs to the button alone; RepeatLoop and the answer to the question below call
// Retry directly.
void ResultRetry::OnButtonRetry() {
    if (!screen->CheckSceneWaitKey()) Retry();
}

void ResultRetry::Retry() {
    constexpr int GO_ON_AT_HIGHEST_LEVEL = 21941;
    BattleOutcome& outcome = screen->Outcome();
    // Comes before all checks, so that RepeatLoop does not call Retry again on its next update. It
    // stays so after a refusal, too.
    screen->waiting = ZiVuriPopup_BattleResult::Waiting::NOTHING;
    g_SelectStageInfo->nWorldMapSoundBGMSkip = 0;
    // MayEnterAgain stands last because it reads the area and has effects: it can end a run or
    // open a message.
    if (!outcome.area || ResultExits::IsNewDay() || !MayEnterAgain()) return;

    Ptr<DeckData> deck = UserData::sCharacterData->mStageDeckData->LookAt(outcome.StageIndex());
    bool hasHelper = std::ranges::any_of(deck->aSlotHero,
                                         [](auto& slot) { return slot.nFriendCSN > 0 && slot.nSlotHSN > 0; });
    bool isByHand = !RepeatRules::HasMore();
    // A team with a friend's hero has to be chosen anew, even during a run. By hand, a defeat
    // leads there as well, so that the player can change the team.
    if (hasHelper || (isByHand && !outcome.IsWin()))
        return ResultExits::ToTeam(*outcome.area, outcome.StageIndex(), outcome.RID());
    // A run has its own rules for heroes at their highest level, so only a player by hand is
    // asked, unless the setting switches that off.
    if (!isByHand || !outcome.m_bMaxHeroLevelUp ||
        g_SelectStageInfo->sRepeatWarSettingData->bNoCheckMaxHeroLevel)
        return SendStart(deck);

    auto goOn = [this] {
        // Clearing the flag keeps the second pass from asking again. Retry runs from its beginning
        // because the day, the entrance or the action points may have changed while the question
        // was open.
        screen->Outcome().m_bMaxHeroLevelUp = false;
        Retry();
    };
    Ask(this, GetMsg(GO_ON_AT_HIGHEST_LEVEL), goOn, [this] { QuickCurrentStage(); });
}

/// Otherwise a run ends, and a player is told or is offered action points.
bool ResultRetry::MayEnterAgain() {
    using enum _tagREPEATWAR_STOP_TYPE;
    const BattleOutcome& outcome = screen->Outcome();
    bool canPay = HasActionPoints(outcome.stage->excelData.cost, outcome.Mode());
    if (RepeatRules::HasMore()) {
        _tagREPEATWAR_STOP_TYPE reason = RepeatRules::StopAtTheDoor(outcome);
        if (reason == NONE && canPay) return true;
        // The reasons of the place come before a lack of action points, so if both apply the
        // former is reported.
        screen->loop->Stop({reason == NONE ? SHOTAGE_AP : reason});
        return false;
    }
    // The second check is skipped once the first has refused, and action points are offered only
    // when nothing else stands in the way.
    if (CheckMaxRuneInventory(0, 1, 1) || TellIfShut(DoorOf(*outcome.area, outcome.RID()))) return false;
    if (!canPay) NetworkManager::SendMailList(MailListFor::BUYING_AP);
    return canPay;
}

void ResultRetry::SendStart(const Ptr<DeckData>& deck) {
    const BattleOutcome& outcome = screen->Outcome();
    g_SelectStageInfo->nAreaIndex = outcome.area->excelData.area_index;
    UserData::sLastBattleData->isContinueGame = false;
    if (outcome.IsTower()) {
        const TowerStageData& tower = *UserData::sTowerStageData;
        // A tower goes upwards, so unlike elsewhere the stage just fought is not repeated: with 12
        // as the current floor, floor 13 is looked up and started.
        int floor = tower.GetCurrentFloor(outcome.area) + 1;
        int stage = DataStage_Tower_Floor::Instance()->GetNextTowerStageIndex(
            *outcome.area, tower.nTowerCurrentMonth, floor);
        g_SelectStageInfo->nStageIndex = stage;
        // Must come before the request, since it may replace the heroes in deck, which is sent
        // right after.
        RepeatRules::ChangeTowerModeDeckData(stage, floor, deck);
        NetworkManager::SendPacket_StartExploreStage(stage, floor, *deck);
    } else if (NetworkManager::SendPacket_StartExploreStage(outcome.StageIndex(), outcome.RID(), *deck) &&
               RepeatRules::HasMore()) {
        // Counted only when the request has gone out and more battles are to follow. Tower battles
        // are not counted here; StopAfter compares their floor with the target.
        g_SelectStageInfo->sRepeatWarSettingData->nRemainRepeatWarCount--;
    }
}

void ResultRetry::QuickCurrentStage() {
    Ptr<BattleOutcome> outcome = &screen->Outcome();  // leaving ends the screen
    // Only a rift is asked whether it is still open; other modes count as open here.
    Door door =
        outcome->Mode() == AreaModeType::RiftDungeon ? DoorOf(*outcome->area, outcome->RID()) : Door::OPEN;
    if (door == Door::OPEN) return ResultExits::ToTeam(*outcome->area, outcome->StageIndex(), outcome->RID());
    ResultExits::ToWorldMap();
    TellIfShut(door);
}

void ResultRetry::OnButtonNext() {
    constexpr int NO_FURTHER_STAGE = 20893;
    if (screen->CheckSceneWaitKey()) return;
    const BattleOutcome& outcome = screen->Outcome();
    const auto& stage = outcome.stage->excelData;
    g_SelectStageInfo->nWorldMapSoundBGMSkip = 0;
    // The area may be the present one or another, and the checks that follow go by its entrance
    // and mode.
    auto area = FindRowOf<DataStage_AreaBase>(stage.next_area);
    if (!area || ResultExits::IsNewDay() || TellIfShut(DoorOf(*area, outcome.RID()))) return;
    // A next stage without a row skips the question of stars and is left to the check for the last
    // stage.
    if (auto next = FindRowOf<DataStage_StageBase>(stage.next_stage); next && !IsStageOpen(*next))
        return Adventure::TellOfStarsNeeded(next->excelData.area);
    if (!HasActionPoints(stage.cost, area->eAreaModeType))
        return NetworkManager::SendMailList(MailListFor::BUYING_AP);

    // True when this stage closes the very area that next_area names. With start_stage 101 and
    // start_stage_vol 10, stage 110 gives 111 on both sides, so there is nothing further. If
    // next_area began at 111 instead, 121 would not equal 111 and the way would be open.
    bool wasLast = area->excelData.start_stage + area->excelData.start_stage_vol == stage.Index + 1;
    if (wasLast && area->eAreaModeType != AreaModeType::BossRaidDungeon)
        return UIToastMsg::ShowToolTip(GetMsg(NO_FURTHER_STAGE), 1.5f);
    ResultExits::ToTeam(*area, stage.next_stage, outcome.RID());
}
