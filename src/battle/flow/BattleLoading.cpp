/*
 * Brings a battle from the loaded map to the point where `BattleStart` takes over.
 * `Init_LoadResource` waits for the map, reads the stage into the `GameManager`, makes the teams
 * and, for a raid, waits out the boss's entrance. `EndIntroCutscene` then applies the player's
 * options and either starts the game or shows the story first, with the start as its callback. The
 * order matters: the teams need the area mode from `ReadStage`, and the intro needs the boss from
 * the teams.
 */
#include "battle/flow/BattleLoading.h"

#include "battle/camera/BattleView.h"
#include "battle/camera/InGameCamera.h"
#include "battle/field/BattleChance.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/Rolls.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/BattleStart.h"
#include "battle/flow/InGameManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/show/BossCutScenes.h"
#include "battle/teams/Teams.h"
#include "battle/terrain/InGameMapStage.h"
#include "data/hero/DataHero_PhaseChangeInfo.h"
#include "data/main/DataMain_Story.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "net/Tuning.h"
#include "state/UserData.h"
#include "state/ValueData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/guild/GuildDungeons.h"
#include "util/hero/InstantHero.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

COMPONENT(BattleLoading, Component);

namespace {

// A loaded map is not enough; the loading tip must be gone as well.
bool IsMapReady() {
    return InGameManager::Instance()->IsMapStageLoad() && !PreLocalStatus::g_SelectStageInfo->bGameLoadingTip;
}

// Copies what the battle needs from the stage's data into the `GameManager`. Below index 1 nothing
// is touched, and a missing stage or area leaves its own fields as they were.
void ReadStage(GameManager& game) {
    if (game.StageIndex() < 1) return;
    game.m_nStageTotalMonsterCount = UtilFunction::GetStageTotalMonsterCount(game.StageIndex());
    if (auto stage = game.Stage()) game.m_nTurn = stage->excelData.turn;
    if (auto area = game.Area()) {
        game.m_eAreaModeType = area->eAreaModeType;
        game.m_nRanged_hero_surrender = area->excelData.ranged_hero_surrender;
    }
    if (game.m_eAreaModeType != AreaModeType::GuildDungeon) return;
    // A start round of 5 with a last round of 3 gives 3. Both fields get the same value, by which
    // `BattleStart::ShowArrangementEndUI` knows that no round has been changed yet.
    game.m_nCurrentRoundStage = game.m_nPrevRoundStage =
        std::min(GuildDungeons::StartRound(game.GuildDungeon()), game.m_nLastRoundStage);
    game.m_nGuildRaidWeekReward = UtilFunction::GetGuildRaidWeekReward(UserData::CSN);
}

/// The seconds that it takes; 0 when none is played.
float BeginRaidIntro(const GameManager& game) {
    Ref<PlayerBase> boss = PlayerManager::GetInstance()->GetBossRaid();
    if (!boss || game.CheckRaidIntroSkipStatus()) return 0;
    auto phase = DataHero_PhaseChangeInfo::Instance()->FindResource(boss->m_sInstantHero->m_nPhase_index);
    auto skill = phase ? DataHero_SkillBase::Instance()->FindResource(phase->excelData.intro_cutscene_skillid)
                       : nullptr;
    if (!skill) return 0;
    g_Screen->BossRaidIntroCutscene(boss, skill->excelData.id);
    constexpr float SPARE = 0.5f;  // the scene ends the opening itself; this wait must not come first
    return BossCutScenes::DARK_BEFORE_INTRO + skill->excelData.cutscene_delay + SPARE;
}

}  // namespace

Ref<BattleLoading> BattleLoading::GetInstance() {
    return BesideGame<BattleLoading>();
}

void BattleLoading::OnStart() {
    StartRoutine(Init_LoadResource());
}

