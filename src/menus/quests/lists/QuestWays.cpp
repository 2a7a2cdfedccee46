/*
 * Leads from a quest to the place where it is done, and chooses the picture for its concern. A
 * shortcut comes from the quest's own row as a screen name and a detail number. It has to pass two
 * checks before any popup is closed, so a refusal leaves the popups as they were. The picture
 * comes from a table of category ranges.
 */
#include "menus/quests/lists/QuestWays.h"

#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/lobby/LobbyGates.h"
#include "net/WhenFree.h"
#include "net/requests/event/Shortcuts.h"
#include "state/Defaults.h"

namespace QuestWays {

/// A quest may come before its place is open. The player is told what opens it, as at its own button.
static bool PassesDoor(std::string_view target, int detail) {
    using namespace LobbyGates;
    // These four screens each stand for one fixed area. The dungeon list is not among them,
    // because there the shortcut's detail number says which area is meant.
    constexpr std::pair<std::string_view, int> AREAS[] = {
        {"ZiVuriScreen_Arena_Lobby", _tagDEFAULT::ARENA_ROOT_INDEX},
        {"ZiVuriScreen_TowerStageList", _tagDEFAULT::TOWER_ROOT_INDEX},
        {"ZiVuriScreen_RiftDungeon", _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX},
        {"ZiVuriScreen_BossRaid_Area", _tagDEFAULT::BOSS_RAID_ROOT_INDEX}};
    for (auto [screen, area] : AREAS)
        if (target == screen) return PassesArea(area);
    if (target == "ZiVuriScreen_DungeonList") return PassesArea(detail);
    if (target == "ZiVuriScreen_Guild_Lobby") return Passes(GUILD);
    if (target == "ZiVuriScreen_HeroMix") return Passes(_tagDEFAULT::OPEN_HERO_MIX);
    if (target == "ZiVuriPopup_SilverStore") return Passes(_tagDEFAULT::OPEN_SILVER_STORE);
    if (target == "ZiVuriPopup_Request")
        return PassesNamingStage(_tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE);
    // A target without a gate of its own counts as open.
    return true;
}

void FollowShortcut(const DataQuest_Achievement::Quest& quest) {
    const std::string HOME = "ZiVuriScreen02";
    if (!quest) return;
    std::string target = quest->excelData.scene_shortcut;
    int detail = quest->excelData.scene_shortcut_detail;
    // `PassesDoor` is asked only after the first check has passed, so one tap is never refused by
    // both.
    if (!NetworkManager::CheckShortcutEnable(target, detail) || !PassesDoor(target, detail)) return;

    SSSceneManager::CloseAllPopUp();
    // Only a stacked boss raid area without the home screen needs the detour below. In the other
    // cases the move is made at once.
    if (!SSSceneManager::IsSceneInAnyStack("ZiVuriScreen_BossRaid_Area") ||
        SSSceneManager::IsSceneInAnyStack(HOME))
        return NetworkManager::MoveShortcut(target, detail);
    UILoadScene::ShowWaiter(HOME);
    SSSceneManager::Screen(HOME, {}, [=](SSController&) {  // which may ask for news first
        // Both callbacks run after this method has returned, so they hold copies of the target and
        // the detail.
        NetworkManager::SendWhenFree([=] { NetworkManager::MoveShortcut(target, detail); });
    });
}

void RecommendHeroes(int questIndex) {
    constexpr int FOR_A_QUEST = 0;
    SSSceneManager::PopUp("ZiVuriPopup_HeroList", List{FOR_A_QUEST, questIndex});
}

std::string_view MarkOf(const DataQuest_Achievement::groupData& quest) {
    using enum _tagQUESTCATEGORY;
    // Categories of one concern follow each other: each mark holds up to the next.
    constexpr std::pair<_tagQUESTCATEGORY, std::string_view> MARKS[] = {
        {CHANGE_NAME, "Mode_Options"},
        {HERO_GET_15LV, "Mode_Heroes"},
        {HERO_GACHA, "Mode_Summon"},
        {HERO_LEVELUP_COUNT, "Mode_Heroes"},
        {EXPLORE_CLEAR_STAGE, "Mode_Adventure"},
        {RIFTDUNGEON_ENTER_TOTAL, "Mode_Dungeon"},
        {TOWER_CLEAR_FLOOR_FOR_GUIDE, "Mode_Tower"},
        {STAGE_CLEAR, "Mode_Adventure"},
        {RUNE_UPGRADE_TOTAL, "Mode_Runes"},
        {SILVER_GET_TOTAL, "Mode_Shop"},
        {GUILD_DONATION, "Mode_Guild"},
        {PVP_ENTER_TOTAL, "Mode_Arena"},
        {QUEST_CLEAR_DAILY, "Mode_Quests"},
        {REQUEST_SUCCESS, "Mode_Dispatch"},
        {BUY_ITEM_SILVERSTORE, "Mode_Shop"},
        {FRIEND_COUNT, "Mode_Friends"},
        {SILVER_COLLECT, "Mode_Quests"},
        {BOSSRAID_WATER_ENTER, "Mode_BossRaid"},
        {CRAFT_RUNE_RARE, "Mode_Production"},
        {EVENT_QUEST_CLEAR_COUNT, "Mode_Quests"},
        {BOSSRAID_EFFECT_HERO_BOSS_ATTACK, "Mode_BossRaid"},
        {ARENA_WIN_WITH_GUARDIAN_FIGHTER, "Mode_Arena"},
    };
    // Kept for a category that lies before the first entry of the table.
    std::string_view found = "Mode_Quests";
    // The loop does not stop at a match: the last entry that starts at or below the category wins.
    // The table must therefore stay in ascending order of category. A category after STAGE_CLEAR
    // and before RUNE_UPGRADE_TOTAL passes the test for STAGE_CLEAR last and gets
    // "Mode_Adventure".
    for (auto [first, mark] : MARKS)
        if (quest.Category() >= first) found = mark;
    return found;
}

}  // namespace QuestWays
