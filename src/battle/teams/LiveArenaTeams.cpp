/*
 * Builds a real-time arena battle from the room's data. The creator function registered for this
 * mode sets the random seed index, places the left deck and then the right one, and finishes the
 * units once both teams stand. PlaceDeck turns each deck into units, taking their fields from the
 * numbers that GetRealTimeArenaRespownPos works out. The room and both decks must be loaded
 * beforehand.
 */
#include "battle/teams/LiveArenaTeams.h"

#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/LiveBattle.h"
#include "battle/show/UnitFigure.h"
#include "battle/teams/Teams.h"
#include "data/main/DataMain_Config.h"
#include "engine/objects/Object.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/stage/BattleResultData.h"

namespace LiveArenaTeams {

std::vector<int> GetRealTimeArenaRespownPos(const DeckData& dDeckData, int count) {
    // Zero marks a slot that has no place yet. With a count of 4 and the orders 3 for slot 0 and 1
    // for slot 2, the list starts as 3, 0, 1, 0 and is then filled up to 3, 2, 1, 4.
    std::vector<int> places(static_cast<size_t>(count));
    for (auto [slot, order] : dDeckData.slotOrders)
        if (slot >= 0 && slot < count && order >= 1 && order <= count)
            places[static_cast<size_t>(slot)] = order;
    for (int& place : places)
        for (int free = 1; place == 0 && free <= count; free++)
            if (std::ranges::count(places, free) == 0) place = free;
    return places;
}

namespace {

void PlaceDeck(const RealTimePVPDeckData& deck, bool isLeft, bool bPlayerTeam) {
    constexpr int STARS_OF_EVENT = 5;
    const MapManager& map = *MapManager::GetInstance();
    std::vector<int> places = GetRealTimeArenaRespownPos(*deck.mDeckData, map.m_nMyTeamRespawnTotalCount);
    int placed = 0;
    for (const SelectDeckHeroData& slot : deck.mDeckData->aSlotHero) {
        // A skipped hero uses up neither a slot nor a place. If the second of four heroes is
        // banned, the third one gets slot 1 and the second number in the list.
        if (slot.nSlotHSN < 1 || slot.nSlotHSN == deck.nBanHSN || placed >= std::ssize(places)) continue;
        Ref<PlayerBase> unit = Teams::PlaceOwnedHero({
            .hero = deck.mHeroDatas->GetData(slot.nSlotHSN),
            .hex = map.getUnitRespownHex(isLeft, places[static_cast<size_t>(placed)]),
            .playerTeam = bPlayerTeam,
            .slot = placed,
            .leader = slot.nSlotHSN == deck.nLeaderHSN,
            .minStarGrade =
                DataMain_Config::GetConfigValue("c_realtime_arena_event_buff_03") > 0 ? STARS_OF_EVENT : 0,
        });
        if (!unit) continue;
        unit->m_bAuto = false;
        UnitFigure::Of(*unit).updateAttackRotation(isLeft);
        GameManager::GetInstance()->ResultRecordOf(*unit)->nLeader = isLeft && placed == 0;
        placed++;
    }
}

void RealTimeArenaCreateHero() {
    GameManager& game = *GameManager::GetInstance();
    const RealTimePVPRoomData& room = *UserData::dRealTimePVPRoomData;
    bool isCreator = room.nCreatorCSN == UserData::CSN;
    game.GetObject().Add<LiveBattle>();
    // Set before any unit is placed, so that both clients start from the index their room shares.
    PlayerManager::GetInstance()->m_nCurrentRandomSeedIndex = room.nRandomSeed;
    Teams::Begin();
    PlaceDeck(*room.mPlayerDeck1, true, isCreator);
    PlaceDeck(*room.mPlayerDeck2, false, !isCreator);
    // Both players' results name the creator's heroes first.
    if (!isCreator)
        std::swap(game.m_sBattleResultData->aMyHeroData, game.m_sBattleResultData->aMonsterHeroData);
    Teams::FinishUnits();
}

const TeamCreator s_liveArena(AreaModeType::RealTime_PVPDungeon, RealTimeArenaCreateHero);

}  // namespace
}  // namespace LiveArenaTeams
