#pragma once
#include "data/stage/DataStage_Empower.h"

struct GuildRaidData;
struct HeroData;
struct HeroUnitData;

/// A boss of the guild's raid, as strong as the battle will make it.
struct GuildRaidBoss {
    /// Without a unit, or for one of an unknown kind, there is no `hero`.
    explicit GuildRaidBoss(const Ptr<HeroUnitData>& unit);

    int HealthLeft(const Ptr<GuildRaidData>& stage) const;  // all of it without a record

    Ptr<HeroData> hero;
    int maxHP = 0;
};

/// Whether it has no health left, also while the server has not said so yet.
bool HasGuildRaidBossFallen(int stage);

/// The first power of the boss that stands on that stage now; may be empty.
Ptr<const DataStage_Empower::groupData> WeaknessOfGuildRaidBoss(int stage);

int GuildRaidTicketsOfDay();
