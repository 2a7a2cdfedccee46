#pragma once
#include <vector>

#include "data/hero/DataHero_SkillBase.h"

/// Which kinds of heroes answer a question that another screen has. All give ids.
namespace HeroGuide {

using SkillTest = bool (*)(const DataHero_SkillBase::groupData& skill, const std::string& effect, int value);

/// Whether a skill brings that effect to those whom it is meant for; with a value above 0, just that much.
bool Brings(const DataHero_SkillBase::groupData& skill, const std::string& effect, int value);
/// The narrower test: an active skill that names the effect among its first three.
bool Casts(const DataHero_SkillBase::groupData& skill, const std::string& effect, int value);

std::vector<int> ForQuest(int questIndex, SkillTest test = Brings);
std::vector<int> WithEffects(const std::string& effects, const std::string& values, SkillTest test);  // "a;b"
std::vector<int> OfCollection(int group);
std::vector<int> OfElement(int element);  // up to four stars

}  // namespace HeroGuide
