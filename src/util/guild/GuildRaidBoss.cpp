/*
 * Builds a raid boss as a hero to learn its full health, then takes off the damage in the guild's
 * record. Whether the boss has fallen follows from that remainder or from the record's clear mark.
 */
#include "util/guild/GuildRaidBoss.h"

#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Config.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/DataStage_Empower.h"
#include "data/stage/DataStage_Empower_Group.h"
#include "engine/base/Numbers.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "util/hero/InstantHero.h"
#include "util/stage/StageQueries.h"

GuildRaidBoss::GuildRaidBoss(const Ptr<HeroUnitData>& unit) {
    constexpr int SERIAL_OF_MONSTERS = 2;
    auto kind = unit ? RowOf<DataHero_HeroBase>(unit->nUnitIndex) : nullptr;
    if (!kind) return;
    hero = New<HeroData>();
    hero->HSN = SERIAL_OF_MONSTERS;
    hero->HeroID = unit->nUnitIndex;
    hero->Level = unit->nUnitLevel;
    hero->StarGrade = unit->nUnitStarGrade;
    hero->Awaken = unit->nAwaken;
    std::ranges::copy(kind->listSkill, hero->SkillID.begin());
    hero->FindBaseData();

    // Serves only to compute the maximum health from the finished hero and is discarded
    // afterwards, so the hero's fields must be filled in first.
    InstantHero numbers;
    numbers.SetInstantHero(*hero, true, nullptr, nullptr, unit.Get());
    maxHP = numbers.GetMaxHP(false, false);
}

int GuildRaidBoss::HealthLeft(const Ptr<GuildRaidData>& stage) const {
    if (!stage) return maxHP;
    // A clear mark means 0 whatever damage was recorded; otherwise 5000 health less 5200 damage
    // also gives 0, not -200.
    return stage->nIsClear > 0 ? 0 : std::max(maxHP - stage->nDamage, 0);
}

bool HasGuildRaidBossFallen(int stage) {
    auto raid = UserData::dMyGuildRaidDatas->GetData(stage);
    // No record means not fallen, a clear mark means fallen; only the case between needs the boss
    // built.
    if (!raid || raid->nIsClear > 0) return raid != nullptr;
    GuildRaidBoss boss(UtilFunction::GetGuildRaidBossHeroUnitData(stage));
    // Without a hero maxHP is 0, which would look like a fallen boss.
    return boss.hero && boss.HealthLeft(raid) < 1;
}

Ptr<const DataStage_Empower::groupData> WeaknessOfGuildRaidBoss(int stage) {
    auto boss = DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(stage);
    if (!boss || boss->excelData.empower < 1) return {};
    // Group entries whose power has no row are passed over.
    for (auto& entry : DataStage_Empower_Group::Instance()->GetMultiKeyEnumerator(boss->excelData.empower))
        if (auto power = RowOf<DataStage_Empower>(entry.excelData.empower_index)) return power;
    return {};
}

int GuildRaidTicketsOfDay() {
    return ToInt(
        DataGuildbossraid_Guildbossraid_Config::Instance()->GetResource("guild_boss_raid_ticket_max"));
}
