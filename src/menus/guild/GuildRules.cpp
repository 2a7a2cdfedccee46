/*
 * Holds the rules and wordings that the guild screens share. The first functions answer questions
 * about rank, size, level and members from the guild passed in or from UserData; the next turn
 * such answers into texts and images. The last ones check a name, send a request to join and greet
 * a founder, speaking to the player through Tell and Ask.
 */
#include "menus/guild/GuildRules.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Level.h"
#include "data/main/DataMain_Forbiddenid.h"
#include "engine/base/Format.h"
#include "engine/base/TolerantSort.h"
#include "engine/base/Utf.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/Component.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/TextHelpers.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildLimits.h"
#include "state/guild/GuildStore.h"
#include "state/social/FriendData.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

bool IsGuildMaster() {
    return UserData::sGuildData->GuildMasterCSN == UserData::sCharacterData->CSN;
}

bool HasGuildRank() {
    auto own = NetworkManager::OwnGuildMember();
    // The master is recognised by CSN alone, so a missing member record matters only for the other
    // ranks.
    return IsGuildMaster() || (own && own->IsOfficer());
}

int GuildCapacity() {
    return Tuning("c_guild_default_capacity");
}

int GuildLevelOf(const GuildData& guild) {
    return DataGuild_Guild_Level::Instance()->GetGuildExpLevel(guild.GuildExp);
}

GuildProgress::GuildProgress(const GuildData& guild) {
    int level = GuildLevelOf(guild);
    auto row = FindRowOf<DataGuild_Guild_Level>(level), next = FindRowOf<DataGuild_Guild_Level>(level + 1);
    // Without a row for this level or the next, both numbers stay 0, and Share then returns 1, a
    // full bar.
    if (!row || !next) return;
    // Both numbers count from the start of the level. If it begins at 1000 and the next at 1500, a
    // guild with 1200 has gained 200 of 500, a share of 0.4.
    gained = guild.GuildExp - row->excelData.guild_exp;
    needed = next->excelData.guild_exp - row->excelData.guild_exp;
}

std::vector<Ptr<FriendData>> MembersOf(const GuildData& guild, _tagFRIENDSTATUS status) {
    // The result holds pointers to the guild's own member objects, so a change made through it
    // reaches the guild.
    std::vector<Ptr<FriendData>> members;
    for (auto& [csn, member] : guild.dMemberDatas->Datas)
        if (member->Status == status) members.push_back(member);
    return members;
}

std::vector<Ptr<FriendData>> MembersByContribution(const GuildData& guild) {
    // The default status applies here, so only accepted members are ranked.
    auto members = MembersOf(guild);
    TolerantSort(members, [](auto& a, auto& b) { return a->ContributionScore > b->ContributionScore; });
    return members;
}

std::string JoinTypeName(int joinType) {
    constexpr int OPEN = 22013, BY_REQUEST = 22014, CLOSED = 22012;
    // A join type other than the two named is shown as closed.
    return GetMsg(joinType == GuildJoinType::OPEN         ? OPEN
                  : joinType == GuildJoinType::BY_REQUEST ? BY_REQUEST
                                                          : CLOSED);
}

std::string MemberCountText(const GuildData& guild) {
    return Format("{0}/{1}", guild.GuildMemberCount, GuildCapacity());
}

void ShowFaceOf(const Ref<Image>& image, const FriendData& member) {
    // Without hero data the icon isn't asked for, and a null sprite is passed on.
    SetUI_ImageEnabled(image, member.heroBaseData ? ResManager::GetResSprite(member.GetHeroIcon()) : nullptr);
}

void ShowLengthOf(const Ref<Label>& counter, const InputField& input) {
    // The length is taken in UTF-16 units, since a count of bytes would run ahead for letters
    // outside ASCII.
    SetUI_Text(counter, Format("{0}/{1}", Utf16Length(input.GetText()), input.Limit()));
}

bool AcceptsGuildName(const std::string& name) {
    constexpr int NEEDS_A_LETTER = 22128, FORBIDDEN_WORD = 20546;
    // The comma gives the message first and then returns false, so a name that fails here isn't
    // searched for forbidden words and the player gets one message.
    if (!isRegexMatchName(name)) return Tell(GetMsg(NEEDS_A_LETTER)), false;
    // An empty result means that no forbidden word was found; otherwise the word itself is named
    // to the player.
    std::string word = DataMain_Forbiddenid::GetForbiddenid(name);
    if (!word.empty()) Tell(GetMsg(FORBIDDEN_WORD, {word}));
    return word.empty();
}

void AskToJoin(Component* owner, const GuildData& guild) {
    constexpr int REALLY_JOIN = 22027;
    // The number is copied into the lambda because the answer may come after the guild reference
    // has ceased to be valid.
    auto join = [guildSN = guild.GuildSN] { NetworkManager::SendPacket_JoinGuild(guildSN); };
    // Both ways send the same request; only an open guild is preceded by the question.
    if (guild.JoinType != GuildJoinType::OPEN) return join();
    // The name was typed by a player, so its marks are escaped to be shown as plain text and not
    // read as formatting.
    Ask(owner, GetMsg(REALLY_JOIN, {EscapeMarks(guild.GuildName)}), join);
}

void WelcomeFounder() {
    constexpr int GUILD_FOUNDED = 22016;
    // The popups are closed and the guild's data is requested from the message's callback, not at
    // once, so that the message isn't closed along with them.
    Tell(nullptr, GetMsg(GUILD_FOUNDED, {EscapeMarks(UserData::sGuildData->GuildName)}), [] {
        SSSceneManager::CloseAllPopUp();
        NetworkManager::SendPacket_MyGuildInfo(true);
    });
}
