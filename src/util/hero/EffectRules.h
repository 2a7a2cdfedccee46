#pragma once
#include <string>
#include <string_view>

#include "data/hero/DataHero_SkillBase.h"
#include "data/stage/AreaModeType.h"

// Small rules about skills and effects that battles and deck screens share.
namespace UtilFunction {

/// Whether an effect takes a unit's will or turn from it. Bosses and towers shrug those off.
bool CheckBossImmuneStunTypebuff(std::string_view sEffect);
bool CheckTowerStunTypebuff(std::string_view sEffect);

/// A monster's stars, 1 to 6.
int GetMonsterGrade(int nMonsterLevel);

/// Whether a leader skill works in that mode. `ALL` asks whether it works in any.
bool GetLeaderSkillMode(const DataHero_SkillBase::groupData& sSkillBase, AreaModeType eAreaMode);

/// What an effect gives, in short: "+5%", "+120".
std::string GameSystemEffectText(std::string_view systemEffect, int nValue);

}  // namespace UtilFunction
