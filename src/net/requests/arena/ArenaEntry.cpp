/*
 * Starts an arena fight or a replay against the opponent in
 * `UserData::sCurrentBattleMatchUserData`, which must be set beforehand. `Start` and `StartReplay`
 * each fill a `BattleChoice` and hand it to `Enter`, which records the arena stage and begins the
 * battle.
 */
#include "net/requests/arena/ArenaEntry.h"

#include "net/requests/stage/BattleEntry.h"
#include "state/Defaults.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/VisitedModes.h"
#include "util/hero/HeroStat.h"
#include "util/stage/Seasons.h"

namespace ArenaEntry {

using _tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX;
using BattleEntry::BattleChoice;

void CheckCostumes() {
    constexpr int FIRST_COSTUME = 2;  // below are the hero's own looks
    for (auto& [serial, hero] : UserData::sCurrentBattleMatchUserData->mHeroDatas->Datas) {
        if (hero->HeroCostume < FIRST_COSTUME) continue;
        // Looked up by the owner and the hero. If the list is missing or lacks the costume, the
        // look goes back to 0: an unowned 5 becomes 0, while a 1 is not examined.
        auto owned = UtilFunction::GetHeroCostumeDatasByCSN(hero->UserCSN, hero->HeroID);
        if (!owned || !owned->GetData(hero->HeroCostume)) hero->HeroCostume = 0;
    }
}

static void Enter(const BattleChoice& battle) {
    PreLocalStatus::g_SelectStageInfo->nLastWorldMapModeStageIndex = ARENA_DUNGEON_STAGE_INDEX;
    BattleEntry::StartVersus(battle, UserData::sCurrentBattleMatchUserData);
    VisitedModes::arena = ARENA_DUNGEON_STAGE_INDEX;
}

void Start() {
    BattleChoice battle(ARENA_DUNGEON_STAGE_INDEX);
    battle.nRID = PreLocalStatus::g_SelectStageInfo->nRID;  // the chosen opponent's
    battle.nLastArenaWeekBuffIndex = UtilFunction::GetArenaWeekHeroBuffCurrentWeek();
    Enter(battle);
}

void StartReplay(const Ptr<ReplayData>& replay, const Ptr<ReplayInGameData>& moves) {
    BattleChoice battle(ARENA_DUNGEON_STAGE_INDEX);
    battle.sReplayData = replay;
    battle.sReplayInGameData = moves;
    // A replay takes the season stored with its moves, not the current week that `Start` uses.
    // Without moves it is 0.
    battle.nLastArenaWeekBuffIndex = moves ? moves->nSeasonID : 0;
    Enter(battle);
}

}  // namespace ArenaEntry
