// What the chat's lists show for a line: its name and its message.
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/draw/text/TextMarks.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"

namespace ChatText {
namespace {

using ResManagerMessage::GetMsg;
using Text = std::optional<std::string>;

/// The texts that give a speaker's name and words their colour.
struct Voice {
    int name, message;
};
constexpr Voice OWN{21214, 21215}, FRIEND{21216, 21217}, STRANGER{20447, 20448}, GUILD_MATE{20449, 20450};
constexpr Voice SYSTEM{20445, 20446};
constexpr int CLIENTS_NOTE = 20442, GUILDS_NOTE = 20451, ANNOUNCED_NAME = 20457;

constexpr int HERO_GRADED = 20458, HERO_AWAKENED = 20459, HERO_FIRST_AWAKENED = 21329, HERO_GAINED = 20461;
constexpr int FROM_FUSION = 20780, FROM_PIECES = 21729;
constexpr int RUNE_GRADED = 20460, RUNE_GRADED_IN_TRIES = 21890;
constexpr int RIFT_FOUND = 20631, GUILD_RIFT_OPENED = 22107;
constexpr int MEMBER_JOINED = 20452, MEMBER_LEFT = 20453, MEMBER_EXPELLED = 20454;
// Indexed by nParam1, so the order has to follow _tagGUILDAUTHORITY.
constexpr int NEW_AUTHORITY[] = {20456, 20455, 21218};  // member, officer, master
constexpr int FIRST_CLEARS[] = {21985, 21986, 21991};
constexpr int ITEM_GAINED = 21987, ITEM_DRAWN = 25140, ITEM_SUMMON = 25141;
// Each pair is a value of nParam1 and the text that names that source.
constexpr std::pair<int, int> ITEM_SOURCES[] = {{1002, 20698}, {2008, 90058}, {2010, 90054}, {2012, 90066}};

template <class Table>
Text NameIn(int key) {
    auto row = FindRowOf<Table>(key);
    return row ? Text(row->excelData.name) : std::nullopt;
}

Text OneOf(std::span<const int> texts, int number) {
    // A negative number turns into a huge one here, so a single comparison rejects both ends: of
    // three texts, -1 and 3 give none.
    auto place = static_cast<size_t>(number);
    return place < texts.size() ? Text(GetMsg(texts[place])) : std::nullopt;
}

// What nParam2 means depends on the type: a number to show for grades and awakenings, otherwise
// the key of the item or draw that the hero came from.
Text HeroNews(const UserChatData& line) {
    using enum _tagChatType;
    Text hero = NameIn<DataHero_HeroBase>(line.nParam1);
    if (!hero) return {};
    int detail = line.nParam2;
    if (line.eChatType == HeroGrade) return detail < 1 ? Text() : GetMsg(HERO_GRADED, {*hero, detail});
    if (line.eChatType == HeroAwake) return GetMsg(HERO_AWAKENED, {*hero, detail});
    if (line.eChatType == HeroFirstAwake) return GetMsg(HERO_FIRST_AWAKENED, {*hero, detail});

    bool isFromItem = line.eChatType == ItemUse_GetHero;
    Text source = isFromItem ? NameIn<DataItem_Item>(detail) : NameIn<DataMain_DrawStructure>(detail);
    // Only an item has to be known; the other sources have a fallback below.
    if (!source && isFromItem) return {};
    // Has to come before the next line, or a hero made from pieces would be put down to fusion or
    // to a bare number.
    if (!source && line.eChatType == HeroPieceCraft) source = GetMsg(FROM_PIECES);
    // An unknown draw is shown by its number, so 7 reads as "7"; only -1 stands for fusion.
    if (!source) source = detail == -1 ? GetMsg(FROM_FUSION) : std::to_string(detail);
    return GetMsg(HERO_GAINED, {*hero, *source});
}

Text RuneNews(const UserChatData& line) {
    constexpr int MOST_TRIES_TOLD = 19;
    Text rune = NameIn<DataItem_Item>(line.nParam1);
    if (!rune) return {};
    // From 1 to 19 tries the count is told; 0 or 20 gives the plain text.
    if (line.nParam3 < 1 || line.nParam3 > MOST_TRIES_TOLD) return GetMsg(RUNE_GRADED, {*rune, line.nParam2});
    return GetMsg(RUNE_GRADED_IN_TRIES, {*rune, line.nParam2, line.nParam3});
}

Text RiftNews(const UserChatData& line) {
    auto area = FindRowOf<DataStage_AreaBase>(line.nParam1);
    bool isGuilds = line.eChatRoomType == _tagChatRoomType::Guild;
    // A line to one player has no text for rifts, so the caller falls back to what was typed.
    if (!area || (!isGuilds && line.eChatRoomType != _tagChatRoomType::Normal)) return {};
    return GetMsg(isGuilds ? GUILD_RIFT_OPENED : RIFT_FOUND, {area->excelData.areaname});
}

Text ItemNews(const UserChatData& line) {
    std::string source;
    for (auto [number, text] : ITEM_SOURCES)
        if (number == line.nParam1) source = GetMsg(text);
    // An unknown source or item only leaves a gap in the text; the line is still announced, unlike
    // hero and rune news.
    return GetMsg(ITEM_GAINED, {source, NameIn<DataItem_Item>(line.nParam2).value_or(""), line.nParam3});
}

/// None for a line that announces nothing; `typed` for one whose parameters make no sense.
Text Announcement(const UserChatData& line, const std::string& typed) {
    using enum _tagChatType;
    switch (line.eChatType) {
        case HeroGrade:
        case HeroAwake:
        case HeroFirstAwake:
        case HeroGacha:
        case HeroPieceCraft:
        case ItemUse_GetHero:
            return HeroNews(line).value_or(typed);
        case RuneGrade:
            return RuneNews(line).value_or(typed);
        case RiftDungeon:
            return RiftNews(line).value_or(typed);
        case Guild_Exile:
            return GetMsg(line.nParam1 != 0 ? MEMBER_EXPELLED : MEMBER_LEFT);
        case Guild_Accept:
            return GetMsg(MEMBER_JOINED);
        case Guild_Authority:
            return OneOf(NEW_AUTHORITY, line.nParam1).value_or(typed);
        case FirstClear:
            return OneOf(FIRST_CLEARS, line.nParam1).value_or(typed);
        case ItemGet:
            return ItemNews(line);
        case ItemGacha:
            return GetMsg(ITEM_DRAWN,
                          {NameIn<DataItem_Item>(line.nParam1).value_or(""), GetMsg(ITEM_SUMMON)});
        default:
            // UserTalk, Guild_Update_Data, FREIND and GM_Message end here. FindBaseData then shows
            // their typed words too, but leaves the name without the announcer's text, which a
            // returned `typed` would bring.
            return {};
    }
}

// The order decides: the player's own lines look the same in every room, and a friend who speaks
// in the guild's room is coloured as a guild mate.
Voice VoiceOf(const UserChatData& line) {
    if (line.nSenderCSN == UserData::sCharacterData->CSN) return OWN;
    if (line.eChatRoomType == _tagChatRoomType::Guild) return GUILD_MATE;
    auto known = UserData::dFriendDatas->GetData(line.nSenderCSN);
    // A request that is still open leaves the sender a stranger.
    return known && known->Status == _tagFRIENDSTATUS::ACCEPTED ? FRIEND : STRANGER;
}

void ComposeSpeech(UserChatData& line, const std::string& name, const std::string& typed) {
    bool inGuild = line.eChatRoomType == _tagChatRoomType::Guild;
    // Other rooms keep what FindBaseData has set: the escaped name and an empty message.
    if (!inGuild && line.eChatRoomType != _tagChatRoomType::Normal) return;

    if (inGuild && name.empty()) {
        line._strChatMessage = GetMsg(GUILDS_NOTE, {typed});
    } else if (inGuild || line.nSenderCSN != 0) {
        Voice voice = VoiceOf(line);
        // Without a name the name stays empty, so the text is not wrapped around nothing.
        if (!name.empty()) line._strChatName = GetMsg(voice.name, {name});
        line._strChatMessage = GetMsg(voice.message, {typed});
    } else if (line.nChatSN == 0) {
        // Reached only in the normal room with sender 0. There nChatSN 0 makes the line a client's
        // note, while 5 would make it a system line.
        line._strChatMessage = GetMsg(CLIENTS_NOTE, {typed});
    } else {
        // A system line that brings a name keeps it as it is.
        if (name.empty()) line._strChatName = GetMsg(SYSTEM.name);
        line._strChatMessage = GetMsg(SYSTEM.message, {typed});
    }
}

}  // namespace
}  // namespace ChatText

// Builds both texts from the raw fields alone, so it can run again, for instance when a sender has
// become a friend.
void UserChatData::FindBaseData() {
    // Both go into marked text, and no player may bring marks of their own.
    std::string name = EscapeMarks(sSenderName);
    // Sender 0 is no player, so marks in such a text are left to take effect.
    std::string typed = nSenderCSN == 0 ? sDesc : EscapeMarks(sDesc);
    _strChatName = name;
    // ComposeSpeech may return without writing a message, and one from an earlier run would then
    // remain.
    _strChatMessage.clear();
    if (eChatType == _tagChatType::UserMessage) return ChatText::ComposeSpeech(*this, name, typed);

    auto announcement = ChatText::Announcement(*this, typed);
    if (announcement) _strChatName = ResManagerMessage::GetMsg(ChatText::ANNOUNCED_NAME, {name});
    _strChatMessage = announcement.value_or(typed);
}
