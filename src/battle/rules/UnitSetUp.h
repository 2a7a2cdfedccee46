#pragma once
#include "battle/field/PlayerManager.h"

struct GuardTowerDatas;
struct HeroUnitData;
struct LabyrinthUseHeroData;

/// Makes a unit of a hero's record: its numbers, its skills, what its death is worth. The effects that it
/// gives to its team go into `lCommonSystemEffect`, which may be null.
namespace UnitSetUp {

using CommonEffects = PlayerManager::CommonEffects;

/// A hero or a monster. `sHeroUnitData` is what the stage says about a monster.
void SetInitValue(PlayerBase& unit, HeroData& sHeroData, bool bLeader, bool bPlayerTeam, int nSlot,
                  CommonEffects* lCommonSystemEffect, const HeroUnitData* sHeroUnitData = nullptr,
                  int nMinBaseStarGrade = 0);
/// One further field of a big unit.
void SetInitDummyValue(PlayerBase& unit, HeroData& sHeroData, bool bPlayerTeam, int nSlot,
                       const Ref<PlayerBase>& sBossRaidPlayer, CommonEffects* lCommonSystemEffect,
                       const HeroUnitData* sHeroUnitData, bool bWeakDummy);
void SetGuardTowerInitValue(PlayerBase& unit, HeroData& sHeroData, bool bLeader, bool bPlayerTeam, int nSlot,
                            CommonEffects* lCommonSystemEffect, const GuardTowerDatas* sGuardTowerDatas);
/// Fills a slot with a skill, its cooldown and its look.
void PutSkill(const PlayerBase& unit, UnitSkillData& slot, const DataHero_SkillBase::groupData& skill);
/// Notes its numbers as they are now as those with which it began.
void NoteFirstNumbers(PlayerBase& unit);

/// For the next round: it keeps its health and its lasting effects, and gets its team's shields anew.
void InitSecondStageValue(PlayerBase& unit, const Ref<Hex>& hex);
/// Gives it the skills, the look and the strength of a row of `DataHero_PhaseChangeInfo`.
void PhaseUnitSkill(PlayerBase& unit, int nPhaseIndex);
void UpdateLabyrintySkillRemainTurn(PlayerBase& unit, const LabyrinthUseHeroData& sLabyrinthUseHeroData);
/// Ends its hiding; false when it did not hide.
bool InitHideSkillState(PlayerBase& unit);

}  // namespace UnitSetUp
