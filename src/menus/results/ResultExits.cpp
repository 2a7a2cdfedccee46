/*
 * Leads from a result to the next menu. Each way there ends in Open, which clears the popups,
 * shows the waiter and changes the screen, with a second one added on top where needed. Ways that
 * concern an area first store it in the shared g_SelectStageInfo, so that the selection stands
 * before the new screens come up.
 */
#include "menus/results/ResultExits.h"

#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/results/battle/RepeatRules.h"
#include "state/Defaults.h"
#include "util/stage/StageQueries.h"

namespace ResultExits {

using PreLocalStatus::g_SelectStageInfo;

namespace {

constexpr char WORLD_MAP[] = "ZiVuriScreen_Area";

/// `added` follows when the screen below it has come up.
void Open(const std::string& screen, const Value& data = {}, const std::string& added = {},
          const Value& addedData = {}) {
    SSSceneManager::CloseAllPopUp();
    // The waiter is given the screen that comes up last.
    UILoadScene::ShowWaiter(added.empty() ? screen : added);
    // Captured by value, because the callback can run after Open has returned and its parameters
    // are gone.
    SSSceneManager::Screen(screen, data, [added, addedData](SSController&) {
        if (!added.empty()) SSSceneManager::AddScreen(added, addedData);
    });
}

/// The root of its kind of dungeon; 0 for any other area.
int DungeonRootOf(const Area& area) {
    switch (area.eAreaModeType) {
        case AreaModeType::RuneDungeon:
            return _tagDEFAULT::RUNE_DUNGEON_ROOT_INDEX;
        case AreaModeType::RiftDungeon:
            return _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX;
        case AreaModeType::AwakenDungeon:
            return _tagDEFAULT::AWAKEN_DUNGEON_ROOT_INDEX;
        case AreaModeType::SpecialDungeon:
            return _tagDEFAULT::SPECIAL_DUNGEON_ROOT_INDEX;
        default:
            return 0;
    }
}

void Select(const Area& area) {
    constexpr int WITH_OWN_MUSIC[] = {90003, 90006,
                                      90007};  // the dungeons of Halloween, Christmas and New Year
    g_SelectStageInfo->nAreaIndex = area.excelData.area_index;
    // Written for each area, 1 for those three and 0 otherwise, so that no earlier value stays
    // behind.
    g_SelectStageInfo->nWorldMapSoundBGMSkip =
        std::ranges::count(WITH_OWN_MUSIC, area.excelData.area_index) > 0;
    // For an area that is no such dungeon the previous nAreaRootIndex is kept.
    if (int root = DungeonRootOf(area)) g_SelectStageInfo->nAreaRootIndex = root;
}

}  // namespace

bool IsNewDay() {
    // HasMore is asked first: during a run the daily check, which can bring up its message, is
    // then not made at all.
    return !RepeatRules::HasMore() && UtilFunction::CheckDailyDataUpdateGotoLobby();
}

void ToHome() {
    Open("ZiVuriScreen02");
}

void ToWorldMap() {
    Open(WORLD_MAP, List{true});
}

void ToStageList(const Area& area) {
    Select(area);
    if (area.eAreaModeType == AreaModeType::Explore)
        return Open(WORLD_MAP, {}, "ZiVuriPopup_Select_ExploreStage");
    // An empty second name leaves just the world map, for areas without a dungeon root.
    Open(WORLD_MAP, {}, DungeonRootOf(area) != 0 ? "ZiVuriScreen_DungeonList" : "");
}

void ToTeam(const Area& area, int nStageIndex, int nRID) {
    Select(area);
    // The start popup is opened without data, so stage and nRID have to be stored before Open.
    g_SelectStageInfo->nStageIndex = nStageIndex;
    g_SelectStageInfo->nRID = nRID;
    Open(WORLD_MAP, {}, "ZiVuriPopup_Start_Explore");
}

void ToTowerStages() {
    Open(WORLD_MAP, {}, "ZiVuriScreen_TowerStageList");
}

void ToGuildDungeon() {
    Open("ZiVuriScreen_Guild_Lobby", List{true}, "ZiVuriScreen_Guild_Dungeon");
}

void ToGuildWar() {
    Open("ZiVuriScreen_Guild_Lobby", List{true}, "ZiVuriScreen_GuildPVP_Lobby");
}

void ToGuildRaid() {
    constexpr bool HAS_FOUGHT = true;
    // The flag goes to the raid's lobby, not to the guild lobby beneath it.
    Open("ZiVuriScreen_Guild_Lobby", {}, "ZiVuriScreen_GuildRaid_Lobby", HAS_FOUGHT);
}

void ToBossRaid(int nAreaIndex) {
    // With 0 no second screen is added, and the list goes unused.
    Open("ZiVuriScreen_BossRaid_Area", {}, nAreaIndex != 0 ? "ZiVuriScreen_BossRaid_Dungeon" : "",
         List{nAreaIndex});
}

void ToArena(const Value& data) {
    Open("ZiVuriScreen_Arena_Lobby", data);
}

}  // namespace ResultExits
