/*
 * Decides when a battle is over and what comes next. A check waits until the last blow and the
 * settings popup are done, then asks for a verdict from the units and turns left; a surrender goes
 * straight to EndGame as a loss. EndGame either starts the next round, shows the replay's end, or
 * closes the result and hands it to the report of the mode. Its guards let one battle end once,
 * although checks and surrenders can come several times.
 */
#include "battle/end/BattleEnd.h"

#include "battle/end/StageResult.h"
#include "battle/field/FlowCues.h"
#include "battle/field/MapCues.h"
#include "battle/field/TurnManager.h"
#include "battle/flow/AttackSequence.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/BattleStart.h"
#include "battle/flow/ScreenCues.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaReportData.h"
#include "state/stage/BattleResultData.h"
#include "util/hero/InstantHero.h"

COMPONENT(BattleEnd, Component);

namespace {

using enum _tagGAME_RESULT_TYPE;

// The table lives inside a function because ModeEnd objects in other files fill it before main, in
// an order that is not fixed. It is made at the first call, whichever file that comes from.
std::map<AreaModeType, void (*)(bool)>& ModeEnds() {
    static std::map<AreaModeType, void (*)(bool)> ends;
    return ends;
}

/// None while the battle goes on.
std::optional<_tagGAME_RESULT_TYPE> Verdict(const GameManager& game, const PlayerManager& units) {
    // The order of the tests settles ties. A fallen boss wins even if the player's team is gone
    // too; otherwise, when both teams are empty, the player loses.
    if (game.m_eStageMode == GameManager::StageClearType::BOSS_WAR && units.GetBossHeroCount() < 1)
        return WIN;
    if (units.GetReaminHeroCount(true) < 1) return LOSE;
    if (units.GetReaminHeroCount(false) < 1) return WIN;
    // Both sides still stand here, so turns decide: with none left, the two arena modes end in a
    // draw and the others in a loss.
    if (TurnManager::GetInstance()->GetRemainTurn() > 0) return {};
    AreaModeType mode = game.m_eAreaModeType;
    return mode == AreaModeType::PVPDungeon || mode == AreaModeType::RealTime_PVPDungeon ? DRAW : LOSE;
}

/// Enemies that outlive a win are worth what the fallen were.
void AllGetMonsterExp(BattleResultData& result) {
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        if (unit->m_bPlayerTeam || unit->bDead) continue;
        result.nGetMonsterRewardExp += unit->m_nMonsterRewardExp;
        result.nGetMonsterRewardSilver += unit->m_nMonsterRewardSilver;
    }
}

void BeginNextRound(GameManager& game) {
    int step = 1;
    // The exchange takes the turns used and sets them to 0, so the next round counts its own.
    if (game.m_eAreaModeType == AreaModeType::GuildDungeon)
        step = game.GetJumpRound(std::exchange(TurnManager::GetInstance()->m_nUsedRoundTurn, 0));
    game.m_nPrevRoundStage = game.m_nCurrentRoundStage;
    // From round 4 with a step of 3 and a last round of 5, the next round is 5.
    game.m_nCurrentRoundStage = std::min(game.m_nCurrentRoundStage + step, game.m_nLastRoundStage);
    game.m_nCurrentRanged_hero_surrenderCount = 0;
    BattleStart::GetInstance()->StartNextRound();
}

void NoteHealthLeft(GameManager& game, bool playerTeam) {
    const BattleResultData& result = *game.m_sBattleResultData;
    int64_t atStart = 0, left = 0;
    for (auto& record : (playerTeam ? result.aMyHeroData : result.aMonsterHeroData)->aUnitDatas) {
        // Cleared first, because the loop below writes to living units alone: the fallen, and
        // those no longer in the list, stay at 0.
        record->nEndHP = 0;
        atStart += record->nStartHP;
    }
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        auto record = game.ResultRecordOf(*unit);
        if (unit->m_bPlayerTeam == playerTeam && record && !unit->bDead)
            left += record->nEndHP = unit->m_sInstantHero->GetHP(false);
    }
    // Starts of 1000 and 500 with 600 and 0 left give 0.4. A side without any starting health
    // keeps its old share, as there is nothing to divide by.
    if (atStart > 0)
        game.m_sArenaReportData->aRemainHPPecent[!playerTeam] =
            static_cast<float>(left) / static_cast<float>(atStart);
}

