#pragma once
#include <optional>

#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "util/stage/StageEntry.h"

struct GuildDungeonData;
struct HeroData;

/// The battle that is about to be started, and the rules of its mode: what it costs, how often it may be
/// entered or repeated, and who may not take part.
struct StartPlan {
    StartPlan() = default;
    StartPlan(int nStageIndex, int nRID);

    int m_nStageIndex = 0;
    int m_nRID = 0;  // the rift, or the floor
    Ptr<const DataStage_StageBase::groupData> m_sStageBase;
    Ptr<const DataStage_AreaBase::groupData> m_sAreaBase;  // without it nothing below may be asked
    AreaModeType m_eAreaMode = AreaModeType::Explore;
    bool m_bPracticeGame = false;

    bool Is(AreaModeType mode) const { return m_eAreaMode == mode; }
    bool IsRaid() const { return Is(AreaModeType::BossRaidDungeon) || Is(AreaModeType::Guild_Raid); }
    bool IsAgainstPlayer() const {
        return Is(AreaModeType::PVPDungeon) || Is(AreaModeType::Guild_PVP_Dungeon);
    }
    bool IsDefenseTest() const;  // against the player's own team in the arena
    bool IsHardTower() const;
    bool TakesHelpers() const;
    int Slots() const;

    /// A floor of a tower or of an element's dungeon that was won before.
    bool IsFree() const;
    int Cost() const;  // in action points

    struct Entries {
        int left = 0, limit = 0;
    };
    std::optional<Entries> EntriesOfToday() const;  // none where there is no limit
    Door GetDoor() const;

    int CurrentFloor() const;
    int BestFloor() const;
    std::optional<int> Floor() const;  // on which this stage is played this month

    /// Why the battle cannot be repeated, as a text for the player; none when it can.
    std::optional<std::string> RepeatRefusal() const;

    bool IsBarred(const HeroData& hero) const;          // it defends, has had its turn, or is too weak
    bool IsOfOtherElement(const HeroData& hero) const;  // than the dungeon takes
    int Element() const;                                // of an element's dungeon; 0: any
};

int GuildDungeonWeekday();                                // of today; 0 is Sunday
Ptr<GuildDungeonData> MyGuildDungeonRecord(int weekday);  // or empty
