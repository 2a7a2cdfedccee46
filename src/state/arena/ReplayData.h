#pragma once
#include "state/arena/ArenaMatchUserData.h"
#include "state/stage/BattleReportData.h"

enum class _tagARENA_RESULT_TYPE {
    NONE = 0,
    ATTACK_LOSE = 10,
    ATTACK_WIN = 11,
    ATTACK_DRAW = 13,
    REVENGE_LOSE = 20,
    REVENGE_WIN = 21,
    REVENGE_DRAW = 23,
};

/// One side of a recorded fight, as it went in.
struct ReplayHeroData : Record {
    int nRSN = 0;
    int nCSN = 0;
    Ptr<HeroDatas> mHeroDatas = New<HeroDatas>();
    Ptr<GuardTowerDatas> mGuardTowerDatas = New<GuardTowerDatas>();
    int nAccountAtk = 0, nAccountDef = 0, nAccountHP = 0, nAccountSpeed = 0, nAccountCriticalDamage = 0;
    std::vector<int> lHeroCostumeID;
    Ptr<DeckData> sDeckData = New<DeckData>();

    void OnDecoded() override { UpdateHeroDataCSN(); }
    void UpdateHeroDataCSN();  // makes the heroes those of `nCSN`

    // Empty when there is none.
    Ptr<HeroData> GetHeroDataBySlotIndex(int nSlotIndex) const;
    Ptr<HeroData> GetFirstHeroData() const;
};

/// A recorded fight in the arena: who fought, with what, and how it ended. Its moves are a ReplayInGameData.
struct ReplayData : Record {
    static constexpr int REPLAY_MAX_TURN_ACTION_COUNT = 150;

    int nRSN = 0;  // the server sets it, and the date
    int nAttackerCSN = 0, nDefenderCSN = 0;
    int nIsNPC = 0;
    std::string sAttackerName, sDefenderName;
    int nAttackerExp = 0, nDefenderExp = 0;
    int nAttackerPoint = 0, nDefenderPoint = 0;
    int nAttackerMasterGradeRatio = 0, nDefenderMasterGradeRatio = 0;
    int nRegDate = 0;
    Ptr<ReplayHeroData> sAttackerHeroData = New<ReplayHeroData>();
    Ptr<ReplayHeroData> sDefenderHeroData = New<ReplayHeroData>();
    Ptr<BattleReportData> sBattleReportData = New<BattleReportData>();
    _tagARENA_RESULT_TYPE nArenaResult = _tagARENA_RESULT_TYPE::NONE;
    int nReplayDataError = 0;  // 1: it was reported as one that does not play
    int nAttackerGetPoint = 0;

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;

    /// Begins the record of the player's attack. It holds the very heroes, towers and decks of both sides.
    void InitRecord(const ArenaMatchUserData& sDefenderUserData);
    void SetAttackerHeroData();
    void SetDefenderHeroData(const ArenaMatchUserData& sDefenderUserData);
    /// The defender as an opponent, to fight it again.
    Ptr<ArenaMatchUserData> GetDefenderArenaMatchUserData() const;
};

struct ReplayDatas : KeyedDatas<ReplayData, &ReplayData::nRSN> {
    bool bDecoded = false;  // the server has sent the list

    void OnDecoded() override { bDecoded = true; }
};
