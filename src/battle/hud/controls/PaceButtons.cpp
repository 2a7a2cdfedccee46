/*
 * Steps the battle's speed and camera movement through three choices each, and keeps the button
 * signs in line with them. A press writes the new choice to GameManager and lets BattleOptions
 * apply it. The signs are drawn from GameManager's values when the screen events for speed and
 * camera arrive. The exception is the locked third speed, which exists only as a sign on the
 * button.
 */
#include "battle/hud/controls/PaceButtons.h"

#include "battle/field/GameManager.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/controls/BattleExits.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/StageRows.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "net/Tuning.h"
#include "state/account/SessionChoices.h"
#include "ui/overlays/UIToastMsg.h"

using namespace BattleExits;
using ResManagerMessage::GetMsg;

COMPONENT(PaceButtons, Component)
FIELDS(m_sGameSpeedBtn, m_sGameCameraMovingBtn)
HANDLERS(OnGameSpeedClick, OnCameraMovingClick) NEEDS(m_sGameSpeedBtn, m_sGameCameraMovingBtn);

// Both are choices of three, counted from 1.

template <class Choice>
static Choice NextOfThree(Choice choice) {
    // 1 gives 2, 2 gives 3, and 3 gives 3 % 3 + 1 = 1.
    return static_cast<Choice>(static_cast<int>(choice) % 3 + 1);
}

template <class Choice, class T>
static T OneOfThree(Choice choice, std::array<T, 3> values) {
    // Choice 1 reads index 0. A choice of 0 wraps round to a huge index, so at() throws for it
    // just as for 4.
    return values.at(static_cast<size_t>(choice) - 1);
}

static void ToastLockedSpeed() {
    constexpr int OPENS_AT_DIFFICULTY = 20907;
    auto stage = FindRowOf<DataStage_StageBase>(Tuning("c_button_ingame_x3_speed_open"));
    // Both rows are needed for the text; if either is missing, no toast appears.
    auto difficulty = stage ? FindRowOf<DataStage_Difficulty>(stage->excelData.difficulty) : nullptr;
    if (difficulty)
        UIToastMsg::ShowAtAnySpeed(GetMsg(
            OPENS_AT_DIFFICULTY, {NumberedName(stage->excelData), difficulty->excelData.difficulty_name}));
}

void PaceButtons::OnEnable() {
    Listen(g_Screen->GameSpeedSet, &PaceButtons::DrawSpeed);
    Listen(g_Screen->CameraMovingSet, &PaceButtons::DrawCamera);
}

void PaceButtons::DrawSpeed() {
    // A sign drawn from the real speed replaces the lock, so the next press must count from that
    // speed again.
    m_showsLockedSpeed = false;
    m_sGameSpeedBtn->SetSprite(
        OneOfThree(GameManager::GetInstance()->m_eGameSpeed, std::array{"be_bt_x1", "be_bt_x2", "be_bt_x3"}));
}

void PaceButtons::DrawCamera() {
    m_sGameCameraMovingBtn->SetSprite(
        OneOfThree(GameManager::GetInstance()->m_eCameraMoving,
                   std::array{"be_bt_motion_off", "be_bt_motion", "be_bt_motion_on"}));
}

void PaceButtons::OnGameSpeedClick() {
    constexpr int FIXED_IN_LABYRINTH = 22703;
    using enum StageGameSpeedType;
    GameManager& game = *GameManager::GetInstance();
    if (!IsRunning()) return;
    if (game.m_eAreaModeType == AreaModeType::LabyrinthDungeon)
        return UIToastMsg::ShowAtAnySpeed(GetMsg(FIXED_IN_LABYRINTH, {2 * Clock::TimeScale()}));

    // With the third speed locked, a press at speed 2 shows the lock and the battle stays at 2.
    // The next press goes to 1; counted from the real speed it would meet the lock again and never
    // get past it.
    StageGameSpeedType next = m_showsLockedSpeed ? SPEED_1 : NextOfThree(game.m_eGameSpeed);
    if (next == SPEED_3 && !game.CheckOpenSpeedOption()) {
        m_showsLockedSpeed = true;
        m_sGameSpeedBtn->SetSprite("be_bt_x3_lock");
        return ToastLockedSpeed();
    }
    // Must be set before UpdateGameSpeed, which is given no argument.
    game.m_eGameSpeed = next;
    BattleOptions::UpdateGameSpeed();
}

void PaceButtons::OnCameraMovingClick() {
    constexpr int STANDS_STILL = 21965, FOR_GREAT_SKILLS = 21966, FOLLOWS_ALL = 21964;
    GameManager& game = *GameManager::GetInstance();
    if (!IsRunning()) return;
    // The account's saved choice and the running battle get the same value in one step, so they
    // cannot drift apart.
    UserData::m_eSaveIngameCameraMoving = game.m_eCameraMoving = NextOfThree(game.m_eCameraMoving);
    BattleOptions::UpdateIngameCameraMoving();
    UIToastMsg::ShowAtAnySpeed(
        GetMsg(OneOfThree(game.m_eCameraMoving, std::array{STANDS_STILL, FOR_GREAT_SKILLS, FOLLOWS_ALL})));
}
