#include "net/requests/arena/ArenaEntry.h"

#include "framework/overlays/UILoading.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "net/requests/stage/BattleEntry.h"
#include "state/Defaults.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/hero/HeroStat.h"

namespace ArenaEntry {

using _tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX;

void SetStage(const Ptr<DeckData>& attackers) {
    BattleEntry::SetStage(ARENA_DUNGEON_STAGE_INDEX, attackers);
    PreLocalStatus::g_SelectStageInfo->nLastWorldMapModeStageIndex = ARENA_DUNGEON_STAGE_INDEX;
}

void CheckCostumes() {
    constexpr int FIRST_COSTUME = 2;  // below are the hero's own looks
    for (auto& [serial, hero] : UserData::sCurrentBattleMatchUserData->mHeroDatas->Datas) {
        if (hero->HeroCostume < FIRST_COSTUME) continue;
        auto owned = UtilFunction::GetHeroCostumeDatasByCSN(hero->UserCSN, hero->HeroID);
        if (!owned || !owned->GetData(hero->HeroCostume)) hero->HeroCostume = 0;
    }
}

void Load() {
    Ptr<ArenaMatchUserData> opponent = UserData::sCurrentBattleMatchUserData;
    UILoading::ShowLoading(true);
    SSSceneManager::Screen("ZiVuriLoading_arena", List{opponent});
    UserPrefs::PreSetInt("UserPrefs_Arena_PVPDungeon", ARENA_DUNGEON_STAGE_INDEX);
}

}  // namespace ArenaEntry
