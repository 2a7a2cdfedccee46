/*
 * Defines the global records of the player's guild: membership and donations, the weekday dungeon,
 * the raid and the war. The header only declares the record types in advance, so their full
 * definitions are included here.
 */
#include "state/guild/GuildStore.h"

#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildRaidResultData.h"

namespace UserData {

UserRecord<GuildData> sGuildData;
UserRecord<GuildDatas> mRecommendGuildData, mJoinStatusGuildData, mInviteStatusGuildData;
UserRecord<GuildDonationShopDatas> mMyGuildDonationShopDatas;
UserRecord<GuildBuyDonationDatas> mGuildBuyDonationDatas;
UserRecord<GuildDungeonDatas> mMyGuildDungeonDatas;

// GuildRaidBosses reads the stages and their bosses from here.
UserRecord<GuildRaidDatas> dMyGuildRaidDatas;
// Keyed by the hero's id, not by the serial of a single hero.
UserRecord<GuildRaidDeckUseDatas> dMyGuildRaidDeckUseDatas;
UserRecord<GuildRaidEnterUserDatas> dMyGuildRaidEnterUserDatas;
UserRecord<GuildRaidResultDatas> dGuildRaidResultDatas;

UserRecord<GuildPVPMatchData> sMyGuildPVPMatchData;
// The two sides of one war; IsMutualMatch tests whether two such records belong together.
UserRecord<GuildPVPGuildData> sMyGuildPVPGuildData, sOtherGuildPVPGuildData;
UserRecord<GuildPVPGuildDatas> lLastMatchGuildPVPGuildData;
UserRecord<GuildPVPSimpleUserDatas> lMyGuildPVPSimpleUserDatas, lOtherGuildPVPSimpleUserDatas;
// For a guild war, DeckDatas::LookAt takes the attacking heroes from the deck in this record, not
// from the ordinary decks.
UserRecord<GuildPVPUserData> sMyGuildPVPUserData;
UserRecord<GuildPVPUserData> sSelectGuildPVPUserData;
UserRecord<GuildPVPUserResultDatas> lGuildPVPUserResultDatas;
UserRecord<GuildPVPUserResultDatas> lGuildPVPBattleRecordDatas;

}  // namespace UserData
