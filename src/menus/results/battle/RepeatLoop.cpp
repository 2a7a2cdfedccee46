/*
 * Acts for the player during a run by polling screen->waiting on each update: it draws the retry
 * buttons, closes the level-up panel or decides about the next battle. The last case asks
 * RepeatRules::StopAfter first. A reason ends the run through Stop; otherwise a timer grows until
 * ResultRetry::Retry is called. Retry and Stop both set waiting to NOTHING, which halts the
 * polling. The repeat button is drawn from the same state, and its click opens the settings with
 * which a run begins or is changed.
 */
#include "menus/results/battle/RepeatLoop.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/results/ResultExits.h"
#include "menus/results/battle/ResultLevelUp.h"
#include "menus/results/battle/ResultRetry.h"
#include "menus/results/battle/ZiVuriPopup_BattleResult.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/stage/StageQueries.h"

using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(RepeatLoop, Component)
FIELDS(m_sRepeatBtn, m_sRepeatAlphaEffect, m_sRepeatDisibleIcon, m_sRepeatText) HANDLERS(OnRepeatWarClick);

static constexpr char RUN_SETTINGS[] = "ZiVuriPopup_AutoWarSetting";

void RepeatLoop::Begin() {
    // Elsewhere the timer is only added to or read, so a countdown starts from zero only after
    // Begin.
    m_nAutoWarRepeatRetryUIDelayTime = 0;
    UpdateRepeatBtn();
}

void RepeatLoop::OnUpdate() {
    using enum ZiVuriPopup_BattleResult::Waiting;
    // While the settings popup is open nothing moves, and the timer keeps the value it has
    // reached.
    if (screen->waiting == NOTHING || !RepeatRules::IsRunning() ||
        SSSceneManager::IsSceneActive(RUN_SETTINGS))
        return;
    // Other values of waiting fall through to the countdown, which needs an area because StopAfter
    // ends by reading it.
    if (screen->waiting == TEAM)
        screen->OnButtonRetryDrawUI();
    else if (screen->waiting == LEVEL_UP)
        screen->levelUp->OnButtonLevelUp();
    else if (screen->Outcome().area)
        DecideAndCountDown();
}

void RepeatLoop::DecideAndCountDown() {
    constexpr float COUNTDOWN = 3.5f, WITHOUT_COUNTDOWN = 1;
    // The rules are asked anew on each update, so a change during the countdown, such as a full
    // rune storage, still ends the run.
    if (auto stop = RepeatRules::StopAfter(screen->Outcome()); stop.reason != _tagREPEATWAR_STOP_TYPE::NONE)
        return Stop(stop);
    // In the last battle of a run IsRunning still holds but HasMore does not; the label then shows
    // plain progress and the wait is 1 second instead of 3.5.
    bool isCounted = RepeatRules::HasMore();
    UpdateRepeatBtn(isCounted);
    m_nAutoWarRepeatRetryUIDelayTime += Clock::Delta();
    // The label counts from 3 and shows 0 from the third second on, so the zero stays visible
    // before the battle starts. While a packet is being sent the timer runs on past its limit, and
    // Retry follows on the first update after that.
    if (m_nAutoWarRepeatRetryUIDelayTime > (isCounted ? COUNTDOWN : WITHOUT_COUNTDOWN) &&
        !NetworkManager::GetSendingPacket())
        screen->retry->Retry();
}

void RepeatLoop::Stop(const RepeatRules::Stop& stop) {
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP, true, stop.reason, stop.nParam,
                                             stop.nParam2);
    // Without this the next update would find the same reason and stop the run again.
    screen->waiting = ZiVuriPopup_BattleResult::Waiting::NOTHING;
    screen->SetTowerModeValidTouch();
    // Drawn last, because the button's look depends on the run's status changed above.
    UpdateRepeatBtn();
}

