/*
 * Puts both teams of a stage battle on the field, for the first round and for those after it. The
 * first round places the player's deck, has the monster records filled, places the monsters, adds
 * the effects of the mode and only then finishes every unit. A later round keeps the player's
 * units, moves them to new starting fields and brings in fresh monsters. What earlier fights left
 * behind, such as labyrinth health, guild raid damage and fallen dungeon monsters, is read from
 * the user state along the way.
 */
#include "battle/teams/StageTeams.h"

#include "battle/field/BattleChance.h"
#include "battle/field/GameManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/show/UnitFigure.h"
#include "battle/teams/Monsters.h"
#include "battle/teams/StageEffects.h"
#include "battle/teams/StartingPlaces.h"
#include "battle/teams/Teams.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "framework/Logging.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/HeroUnitData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/hero/InstantHero.h"

namespace StageTeams {
namespace {

constexpr std::string_view NO_OWN_ROW = "*** Warning PlayerManager #11 no data heroIndex=";
constexpr std::string_view NO_MONSTER_ROW = "*** Warning PlayerManager #21 no data heroIndex=";

/// What a unit brings from earlier fights of this run through the labyrinth; empty elsewhere.
Ptr<LabyrinthUseHeroData> LabyrinthRecord(bool playerTeam, int key) {
    if (GameManager::Mode() != AreaModeType::LabyrinthDungeon) return {};
    // The key differs by side: the player's records are found by hero ID, those of monsters by
    // slot plus one.
    return (playerTeam ? UserData::dMyLabyrinthUseHeroData : UserData::dMonsterLabyrinthUseHeroData)
        ->GetData(key);
}

/// One of the same kind who was given away meanwhile leaves this hero nothing.
Ptr<LabyrinthUseHeroData> OwnLabyrinthRecord(int heroID, int hsn) {
    auto earlier = LabyrinthRecord(true, heroID);
    return earlier && earlier->nHSN == hsn ? earlier : nullptr;
}

// Without a record the unit is left as it was made.
void KeepLabyrinthHealth(PlayerBase& unit, const Ptr<LabyrinthUseHeroData>& record) {
    if (record) Teams::KeepWounds(unit, record->nRemainHP);
}

/// A scene that a developer runs by itself has a deck of its own.
Ptr<HeroData> DevelopersHero(size_t slot) {
    const auto& heroes = PreLocalStatus::g_SelectStageInfo->editorDeckHeros;
    if (slot >= heroes.size() || heroes[slot]->HSN < 1) return {};
    // The skills of the table replace those in the deck, written into the stored hero itself. A
    // hero without a row keeps what it has.
    if (auto row = DataHero_HeroBase::Instance()->FindResource(heroes[slot]->HeroID))
        std::ranges::copy(row->listSkill, heroes[slot]->SkillID.begin());
    return heroes[slot];
}

Ptr<HeroData> HeroOfDeck(const DeckData& deck, size_t slot) {
    // The developer's deck counts only when no scene manager runs, so in the normal game the
    // stored deck is used.
    if (!SSSceneManager::Instance() && !PreLocalStatus::g_SelectStageInfo->editorDeckHeros.empty())
        return DevelopersHero(slot);
    const SelectDeckHeroData& entry = deck.aSlotHero[slot];
    // Asked before the HSN, because a friend's hero is not among the player's own and would not be
    // found there.
    if (entry.nFriendCSN > 0) return GameManager::Battle().sFriendHeroData;
    if (entry.nSlotHSN == 0) return {};
    Ptr<HeroData> hero = UserData::dHeroDatas->GetData(entry.nSlotHSN);
    if (!hero)
        UtilFunction::LogWarning("*** Warning PlayerManager #11 no data=" + std::to_string(entry.nSlotHSN));
    return hero;
}

/// Killed when the player last entered the guild's dungeon today.
bool FellInGuildDungeon(int slot) {
    if (GameManager::Mode() != AreaModeType::GuildDungeon) return false;
    auto dungeon = GameManager::GetInstance()->GuildDungeon();
    return dungeon && dungeon->nEnterCount > 0 && dungeon->mGuildDungeonDeadUnitDatas->GetData(slot);
}

/// What a monster carries of the crystals or action points that the server has granted for this battle.
int TakeDrop(int& pool, bool takesAll) {
    constexpr int HIGHEST_LUCKY_DRAW = 20;
    if (pool <= 0) return 0;
    // A monster that does not take all gets one or nothing. With 3 in the pool, a roll of 15 takes
    // one and leaves 2, and a roll of 50 takes none.
    int taken = takesAll ? pool : BattleChance::Range(0, 100) <= HIGHEST_LUCKY_DRAW;
    pool -= taken;
    return taken;
}

void AddMonsterRecord(const PlayerBase& unit, const HeroUnitData& monster, bool isFirstRound) {
    // Bosses are recorded in every round; other monsters only in the first round of a labyrinth
    // battle.
    if (!unit.m_bBoss && !(isFirstRound && GameManager::Mode() == AreaModeType::LabyrinthDungeon)) return;
    EndGameHeroUnitData& record = Teams::AddResultRecord(unit);
    record.nUnitStarGrade = monster.nUnitStarGrade;
    if (isFirstRound) record.nHSN = unit.m_nHSN;
    if (!isFirstRound && unit.m_nInitSlot == 0) record.nLeader = unit.m_nLeader;
}

Ref<PlayerBase> PlaceMonster(int slot, const HeroUnitData& monster, bool isFirstRound) {
    constexpr int FIRST_ROUND_HSN = 2;
    auto earlier = isFirstRound ? LabyrinthRecord(false, slot + 1) : nullptr;
    // A monster that fell in an earlier labyrinth fight does not come back, and its slot stays
    // empty.
    if (earlier && earlier->nRemainHP < 1) return {};

    // Used without a check, since PlaceMonsters has already dropped monsters that have no row.
    auto row = DataHero_HeroBase::Instance()->GetResource(monster.nUnitIndex);
    // Monsters of the first round all share one HSN and may be awakened. Later ones are numbered
    // by slot plus one, so slot 0 becomes 1, and come without awakening.
    Ref<PlayerBase> unit = Teams::PlaceUnit({
        .hero = Teams::MakeHero(*row, isFirstRound ? FIRST_ROUND_HSN : slot + 1, monster.nUnitLevel,
                                monster.nUnitStarGrade, isFirstRound ? monster.nAwaken : 0),
        .hex = MapManager::GetInstance()->getUnitRespownHex(false, monster.nUnitRespawnPos),
        .playerTeam = false,
        .slot = slot,
        .leader = monster.nLeader > 0,
        .monster = &monster,
    });
    if (!unit) return {};

    GameManager& game = *GameManager::GetInstance();
    // Has to be known before the record and the entrance below, which both ask for it.
    unit->m_bBoss = game.m_eStageMode == GameManager::StageClearType::BOSS_WAR && monster.nLeader > 0;
    KeepLabyrinthHealth(*unit, earlier);
    AddMonsterRecord(*unit, monster, isFirstRound);
    constexpr float ENTRANCE_SECONDS = 2;
    // The battle is held up only if the figure really has an entrance to play.
    if (unit->m_bBoss && UnitFigure::Of(*unit).PlayEntrance()) game.m_nCreateBossAniDelay = ENTRANCE_SECONDS;
    // A big hero gets its parts in the first round only, a raid boss in any round.
    if (isFirstRound && row->heroType == DataHero_HeroBase::eHeroType::BigHero)
        Monsters::CreateBigHeroDummy(*unit);
    if (row->heroType == DataHero_HeroBase::eHeroType::BossRaid) Monsters::CreateBossRaidDummy(*unit);
    return unit;
}

void AddModeEffects() {
    GameManager& game = *GameManager::GetInstance();
    auto area = game.Area();
    if (game.m_eAreaModeType == AreaModeType::TowerDungeon && area) {
        int month = UserData::sTowerStageData->nTowerCurrentMonth;
        auto floor = DataStage_Tower_Floor::Instance()->GetResourceByStage(*area, month, game.StageIndex());
        // The month picks the floor's row and is also the position in its list of powers, hence
        // the check of both ends.
        if (floor && month >= 0 && month < std::ssize(floor->listStageEmpowerInfo))
            StageEffects::AddStageSystemEffect(floor->listStageEmpowerInfo[size_t(month)]);
    } else if (game.m_eAreaModeType == AreaModeType::LabyrinthDungeon) {
        StageEffects::AddLabyrintyTalismanSystemEffect();
    } else if (game.m_eAreaModeType == AreaModeType::Guild_Raid) {
        auto boss = DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(
            game.StageIndex());
        if (boss && boss->excelData.empower > 0)
            StageEffects::AddBossRaidStageSystemEffect(boss->excelData.empower);
    }
}

/// What earlier fights have left of a unit, once it has its full health.
void KeepEarlierWounds(PlayerBase& unit) {
    if (unit.m_bPlayerTeam) {
        // Only the remaining turns of skills are brought back here; the health was already set
        // when the hero was placed.
        if (auto earlier = OwnLabyrinthRecord(unit.HeroID(), unit.m_nHSN))
            UnitSetUp::UpdateLabyrintySkillRemainTurn(unit, *earlier);
    } else if (GameManager::Mode() == AreaModeType::Guild_Raid && unit.m_nLeader > 0) {
        // A boss with 5000 health that has taken 1200 starts at 3800. It never starts below 1,
        // even when the recorded damage is greater than its health.
        if (auto raid = UserData::dMyGuildRaidDatas->GetData(GameManager::GetInstance()->StageIndex()))
            unit.m_sInstantHero->m_nCurHP = std::max(unit.m_sInstantHero->m_nCurHP - raid->nDamage, 1);
    }
}

}  // namespace

// Each hero stands on the place of its own deck slot, so an empty slot leaves its place unused and
// the others do not move up.
void PlaceOwnTeam() {
    constexpr int ELEMENT_DUNGEON_STARS = 5;
    GameManager& game = *GameManager::GetInstance();
    StartingPlaces::Numbers places = StartingPlaces::GetRespownPos(game.m_eAreaModeType);
    Ptr<DeckData> deck = UserData::sCharacterData->mStageDeckData->LookAt(game.StageIndex());
    for (size_t slot = 0; slot < places.size(); slot++) {
        Ptr<HeroData> hero = HeroOfDeck(*deck, slot);
        if (!hero || !Teams::FindHeroRow(hero->HeroID, NO_OWN_ROW)) continue;
        // Only slot 0 leads, so a deck with that slot empty has no leader. Heroes below five stars
        // are raised for the element dungeon.
        Ref<PlayerBase> unit = Teams::PlaceUnit({
            .hero = hero,
            .hex = Teams::OwnStartingHex(places[slot]),
            .slot = static_cast<int>(slot),
            .leader = slot == 0,
            .minStarGrade = game.m_eAreaModeType == AreaModeType::ElementDungeon ? ELEMENT_DUNGEON_STARS : 0,
        });
        if (!unit) continue;

        const SelectDeckHeroData& entry = deck->aSlotHero[slot];
        unit->m_bFriend = entry.nFriendCSN > 0;
        KeepLabyrinthHealth(*unit, OwnLabyrinthRecord(hero->HeroID, hero->HSN));
        EndGameHeroUnitData& record = Teams::AddResultRecord(*unit);
        record.nHSN = entry.nSlotHSN;
        record.nUnitExp = hero->Exp;
        record.nLeader = slot == 0;
        // A friend's hero is recorded under its owner's numbers as well; for the player's own
        // heroes both stay 0.
        record.nFriendCSN = unit->m_bFriend ? entry.nFriendCSN : 0;
        record.nFriendHSN = unit->m_bFriend ? hero->HSN : 0;
    }
}

void PlaceMonsters(bool isFirstRound) {
    const auto& monsters = GameManager::Battle().sHeroUnitDatas->aUnitDatas;
    // Monsters are chosen first and placed afterwards. A starting place below 1 means that the
    // slot is empty, and those killed earlier in the guild's dungeon are left out in the first
    // round only.
    std::vector<int> slots;
    for (int slot = 0; slot < std::ssize(monsters); slot++) {
        const HeroUnitData& monster = *monsters[size_t(slot)];
        if (monster.nUnitRespawnPos < 1 || !Teams::FindHeroRow(monster.nUnitIndex, NO_MONSTER_ROW)) continue;
        if (!isFirstRound || !FellInGuildDungeon(slot)) slots.push_back(slot);
    }
    for (int slot : slots) {
        Ref<PlayerBase> unit = PlaceMonster(slot, *monsters[size_t(slot)], isFirstRound);
        if (!unit) continue;
        bool takesAll = slot == std::ssize(slots) && GameManager::GetInstance()->checkLastRound();
        // The pools are lowered in the shared data itself, so what one monster carries is gone for
        // the next, and the battle never hands out more than was granted.
        unit->m_nMonsterRewardCristal = TakeDrop(UserData::sLastBattleData->RewardCrystal, takesAll);
        unit->m_nMonsterRewardAP = TakeDrop(UserData::sLastBattleData->RewardAP, takesAll);
    }
}

void FirstRoundCreateHero() {
    Teams::Begin();
    Teams::SetStageMode();
    PlaceOwnTeam();
    Monsters::CreateMonsterHero();
    PlaceMonsters(true);
    // Both teams must stand by now, as effects go to the units present, and none may be finished,
    // so that finishing takes the effects into account.
    AddModeEffects();
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) {
        Teams::FinishUnit(*unit);
        // Comes after finishing, because the raid's damage is taken off the health the boss has by
        // then.
        KeepEarlierWounds(*unit);
    }
}