void CloseResult(GameManager& game, _tagGAME_RESULT_TYPE eResult) {
    NoteHealthLeft(game, true);
    NoteHealthLeft(game, false);
    BattleResultData& result = *game.m_sBattleResultData;
    game.m_sArenaReportData->eResult = result.eResult = eResult;
    result.nTurn = TurnManager::GetInstance()->GetRemainTurn();
    result.nPlayerExp = UserData::sCharacterData->PlayerExp;
    result.nRound = game.m_nCurrentRoundStage;
    result.nIsRepeatWar = GameManager::IsRepeatRun();
    // An end time that was already noted stays.
    if (result.nRecordEndTime == 0) result.nRecordEndTime = PlayTicks();
}

}  // namespace

ModeEnd::ModeEnd(AreaModeType mode, void (*report)(bool)) {
    // A second entry for the same mode replaces the first.
    ModeEnds()[mode] = report;
}

void ModeEnd::Run(AreaModeType mode, bool isEscape) {
    // A mode without its own entry is reported as a stage.
    auto own = ModeEnds().find(mode);
    (own != ModeEnds().end() ? own->second : StageResult::Report)(isEscape);
}

void BattleEnd::OnEnable() {
    Listen(g_Flow->CheckEndGame, &BattleEnd::OnCheck);
    Listen(g_Map->Surrender, &BattleEnd::OnSurrender);
}

void BattleEnd::OnCheck() {
    // A routine, since the check may have to wait over several frames.
    StartRoutine(CheckAfterAttack());
}

void BattleEnd::OnSurrender() {
    EndGame(LOSE, true);
}

/// The last death is shown while its attack still runs. What that attack has yet to do must count, however
/// long the frames are. And the result would close the run's settings over what the player does there.
Routine BattleEnd::CheckAfterAttack() {
    auto isEarly = [] {
        bool isLastBlow = PlayerManager::GetInstance()->m_bDirectCallCheckEndGame;
        return (isLastBlow && AttackSequence::GetInstance()->IsPlaying()) ||
               SSSceneManager::IsSceneActive("ZiVuriPopup_AutoWarSetting");
    };
    while (isEarly()) co_await NextFrame();
    // The verdict is taken after the wait, from the units as they are then.
    CheckEndGame();
}

void BattleEnd::CheckEndGame() {
    const PlayerManager& units = *PlayerManager::GetInstance();
    if (units.IsSomebodyDying()) return;  // the last to leave asks again
    if (auto result = Verdict(*GameManager::GetInstance(), units)) EndGame(*result, false);
}

void BattleEnd::EndGame(_tagGAME_RESULT_TYPE eResult, bool isEscape) {
    GameManager& game = *GameManager::GetInstance();
    // Winning a round also sets m_bGameOver, so that flag alone would turn away a player who
    // surrenders while arranging or during the announcement.
    bool isBetweenRounds = game.m_eGameReadyStatus == GameReadyStatus::Arrange ||
                           (isEscape && BattleStart::GetInstance()->IsAnnouncing());
    if (game.m_bGameOver && !isBetweenRounds) return;
    g_Screen->ClearHeroTurnUI();
    if (isEscape) g_Flow->AddActionData_Escape();
    if (GameManager::IsReplay()) {
        // The exchange lets the popup open once, however often the end is asked for. A replay goes
        // no further: it neither changes rounds nor reports.
        if (!std::exchange(BesideGame<BattleEnd>()->m_isDecided, true))
            SSSceneManager::Screen("ZiVuriPopup_ReplayResult");
        return;
    }

    // Added for each round won, so it has to come before the next round begins.
    if (eResult == WIN) AllGetMonsterExp(*game.m_sBattleResultData);
    game.m_bGameOver = true;
    game.SetGamePlayStatus(GamePlayStutas::NoTouch);
    // Returns with the outcome still open, as the battle goes on.
    if (eResult == WIN && !game.checkLastRound()) return BeginNextRound(game);

    CloseOutcome();
    // Who leaves while he arranges must not leave twice, nor be taken on into the fight.
    game.SetGameReadyStatus(GameReadyStatus::Complete);
    BattleStart::GetInstance()->Cancel();
    Clock::SetTimeScale(1);
    // Must come before the report, which sends or shows what is filled in here.
    CloseResult(game, eResult);
    ModeEnd::Run(game.m_eAreaModeType, isEscape);
}

// Open from the moment the battle has a ready status until EndGame decides it; a round won in
// between does not close it.
bool BattleEnd::IsOutcomeOpen() {
    Ref<BattleEnd> end = BesideGame<BattleEnd>();
    return end && !end->m_isDecided &&
           GameManager::GetInstance()->GetGameReadyStatus() != GameReadyStatus::None;
}

void BattleEnd::CloseOutcome() {
    if (Ref<BattleEnd> end = BesideGame<BattleEnd>()) end->m_isDecided = true;
}
