/*
 * Keeps the player's guild as a part of the account and the player's own entry in its member list.
 * JoinGuild copies a guild into the account and adds the player to it. OwnFriendData builds a
 * fresh copy of the entry from the character, so a change to it counts only once it is put back
 * with SetData. AddToGuild, in contrast, writes straight into the stored guild and entry.
 */
#include "sandbox/guild/OwnGuild.h"

#include "data/item/ItemID.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/world/Now.h"
#include "state/shop/ShopData.h"
#include "state/social/FriendData.h"

GuildData& OwnGuild(Account& player) {
    return player.Part<GuildData>();
}
const GuildData& OwnGuild(const Account& player) {
    return player.Part<GuildData>();
}

void JoinGuild(Account& player, const GuildData& joined, _tagGUILDAUTHORITY authority) {
    GuildData& guild = OwnGuild(player) = joined;
    // OwnFriendData reads the guild from the account, so the assignment above has to come first
    // for the entry to carry the new serial and name.
    Character(player).GuildSN = guild.GuildSN;
    Ptr<FriendData> own = OwnFriendData(player);
    own->Authority = authority;
    guild.dMemberDatas->SetData(own);
    guild.GuildMemberCount = guild.GetGuildMemberCount(_tagFRIENDSTATUS::ACCEPTED);
}

Ptr<FriendData> OwnFriendData(const Account& player) {
    const CharacterData& character = Character(player);
    const GuildData& guild = OwnGuild(player);
    // Starting from the stored entry keeps rank, contributions and attendance; the lines below
    // renew what follows from the character. Without an entry, as before joining, a new record is
    // used.
    Ptr<FriendData> own = CopyDeep(guild.dMemberDatas->GetData(character.CSN));
    if (!own) own = New<FriendData>();
    own->FriendCSN = character.CSN;
    own->Status = _tagFRIENDSTATUS::ACCEPTED;
    own->Name = character.Name;
    own->PlayerExp = character.PlayerExp;
    own->LoginDate = Now();
    own->GuildSN = guild.GuildSN;
    own->GuildName = guild.GuildName;
    if (guild.GuildSN) own->GuildEmblemType = guild.EmblemType;
    if (auto leader = DataAt(Heroes(player), character.DefenderHero)) {
        own->DefenderHeroHSN = leader->HSN;
        own->DefenderHeroID = leader->HeroID;
        own->DefenderHeroCostume = leader->HeroCostume;
    }
    return own;
}

void AddToGuild(Account& player, int itemID, int amount) {
    GuildData& guild = OwnGuild(player);
    Ptr<FriendData> own = guild.dMemberDatas->GetData(Character(player).CSN);
    if (!own) return;
    // An itemID that matches neither case below counts as conquest points. Guild experience of 640
    // adds 640 to four sums, two of the guild and two of the member, so that the shares keep step
    // with the totals.
    std::vector<int*> sums = {&guild.GuildConquestPoint};
    if (itemID == _tagITEMID::GUILDEXP)
        sums = {&guild.GuildExp, &guild.GuildScore, &own->ContributionScore, &own->ContributionTotalScore};
    if (itemID == _tagITEMID::GUILD_DUNGEON_SCORE)
        sums = {&guild.RaidSeasonScore, &guild.RaidTotalScore, &own->RaidSeasonScore, &own->RaidTotalScore};
    for (int* sum : sums) *sum += amount;
}

AT_LOGIN(OwnGuild) {
    login.sGuildData = OwnGuild(player);
    login.dGuildShopBuyDatas = OwnGuild(player).dShopBuyDatas;
    login.ownMemberData = OwnFriendData(player);
}
