#pragma once
#include <string>

struct HeroData;

/// How many levels that skill can still rise on this hero: none while it waits for the awakening.
int SkillLevelsLeft(const HeroData& hero, int skillID);

/// A line for each level above `bLevel` up to `aLevel`, that says what it improves. `skillId` is any level's.
std::string GetSkillUpDesc(int bLevel, int aLevel, int skillId);
inline std::string GetSimpleSkillUpDesc(int targetLevel, int skillId) {
    return GetSkillUpDesc(targetLevel - 1, targetLevel, skillId);
}
