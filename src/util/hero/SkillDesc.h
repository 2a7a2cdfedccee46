#pragma once
#include <string>

#include "data/hero/DataHero_SkillBase.h"

namespace UtilFunction {

/// The text of a skill, given at its present level: its description with the cooldown, and a line for each of
/// the levels 2 to 5, or 6 to 9, that says what the level improves. Later levels always have their line.
std::string ShowInfo_SkillDesc(const Ptr<const DataHero_SkillBase::groupData>& skillData, bool bSkillDesc,
                               bool bLevelupSkillDesc5, bool bLevelupSkillDesc10);

/// What `level` improves on `before`, the first thing that is found; empty when nothing is.
std::string SkillLevelChange(const DataHero_SkillBase::groupData& before,
                             const DataHero_SkillBase::groupData& level);

}  // namespace UtilFunction
