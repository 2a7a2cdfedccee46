#pragma once
#include <array>

#include "engine/base/Record.h"
#include "framework/values/MultiKeyDictionary.h"
#include "state/stage/GameResult.h"

/// What the report after a fight in the arena shows; it never travels. Side 0 is the player, 1 the opponent.
struct ArenaReportData : Record {
    std::array<int, 2> aUseTurnCount{}, aHitBuffCount{}, aMutilHitCount{}, aRemainHeroCount{};
    std::array<float, 2> aRemainHPPecent{};  // 0 to 1
    std::array<int, 2> aMVPHeroHSN{}, aGetArenaPoint{};
    _tagGAME_RESULT_TYPE eResult = _tagGAME_RESULT_TYPE::LOSE;
    int nAddDefenseBuffArenaPoint = 0;
    MultiKeyDictionary<int, int, int> mDamageHeroHSN;  // side, hero's serial: the damage it dealt
};
