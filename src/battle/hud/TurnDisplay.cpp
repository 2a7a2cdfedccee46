/*
 * Most of this is driven by cues: `OnEnable` ties the screen's and the HUD's signals to methods
 * that redraw the turns, the round or the tip. Two things run per frame in `OnUpdate` instead, the
 * clock of play and, with a live session, either the countdown or the notice of a lost connection.
 * Tips pass through `ShowInGameTip`, and `m_tipFade` holds the routine that takes the present one
 * away again. The countdown remembers in `m_secondsShown` what it drew last, and works on its
 * label only when that changes.
 */
#include "battle/hud/TurnDisplay.h"

#include "battle/field/HudCues.h"
#include "battle/field/TurnManager.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManagerMessage.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/pvp/NetworkPVPManager.h"
#include "state/UserData.h"
#include "state/account/SessionChoices.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/stage/FloorText.h"
#include "util/stage/LabyrinthPlace.h"

COMPONENT(TurnDisplay, Component)
FIELDS(m_shown, m_tfTurnPanel, m_RemainTurnPanel, PlayTimePanel, m_AutoChangeTimer, m_sTextObject, m_curRound,
       PlayTimeText, m_sIngameText, m_AutoChangeTimerText, m_sTurnIcon, m_sIngameTipIcon, m_sIngameTipBG)
HANDLERS(OnClickPlayTimeUI)
NEEDS(m_shown, m_tfTurnPanel, m_RemainTurnPanel, PlayTimePanel, m_AutoChangeTimer, m_sTextObject, m_curRound,
      PlayTimeText, m_sIngameText, m_AutoChangeTimerText, m_sTurnIcon, m_sIngameTipIcon, m_sIngameTipBG);

namespace {

using ResManagerMessage::GetMsg;

/// What the last turns lead to: a draw in the arena, elsewhere a defeat.
struct TurnWarning {
    // With this many turns left, the running one included, the number changes its colour.
    int turns;
    Color color;
    // Id of the message, which takes `turns` as its argument.
    int text;

    // Only `PVPDungeon` reads its threshold from the tuning; every other mode warns at ten.
    static TurnWarning OfBattle() {
        constexpr int DRAW_IN_TURNS = 22130, TEN_TURNS_LEFT = 21028;
        if (GameManager::Mode() != AreaModeType::PVPDungeon)
            return {10, *Color::Parse("#dc2341"), TEN_TURNS_LEFT};
        return {Tuning("c_arena_show_draw_turn"), *Color::Parse("#ffb30e"), DRAW_IN_TURNS};
    }
};

}  // namespace

void TurnDisplay::OnEnable() {
    Listen(g_Screen->InitTurnUI, &TurnDisplay::InitTurnUI);
    Listen(g_Screen->SetObjectActive, &TurnDisplay::Show);
    Listen(g_Screen->CreateRound, &TurnDisplay::OnBanner);
    Listen(g_Screen->OnGameStart, &TurnDisplay::OnRoundBegins);
    Listen(g_Screen->TurnCounted, &TurnDisplay::OnTurnCounted);
    Listen(g_Screen->DisibleIngameTip, &TurnDisplay::DisibleIngameTip);
    Listen(g_Hud->RemainTurnSet, &TurnDisplay::OnRemainTurnSet);
    Listen(g_Hud->DrawIngameTip, &TurnDisplay::DrawIngameTip);
    DisibleIngameTip();
}

void TurnDisplay::OnStart() {
    PlayTimePanel->SetActive(UserData::m_bSaveDrawPlayTimeUI);
}

// The label starts with the battle's `m_nTurn`. `DrawRemainTurn` replaces it with the turns left
// as soon as a turn is set or counted.
void TurnDisplay::InitTurnUI() {
    const GameManager& game = *GameManager::GetInstance();
    AreaModeType mode = game.m_eAreaModeType;
    m_tfTurnPanel->SetActive(mode != AreaModeType::TrainnigStage && mode != AreaModeType::BossRaidDungeon &&
                             mode != AreaModeType::RealTime_PVPDungeon && !GameManager::IsReplay());
    m_RemainTurnPanel->SetActive(!GameManager::IsReplay());
    m_AutoChangeTimer->SetActive(false);
    m_sTextObject->SetText(std::to_string(game.m_nTurn));
    DrawCurRound();
}

