/*
 * Keeps the player's conquest balance in step with the points of the own guild, and counts
 * attendance. Decoding, earning and spending all go through AddConquestPoints, so the data of
 * another guild leaves the balance alone.
 */
#include "state/guild/GuildData.h"

#include "data/item/ItemID.h"
#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfo.h"
#include "state/item/InventoryData.h"

DESCRIBE(GuildData, GuildSN, GuildMasterCSN, GuildMemberCount, Language, JoinType, EmblemType, Status,
         GuildExp, RaidSeasonScore, RaidTotalScore, GuildScore, GuildTotalScore, PrevAttendantCount,
         NowAttendantCount, DailyInitGMTime, GuildConquestPoint, GuildDeportCount, GuildRiftRunoutTime,
         GuildPVPKey, GuildPVPScore, GuildPVPWinCount, GuildPVPLoseCount, GuildPVPDrawCount, GuildPVPAuto,
         GuildName, Message, sGuildNotice, GuildMasterName, dMemberDatas, LOCAL, SeasonScore, GuildPVPRanking,
         dShopBuyDatas, InfoOpenType)
DESCRIBE(GuildDatas, Datas)
DESCRIBE(GuildDataList, Datas)

/// The own guild's points are also one of the player's balances.
static void AddConquestPoints(GuildData& guild, int points) {
    // The character's GuildSN must be known before the own guild is decoded; otherwise the balance
    // is not set.
    if (guild.GuildSN != UserData::sCharacterData->GuildSN) return;
    guild.GuildConquestPoint += points;
    UserData::myUserInfo->MyPoint_Conquest = guild.GuildConquestPoint;
}

void GuildData::OnDecoded() {
    // Adding 0 leaves the points as they came and just copies them into the balance.
    AddConquestPoints(*this, 0);
}

void GuildData::AddGuildMoney(const Ptr<InventoryData>& sData) {
    if (sData->ItemID == _tagITEMID::GUILD_CONQUEST_POINT) AddConquestPoints(*this, sData->Amount);
}
void GuildData::UseGuildMoney(const Ptr<InventoryData>& sData) {
    if (sData->ItemID == _tagITEMID::GUILD_CONQUEST_POINT) AddConquestPoints(*this, -sData->Amount);
}

int GuildData::GetGuildAttendanceCount() const {
    int count = 0;
    // The condition adds 1 or 0. If DailyInitGMTime were 1000, an accepted member's time of 999
    // would count, while 0 and 1000 would not.
    for (auto& [csn, member] : dMemberDatas->Datas)
        count += member->Status == _tagFRIENDSTATUS::ACCEPTED && member->GuildAttendanceTime >= 1 &&
                 member->GuildAttendanceTime < DailyInitGMTime;
    return std::min(count, Tuning("c_guild_default_capacity"));
}
