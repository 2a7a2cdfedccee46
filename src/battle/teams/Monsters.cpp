/*
 * Supplies the enemies that come from tables. CreateMonsterHero only fills the data records of a
 * round, which have to be turned into units afterwards, while summons and the parts of big units
 * are made and entered into the battle at once. Summons draw on counters that live outside this
 * code: one for the battle, which gives each its slot, and one per caster and skill, which raises
 * their level. Parts are laid out around a unit that already stands on its field.
 */
#include "battle/teams/Monsters.h"

#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/Rolls.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/rules/effects/Conditions.h"
#include "battle/teams/Teams.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/hero/DataHero_TargetRange.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/StageRows.h"
#include "engine/base/Numbers.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTileData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/hero/Fired.h"
#include "util/hero/InstantHero.h"
#include "util/stage/Corrections.h"

namespace Monsters {
namespace {

using StageRow = DataStage_StageBase::groupData;

// Adds the entry's bonus to the stage's base, then lets some modes replace the result. A stage
// level of 30 and a bonus of 5 give 35, but in the labyrinth the level comes from the tile and the
// grade is 1. A guild raid replaces the level alone and keeps the grade.
void SetStrength(HeroUnitData& monster, const StageRow& stage,
                 const DataStage_StageMonsterGroupBase::StageMonsterInfo& entry) {
    GameManager& game = *GameManager::GetInstance();
    int level = stage.excelData.monsterlv + entry.nAddLevel;
    int stars = stage.excelData.monsterstargrade + entry.nAddStarGrade;
    if (game.m_eAreaModeType == AreaModeType::TowerDungeon) {
        auto floor = DataStage_Tower_Floor::Instance()->GetResourceByStage(
            *game.Area(), UserData::sTowerStageData->nTowerCurrentMonth, game.StageIndex());
        // Leaves before anything is written, so the monster keeps the level and grade that
        // ClearData gave it.
        if (!floor) return;
        level = floor->excelData.monster_lv;
        stars = 1;
    } else if (game.m_eAreaModeType == AreaModeType::LabyrinthDungeon) {
        constexpr int LEVEL_WITHOUT_TILE = 50;
        auto tile =
            UserData::dLabyrinthTileDatas->GetData(UserData::sLabyrinthData->nCurrentlocationTileIndex);
        level = tile ? tile->nStageMonsterLevel : LEVEL_WITHOUT_TILE;
        stars = 1;
    } else if (game.m_eAreaModeType == AreaModeType::Guild_Raid) {
        auto boss = DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(
            game.StageIndex());
        if (boss) level = boss->excelData.level;
    }
    // Bonuses may be negative, so neither number is let below 1.
    monster.nUnitLevel = std::max(1, level);
    monster.nUnitStarGrade = std::max(1, stars);
}

/// One monster, on one of the free fields, which is then no longer free.
bool Summon(PlayerBase& summoner, const stCheckSystemEffect& effect, int earlierUses, Hexes& free) {
    // The caller must pass at least one free field, because the draw below divides by their
    // number.
    PlayerManager& all = *PlayerManager::GetInstance();
    const stSystemEffect& values = *effect.sSystemEffect;
    auto row = Teams::FindHeroRow(values.SystemEffectValue1,
                                  "*** Warning CreateSummonMonster #21 no data heroIndex=");
    if (!row) return false;

    HeroUnitData monster;
    monster.nUnitIndex = values.SystemEffectValue1;
    // Later uses of the skill change the level. For a caster of level 60 with the values 10 and 2,
    // the first use gives 50 and the third, with two earlier uses, gives 54.
    monster.nUnitLevel = summoner.m_sInstantHero->GetLevel() - values.SystemEffectValue2 +
                         values.SystemEffectValue3 * earlierUses;
    // The count grows only once a monster has entered, so a failed attempt leaves no gap in the
    // slots.
    int slot = PlayerBase::FIRST_SUMMON_SLOT + all.m_nCreateSummonMonsterCount;
    Ptr<HeroData> hero = Teams::MakeHero(*row, slot, std::max(1, monster.nUnitLevel), 1);
    Ref<PlayerBase> unit = Teams::MakeUnit(*hero, "*** Warning CreateSummonMonster #22 no Prefa heroIndex=");
    if (!unit) return false;

    auto place = free.begin() + Rolls::GetRandomSeedValueByHeroSlot(0, _tagRT::Extra_1) % std::ssize(free);
    // Taken out of the list before the erase, which makes the iterator invalid. The erase also
    // keeps the next monster of the same cast off this field.
    Ref<Hex> hex = *place;
    free.erase(place);
    unit->SetCurHex(hex, true);
    UnitSetUp::SetInitValue(*unit, *hero, false, false, slot, &all.m_lEnemyteamCommonSystemEffect, &monster);
    // Summoned monsters give no experience or silver, so calling more of them earns the player
    // nothing.
    unit->m_nMonsterRewardExp = unit->m_nMonsterRewardSilver = 0;
    UnitSetUp::NoteFirstNumbers(*unit);
    // The buff carries the caster's starting slot, which ties the monster to the one who called
    // it. It is added with E_INFINIT_TURN, and sub_act_duration only goes in as one of its
    // numbers.
    if (effect.sub_act_duration > 0) {
        InstantHero& numbers = *unit->m_sInstantHero;
        numbers.m_SystemEffects.AddBuff(
            numbers, "State_dmg_share", static_cast<float>(summoner.m_nInitSlot), 100,
            static_cast<float>(effect.sub_act_duration), StructSystemEffect::E_INFINIT_TURN, false,
            BattleReportData::GetHeroReportSN(summoner.m_bPlayerTeam, summoner.m_nHSN));
    }
    Teams::Enter(*unit, hex);
    all.m_nCreateSummonMonsterCount++;
    Fired::Effect(PlayerManager::SUMMON_EFFECT);
    g_Hud->AddNewUnit(unit);
    g_Show->SummonSKillEffect(0, "Ef_Summon_Monster", hex);
    return true;
}

}  // namespace

void CreateMonsterHero() {
    GameManager& game = *GameManager::GetInstance();
    auto stage = game.Stage();
    if (!SSSceneManager::Instance() || !stage) return;
    // Without a group for this round the records stay as they were, so those of the round before
    // are not cleared.
    auto group = MonstersOfRound(stage, game.m_nCurrentRoundStage);
    if (!group) return;

    auto area = game.Area();
    auto& monsters = GameManager::Battle().sHeroUnitDatas->aUnitDatas;
    // Records and table entries are matched by slot, so the group must list at least as many
    // entries as there are records.
    for (size_t slot = 0; slot < monsters.size(); slot++) {
        const auto& entry = group->listStageMonsterInfo[slot];
        HeroUnitData& monster = *monsters[slot];
        // The same records serve every round, so whatever the last one wrote has to go first.
        monster.ClearData();
        monster.nUnitIndex = entry.nIndex;
        monster.nUnitRespawnPos = entry.nRespawn_pos;
        // The first mon_leader slots lead: with 1 only slot 0 does, and with 0 nobody.
        monster.nLeader = static_cast<int>(slot) < group->excelData.mon_leader;
        monster.bNewMonsterStatCalculate = area && area->excelData.enemystat_labyrinth > 0;
        SetStrength(monster, *stage, entry);
        SetCorrections(monster, *stage);
    }
}

void CreateSummonMonster(PlayerBase& sAttacker, const DataHero_SkillBase::groupData& skill) {
    if (!SSSceneManager::Instance()) return;
    PlayerManager& all = *PlayerManager::GetInstance();
    // A copy, as fields are struck from it while the skill's own target area must stay whole.
    Hexes free = MapManager::GetInstance()->m_lAttackTargetHexs;
    std::erase_if(free,
                  [&](auto& hex) { return !hex->IsWalkable() || all.FindAllPlayerByHexPos(hex, true); });

    // Held by reference but raised only after the whole cast, so all monsters of one cast are
    // reckoned with the same number of earlier uses.
    int& uses = sAttacker.m_dUseSummonSkillCount[skill.excelData.id];
    bool hasSummoned = false;
    // The index counts the skipped effects too, because CheckRunBuff is given the effect's
    // position in the full list.
    for (size_t i = 0; i < skill.listSystemEffect.size(); i++) {
        const stCheckSystemEffect& effect = *skill.listSystemEffect[i];
        if (effect.sSystemEffect->SystemEffectID != PlayerManager::SUMMON_EFFECT) continue;
        int attempts = std::max(1, effect.sSystemEffect->SystemEffectTargetNumber);
        // A check that fails still costs an attempt. Room is asked for again each time, since
        // every monster that enters takes some of it.
        while (attempts-- > 0 && !free.empty() && all.RoomForSummons(skill) > 0)
            if (Conditions::CheckRunBuff(static_cast<int>(i), effect, sAttacker, sAttacker))
                hasSummoned |= Summon(sAttacker, effect, uses, free);
    }
    if (hasSummoned) uses++;
}

/// The parts are of the hero after the big one; the one at `weakPoint` is of the hero after that.
static void CreateParts(PlayerBase& bigUnit, std::optional<std::pair<int, int>> weakPoint) {
    constexpr int FOOTPRINT = 10201, PART_HSN = 1000;
    auto footprint = DataHero_TargetRange::Instance()->GetResource(FOOTPRINT, 0, 0);
    if (!footprint) return;

    HeroUnitData monster;
    monster.nUnitLevel = bigUnit.m_sInstantHero->GetLevel();
    int slot = PlayerBase::FIRST_DUMMY_SLOT;
    for (auto [columns, rows] : footprint->listTargetOffset) {
        Ref<Hex> hex = PlayerBase::HexBeside(*bigUnit.m_sCurHex, columns, rows);
        // The footprint may include the unit's own field, and HexBeside may find none; neither
        // gets a part.
        if (!hex || hex == bigUnit.m_sCurHex) continue;
        // An empty weakPoint equals no pair, so a plain big unit has no weak part. For a big unit
        // with hero ID 500 the parts are 501, and the weak one is 502.
        bool isWeak = weakPoint == std::pair(columns, rows);
        auto row = Teams::FindHeroRow(bigUnit.HeroID() + (isWeak ? 2 : 1),
                                      "*** Warning PlayerManager #21 no data heroIndex=");
        // Ends the whole layout, not just this part; parts that already entered stay.
        if (!row) return;
        Ptr<HeroData> hero = Teams::MakeHero(*row, PART_HSN, monster.nUnitLevel, 1);
        Ref<PlayerBase> part = Teams::MakeUnit(*hero, "*** Warning PlayerManager #22 no Prefa heroIndex=");
        if (!part) return;
        part->SetCurHex(hex, true);
        part->SetDummyHexOffset(columns, rows);
        UnitSetUp::SetInitDummyValue(*part, *hero, false, slot++, &bigUnit, nullptr, &monster, isWeak);
        Teams::Enter(*part, hex);
    }
}

void CreateBigHeroDummy(PlayerBase& bigUnit) {
    CreateParts(bigUnit, {});
}

void CreateBossRaidDummy(PlayerBase& sBossRaid) {
    // The weak point is looked up by the raid's week stage, and the table's text is turned into a
    // number. If the pair matches no offset of the footprint, no part is weak.
    auto tuned = [](const char* key) {
        return ToInt(DataRaid_RaidBoss_Config::Instance()->GetResource(
            key, GameManager::GetInstance()->m_nBossRaidWeekStage));
    };
    CreateParts(sBossRaid, std::pair(tuned("weakpoint_x"), tuned("weakpoint_y")));
}

}  // namespace Monsters
