/*
 * Shows who won a replayed arena fight, and offers to watch it again, return to the arena or go to
 * the world map. What it shows comes from the current battle's replay data and not from OnSet's
 * parameters, so that battle must still be there. Both players go through the same kind of slot
 * with opposite outcomes, so one is shown as the winner and the other as the loser.
 */
#include "menus/results/ZiVuriPopup_ReplayResult.h"

#include "battle/field/GameManager.h"
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/results/ResultExits.h"
#include "net/requests/stage/BattleEntry.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/VisitedModes.h"
#include "util/HeroSpine.h"

using PreLocalStatus::g_SelectStageInfo;
using namespace UtilFunction;

COMPONENT(SlotReplayUserInfo, Component) FIELDS(aniWin, aniLose, heroSpineBase, m_name);
COMPONENT(ZiVuriPopup_ReplayResult, MenuScene)
FIELDS(sAttackerInfo, sDefenderInfo)
HANDLERS(OnButtonReplay, OnButtonExit, OnButtonWorld) NEEDS(sAttackerInfo, sDefenderInfo);

void SlotReplayUserInfo::Show(bool hasWon, const std::string& line, const Ptr<HeroData>& hero) {
    SetUI_ActiveSelf(aniWin, hasWon);
    SetUI_ActiveSelf(aniLose, !hasWon);
    SetUI_Text(m_name, line);
    FindHeroSpine(heroSpineBase, hero);
}

static std::string RankAndName(int points, int masterGradeRatio, const std::string& name, const char* color) {
    // If no rank fits the points, the name stands alone without the slash. With a rank text of
    // "Gold" and the name "Ann" the line reads "Gold / Ann", each part in its colour. The name is
    // escaped because marks typed into it would otherwise be read as part of the text's
    // formatting.
    auto rank = DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(points, masterGradeRatio);
    return (rank ? Format("<color=#c9e67c>{0}</color> / ", rank->excelData.rank_text) : "") +
           Format("<color={0}>{1}</color>", color, EscapeMarks(name));
}

void ZiVuriPopup_ReplayResult::OnEnable() {
    // The scale is reset before the base class enables the screen, so that whatever starts there
    // runs at normal speed.
    Clock::SetTimeScale(1);
    MenuScene::OnEnable();
}

void ZiVuriPopup_ReplayResult::OnSet(const Value& data) {
    using enum _tagARENA_RESULT_TYPE;
    MenuScene::OnSet(data);
    // Outside replay mode this returns before sReplayData is dereferenced, leaving the slots
    // unfilled and the sound unplayed.
    if (!GameManager::Battle().bReplayMode()) return;
    const ReplayData& fight = *GameManager::Battle().sReplayData;
    // A won revenge is the attacker's win as well. Each other result shows the defender as the
    // winner.
    bool hasAttackerWon = fight.nArenaResult == ATTACK_WIN || fight.nArenaResult == REVENGE_WIN;
    sAttackerInfo->Show(
        hasAttackerWon,
        RankAndName(fight.nAttackerPoint, fight.nAttackerMasterGradeRatio, fight.sAttackerName, "#d4e8ff"),
        fight.sAttackerHeroData->GetFirstHeroData());
    sDefenderInfo->Show(
        !hasAttackerWon,
        RankAndName(fight.nDefenderPoint, fight.nDefenderMasterGradeRatio, fight.sDefenderName, "#f54a6a"),
        fight.sDefenderHeroData->GetFirstHeroData());
    AudioController::PlayEffect("ARENA_result");
}

void ZiVuriPopup_ReplayResult::OnButtonReplay() {
    if (CheckSceneWaitKey()) return;
    auto& battle = GameManager::Battle();
    VisitedModes::arena = battle.StageIndex();
    BattleEntry::StartVersus(battle, UserData::sCurrentBattleMatchUserData);
}

void ZiVuriPopup_ReplayResult::OnButtonExit() {
    if (CheckSceneWaitKey()) return;
    // The choice of area and stage is dropped before the arena opens; the way to the world map
    // does not do this here.
    g_SelectStageInfo->nAreaIndex = 0;
    g_SelectStageInfo->nStageIndex = 0;
    ResultExits::ToArena();
}

void ZiVuriPopup_ReplayResult::OnButtonWorld() {
    // IsNewDay is asked only after the wait check has let the press through, and a yes from it
    // keeps the player from going to the map.
    if (!CheckSceneWaitKey() && !ResultExits::IsNewDay()) ResultExits::ToWorldMap();
}
