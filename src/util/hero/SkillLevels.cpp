/*
 * Counts the levels that a skill can still gain and describes those gained between two levels. The
 * description walks the same chain as the full skill text and gets its wording from
 * SkillLevelChange.
 */
#include "util/hero/SkillLevels.h"

#include <set>

#include "data/RowOf.h"
#include "data/hero/DataHero_SkillBase.h"
#include "engine/base/Format.h"
#include "state/hero/HeroData.h"
#include "util/hero/SkillDesc.h"

int SkillLevelsLeft(const HeroData& hero, int skillID) {
    auto skill = RowOf<DataHero_SkillBase>(skillID);
    // No level is left when the row is missing, when the skill names itself as the next, or when
    // it asks for a higher awakening than the hero has.
    if (!skill || skill->excelData.nextskill == skillID || skill->excelData.awakenskill > hero.Awaken)
        return 0;
    return std::max(skill->excelData.skill_maxlv - skill->excelData.skill_lv, 0);
}

std::string GetSkillUpDesc(int bLevel, int aLevel, int skillId) {
    std::string text;
    std::set<int> walked;  // the last level names itself as the next
    Ptr<const DataHero_SkillBase::groupData> before;
    // The insertion fails on a key already seen and so ends the walk. It comes before the lookup,
    // hence the 1 taken off the count when a row is missing.
    for (int key = skillId / 10 * 10; walked.insert(key).second; key = before->excelData.nextskill) {
        auto level = FindRowOf<DataHero_SkillBase>(key);
        if (!level)
            return text +
                   Format("\n<color=red>Error Table DataHero_SkillBase skillNum={0}, nSkillCount={1}</color>",
                          key, static_cast<int>(walked.size()) - 1);
        // The first level has nothing before it to compare with. From 2 to 4, the lines of levels
        // 3 and 4 are added, while a level without a change is reported even outside that range.
        if (int number = level->excelData.skill_lv; before) {
            std::string line = UtilFunction::SkillLevelChange(*before, *level);
            if (line.empty())
                text += Format("\n<color=red>Lv.{0} Error Desc skillNum {1}</color>", number, key);
            else if (number > bLevel && number <= aLevel)
                text += (text.empty() ? "" : "\n") + line;
        }
        before = level;
    }
    if (text.ends_with('\n')) text.pop_back();
    return text;
}
