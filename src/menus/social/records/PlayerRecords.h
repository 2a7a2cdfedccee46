#pragma once
#include <array>
#include <vector>

#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "menus/social/records/RecordGrades.h"

struct ArenaData;
struct OtherUserDetailData;
struct TowerStageData;

// What a profile says of a player's records.

/// The best that was reached in one dungeon, tower or raid.
struct BestRecord {
    _tagUserInfoRecordType type = _tagUserInfoRecordType::STATS;
    std::string title, record;
    std::string grade;             // a text; in the boss raid the name of a picture
    std::string picture;           // of the area; may be empty
    std::array<int, 6> heroIDs{};  // the leader first
    std::array<int, 6> scores{};   // of each, in the boss raid
};

struct PlayerRecord {
    ModeRecord total;
    std::vector<BestRecord> areas;  // in modes that have several
};

PlayerRecord RecordOfPlayer(const OtherUserDetailData& profile, _tagUserInfoRecordType type);

struct RecordAreas {
    int first = 0, count = 0;
};
RecordAreas AreasOfRecord(_tagUserInfoRecordType type);
std::vector<const DataStage_AreaBase::Row*> AreaRowsOfRecord(
    _tagUserInfoRecordType type);  // those that exist

/// The furthest stage on a line (a difficulty of the adventure, or an area); null for none.
const DataStage_StageBase::Row* HighestStageOf(const OtherUserDetailData& profile, int line,
                                               bool isWithoutFriends = false);
/// Answers the rounds, and leaves them as the grade.
int FillRounds(BestRecord& best, const OtherUserDetailData& profile,
               const DataStage_AreaBase::Row& guildDungeon);

enum class ArenaSeason { CURRENT, LAST, BEST };
struct ArenaStanding {
    int point = 0, masterRatio = 0, rank = 0;
};
ArenaStanding StandingIn(const ArenaData& arena, ArenaSeason season);

/// Finished steps of the collections, in their four groups.
std::array<int, 4> CollectionStepsOf(const OtherUserDetailData& profile);
/// Thousandths of the ranked players that were ahead in the hard tower; -1 without a rank.
int HardTowerPerMille(const TowerStageData& tower);

std::string GetBestPlayTime(int milliseconds);
std::string GetBossRaidGradeImage(int score, int element);