Routine BattleLoading::Init_LoadResource() {
    constexpr int ENDS_LESSONS = 100104;
    GameManager& game = *GameManager::GetInstance();
    InGameManager& board = *InGameManager::Instance();
    bool isFloorMap = game.StageIndex() == LABYRINTH_FLOOR_MAP;
    if (isFloorMap) Clock::SetTimeScale(1);
    board.EnableBlackBG(true);
    while (!IsMapReady()) co_await NextFrame();

    board.gameMapStage->MapStageSound(true);
    BattleView::SetUp(!isFloorMap && GameManager::IsReplay());
    // The floor map ends here: it gets no teams, no turns and no `BattleStart`, just a camera and
    // the play status.
    if (isFloorMap) {
        BattleView::JumpToTarget();
        game.SetGamePlayStatus(GamePlayStutas::Play);
        co_return;
    }

    ReadStage(game);
    g_Screen->InitTurnUI();
    // HUD and hex marks stay hidden while the teams are made and the intro runs; `BattleStart`
    // shows them again.
    g_Screen->SetObjectActive(false);
    ShowHexMarks(false);

    // Replays and live battles bring a seed of their own with their teams.
    PlayerManager::GetInstance()->m_nCurrentRandomSeedIndex = BattleChance::Range(1, Rolls::ROWS + 1);
    TeamCreator::Run(game.m_eAreaModeType);
    bool isRaid = game.m_eAreaModeType == AreaModeType::BossRaidDungeon;
    bool skipsIntro = isRaid && game.CheckRaidIntroSkipStatus();
    // Has to follow `TeamCreator::Run`, which makes the boss that is looked up here.
    float introSeconds = isRaid ? BeginRaidIntro(game) : 0;
    game.m_sBattleReportData->LoadHeroList(PlayerManager::GetAllUnit());

    BattleView::JumpToTarget();
    game.m_mIngameTutorialTipNoCheck = GameManager::HasCleared(ENDS_LESSONS);
    g_Show->PreLoadSkillEffect();
    Teams::InitAmbientLight();
    // The intro runs at normal speed. `LoadGameSpeed` below only stores the choice;
    // `EndIntroCutscene` puts it on the clock.
    Clock::SetTimeScale(1);
    BattleOptions::ChangeEnvTheme();
    BattleOptions::LoadGameSpeed();

    if (isRaid) co_await Seconds(introSeconds);
    // Does nothing if the scene has ended the opening during the wait.
    EndIntroCutscene();
    if (skipsIntro && board.gameInCamera) board.gameInCamera->ChangeChapter();
}

void BattleLoading::EndIntroCutscene() {
    // Sets the flag and tests its old value in one step, so a second call cannot start the game
    // twice.
    if (std::exchange(m_bCallEndRaidBossIntro, true)) return;
    // Must come before `UpdateIngameCameraMoving`, which saves the `GameManager`'s value and would
    // otherwise overwrite the stored choice with one that was never loaded.
    BattleOptions::LoadCameraMoving();
    BattleOptions::UpdateIngameCameraMoving();
    BattleOptions::UpdateGameSpeed();
    g_Screen->OptionsLoaded();

    GameManager& game = *GameManager::GetInstance();
    game.m_dQuestDatas = New<ValueDatas>();
    game.m_lQAQuestCompleteDatas.clear();
    auto stage = game.Stage();
    if (!stage) return;

    auto story = DataMain_Story::Instance()->FindResource(stage->excelData.story_in);
    // The story is told until the stage has been cleared. Without a story or a scene manager the
    // game starts directly.
    if (!story || GameManager::HasCleared(game.StageIndex()) || !SSSceneManager::Instance())
        return BattleStart::GetInstance()->CallStartGame();
    // From here on the popup holds the start of the game: `CallStartGame` runs when it invokes
    // this callback.
    auto start = Safe([] { BattleStart::GetInstance()->CallStartGame(); });
    SSSceneManager::PopUp("ZiVuriPopup_Story",
                          List{story->excelData.index, true, CallbackOf<>(start), game.StageIndex()});
}
