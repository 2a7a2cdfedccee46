/*
 * Answers whether a battle can be left and carries out the pausing, resuming and leaving for the
 * controls around it. Hold and Resume belong together: the first stops the clock and blocks touch,
 * the second undoes both according to the phase the battle is in. The ways out put the board's
 * light back first or on their way.
 */
#include "battle/hud/controls/BattleExits.h"

#include "battle/end/BattleEnd.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/BattleStart.h"
#include "battle/flow/InGamePlay03.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/StageRows.h"
#include "engine/base/Clock.h"
#include "engine/board/Board.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/pvp/RealTimeState.h"
#include "ui/overlays/UIToastMsg.h"

namespace BattleExits {

bool IsLiveArenaStage() {
    return GameManager::Battle().StageIndex() == REALTIME_ARENA_STAGE;
}

// Also false when there is no GameManager, so it can be asked at any time.
bool IsRunning() {
    Ref<GameManager> game = GameManager::GetInstance();
    return game && game->m_bGameStart && !game->m_bGameOver;
}

bool IsArranging() {
    Ref<GameManager> game = GameManager::GetInstance();
    return game && game->GetGameReadyStatus() == GameReadyStatus::Arrange;
}

/// Nobody has a turn yet. A living opponent does not wait for the end of that.
static bool IsAnnouncing() {
    Ref<BattleStart> start = BattleStart::GetInstance();
    return start && start->IsAnnouncing() && GameManager::Mode() != AreaModeType::RealTime_PVPDungeon;
}

bool CanBeLeft() {
    return IsArranging() || IsRunning() || IsAnnouncing();
}

void ToastLocked(int text, int stage) {
    // For a stage that isn't in the table no message appears.
    if (auto row = FindRowOf<DataStage_StageBase>(stage))
        UIToastMsg::ShowAtAnySpeed(ResManagerMessage::GetMsg(text, {NumberedName(row->excelData)}));
}

std::string GiveUpQuestion() {
    constexpr int IT_WILL_BE_LOST = 20408;
    AreaModeType mode = GameManager::Mode();
    bool isRaid = mode == AreaModeType::BossRaidDungeon || mode == AreaModeType::Guild_Raid;
    bool isForPractice = mode == AreaModeType::TrainnigStage || GameManager::Battle().bPracticeGame ||
                         GameManager::GetInstance()->IsDefenseTest();
    // Practice is tested before the mode, so a raid fought for practice gets the question for
    // practice.
    if (isForPractice) return ResManagerMessage::GetMsg("Battle_LeavePractice");
    if (mode == AreaModeType::LabyrinthDungeon) return ResManagerMessage::GetMsg("Battle_LeaveLabyrinth");
    return isRaid ? ResManagerMessage::GetMsg("Battle_LeaveRaid")
                  : ResManagerMessage::GetMsg(IT_WILL_BE_LOST);
}

void RestoreLight() {
    if (auto units = PlayerManager::GetInstance()) Board::SetAmbientLight(units->m_InitRightColor);
}

void Hold() {
    Clock::SetTimeScale(0);
    // During the announcement only the clock stops. The status is left alone, and Resume relies on
    // that when it returns early in the same phase.
    if (!IsAnnouncing()) GameManager::GetInstance()->SetGamePlayStatus(GamePlayStutas::NoTouch);
}

void Resume() {
    RestoreLight();
    Ref<GameManager> game = GameManager::GetInstance();
    // The speed is restored only if the clock stands still; a popup that let time go on has
    // nothing to undo here.
    if (game && Clock::TimeScale() <= 0) BattleOptions::UpdateGameSpeed();
    if (IsAnnouncing()) return;
    // IsArranging is true only with a GameManager, so the pointer needs no check in this branch.
    // After the end of a battle neither branch applies, and the status stays.
    if (IsArranging())
        game->SetGamePlayStatus(GamePlayStutas::Arrange);
    else if (game && !game->m_bGameOver)
        game->SetGamePlayStatus(GamePlayStutas::Play);
}

void GiveUp(_tagGAME_RESULT_TYPE result) {
    RestoreLight();
    if (GameManager::GetInstance()) BattleEnd::EndGame(result, true);
}

// Closes the scene without going through BattleEnd, so no result is made. The clock is set to 1
// because Hold may have left it at 0, which would otherwise last beyond the battle.
void LeaveTraining() {
    constexpr char HEROES[] = "ZiVuriScreen_HeroList";
    GameManager::GetInstance()->SetGamePlayStatus(GamePlayStutas::NoTouch);
    RestoreLight();
    Clock::SetTimeScale(1);
    SSSceneManager::CheckSceneClose(InGamePlay03::SCENE);
    // The music fits the screen that comes next: the hero list if it is in a stack, otherwise the
    // other one.
    SSSceneManager::Audio_PlayMusic(SSSceneManager::IsSceneInAnyStack(HEROES) ? HEROES : "ZiVuriScreen02");
}

void ToggleChat() {
    constexpr char CHAT[] = "ZiVuriPopup_Chatting";
    if (SSSceneManager::IsSceneActive(CHAT)) return SSSceneManager::CheckSceneClose(CHAT);
    // The light is put back when the chat closes, not when it opens.
    SSSceneManager::PopUp(CHAT, {}, {}, [](SSController&) { RestoreLight(); });
}

}  // namespace BattleExits
