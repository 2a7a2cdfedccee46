#pragma once
#include "battle/field/PlayerBase.h"

/// The enemies that no player owns.
namespace Monsters {

/// Writes what the tables say about this round's monsters into the chosen stage's `sHeroUnitDatas`.
void CreateMonsterHero();
/// Calls monsters onto free fields of the skill's target area. They are the player's enemies, whoever calls.
void CreateSummonMonster(PlayerBase& sAttacker, const DataHero_SkillBase::groupData& skill);
/// Gives a big unit its parts on the fields around it.
void CreateBigHeroDummy(PlayerBase& bigUnit);
void CreateBossRaidDummy(PlayerBase& sBossRaid);  // one of its parts is weak

}  // namespace Monsters