void RepeatLoop::UpdateRepeatBtn(bool isCountingDown) {
    constexpr int REPEAT = 21272, CLIMB = 22416;
    const BattleOutcome& outcome = screen->Outcome();
    bool isRunning = RepeatRules::IsRunning();
    bool isOffered = outcome.area && checkRepeatWarMode(outcome.area) &&
                     IsStageCleared(Tuning("c_button_repeat_battle_open"));
    // A running run shows the button even before the retry buttons are drawn; otherwise it waits
    // for them.
    SetUI_ActiveSelf(m_sRepeatBtn, isOffered && (isRunning || screen->m_bDrawRetryUI));
    if (!isOffered) return;
    // The icon only marks the button as unavailable. A click still arrives, and OnRepeatWarClick
    // uses the same WhyNotRepeated to tell the reason.
    SetUI_ActiveSelf(m_sRepeatDisibleIcon, WhyNotRepeated() != 0);
    SetUI_ActiveSelf(m_sRepeatAlphaEffect, isRunning);
    SetUI_Text(m_sRepeatText,
               isRunning ? ProgressText(isCountingDown) : GetMsg(outcome.IsTower() ? CLIMB : REPEAT));
}

// In a tower the text names floors: after floor 12 the countdown announces 13. Elsewhere it names
// battles: with nSaveAutoCount 10 and 7 remaining, 3 are played, and the countdown announces
// battle 4 with 7 left.
std::string RepeatLoop::ProgressText(bool isCountingDown) const {
    constexpr int BATTLE = 21290, BATTLE_IN = 21291, FLOOR_IN = 22432, FLOOR = 22433, COUNT_FROM = 3;
    int seconds = std::max(0, COUNT_FROM - ToInt(m_nAutoWarRepeatRetryUIDelayTime));
    if (auto row = screen->Outcome().Floor())
        return isCountingDown ? GetMsg(FLOOR_IN, {seconds, row->excelData.floor + 1})
                              : GetMsg(FLOOR, {row->excelData.floor});
    const AutoWarSettingData& run = *g_SelectStageInfo->sRepeatWarSettingData;
    int left = run.nRemainRepeatWarCount, played = run.nSaveAutoCount - left;
    return isCountingDown ? GetMsg(BATTLE_IN, {played + 1, seconds, left}) : GetMsg(BATTLE, {played, left});
}

// A tower floor must lie below the best floor of its difficulty unless a run is on: with a best of
// 20, floor 19 passes and floor 20 gives NEEDS_A_WIN. Explore stages need a grade of three stars,
// and other modes need just a grade on record.
int RepeatLoop::WhyNotRepeated() const {
    constexpr int NEEDS_A_WIN = 21447, NEEDS_ALL_STARS = 21292, ALL_STARS = 3;
    const BattleOutcome& outcome = screen->Outcome();
    if (outcome.IsTower()) {
        const TowerStageData& tower = *UserData::sTowerStageData;
        int best =
            outcome.area->excelData.difficulty != 0 ? tower.nTowerHardBestFloor : tower.nTowerNormalBestFloor;
        auto floor = outcome.Floor();
        return !RepeatRules::IsRunning() && floor && floor->excelData.floor >= best ? NEEDS_A_WIN : 0;
    }
    Ptr<StageClearGrade> grade = UserData::dStageClearGrades->GetData(outcome.StageIndex());
    if (outcome.Mode() == AreaModeType::Explore)
        return grade && grade->nTotalStar >= ALL_STARS ? 0 : NEEDS_ALL_STARS;
    return grade ? 0 : NEEDS_A_WIN;
}

void RepeatLoop::OnRepeatWarClick() {
    if (!screen->m_bDrawRetryUI || screen->CheckSceneWaitKey()) return;
    if (int why = WhyNotRepeated()) return UIToastMsg::ShowToolTip(GetMsg(why));
    bool wasRunning = RepeatRules::IsRunning();
    // A run that is already on skips this check here; Retry makes it before the next battle.
    if (!wasRunning && ResultExits::IsNewDay()) return;

    // The state from before the popup is captured, since the popup may begin or end a run. A new
    // run starts its first battle at once, while a changed one is left to OnUpdate, whose
    // countdown goes on by itself.
    auto onClosed = [this, wasRunning](SSController&) {
        UpdateRepeatBtn();
        if (wasRunning)
            screen->SetTowerModeValidTouch();
        else if (RepeatRules::IsRunning())
            screen->retry->Retry();
    };
    SSSceneManager::PopUp(RUN_SETTINGS, List{screen->Outcome().StageIndex(), screen->Outcome().RID()}, {},
                          Safe(onClosed));
}
