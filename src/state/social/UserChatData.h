#pragma once
#include <string>
#include <vector>

#include "state/Datas.h"

inline constexpr int GUILD_ROOMS = 100000;  // a guild's room has its number and this

enum class _tagChatRoomType { Normal, Guild, UserTalk };  // UserTalk: to one player by name

enum class _tagChatType {
    UserMessage,
    HeroGrade,
    HeroAwake,
    HeroGacha,
    RuneGrade,
    RiftDungeon,
    UserTalk,
    Guild_Exile,
    Guild_Accept,
    Guild_Authority,
    Guild_Update_Data,
    FREIND,
    HeroFirstAwake,
    FirstClear,
    ItemGet,
    HeroPieceCraft,
    ItemUse_GetHero,
    ItemGacha,
    GM_Message = 99,
};

/// One line of a chat, or a notice of what happened to somebody.
struct UserChatData : Record {
    int nChatSN = 0;   // number in its room; 0 for lines that the client makes
    int nRoomSri = 0;  // the room
    int nGuildSN = 0;
    int nSenderCSN = 0, nSenderUSN = 0;  // in guild notices: of the member concerned
    std::string sSenderName;
    _tagChatType eChatType = _tagChatType::UserMessage;
    _tagChatRoomType eChatRoomType = _tagChatRoomType::Normal;
    std::string sDesc;  // what was typed
    int nParam1 = 0, nParam2 = 0, nParam3 = 0;
    int nDate = 0;  // GMT seconds
    std::string sStringParam;

    std::string _strChatName, _strChatMessage;  // as the lists show them

    void FindBaseData() override;
};
struct UserChatDatas : Record {
    std::vector<Ptr<UserChatData>> Datas;

    void AddDatas(const UserChatDatas& dDatas);  // behind the last
    int GetBoardLastSN() const;                  // 0 when there is no line
};

/// Another player whose lines this one does not want to see.
struct ChatUserBlockData : Record {
    int nBlockCSN = 0;
    int nBlockState = 0;  // above 0: blocked
};
struct ChatUserBlockDatas : KeyedDatas<ChatUserBlockData, &ChatUserBlockData::nBlockCSN> {};