void TurnDisplay::Show(bool isShown) {
    m_shown->SetActive(isShown);
}

// The modes that are fought in rounds share one text; tower and labyrinth name the area and the
// place in it. An empty result makes `DrawCurRound` hide the label.
std::string TurnDisplay::GetRoundString(const DataStage_StageBase::groupData& stage,
                                        const DataStage_AreaBase::groupData& area) {
    constexpr int ROUND_OF = 25023;
    using enum AreaModeType;
    switch (area.eAreaModeType) {
        case Explore:
        case RuneDungeon:
        case RiftDungeon:
        case AwakenDungeon:
        case SpecialDungeon:
        case BossRaidDungeon: {
            const GameManager& game = *GameManager::GetInstance();
            return GetMsg(ROUND_OF, {game.m_nCurrentRoundStage, game.m_nLastRoundStage});
        }
        case TowerDungeon: {
            auto row = DataStage_Tower_Floor::Instance()->GetResourceByStage(
                area, UserData::sTowerStageData->nTowerCurrentMonth, stage.excelData.Index);
            // When the table has no row for this stage and month, the battle's `nRID` serves as
            // the floor.
            int floor = row ? row->excelData.floor : GameManager::Battle().nRID;
            return PlaceText(area.excelData.areaname, FloorText(floor));
        }
        case LabyrinthDungeon:
            return PlaceText(area.excelData.areaname, LabyrinthPlace());
        default:
            return {};
    }
}

void TurnDisplay::DrawCurRound() {
    const GameManager& game = *GameManager::GetInstance();
    // Stage and area are both needed, and either may be missing.
    std::string text = game.Stage() && game.Area() ? GetRoundString(*game.Stage(), *game.Area()) : "";
    m_curRound->SetText(text);
    m_curRound->GetObject().SetActive(!text.empty());
}

/// `beforeCount` is 1 while a turn runs that has been counted already.
void TurnDisplay::DrawRemainTurn(int beforeCount) {
    int left = TurnManager::GetInstance()->GetRemainTurn();
    TurnWarning warning = TurnWarning::OfBattle();
    m_sTextObject->SetText(std::to_string(left));
    // With a threshold of 10 and 9 turns left, a running turn that was already counted makes 9 + 1
    // = 10, which is not above 10, so the warning colour shows. The same 9 with `beforeCount` 0 is
    // coloured, too, but 10 left with 1 added is not.
    m_sTextObject->SetColor(left + beforeCount > warning.turns ? Color() : warning.color);
}

void TurnDisplay::OnRemainTurnSet() {
    DrawRemainTurn(0);
}

void TurnDisplay::OnTurnCounted() {
    DrawRemainTurn(1);
    StartRoutine(UtilFunction::TurnRotationRoutine(0, 0.2f, 360, m_sTurnIcon));
    TurnWarning warning = TurnWarning::OfBattle();
    // Adds the running turn as `DrawRemainTurn(1)` does, so the tip comes in the same turn as the
    // colour. It tests for equality, so that the turns after it don't repeat the tip.
    if (TurnManager::GetInstance()->GetRemainTurn() + 1 == warning.turns)
        DrawIngameTip(GetMsg(warning.text, {warning.turns}), warning.color);
}

void TurnDisplay::ShowInGameTip(std::string_view sTip, Color colorParam) {
    // A fade still running from an earlier tip would go on changing the alpha and in the end hide
    // this one.
    UtilFunction::SetUI_StopCoroutine(m_tipFade);
    m_sIngameText->SetText(sTip);
    m_sIngameText->SetColor(colorParam);
    m_sIngameTipIcon->SetColor(colorParam);
    m_sIngameTipBG->SetAlpha(1);
    m_sIngameTipBG->GetObject().SetActive(true);
}

void TurnDisplay::DrawIngameTip(std::string sTip, Color colorParam) {
    ShowInGameTip(sTip, colorParam);
    m_tipFade = StartRoutine(FadeTip());
}

