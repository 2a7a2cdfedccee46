/*
 * Leads each round to its first turn through a chain of timed routines. The first round goes from
 * `CallStartGame` through the banner to `StartGame`, with the arrangement in between if the game
 * needs one; `FinishArrangement` picks the chain up again when the player is done. Later rounds
 * load the next map and its monsters and end in `SecondRunStart`. `m_announcement` holds the
 * routine that was started last, by which `IsAnnouncing` answers.
 */
#include "battle/flow/BattleStart.h"

#include "battle/camera/BattleView.h"
#include "battle/field/HudCues.h"
#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/Reports.h"
#include "battle/field/TurnManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/ArrangementManager.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/InGameManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/flow/TurnFlow.h"
#include "battle/rules/Gauges.h"
#include "battle/teams/StageTeams.h"
#include "battle/teams/Teams.h"
#include "battle/terrain/InGameMapStage.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "net/pvp/NetworkPVPManager.h"
#include "state/account/SessionChoices.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "util/stage/Seasons.h"

COMPONENT(BattleStart, Component);

// Asks for the mode as well as the player's setting, so the setting has no effect outside guild
// dungeons.
static bool ArrangesEachRound() {
    return GameManager::Mode() == AreaModeType::GuildDungeon && UserData::m_bSaveNextRoundArrange;
}

static void HideArrangement() {
    if (auto arrangement = ArrangementManager::GetInstance()) arrangement->ShowArrangeUI(false);
}

Ref<BattleStart> BattleStart::GetInstance() {
    return BesideGame<BattleStart>();
}

void BattleStart::OnEnable() {
    Listen(g_Map->UpdateGameSpeed, &BattleStart::RestoreGameSpeed);
}

void BattleStart::RestoreGameSpeed() {
    BattleOptions::UpdateGameSpeed();
}

void BattleStart::CallStartGame() {
    GameManager& game = *GameManager::GetInstance();
    // Taken from `UserData` again, then applied, so the clock follows the saved choice when the
    // first round begins.
    game.m_eGameSpeed = UserData::m_eSaveIngameSpeed;
    BattleOptions::UpdateGameSpeed();
    InGameManager::Instance()->EnableBlackBG(false);
    Teams::InitAmbientLight();
    TurnManager::GetInstance()->SetRemainTurn(game.m_nTurn);
    m_announcement = StartRoutine(game.NeedArrangement() ? ShowArrangementStartUI() : ShowGameStartUI());
}

void BattleStart::Cancel() {
    // Stops whichever announcement is running, so that no later step of it can start the game
    // after the player has left. The arrangement's timer is stopped separately.
    StopAllRoutines();
    if (auto arrangement = ArrangementManager::GetInstance()) arrangement->StopArrangeTimer();
    HideArrangement();
}

Routine BattleStart::ShowBanner(bool isAfterArrangement, bool withGuildReward) {
    GameManager& game = *GameManager::GetInstance();
    g_Screen->CreateRound(game.m_nCurrentRoundStage, game.m_nLastRoundStage, isAfterArrangement,
                          withGuildReward);
    float seconds = 2.8f;
    if (game.m_eAreaModeType == AreaModeType::GuildDungeon) seconds = 4.8f;
    if (game.m_eAreaModeType == AreaModeType::TrainnigStage) seconds = 1.5f;
    // In a guild dungeon with a boss delay of 1 this waits 5.8 seconds. The delay is then cleared,
    // so the next banner does not wait for the same boss again.
    co_await Seconds(seconds + game.m_nCreateBossAniDelay);
    game.m_nCreateBossAniDelay = 0;
}

Routine BattleStart::ShowGameStartUI() {
    HideArrangement();
    g_Screen->SetObjectActive(true);
    co_await Seconds(GameManager::IsReplay() ? 2 : 0.5f);
    co_await ShowBanner(false, true);
    g_Screen->PlayAnnounced();
    StartGame();
}

Routine BattleStart::ShowArrangementStartUI() {
    GameManager& game = *GameManager::GetInstance();
    HideArrangement();
    g_Screen->DisableSkillButtons();
    g_Screen->SetObjectActive(true);
    g_Screen->ArrangementAnnounced();
    co_await Seconds(0.5f);

    // No arranging while the banner is up: the status becomes `Arrange` only after it, and
    // `StartArrangement` comes last, when marks and both states are in place.
    game.SetGameReadyStatus(GameReadyStatus::None);
    co_await ShowBanner(false, false);
    ShowHexMarks(true);
    game.SetGameReadyStatus(GameReadyStatus::Arrange);
    game.SetGamePlayStatus(GamePlayStutas::Arrange);
    ArrangementManager::GetInstance()->StartArrangement();
}

void BattleStart::FinishArrangement() {
    m_announcement = StartRoutine(ShowArrangementEndUI());
}

