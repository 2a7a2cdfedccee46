/*
 * Writes the texts of the power-saving screen. When it comes up it decides once whether a battle
 * or a menu lies below, and keeps that decision until it is enabled again. Over a menu it writes
 * the name of the top scene and is done. Over a battle it writes the texts anew at intervals,
 * naming the place, telling when the fight is over, and adding the battles left or the tower floor
 * during a repeated run.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/gameui/DataGameUI_SceneMenu.h"
#include "data/main/DataMain_Story.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/StageRows.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/stage/FloorText.h"
#include "util/stage/LabyrinthPlace.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// What the power-saving screen says of that which lies below it. Of a battle it keeps telling.
class SleepTexts : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;

protected:
    Ref<Label> screenText, repeatText;

private:
    void DrawBattle();

    bool isSleepUpdate_GamePlayer = false;  // it came down over a battle
    // Set when the screen comes up; after that DrawBattle can only take it back.
    bool isSleep_GameRepeat = false;        // one of a run
    float fTime_SleepUpdate = 0;            // on the LogTime clock
};
COMPONENT(SleepTexts, Component) FIELDS(screenText, repeatText);

namespace {

bool IsAnyActive(std::initializer_list<const char*> scenes) {
    return std::ranges::any_of(scenes,
                               [](const char* scene) { return SSSceneManager::IsSceneActive(scene); });
}

bool IsResultShown() {
    return IsAnyActive({"ZiVuriPopup_BattleResult", "ZiVuriPopup_Guild_Dungeon_BattleResult",
                        "ZiVuriPopup_GuildPVP_Result", "ZiVuriPopup_BossRaid_BattleResult"});
}

std::string BattleName(const DataStage_StageBase::Row& stage, const DataStage_AreaBase::groupData& area) {
    constexpr int STAGE_TITLE_DIFFICULTY = 22403;
    const std::string& name = area.excelData.areaname;
    // The difficulty is the one the player has chosen for exploring, not a property of the stage.
    auto difficulty = FindRowOf<DataStage_Difficulty>(UserData::m_nExplore_Difficulty);
    switch (area.eAreaModeType) {
        case AreaModeType::Explore: {
            // Without a row for the difficulty, the stage falls back to the plain form at the end,
            // area and stage name. A missing story only leaves the title empty.
            if (!difficulty) break;
            auto story = FindRowOf<DataMain_Story>(stage.story_in);
            std::string title = story ? GetMsg(story->excelData.L_Script) : "";
            return GetMsg(STAGE_TITLE_DIFFICULTY,
                          {stage.stagename, title, difficulty->excelData.difficulty_name});
        }
        // The area name is enough here; a tower's floor goes into the second text.
        case AreaModeType::TowerDungeon:
        case AreaModeType::PVPDungeon:
            return name;
        case AreaModeType::ElementDungeon:
            return PlaceText(name, FloorText(stage.stage));
        case AreaModeType::LabyrinthDungeon:
            return PlaceText(name, LabyrinthPlace());
        default:
            break;
    }
    return PlaceText(name, stage.stagename);
}

}  // namespace

void SleepTexts::OnEnable() {
    // Loading and result screens count as battle, so a screen that comes down between two battles
    // of a run still follows the next one.
    isSleepUpdate_GamePlayer = IsAnyActive({"ZiVuriPlay02", "ZiVuriLoadingTip"}) || IsResultShown();
    SetUI_ActiveSelf(repeatText, false);
    if (!isSleepUpdate_GamePlayer) {
        auto table = DataGameUI_SceneMenu::Instance();
        auto row = table ? table->FindResource(SSSceneManager::GetTopSceneName()) : nullptr;
        // A scene without a row in the table gets no text. The repeat text stays hidden over
        // menus.
        return SetUI_Text(screenText, row ? GetMsg(row->excelData.screen_guard_name) : "");
    }
    using namespace _tagREPEATWAR_STATUS_TYPE;
    const AutoWarSettingData& run = *PreLocalStatus::g_SelectStageInfo->sRepeatWarSettingData;
    // A run needs one of these two states and at least one battle left; a leftover state with a
    // count of 0 is no run.
    isSleep_GameRepeat = (run.nAutoWarStatus == AUTO || run.nAutoWarStatus == STOP_BEFORE_REWARD) &&
                         run.nRemainRepeatWarCount > 0;
    DrawBattle();
}

void SleepTexts::OnUpdate() {
    if (isSleepUpdate_GamePlayer && LogTime() > fTime_SleepUpdate) DrawBattle();
}

void SleepTexts::DrawBattle() {
    constexpr int FIGHTING_IN = 21655, IS_OVER = 22434, BATTLES_LEFT = 22402, ON_FLOOR = 22436;
    // Set before anything else, because the function returns early outside the tower. Drawn at 10
    // on this clock, the texts are drawn again once it has passed 12.
    fTime_SleepUpdate = LogTime() + 2;
    const auto& choice = *PreLocalStatus::g_SelectStageInfo;
    auto stage = choice.tableStageBase;
    auto area = AreaOfStage(stage);
    auto is = [&](AreaModeType mode) { return area && area->eAreaModeType == mode; };
    int left = choice.sRepeatWarSettingData->nRemainRepeatWarCount;

    // A count of 0 does not end the run yet. Until the reward list is up, the last result still
    // belongs to the run, and the screen goes on naming the place.
    if (IsResultShown() && left < 1 && IsAnyActive({"ZiVuriPopup_RepeatWarRewardList"}))
        isSleep_GameRepeat = false;
    // With a result up, the battle is over unless a run goes on. The labyrinth also counts as over
    // once the player is back at its deck, its lobby or the items received.
    bool isOver = IsResultShown() ? !isSleep_GameRepeat
                                  : is(AreaModeType::LabyrinthDungeon) &&
                                        IsAnyActive({"ZiVuriScreen_Labyrinth_HeroDeck",
                                                     "ZiVuriScreen_Labyrinth_Lobby", "ZiVuriPopup_GetItems"});
    // The stage is read only where an area was found for it; with neither, the text is empty.
    SetUI_Text(screenText, isOver ? GetMsg(IS_OVER)
                           : area ? GetMsg(FIGHTING_IN, {BattleName(stage->excelData, *area)})
                                  : "");

    SetUI_ActiveSelf(repeatText, isSleep_GameRepeat);
    if (!is(AreaModeType::TowerDungeon)) return SetUI_Text(repeatText, GetMsg(BATTLES_LEFT, {left}));
    auto floor = DataStage_Tower_Floor::Instance()->GetResourceByStage(
        *area, UserData::sTowerStageData->nTowerCurrentMonth, choice.nStageIndex);
    // If no floor is found for this stage and month, the number of battles left takes its place.
    SetUI_Text(repeatText, GetMsg(ON_FLOOR, {floor ? floor->excelData.floor : left}));
}