// `ShowInGameTip` has set the alpha to 1, so it goes back to 0 before fading in. The times are
// multiplied by the time scale to cancel it: at double speed 0.25 becomes 0.5 scaled seconds,
// which again pass in a quarter of a real one. The second routine first waits 3.75 seconds, then
// fades for half a second.
Routine TurnDisplay::FadeTip() {
    float second = Clock::TimeScale();  // it is read at the same pace at any speed
    m_sIngameTipBG->SetAlpha(0);
    co_await UtilFunction::FadeInRoutine(0, 0.25f * second, m_sIngameTipBG);
    co_await UtilFunction::FadeOutRoutine(3.75f * second, 0.5f * second, m_sIngameTipBG);
    m_sIngameTipBG->GetObject().SetActive(false);
}

void TurnDisplay::DisibleIngameTip() {
    UtilFunction::SetUI_StopCoroutine(m_tipFade);
    m_sIngameTipBG->GetObject().SetActive(false);
}

bool TurnDisplay::IsTipShown() const {
    return UtilFunction::GetUI_ActiveInHierarchy(m_sIngameTipBG);
}

// The choice is kept in `UserData`, from where `OnStart` takes it in the next battle.
void TurnDisplay::OnClickPlayTimeUI() {
    UserData::m_bSaveDrawPlayTimeUI = !PlayTimePanel->ActiveSelf();
    PlayTimePanel->SetActive(UserData::m_bSaveDrawPlayTimeUI);
}

// While anybody is disconnected the countdown rests, and with it the time it writes to the
// `TurnManager`.
void TurnDisplay::OnUpdate() {
    if (PlayTimePanel->ActiveSelf()) DrawPlayTime();
    if (auto live = LiveSession()) live->nDisconnectUser > 0 ? DrawDisconnection() : DrawTurnCountdown();
}

// Before the recorded start and after the recorded end it leaves the text as it is, so the final
// time stays to be read. The ticks are milliseconds: 125000 of them give 125 seconds and "02:05".
// From an hour on it stays at "60:00".
void TurnDisplay::DrawPlayTime() {
    constexpr int MOST_SECONDS = 60 * 60;
    const BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
    if (result.nRecordStartTime == 0 || result.nRecordEndTime != 0) return;
    int seconds = std::min((PlayTicks() - result.nRecordStartTime) / 1000, MOST_SECONDS);
    PlayTimeText->SetText(Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60));
}

void TurnDisplay::DrawTurnCountdown() {
    constexpr int HURRY = 5;
    // Only the first frame after a disconnection takes the notice away.
    if (std::exchange(m_showsDisconnection, false)) NetworkPVPManager::HideAbsence();
    int left = UserData::dRealTimePVPRoomData->nNextTurnTime - UtilFunction::GetNowGmTimeSecond();
    TurnManager::GetInstance()->m_nCurAutoChangeTurnTime = static_cast<float>(left);
    // The timer stays for one second beyond the end: at -1 it still shows 0, at -2 it is gone. The
    // `TurnManager` gets the number as it is, also below zero.
    m_AutoChangeTimer->SetActive(left >= -1);

    int shown = std::max(left, 0);
    int before = std::exchange(m_secondsShown, shown);
    // This runs every frame, but the label, the picture and the sound are touched only when the
    // second changes.
    if (shown == before) return;
    bool hurries = left <= HURRY;
    m_AutoChangeTimerText->SetText(std::to_string(shown));
    m_AutoChangeTimerText->SetColor(*Color::Parse(hurries ? "#ffad97" : "#fffe9f"));
    UtilFunction::SetUI_SetImage(m_AutoChangeTimer->Get<Image>(),
                                 hurries ? "Arena_RealTime_time2" : "Arena_RealTime_time");
    // The sound belongs to a clock that ticks down by one: from 6 to 5 it plays, from 30 to 4 it
    // doesn't, nor when a new turn sets the number up again.
    if (!hurries || before != shown + 1 || GameManager::GetInstance()->m_bGameOver) return;
    AudioController::PlayEffect("ARENA _5sec");
    UtilFunction::SetUITween_ResetPlay(m_AutoChangeTimer);
}

// The flag tells `DrawTurnCountdown` that there is a notice to hide once everybody is back.
void TurnDisplay::DrawDisconnection() {
    m_AutoChangeTimer->SetActive(false);
    m_showsDisconnection = true;
    LiveSession()->ShowAbsence(TurnManager::GetInstance()->m_nDisconnectionTime);
}
