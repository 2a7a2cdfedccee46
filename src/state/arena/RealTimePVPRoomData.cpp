/*
 * Describes a real-time match and what its sides have picked, and tells which half belongs to the
 * player. The resets put new nested records in place of the old ones, so a pointer taken before a
 * reset still shows the old data.
 */
#include "state/arena/RealTimePVPRoomData.h"

#include "engine/base/Describe.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"

DESCRIBE(RealTimePVPDeckData, nCSN, mHeroDatas, mDeckData, nLeaderHSN, nBanHSN)
DESCRIBE(RealTimePVPRoomData, nRoomSrl, nCreatorCSN, nCreateTime, nReadyTime, nCurrentActionNumer,
         nEnterComplete, nRandomSeed, nSelectHeroIndex, nSelectHeroTime, nNextTurnTime, mPlayer1, mPlayer2,
         mPlayerDeck1, mPlayerDeck2, mHeroAccountStat1, mHeroAccountStat2, mHeroCostumeListDatas1,
         mHeroCostumeListDatas2, nFriendlyKey)

Ptr<HeroData> RealTimePVPDeckData::GetLeadingHero() const {
    Ptr<HeroData> hero = DataAt(mHeroDatas->Datas, nLeaderHSN);
    // Once a hero is found, the remaining slots change nothing. Without a leader, slots 7 and 9
    // with 7 banned give hero 9.
    for (const SelectDeckHeroData& slot : mDeckData->aSlotHero)
        if (!hero && slot.nSlotHSN > 0 && slot.nSlotHSN != nBanHSN)
            hero = DataAt(mHeroDatas->Datas, slot.nSlotHSN);
    return hero;
}

void RealTimePVPRoomData::ResetData() {
    *this = RealTimePVPRoomData();
}

void RealTimePVPRoomData::ResetDeckData() {
    // Lends its fresh nested records to this room; the room's number, times and players stay as
    // they are.
    RealTimePVPRoomData empty;
    mPlayerDeck1 = empty.mPlayerDeck1;
    mPlayerDeck2 = empty.mPlayerDeck2;
    mHeroAccountStat1 = empty.mHeroAccountStat1;
    mHeroAccountStat2 = empty.mHeroAccountStat2;
    mHeroCostumeListDatas1 = empty.mHeroCostumeListDatas1;
    mHeroCostumeListDatas2 = empty.mHeroCostumeListDatas2;
}

Ptr<RealTimePVPDeckData> RealTimePVPRoomData::GetPVPDeckData(bool myTeam) const {
    // Two truths are compared. The creator asking for the own team has true and true, which gives
    // deck 1; the other player has true and false, which gives deck 2, and gets deck 1 when asking
    // for the opponent's.
    return myTeam == (nCreatorCSN == UserData::sCharacterData->CSN) ? mPlayerDeck1 : mPlayerDeck2;
}
Ptr<RealTimePVPData> RealTimePVPRoomData::GetPVPData(bool myTeam) const {
    return myTeam == (nCreatorCSN == UserData::sCharacterData->CSN) ? mPlayer1 : mPlayer2;
}