Routine BattleStart::ShowArrangementEndUI() {
    GameManager& game = *GameManager::GetInstance();
    game.SetGameReadyStatus(GameReadyStatus::Complete);
    g_Hud->UpdatePassTurnAndInfoBtn(false);  // nobody can be looked at before the first turn
    co_await ShowBanner(true, true);
    g_Screen->PlayAnnounced();
    co_await NextFrame();
    // Equal rounds mean that the battle has not begun yet. If they differ, the turns are already
    // under way and are only resumed.
    game.m_nPrevRoundStage == game.m_nCurrentRoundStage ? StartGame() : SecondRunStart();
}

void BattleStart::StartGame() {
    Ref<NetworkPVPManager> live = LiveSession();
    // Leaves before any state is changed, so the later call, once `nEnterComplete` is at least 1,
    // runs the whole start.
    if (live && UserData::dRealTimePVPRoomData->nEnterComplete < 1)
        return live->SendPacket_EnterPVPGameComplete();

    GameManager& game = *GameManager::GetInstance();
    game.SetGameReadyStatus(GameReadyStatus::Complete);
    game.SetGamePlayStatus(GamePlayStutas::Play);
    game.m_bGameStart = !BattleOptions::GetIngameTutorial();  // else when the lesson is over
    ShowHexMarks(true);
    TurnFlow::GetInstance()->StartGame();
    g_Screen->OnGameStart(true);
}

// Clears what the last round left behind, swaps the map, creates the new monsters and hands over
// to the arrangement or straight to the turns.
Routine BattleStart::SecondRoundCreateHero() {
    GameManager& game = *GameManager::GetInstance();
    PlayerManager& units = *PlayerManager::GetInstance();
    InGameManager& board = *InGameManager::Instance();
    Reports::ChangeRoundResetReport();
    g_Screen->DisibleIngameTip();
    g_Hud->DisableUnitMessage();
    g_Screen->ChangeAllUnitGaugeChildLayer(false);
    // The current unit is taken out of the `PlayerManager` in any case, but only a living one has
    // its magic turns updated and goes back to idle.
    if (Ref<PlayerBase> last = std::exchange(units.m_sCurrentPlayer, nullptr); last && !last->bDead) {
        Gauges::UpdateUsedMagicRemainTurn(*last);
        last->SetPlayerAction(ACT::IDLE);
    }
    units.m_nCurTurnIndex = 0;
    units.lEnemyTeamSkill.clear();
    OverlayManager::ClearSelectUnitIndicator();
    // Reset before `NextRoundCreateHero`, so that the wait after it does not include a delay from
    // the round before.
    game.m_nCreateBossAniDelay = 0;
    co_await Seconds(1);

    g_Screen->CreateRoundBG(1);
    if (!ArrangesEachRound()) co_await Seconds(1);
    // Asks for the next map; the loop below holds back all that needs it, such as its sound, the
    // camera and the new units.
    board.gameMapStage->FindMapStage(true);
    while (!board.IsMapStageLoad()) co_await NextFrame();

    board.gameMapStage->MapStageSound(true);
    BattleView::SetUp(false);
    g_Screen->DrawMoodBG();
    Teams::InitAmbientLight();
    StageTeams::NextRoundCreateHero();
    co_await Seconds(3.2f + game.m_nCreateBossAniDelay);

    g_Screen->ChangeAllUnitGaugeChildLayer(true);
    g_Screen->OnGameStart(false);
    // Marks and attack states from the old map must not carry over into the first turn on the new
    // one.
    MapManager::GetInstance()->ResetHexState();
    MapManager::GetInstance()->ResetHexAttackState();
    // Awaited rather than started apart, so `IsAnnouncing` stays true until the arrangement has
    // opened.
    if (ArrangesEachRound())
        co_await ShowArrangementStartUI();
    else
        SecondRunStart();
}

void BattleStart::SecondRunStart() {
    constexpr int GUILD_DUNGEON_HAS_CLOSED = 21983;
    GameManager& game = *GameManager::GetInstance();
    game.m_bGameOver = false;
    game.SetGamePlayStatus(GamePlayStutas::Play);
    PlayerManager::GetInstance()->m_bDrawIngameTip = false;
    // A later round enters the turn order by ending a turn, where the first one calls
    // `TurnFlow::StartGame`.
    TurnFlow::GetInstance()->TurnOver(true);

    // The flag limits the notice to once, although this runs again in each later round.
    if (game.m_bNoticeEndGuildDungeon || !UtilFunction::CheckEndGuildDungeon(game.StageIndex())) return;
    game.m_bNoticeEndGuildDungeon = true;
    g_Hud->DrawIngameTip(ResManagerMessage::GetMsg(GUILD_DUNGEON_HAS_CLOSED), Color());
}
