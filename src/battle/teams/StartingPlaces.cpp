/*
 * Works out the starting place of each deck slot from three sources: the places stored by a battle
 * that is continued, the player's own arrangement, and chance. Stored places that fit the map are
 * returned at once. Otherwise the arranged ones go in first and the draw gives the free numbers to
 * entries that are still 0. The result is saved under the same setting from which a continued
 * battle reads it.
 */
#include "battle/teams/StartingPlaces.h"

#include <set>

#include "battle/field/BattleChance.h"
#include "battle/field/GameManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/BattleOptions.h"
#include "data/stage/StageRows.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ReplayData.h"
#include "state/hero/DeckData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"

namespace StartingPlaces {
namespace {

// Collects the numbers up to `count` that no entry holds, then takes each drawn one out, so none
// is given twice. From {2, 0, 0, 0, 0, 0} with a count of 3, slots 1 and 2 get 1 and 3 in either
// order, and the rest stay 0. This relies on Range leaving out its upper bound, since free.end()
// is no number.
void FillByChance(Numbers& places, int count, std::vector<int>& chosen) {
    std::vector<int> free;
    for (int number = 1; number <= count; number++)
        if (std::ranges::count(places, number) == 0) free.push_back(number);
    for (size_t slot = 0; slot < places.size() && int(slot) < count && !free.empty(); slot++) {
        if (places[slot] != 0) continue;
        auto drawn = free.begin() + BattleChance::Range(0, static_cast<int>(free.size()));
        chosen.push_back(places[slot] = *drawn);
        free.erase(drawn);
    }
}

// Empty unless the stored stage lies in an area of this mode, so one mode doesn't take over the
// places of another. A list such as {1, 3, 3} is dropped too, since two heroes cannot begin on one
// place.
std::vector<int> PlacesOfContinuedBattle(AreaModeType mode) {
    if (!UserData::sLastBattleData->isContinueGame) return {};
    auto stage = DataStage_StageBase::Instance()->FindResource(UserData::sLastBattleData->StageIndex);
    auto area = AreaOfStage(stage);
    if (!area || area->eAreaModeType != mode) return {};
    std::vector<int> stored;
    UtilFunction::LoadJsonIntList(Setting::UserPrefs_StageRespown(), stored);
    return std::set(stored.begin(), stored.end()).size() == stored.size() ? stored : std::vector<int>();
}

// The labyrinth skips the test for arrangeable modes. A replay takes the deck recorded for its
// attacker, not the one the player has saved now.
Ptr<DeckData> ArrangedDeck(AreaModeType mode) {
    GameManager& game = *GameManager::GetInstance();
    if (mode != AreaModeType::LabyrinthDungeon && !game.IsArrangeableMode()) return {};
    if (GameManager::IsReplay()) return GameManager::Battle().sReplayData->sAttackerHeroData->sDeckData;
    return UserData::sCharacterData->mStageDeckData->LookAt(game.StageIndex());
}

}  // namespace

Numbers GetRespownPos(AreaModeType areaModeType) {
    int count = MapManager::GetInstance()->m_nMyTeamRespawnTotalCount;
    Numbers places{};
    // A map with 8 places still fills only the 6 entries, but their numbers may go up to 8.
    int slots = std::clamp<int>(count, 0, places.size());
    std::vector<int> chosen = PlacesOfContinuedBattle(areaModeType);
    // The length must match exactly, which also keeps the copy within the array.
    if (!chosen.empty() && std::ssize(chosen) == slots) {
        std::ranges::copy(chosen, places.begin());
        return places;
    }

    if (!SSSceneManager::Instance()) {
        for (int slot = 0; slot < slots; slot++) places[size_t(slot)] = slot + 1;
    } else if (Ptr<DeckData> deck = ArrangedDeck(areaModeType)) {
        // Of two slots with the same number the first keeps it. The other stays 0 and is drawn for
        // below.
        for (auto [slot, number] : deck->slotOrders)
            if (slot >= 0 && slot < std::ssize(places) && number >= 1 && number <= count &&
                std::ranges::count(places, number) == 0)
                places[size_t(slot)] = number;
    }
    if (BattleOptions::GetIngameTutorial())  // shows enemies within reach, so nobody begins far behind
        for (int slot = 0; slot < slots; slot++) places[size_t(slot)] = slot + 1;
    LoadRandomRespownPos(places, chosen);

    // By deck slot, for that is how a continued battle reads them.
    auto stored = std::vector(places.begin(), places.begin() + slots);
    UtilFunction::SaveJsonListInt(Setting::UserPrefs_StageRespown(), stored);
    return places;
}

void LoadRandomRespownPos(Numbers& places, std::vector<int>& chosen) {
    FillByChance(places, MapManager::GetInstance()->m_nMyTeamRespawnTotalCount, chosen);
}

// There are as many numbers as entries, so none stays 0.
void LoadRandomRespownPos(Numbers& places) {
    std::vector<int> chosen;
    FillByChance(places, static_cast<int>(places.size()), chosen);
}

}  // namespace StartingPlaces
