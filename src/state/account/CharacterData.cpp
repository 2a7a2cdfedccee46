/*
 * Copies the raid entries of a decoded character to the user's info, and works out the player's
 * level from the experience whenever it is asked for; the level itself is no field.
 */
#include "state/account/CharacterData.h"

#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Describe.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"

DESCRIBE(CharacterData, USN, CSN, FacebookID, GameCenterID, GooglePlayID, AppleID, Name, PlayerExp,
         DefenderHero, DailyInitGMTime, WeeklyInitGMTime, HeroInventorySlotLimitCount,
         HeroStorageSlotLimitCount, RuneInventorySlotLimitCount, mStageDeckData, AreaClear, StageClear,
         GuildSN, GuildCoolTime, Like, EnterArena, RegDate, ItemDrawTime, lItemDrawDatas, dHappyTimeDatas,
         sMinGameData, HeroTrainnigCoolTime, EventHeroSN, ConsecutiveLoginEventID, WelcomBackEventExpireTime,
         dAwakenHeroList, BuyCrystal, MainQuestAct, MainQuestStep, RequestRefreshCoolTime, EnterBossRaid,
         ChallengeMissionChangeCount, HashPassword, MainQuestAct2, MainQuestStep2, SaveDeckDataSlotLimitCount,
         ItemGachaCeiling1)

void CharacterData::OnDecoded() {
    // Reads a field that decoding has just filled; a later change of EnterBossRaid does not reach
    // this copy by itself.
    UserData::myUserInfo->MyPoint_BossRaidTicket = EnterBossRaid;
}

int CharacterData::GetPlayerLevel() const {
    auto& levels = DataMain_PlayerLv::Instance();
    auto level = levels ? levels->GetResourceByPlayerExp(PlayerExp) : nullptr;
    // Level 1 is given both when the table is absent and when it yields no row.
    return level ? level->excelData.Level : 1;
}
