#pragma once
#include <array>

#include "engine/base/Record.h"

/// One enemy of a stage.
struct HeroUnitData : Record {
    int nUnitIndex = 0;  // its kind; 0: none
    int nUnitRespawnPos = 0;
    int nUnitLevel = 0;
    int nUnitStarGrade = 0;
    int nCorrectionHP = 100, nCorrectionAtk = 100, nCorrectionDef = 100;  // percent
    int nUnitAI = 0;
    int nLeader = 0;
    int nAwaken = 0;

    bool bNewMonsterStatCalculate = false;  // as strong as the labyrinth's table says

    void ClearData();  // all that travels
};

struct HeroUnitDatas : Record {
    HeroUnitDatas();
    std::array<Ptr<HeroUnitData>, 6> aUnitDatas;  // never empty ones, however few the enemies are
};
