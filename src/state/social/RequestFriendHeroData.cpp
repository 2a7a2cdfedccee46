/*
 * Looks up the table row of a helper's hero and marks helpers as used.
 */
#include "state/social/RequestFriendHeroData.h"

#include "data/RowOf.h"
#include "engine/base/Describe.h"

DESCRIBE(RequestFriendHeroData, nCSN, nIsFriend, FriendHelpTime, nUse, Name, sHeroData, LOCAL, nBotIndex,
         nIsFriendBot, heroBaseData)
DESCRIBE(RequestFriendHeroDatas, Datas)
DESCRIBE(RequestFriendHeroUseData, FriendCSN, UseFriend)
DESCRIBE(RequestFriendHeroUseDatas, Datas)

void RequestFriendHeroData::FindBaseData() {
    heroBaseData = RowOf<DataHero_HeroBase>(sHeroData->HeroID);
}

void RequestFriendHeroDatas::SetUseData(const Ptr<RequestFriendHeroData>& sData) {
    // Matches by nCSN, so another object for the same player will do; a player not on offer is
    // ignored.
    if (auto offer = GetData(sData->nCSN)) offer->nUse = 1;
}
