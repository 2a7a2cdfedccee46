#pragma once
#include "state/arena/RealTimePVPData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"

/// What one side of a real-time match has picked.
struct RealTimePVPDeckData : Record {
    int nCSN = 0;
    Ptr<HeroDatas> mHeroDatas = New<HeroDatas>();
    Ptr<DeckData> mDeckData = New<DeckData>();
    int nLeaderHSN = 0;
    int nBanHSN = 0;  // its hero that the other side has banned

    /// The leader, or else the first who fights; empty when nobody does.
    Ptr<HeroData> GetLeadingHero() const;
};

/// A match in the real-time arena, from the first request to its end. Player 1 is its creator. Times are GMT
/// seconds.
struct RealTimePVPRoomData : Record {
    int nRoomSrl = 0;
    int nCreatorCSN = 0;
    int nCreateTime = 0;
    int nReadyTime = 0;
    int nCurrentActionNumer = 0;  // number of the last action carried out
    int nEnterComplete = 0;       // 1 once both sides have loaded the battle
    int nRandomSeed = 0;
    int nSelectHeroIndex = 0;  // step of the selection
    int nSelectHeroTime = 0;   // when it ends
    int nNextTurnTime = 0;     // when the turn ends
    Ptr<RealTimePVPData> mPlayer1 = New<RealTimePVPData>(), mPlayer2 = New<RealTimePVPData>();
    Ptr<RealTimePVPDeckData> mPlayerDeck1 = New<RealTimePVPDeckData>(),
                             mPlayerDeck2 = New<RealTimePVPDeckData>();
    Ptr<HeroAccountStat> mHeroAccountStat1 = New<HeroAccountStat>(),
                         mHeroAccountStat2 = New<HeroAccountStat>();
    Ptr<HeroCostumeListDatas> mHeroCostumeListDatas1 = New<HeroCostumeListDatas>(),
                              mHeroCostumeListDatas2 = New<HeroCostumeListDatas>();
    int nFriendlyKey = 0;  // what a friend types to join

    void ResetData();
    void ResetDeckData();  // and the stats and costumes
    Ptr<RealTimePVPDeckData> GetPVPDeckData(bool myTeam) const;
    Ptr<RealTimePVPData> GetPVPData(bool myTeam) const;
};
