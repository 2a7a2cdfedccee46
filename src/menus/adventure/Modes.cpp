/*
 * Answers what the world map needs to know about a mode's entrance and opens it. The answers come
 * from the area's row, the stages the player has cleared and the VisitedModes counters. Locking
 * has a test, IsLocked, and an explanation, TellOfLock, which look at the same conditions and have
 * to change together. ExistNewDungeon joins IsLocked and IsUnvisited over a fixed set of root
 * areas. EnterMode checks neither the lock nor the season count, so a caller asks IsLocked and
 * TellIfSettled beforehand.
 */
#include "menus/adventure/Modes.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Progress.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/requests/stage/BossRaidRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "net/requests/stage/TowerRequests.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/VisitedModes.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

namespace Adventure {

static bool IsShutRaid(const Area& area) {
    return area.eAreaModeType == AreaModeType::BossRaidDungeon && Tuning("c_lock_raidboss") == 1;
}

// Falls back to the area's own name while the stage before the raid is uncleared, and also when
// start_stage has no row.
std::string NameOf(const Area& area) {
    bool isRaid = area.eAreaModeType == AreaModeType::BossRaidDungeon;
    auto boss = isRaid && IsPassed(area.excelData.prev_stage)
                    ? RowOf<DataStage_StageBase>(area.excelData.start_stage)
                    : nullptr;
    return boss ? boss->excelData.stagename : area.excelData.areaname;
}

bool IsLocked(const Area& area) {
    auto& row = area.excelData;
    // A raid that names a first stage but has fewer than one stage to play: start_stage 500101
    // with start_stage_vol 0 is locked, while start_stage 0 does not count as lacking a boss.
    bool lacksBoss =
        area.eAreaModeType == AreaModeType::BossRaidDungeon && row.start_stage > 0 && row.start_stage_vol < 1;
    return !IsPassed(row.prev_stage) || IsShutRaid(area) || lacksBoss;
}

// The shut raid overrides the text about the earlier stage. A raid left without a reason, as when
// just its boss is lacking, gets the same message through Tell instead of a tooltip. Another mode
// without a reason stays silent, for instance when LockText knows no such stage.
void TellOfLock(const Area& area) {
    constexpr int RAID_IS_SHUT = 21909;
    auto& row = area.excelData;
    std::string reason = IsPassed(row.prev_stage) ? "" : LockText(row.prev_stage, row.areaname);
    if (IsShutRaid(area)) reason = GetMsg(RAID_IS_SHUT);
    if (!reason.empty()) return UIToastMsg::ShowToolTip(reason, 2.5f);
    if (area.eAreaModeType == AreaModeType::BossRaidDungeon) Tell(GetMsg(RAID_IS_SHUT));
}

// Modes with fixed stages count as unvisited until one of the listed stages is cleared; the others
// rely on a counter that is still 0. An Explore area whose start_stage is below 1 counts as
// visited, because IsPassed accepts it.
bool IsUnvisited(const Area& area) {
    auto noneOf = [](std::initializer_list<int> stages) {
        return std::ranges::none_of(stages, IsStageCleared);
    };
    switch (area.eAreaModeType) {
        case AreaModeType::Explore:
            return !IsPassed(area.excelData.start_stage);
        case AreaModeType::RuneDungeon:
            return noneOf({200101, 200201});
        case AreaModeType::RiftDungeon:
            return noneOf({300401, 300501, 360101, 370101, 900101, 900201});
        case AreaModeType::AwakenDungeon:
            return noneOf({400101, 400201, 400301, 400401, 400501, 400601});
        case AreaModeType::TowerDungeon:
            return VisitedModes::tower == 0;
        case AreaModeType::PVPDungeon:
            return VisitedModes::arena == 0;
        case AreaModeType::BossRaidDungeon:
            return VisitedModes::bossRaid == 0;
        case AreaModeType::LabyrinthDungeon:
            return VisitedModes::labyrinth == 0;
        default:
            return false;
    }
}

bool ExistNewDungeon() {
    constexpr int sDungeonIdx[] = {20000, 30000, 40000, 50000, 60000, 120000, 140000};
    // An index without a row is skipped, so a table that lacks one of these modes does no harm
    // here.
    return std::ranges::any_of(sDungeonIdx, [](int index) {
        auto area = RowOf<DataStage_AreaBase>(index);
        return area && !IsLocked(*area) && IsUnvisited(*area);
    });
}

// An empty result means that the area has no music of its own, so the caller must test it before
// use.
std::optional<const char*> MusicOfFeast(int area) {
    constexpr std::pair<int, const char*> FEASTS[] = {{90003, "bgm_halloween_lobby_bridge"},
                                                      {90006, "bgm_santa_bridge"},
                                                      {90007, "bgm_dungeon_lobby_new_year"}};
    for (auto [feast, music] : FEASTS)
        if (feast == area) return music;
    return {};
}

bool TellIfSettled(const Area& area) {
    constexpr int ARENA_IS_SETTLED = 20890, LABYRINTH_IS_SETTLED = 40372;
    auto tell = [](int message, int secondsOnEachSide) {
        // The division comes first and drops the odd seconds: 330 gives 5 whole minutes, doubled
        // to 10 for the two sides.
        Tell(GetMsg(message, {secondsOnEachSide / 60 * 2}));
        return true;
    };
    if (area.eAreaModeType == AreaModeType::PVPDungeon && checkArenaCalculate())
        return tell(ARENA_IS_SETTLED, Tuning("c_arena_calculate_time"));
    if (area.eAreaModeType == AreaModeType::LabyrinthDungeon && checkLabyrinthcalculate())
        return tell(LABYRINTH_IS_SETTLED, Tuning("c_labyrinth_calculate_time"));
    return false;
}

void EnterMode(const Area& area) {
    // Clears the area and stage left from an earlier choice, so that the list does not open with
    // an index that belongs to another mode.
    auto forgetChoice = [] {
        g_SelectStageInfo->nAreaIndex = 0;
        g_SelectStageInfo->nStageIndex = 0;
    };
    // Set before the branches, because the screens that open next are told of the mode through
    // this shared choice and not through an argument.
    g_SelectStageInfo->nAreaRootIndex = area.excelData.area_index;
    switch (area.eAreaModeType) {
        case AreaModeType::RuneDungeon:
        case AreaModeType::AwakenDungeon:
        case AreaModeType::SpecialDungeon:
            forgetChoice();
            return SSSceneManager::AddScreen("ZiVuriScreen_DungeonList");
        case AreaModeType::RiftDungeon:
            forgetChoice();
            return NetworkManager::SendPacket_RiftList();
        case AreaModeType::TowerDungeon:
            // A false result means that no request takes over, so the popup is opened right here;
            // the arena below follows the same pattern with its lobby.
            if (!NetworkManager::SendPacket_TowerStageInfo())
                SSSceneManager::CheckPopUp("ZiVuriPopup_TowerStageMode");
            return;
        case AreaModeType::PVPDungeon:
            if (!NetworkManager::SendPacket_ArenaMatchUserList())
                NetworkManager::GoToScreen("ZiVuriScreen_Arena_Lobby");
            return;
        case AreaModeType::BossRaidDungeon:
            return NetworkManager::SendPacket_BossRaidDungeon(area.excelData.area_index);
        case AreaModeType::LabyrinthDungeon:
            NetworkManager::SendPacket_LabylinthEnter();
            return;
        default:
            return;
    }
}

}  // namespace Adventure
