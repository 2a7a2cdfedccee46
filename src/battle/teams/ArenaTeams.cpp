// The arena: the player's attack deck against a stored defence, or both sides of a replay.

#include "battle/end/ReplayManager.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/teams/StartingPlaces.h"
#include "battle/teams/Teams.h"
#include "data/main/DataMain_SystemEffect.h"
#include "data/stage/arena/DataStage_Arena_Week_Buff.h"
#include "engine/objects/Object.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/hero/InstantHero.h"

namespace ArenaTeams {
namespace {

// Heroes a side; the tower is not counted.
constexpr int SLOTS = 4;

// Slot n stands on the nth of the mode's starting places, and the hero in slot 0 leads. The heroes
// come from the record's own list, so a replay uses those of the recorded fight.
void PlaceAttackers(const ReplayHeroData& side) {
    StartingPlaces::Numbers places = StartingPlaces::GetRespownPos(AreaModeType::PVPDungeon);
    for (int slot = 0; slot < SLOTS; slot++)
        Teams::PlaceOwnedHero({
            .hero = Teams::FindAttacker(*side.mHeroDatas, side.sDeckData->aSlotHero[size_t(slot)].nSlotHSN),
            .hex = MapManager::GetInstance()->getUnitRespownHex(true, places[size_t(slot)]),
            .slot = slot,
            .leader = slot == 0,
        });
}

// Unlike the attackers, a defender stands where its deck says: the place number is looked up by
// the hero's HSN and may differ from the slot. Empty slots are skipped.
void PlaceDefenders(const ReplayHeroData& side) {
    for (int slot = 0; slot < SLOTS; slot++)
        if (Ptr<HeroData> hero = side.GetHeroDataBySlotIndex(slot))
            Teams::PlaceOwnedHero({
                .hero = hero,
                .hex = MapManager::GetInstance()->getUnitRespownHex(false,
                                                                    side.sDeckData->GetSlotOrder(hero->HSN)),
                .playerTeam = false,
                .slot = slot,
                .leader = slot == 0,
            });
}

/// Both towers strengthen their team; only the defender's stands on the map.
void CreateTowerGuardHero(bool bMyTeam, const GuardTowerDatas& mTowerData) {
    // Serves both as the number of the starting hex and as the place given to the unit's set-up.
    constexpr int PLACE = 10;
    auto row = DataHero_HeroBase::Instance()->FindResource(PlayerBase::ARENA_TOWER_ID);
    if (!row) return;
    Ptr<HeroData> hero = Teams::MakeHero(*row, PlayerBase::ARENA_TOWER_ID, 1, row->excelData.stargrade);
    // A reference to the team's own effects, so what is written through the pointer below reaches
    // the team and not a copy.
    PlayerManager::CommonEffects& effects = PlayerManager::GetInstance()->CommonEffectsOf(bMyTeam);
    // The player's side ends here: the InstantHero is set up with the team's effects and not kept,
    // and no unit is made.
    if (bMyTeam) return New<InstantHero>()->SetInstantGuardTowerHero(*hero, false, &effects, {}, &mTowerData);

    Ref<Hex> hex = MapManager::GetInstance()->getUnitRespownHex(false, PLACE);
    Ref<PlayerBase> unit =
        hex ? Teams::MakeUnit(*hero, "*** Warning CreateOtherTeamTower PlayerManager #22 no Prefa heroIndex=")
            : nullptr;
    // Reached with no unit either when the map has no such hex or when MakeUnit gives none.
    if (!unit) return;
    unit->SetCurHex(hex, true);
    UnitSetUp::SetGuardTowerInitValue(*unit, *hero, false, false, PLACE, &effects, &mTowerData);
    Teams::Enter(*unit, hex);
    hex->m_nPassable = MapManager::FLY;  // walks and pushes look for units, and the tower is not among them
}

// Gives the week's effects to the heroes it names, on both teams. It walks the units that exist,
// so it must run after both sides are placed. An unknown week changes nothing.
void AddArenaWeelSystemEffect(int nWeekBuffIndex) {
    auto week = DataStage_Arena_Week_Buff::Instance()->FindResource(nWeekBuffIndex);
    if (!week) return;
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        // Only presence matters: a hero listed twice still gets the effects once.
        if (std::ranges::count(week->aBuffHeroIndex, unit->HeroID()) == 0) continue;
        InstantHero& hero = *unit->m_sInstantHero;
        for (const Ptr<stSystemEffect>& effect : week->lSystemEffectValue)
            if (DataMain_SystemEffect::Instance()->FindResource(effect->SystemEffectID))
                hero.m_SystemEffects.AddBuff(hero, effect->SystemEffectID,
                                             static_cast<float>(effect->SystemEffectValue1));
    }
}

/// A fight is built from its record also while that is being made: so a replay cannot begin otherwise.
void ArenaCreateHero() {
    ReplayManager& replay = *GameManager::GetInstance()->GetObject().Add<ReplayManager>();
    // A reference, so the assignment below changes the manager's own seed.
    int& seed = PlayerManager::GetInstance()->m_nCurrentRandomSeedIndex;
    // One of the two must run before anything below, because seed, heroes, towers and season are
    // all read from the record.
    if (GameManager::IsReplay())
        replay.InitReplay();
    else
        replay.InitRecord(seed);
    // In a replay this replaces the current seed by the recorded one, before any unit is made.
    seed = replay.m_sReplayInGameData->nRandomSeed;

    Teams::Begin();
    const ReplayData& fight = *replay.m_sReplayData;
    PlaceAttackers(*fight.sAttackerHeroData);
    CreateTowerGuardHero(true, *fight.sAttackerHeroData->mGuardTowerDatas);
    PlaceDefenders(*fight.sDefenderHeroData);
    CreateTowerGuardHero(false, *fight.sDefenderHeroData->mGuardTowerDatas);
    // The season's number is the key of the week's row.
    AddArenaWeelSystemEffect(replay.m_sReplayInGameData->nSeasonID);
    Teams::FinishUnits();
}

// Ties the function to its mode when the program starts; nothing else here calls it.
const TeamCreator s_arena(AreaModeType::PVPDungeon, ArenaCreateHero);

}  // namespace
}  // namespace ArenaTeams
