#pragma once
#include "state/Stored.h"

struct GuildBuyDonationDatas;
struct GuildData;
struct GuildDatas;
struct GuildDonationShopDatas;
struct GuildDungeonDatas;
struct GuildPVPGuildData;
struct GuildPVPGuildDatas;
struct GuildPVPMatchData;
struct GuildPVPSimpleUserDatas;
struct GuildPVPUserData;
struct GuildPVPUserResultDatas;
struct GuildRaidDatas;
struct GuildRaidDeckUseDatas;
struct GuildRaidEnterUserDatas;
struct GuildRaidResultDatas;

/// The player's guild, with its dungeon, its raid and its war.
namespace UserData {

extern UserRecord<GuildData> sGuildData;
/// While the player has none: guilds that are proposed, that were asked, and that have invited.
extern UserRecord<GuildDatas> mRecommendGuildData, mJoinStatusGuildData, mInviteStatusGuildData;
extern UserRecord<GuildDonationShopDatas> mMyGuildDonationShopDatas;
extern UserRecord<GuildBuyDonationDatas> mGuildBuyDonationDatas;
extern UserRecord<GuildDungeonDatas> mMyGuildDungeonDatas;

extern UserRecord<GuildRaidDatas> dMyGuildRaidDatas;
extern UserRecord<GuildRaidDeckUseDatas> dMyGuildRaidDeckUseDatas;
extern UserRecord<GuildRaidEnterUserDatas> dMyGuildRaidEnterUserDatas;
extern UserRecord<GuildRaidResultDatas> dGuildRaidResultDatas;

extern UserRecord<GuildPVPMatchData> sMyGuildPVPMatchData;
extern UserRecord<GuildPVPGuildData> sMyGuildPVPGuildData, sOtherGuildPVPGuildData;
extern UserRecord<GuildPVPGuildDatas> lLastMatchGuildPVPGuildData;
extern UserRecord<GuildPVPSimpleUserDatas> lMyGuildPVPSimpleUserDatas, lOtherGuildPVPSimpleUserDatas;
extern UserRecord<GuildPVPUserData> sMyGuildPVPUserData;
extern UserRecord<GuildPVPUserData> sSelectGuildPVPUserData;            // looked at, or attacked, last
extern UserRecord<GuildPVPUserResultDatas> lGuildPVPUserResultDatas;    // that one's battles
extern UserRecord<GuildPVPUserResultDatas> lGuildPVPBattleRecordDatas;  // all of a war

}  // namespace UserData
