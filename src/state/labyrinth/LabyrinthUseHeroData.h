#pragma once
#include "state/labyrinth/LabyrinthDatas.h"

struct LabyrinthUseHeroSkillData : Record {
    int nSkillID = 0;
    int nRemainTurn = 0;  // until it is ready again
};
struct LabyrinthUseHeroSkillDatas
    : LabyrinthDatas<LabyrinthUseHeroSkillData, &LabyrinthUseHeroSkillData::nSkillID> {
    void UpdateSkillDatas(const LabyrinthUseHeroSkillDatas& dDatas) { SetDatas(dDatas); }
};

/// What a unit takes from one battle of the labyrinth into the next.
struct LabyrinthUseHeroData : Record {
    int nHeroIndex = 0;  // the hero's id; of a monster its slot, from 1
    int nHSN = 0;
    int nRemainHP = 0;  // percent; below 1: fallen
    Ptr<LabyrinthUseHeroSkillDatas> dLabyrinthHeroSkillDatas = New<LabyrinthUseHeroSkillDatas>();
};
struct LabyrinthUseHeroDatas : LabyrinthDatas<LabyrinthUseHeroData, &LabyrinthUseHeroData::nHeroIndex> {
    /// In percent; a hero that has not fought has it all.
    int GetRemainHP(int nHeroID, int nHSN) const;
};
