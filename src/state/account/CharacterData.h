#pragma once
#include <string>

#include "state/ValueData.h"
#include "state/event/HappyTimeData.h"
#include "state/event/ItemDrawData.h"
#include "state/event/MiniGameData.h"
#include "state/hero/DeckData.h"

/// The character that the player has logged in with. Times are GMT seconds.
struct CharacterData : Record {
    int USN = 0;
    int CSN = 0;
    std::string FacebookID, GameCenterID, GooglePlayID, AppleID;  // the accounts linked to it
    std::string Name;
    int PlayerExp = 0;
    int DefenderHero = 0;  // HSN of the hero that stands for the player
    int DailyInitGMTime = 0, WeeklyInitGMTime = 0;
    int HeroInventorySlotLimitCount = 0, HeroStorageSlotLimitCount = 0, RuneInventorySlotLimitCount = 0;
    Ptr<DeckDatas> mStageDeckData = New<DeckDatas>();
    int AreaClear = 0, StageClear = 0;
    int GuildSN = 0;        // 0: no guild
    int GuildCoolTime = 0;  // no guild takes the player before
    int Like = 0;
    int EnterArena = 0;
    int RegDate = 0;
    int ItemDrawTime = 0;  // the next step of the item draw opens then
    Ptr<ItemDrawDatas> lItemDrawDatas = New<ItemDrawDatas>();
    Ptr<HappyTimeDatas> dHappyTimeDatas = New<HappyTimeDatas>();
    Ptr<MiniGameData> sMinGameData = New<MiniGameData>();
    int HeroTrainnigCoolTime = 0;
    int EventHeroSN = 0;
    int ConsecutiveLoginEventID = 0;
    int WelcomBackEventExpireTime = 0;
    Ptr<ValueDatas> dAwakenHeroList = New<ValueDatas>();  // by element: whose awakening package is on offer
    int BuyCrystal = 0;                                   // how many of the crystals were bought
    int MainQuestAct = 0, MainQuestStep = 0;
    int RequestRefreshCoolTime = 0;
    int EnterBossRaid = 0;  // entries used
    int ChallengeMissionChangeCount = 0;
    std::string HashPassword;  // a credential: it belongs in no log and no setting. Empty: none was set
    int MainQuestAct2 = 0, MainQuestStep2 = 0;
    int SaveDeckDataSlotLimitCount = 0;
    int ItemGachaCeiling1 = 0;

    void OnDecoded() override;  // the balance of boss raid tickets follows
    int GetPlayerLevel() const;
};
