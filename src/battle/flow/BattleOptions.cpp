/*
 * Keeps the player's speed and camera choice in step between the stored preferences, `UserData`,
 * the `GameManager` and the clock, and picks the lesson and tip for the current round. The load
 * functions only fill the fields; the update functions apply them and write them back, so loading
 * has to come first. Modes with a fixed speed bypass the stored choice.
 */
#include "battle/flow/BattleOptions.h"

#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/InGameManager.h"
#include "battle/flow/ScreenCues.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "framework/settings/UserPrefs.h"
#include "state/account/SessionChoices.h"

namespace BattleOptions {
namespace {

/// A choice of three, counted from 1, that is stored by its name.
template <class Choice>
struct StoredChoice {
    std::string_view key;
    // The name at index i belongs to the enum value i + 1, so the order here must follow the enum.
    std::array<std::string_view, 3> names;
    Choice usual;

    Choice Load() const {
        // A missing or unknown name falls back to `usual`. "SPEED_3" is found at index 2 and
        // becomes 3.
        auto name = std::ranges::find(names, UserPrefs::PreGetString(key));
        return name == names.end() ? usual : static_cast<Choice>(name - names.begin() + 1);
    }
    void Save(Choice choice) const {
        // `at` throws for a choice outside 1 to 3 instead of storing a wrong name.
        std::string_view name = names.at(static_cast<size_t>(choice) - 1);
        if (UserPrefs::PreGetString(key) != name) UserPrefs::PreSetString(key, name);
    }
};

using enum StageGameSpeedType;
constexpr StoredChoice<StageGameSpeedType> STORED_SPEED{
    "Ingame_Speed", {"SPEED_1", "SPEED_2", "SPEED_3"}, SPEED_1};
constexpr StoredChoice<StageGameCameraMovingType> STORED_CAMERA{
    "Ingame_CameraMoving", {"None", "Only_CutScene", "All_Moving"}, StageGameCameraMovingType::Only_CutScene};

// Sets the fields and the clock but does not store the choice; that is left to the caller. A scale
// of 0 or less would stop the game, so it becomes 1.
void SetSpeed(StageGameSpeedType speed, std::string_view scaleKey) {
    UserData::m_eSaveIngameSpeed = GameManager::GetInstance()->m_eGameSpeed = speed;
    auto scale = static_cast<float>(DataMain_Config::GetConfigValue(scaleKey));
    Clock::SetTimeScale(scale > 0 ? scale : 1);
    g_Screen->GameSpeedSet();
}

}  // namespace

void LoadGameSpeed() {
    UserData::m_eSaveIngameSpeed = GameManager::GetInstance()->m_eGameSpeed = STORED_SPEED.Load();
}

void LoadCameraMoving() {
    UserData::m_eSaveIngameCameraMoving = GameManager::GetInstance()->m_eCameraMoving = STORED_CAMERA.Load();
}

void UpdateGameSpeed() {
    constexpr std::array SCALES{"c_ingame_play_speed_x1", "c_ingame_play_speed_x2", "c_ingame_play_speed_x3"};
    GameManager& game = *GameManager::GetInstance();
    // Both fixed modes return before `Save`, so the speed they force does not replace the player's
    // stored choice.
    if (game.m_eAreaModeType == AreaModeType::LabyrinthDungeon)
        return SetSpeed(SPEED_3, "c_labyrinth_fixed_ingame_play_speed");
    if (game.m_eAreaModeType == AreaModeType::RealTime_PVPDungeon)
        return SetSpeed(SPEED_2, "c_realtime_arena_fixed_ingame_play_speed");

    // While the speed option is not open, `SPEED_3` becomes `SPEED_2`, and that is also what gets
    // stored. The clamp keeps the index into `SCALES` between 0 and 2.
    StageGameSpeedType speed =
        std::clamp(game.m_eGameSpeed, SPEED_1, game.CheckOpenSpeedOption() ? SPEED_3 : SPEED_2);
    SetSpeed(speed, SCALES[static_cast<size_t>(speed) - 1]);
    STORED_SPEED.Save(speed);
}

void UpdateIngameCameraMoving() {
    g_Screen->CameraMovingSet();
    STORED_CAMERA.Save(GameManager::GetInstance()->m_eCameraMoving);
}

Ptr<const DataQuest_TutorialBE_New::groupData> GetIngameTutorial() {
    constexpr int SECOND_STAGE = 100102, ITS_TEACHER = 9201;
    const GameManager& game = *GameManager::GetInstance();
    if (game.m_mIngameTutorialTipNoCheck || GameManager::HasCleared(game.StageIndex())) return {};
    auto isTeacher = [](auto& unit) { return unit->m_bPlayerTeam && unit->HeroID() == ITS_TEACHER; };
    // This stage's lesson needs its teacher on the player's team; without that hero there is none.
    if (game.StageIndex() == SECOND_STAGE && std::ranges::none_of(PlayerManager::GetAllUnit(), isTeacher))
        return {};

    auto lesson =
        DataQuest_TutorialBE_New::Instance()->GetStageTutorial(game.StageIndex(), game.m_nCurrentRoundStage);
    // A lesson already completed in this battle counts as none, which lets
    // `BattleStart::StartGame` begin without waiting for it.
    return lesson && !game.m_mIngameTutorialCompleteIndex.contains(lesson->excelData.BE_tuto_index) ? lesson
                                                                                                    : nullptr;
}

void runDrawIngameTip() {
    const GameManager& game = *GameManager::GetInstance();
    auto stage = game.Stage();
    // There are texts for two rounds; from the third on nothing is shown.
    if (!stage || game.m_nCurrentRoundStage > 2) return;
    const std::string& tip =
        game.m_nCurrentRoundStage == 1 ? stage->excelData.help_msg_text : stage->excelData.help_msg_text2;
    if (!tip.empty()) g_Hud->DrawIngameTip(tip, Color());
}

void ChangeEnvTheme() {
    std::string texture = InGameManager::Instance()->MapEnvTexture();
    if (!texture.empty()) g_Show->ChangeEnvTheme(texture);
}

}  // namespace BattleOptions