void NextRoundCreateHero() {
    PlayerManager& all = *PlayerManager::GetInstance();
    Teams::SetStageMode();

    StartingPlaces::Numbers places{};
    std::vector<int> drawn;
    StartingPlaces::LoadRandomRespownPos(places, drawn);
    size_t next = 0;
    for (const Ref<PlayerBase>& unit : all.m_lPlayers) {
        if (!unit->m_bPlayerTeam) continue;
        // Numbers are handed out in the order of the player's units. Once the drawn ones run out,
        // the rest ask for place 0.
        Ref<Hex> hex = Teams::OwnStartingHex(next < drawn.size() ? drawn[next++] : 0);
        if (!hex) continue;
        UnitFigure::Of(*unit).updateAttackRotation(true);
        UnitSetUp::InitSecondStageValue(*unit, hex);
    }

    // Emptied before the new monsters are made, so that effects given to the first round's enemies
    // do not pass on to them.
    all.m_lEnemyteamCommonSystemEffect.clear();
    Monsters::CreateMonsterHero();
    PlaceMonsters(false);
    BattleResultData& result = *GameManager::GetInstance()->m_sBattleResultData;
    // The totals start again from zero for this round, before its monsters are finished.
    result.nMonsterTotalAtk = result.nMonsterTotalDef = result.nMonsterTotalTurnValue = 0;
    result.nMonsterTotalMoveRange = result.nMonsterTotalHP = 0;
    // The player's units were finished in the first round and are already set up for this one, so
    // only the monsters go through it.
    for (const Ref<PlayerBase>& unit : all.m_lPlayers)
        if (!unit->m_bPlayerTeam) Teams::FinishUnit(*unit);
}

}  // namespace StageTeams
