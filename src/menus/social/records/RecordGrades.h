#pragma once
#include <span>
#include <string>

enum class _tagUserInfoRecordType {
    STATS,
    COLLECTION,
    ARENA,
    GUILD_DUNGEON,
    BOSSRAID_DUNGEON,
    LABYRINTH,
    TOWER,
    ELEMENT_TOWER,
    RUNE_DUNGEON,
    AWAKEN_DUNGEON,
};
enum class _tagRECORDGRADE { NORMAL, BRONZE, SILVER, GOLD, CRYSTAL, MASTER };

/// How far a player has come in one mode.
struct ModeRecord {
    _tagUserInfoRecordType type = _tagUserInfoRecordType::STATS;
    int value = 0;            // steps, points, rounds, score or floors; of dungeons the lowest stage
    int masterRatio = 0;      // the arena's
    float topPercentage = 0;  // in the hard tower; 0: not ranked
    // Rune and awakening dungeons.
    int slowestTime = -1;  // of the best ones, in milliseconds; -1 when one is missing
    int areasReached = 0;
};

/// Which trophy a record earns, and what is said of it.
namespace RecordGrades {

/// The values from which BRONZE to MASTER are earned; none for a mode with other rules.
std::span<const int> Thresholds(_tagUserInfoRecordType type);
_tagRECORDGRADE GradeOf(const ModeRecord& record);
_tagRECORDGRADE GetArenaRecordGrade(int point, int masterRatio);

int TrophyScore(_tagRECORDGRADE grade);
_tagRECORDGRADE TotalGrade(int totalScore, int modes);
std::string TrophySprite(_tagRECORDGRADE grade);

/// From 0 to 1; each grade has a fifth of it.
float GaugeShare(const ModeRecord& record);
std::string GoalText(const ModeRecord& record);              // what has been reached
std::string GetTrophyFlagTipText(const ModeRecord& record);  // what the next grade takes; empty for a master

}  // namespace RecordGrades
