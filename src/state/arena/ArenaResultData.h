/*
 * Holds the arena's log of fights, each with both sides' names, experience and points, and the
 * attacker's hero row and level derived from them.
 */
#pragma once
#include <array>

#include "data/hero/DataHero_HeroBase.h"
#include "state/Datas.h"
#include "state/stage/GameResult.h"

enum class _tagARENA_REVENGE_STATUS { NONE, WIN, LOSE };

/// A fight in the arena's log.
struct ArenaResultData : Record {
    int nRSN = 0;
    int tBattleTime = 0;
    // The defender must read it the other way round: LOSE means that the defence held.
    _tagGAME_RESULT_TYPE eResult = _tagGAME_RESULT_TYPE::LOSE;  // for the attacker
    int nAttackerCSN = 0;
    std::string sAttackerName;
    int nAttackerPlayerExp = 0, nAttackerArenaPoint = 0, nAttackerGetPoint = 0;
    int nAttackerHeroIndex = 0;  // the hero that stands for the attacker
    int nAttackerMasterGradeRatio = 0;
    int nDefenderCSN = 0;
    std::string sDefenderName;
    int nDefenderPlayerExp = 0, nDefenderArenaPoint = 0, nDefenderGetPoint = 0;
    _tagARENA_REVENGE_STATUS eRevengeStatus = _tagARENA_REVENGE_STATUS::NONE;
    int nRewardArenaStar = 0;
    std::array<int, 4> nAttackerHeroID{};

    // Null until FindBaseData looks it up by nAttackerHeroIndex.
    Ptr<const DataHero_HeroBase::groupData> _heroBaseData;
    // Stays 0 until FindBaseData works it out from nAttackerPlayerExp.
    int _attackerPlayerLevel = 0;

    void FindBaseData() override;
};
// The second argument names the field that serves as the key of an entry.
struct ArenaResultDatas : KeyedDatas<ArenaResultData, &ArenaResultData::nRSN> {};
