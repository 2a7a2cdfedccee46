/*
 * Sends the requests for founding, joining, running and leaving a guild, and brings the client's
 * state in line with the replies. A handler first deals with a refusal, then decodes in the
 * packet's order, updates UserData, and tells the player by toast, the open screens by event and
 * the other members through GuildNews. Refusals that show the client's picture of the guild to be
 * out of date lead to a fresh fetch. Gaining and losing a guild go through shared helpers, whose
 * order matters because they overwrite the guild's name and number.
 */
#include "net/requests/guild/GuildMemberRequests.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/draw/text/TextMarks.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/guild/GuildNews.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "net/requests/social/Farewell.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/Price.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using UtilEventManager::hitCheckEventGuild;

namespace NetworkManager {

namespace {

// These are text numbers for the toasts and the first notice. Those that go through ToastGuildName
// have the guild's name filled in.
constexpr int FIRST_GUILD_NOTICE = 22082, GUILD_FOUNDED = 22016, GUILD_CHANGED = 20254,
              GUILD_DISSOLVED = 22089;
constexpr int GUILD_ASKED = 22028, GUILD_JOINED = 22088, GUILD_LEFT = 22087;
constexpr int MEMBER_INVITED = 22085, MEMBER_ACCEPTED = 22086, MEMBER_EXPELLED = 22084,
              AUTHORITY_CHANGED = 22090;
// This one is a result code, not a text: the only refusal of an acceptance after which the handler
// reads a further field, the applicant's CSN.
constexpr int APPLICANT_IS_GONE = 22005;

}  // namespace

void SendPacket_CreateGuild(const std::string& sGuildName, const std::string& sGuildMessage, int nLanguage,
                            int nJoinType, int nEmblemType) {
    // The first notice is a sixth field after the five the player chose. The variant below sends
    // the same request without it.
    SendRequest(CI_CreateGuild, sGuildName, sGuildMessage, nLanguage, nJoinType, nEmblemType,
                ResManagerMessage::GetMsg(FIRST_GUILD_NOTICE));
}
void SendPacket_CreateGuildWithoutNotice(const std::string& sGuildName, const std::string& sGuildMessage,
                                         int nLanguage, int nJoinType, int nEmblemType) {
    SendRequest(CI_CreateGuild, sGuildName, sGuildMessage, nLanguage, nJoinType, nEmblemType);
}
void SendPacket_ChangeGuildInfo(int nGuildSN, const std::string& sGuildMessage, int nJoinType,
                                int nEmblemType, const std::string& sGuildNotice) {
    SendRequest(CI_ChangeGuildInfo, nGuildSN, sGuildMessage, nJoinType, nEmblemType, sGuildNotice);
}
void SendPacket_GuildBreak(int nGuildSN) {
    SendRequest(CI_GuildBreak, nGuildSN);
}
void SendPacket_JoinGuild(int nGuildSN) {
    SendRequest(CI_JoinGuild, nGuildSN);
}
void SendPacket_AcceptJoinGuild(int nGuildSN, int nAcceptCSN) {
    SendRequest(CI_AcceptJoinGuild, nGuildSN, nAcceptCSN);
}
void SendPacket_InviteGuild(int nFriendSN, const std::string& sFriendName) {
    SendRequest(CI_InviteGuild, nFriendSN, sFriendName);
}
void SendPacket_AcceptInviteGuild(int nGuildSN) {
    SendRequest(CI_AcceptInviteGuild, nGuildSN);
}
void SendPacket_ExileGuild(int nGuildSN, int nExileCSN) {
    SendRequest(CI_ExileGuild, nGuildSN, nExileCSN);
}
void SendPacket_GuildJoinAllCancel(int nGuildSN, _tagFRIENDSTATUS nStatus) {
    SendRequest(CI_GuildJoinAllCancel, nGuildSN, nStatus);
}
void SendPacket_GuildAuthority(int nGuildSN, _tagGUILDAUTHORITY nAuthority, int nFriendSN) {
    SendRequest(CI_GuildAuthority, nGuildSN, nAuthority, nFriendSN);
}

bool Check_SendPacket_GuildSync(int nErrorCode) {
    // Codes are matched one by one and not as a range: 22003 and 22005 are out of date, 22004
    // between them is not.
    constexpr int OUT_OF_DATE[] = {21900, 21901, 22000, 22001, 22002, 22003, APPLICANT_IS_GONE,
                                   22006, 22070, 22092, 22094};
    return std::ranges::count(OUT_OF_DATE, nErrorCode) > 0;
}

namespace {

/// For what an officer does, which another may have done first.
bool RefusedOrOutOfDate(int nResult) {
    if (nResult == 0) return false;
    // Set on every refusal, also on those that are not in the table of outdated codes.
    UserData::m_SendMyGuildUpdateFlag = true;
    auto fetchAnew = [](SSController&) {
        SSSceneManager::CloseAllPopUp();
        SendPacket_MyGuildInfo(true);
    };
    // For an outdated code the popup's callback closes all popups and fetches the guild anew. For
    // others the callback is empty and the player stays where they are.
    ShowResultPopup(nResult, Check_SendPacket_GuildSync(nResult) ? fetchAnew : SSCallBackDelegate());
    return true;
}

void ToastGuildName(int text, const GuildData& guild) {
    // The name is free text, so its marks are escaped; otherwise they could be taken for
    // formatting in the toast.
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(text, {EscapeMarks(guild.GuildName)}));
}

void ReadNewOwnGuild(InPacket& iPacket, int greeting) {
    // Decoding comes first, because both the character's guild number and the name in the toast
    // are taken from the result.
    UserData::sGuildData->DecodeData(iPacket);
    UserData::sCharacterData->GuildSN = UserData::sGuildData->GuildSN;
    ToastGuildName(greeting, *UserData::sGuildData);
}

void EnterNewGuild() {
    SSSceneManager::CloseAllPopUp();
    // Having entered a guild, the player has no open invitations left to be shown.
    UserData::sIndicatorData->nGuildInvateCount = 0;
    SendPacket_MyGuildInfo(true);
}

// Clears the guild, its number and its counters, then leaves for another screen. Whoever still
// needs the guild's name or number must take it before calling this.
void LoseGuild() {
    SSSceneManager::CloseAllPopUp();
    ForgetOwnGuild();
    UserData::sCharacterData->GuildSN = 0;
    UserData::sIndicatorData->nGuildRequestJoinCount = 0;
    UserData::m_SendMyGuildUpdateFlag = true;
    GuildNews::Forget();
    SSSceneManager::Screen("ZiVuriScreen02");
}

/// The reply does not name the price.
void PayForFounding() {
    auto silver = UserData::dInventoryDatas->GetDataByItemID(_tagITEMID::SILVER);
    if (!silver) return;
    // UseData is given an item whose amount is what to spend, so the price is put on a copy. With
    // 5000 silver held and a price of 1000 the copy says 1000, and the held entry is not
    // overwritten with the price.
    auto price = silver->Clone();
    price->Amount = static_cast<int>(Price(silver->ItemID, Tuning("c_guild_create_cost")).amount);
    UserData::dInventoryDatas->UseData(price);
}

void OnResponseCreateGuild(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    if (nResult != 0) {
        UserData::m_SendMyGuildUpdateFlag = true;
        ShowResultPopup(nResult);
        // A refusal is announced with its code, so a waiting screen hears of it as well as of
        // success.
        return Announce(IC_CreateGuild, nResult);
    }
    ReadNewOwnGuild(iPacket, GUILD_FOUNDED);
    GuildNews::Reconnect();
    // The price is taken only when the guild just decoded names the player as its master.
    if (UserData::sGuildData->GuildMasterCSN == UserData::sCharacterData->CSN) {
        PayForFounding();
        UserData::sIndicatorData->nGuildInvateCount = 0;
    }
    Announce(IC_CreateGuild);
}

void OnResponseChangeGuildInfo(InPacket& iPacket) {
    if (RefusedOrOutOfDate(iPacket.Decode4())) return;
    auto changed = Read<GuildData>(iPacket);
    GuildData& guild = *UserData::sGuildData;
    // Only the five settings are copied. The rest of the decoded guild is dropped, so the members
    // and points already held stay as they are.
    guild.Message = changed->Message;
    guild.JoinType = changed->JoinType;
    guild.Language = changed->Language;
    guild.sGuildNotice = changed->sGuildNotice;
    guild.EmblemType = changed->EmblemType;
    ShowResultToast(GUILD_CHANGED);
    Announce(IC_ChangeGuildInfo);
    hitCheckEventGuild(IC_ChangeGuildInfo);
    GuildNews::Changed(UserData::sCharacterData->GuildSN);
}

void OnResponseGuildBreak(InPacket& iPacket) {
    if (RefusedByGuild(iPacket)) return;
    LoseGuild();
    ShowResultToast(GUILD_DISSOLVED);
    GuildNews::Reconnect();
}

void OnResponseJoinGuild(InPacket& iPacket) {
    if (RefusedByGuild(iPacket)) return;
    // The status decides what follows in the packet and in the client: ACCEPTED means the player
    // is in at once and the guild becomes their own, while any other status means the question is
    // waiting for an answer.
    if (static_cast<_tagFRIENDSTATUS>(iPacket.Decode4()) == _tagFRIENDSTATUS::ACCEPTED) {
        ReadNewOwnGuild(iPacket, GUILD_JOINED);
        // Reconnecting forgets what is unsent, so it must come before the news of the new member,
        // which would be lost otherwise.
        GuildNews::Reconnect();
        GuildNews::OfPlayer(UserData::sGuildData->GuildSN, _tagChatType::Guild_Accept);
        return EnterNewGuild();
    }
    auto asked = Read<GuildData>(iPacket);
    // The guild moves from the recommended ones to those asked, so that it is not offered again
    // while the answer is pending.
    UserData::mJoinStatusGuildData->SetData(asked);
    UserData::mRecommendGuildData->DeleteData(asked->GuildSN);
    ToastGuildName(GUILD_ASKED, *asked);
    GuildNews::Changed(asked->GuildSN);
    hitCheckEventGuild(IC_JoinGuild);
}

void OnResponseAcceptJoinGuild(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    GuildData& guild = *UserData::sGuildData;
    // The applicant is struck from the list and the screens are told first. The code then goes on
    // into the usual refusal below, where it counts as out of date and leads to a fresh fetch.
    if (nResult == APPLICANT_IS_GONE) {
        guild.dMemberDatas->Datas.Remove(iPacket.Decode4());
        hitCheckEventGuild(IC_AcceptJoinGuild);
    }
    if (RefusedOrOutOfDate(nResult)) return;

    int csn = iPacket.Decode4();
    guild.DecodeData(iPacket);
    // Looked up after decoding, so the news carries the member as the server now has them. If they
    // are not in the new list, no news goes out, but the toast and the event still do.
    if (auto member = guild.GetGuildMemberData(csn)) {
        GuildNews::OfMember(guild.GuildSN, _tagChatType::Guild_Accept, *member);
        // The new member's client is not in the guild's room yet and would miss the line above, so
        // it is told by name.
        GuildNews::ToOutsider(member->Name, guild.GuildSN);
    }
    ShowResultToast(MEMBER_ACCEPTED);
    CountGuildJoinRequests();
    hitCheckEventGuild(IC_AcceptJoinGuild);
}

void OnResponseInviteGuild(InPacket& iPacket) {
    if (RefusedOrOutOfDate(iPacket.Decode4())) return;
    auto invited = Read<FriendData>(iPacket);
    UserData::sGuildData->dMemberDatas->SetData(invited);
    ShowResultToast(MEMBER_INVITED);
    hitCheckEventGuild(IC_InviteGuild);
    GuildNews::Changed(UserData::sGuildData->GuildSN);
    // Without a guild number this says that something has changed for them, not that they have
    // joined.
    GuildNews::ToOutsider(invited->Name);
}

void OnResponseAcceptInviteGuild(InPacket& iPacket) {
    if (RefusedByGuild(iPacket)) return;
    ReadNewOwnGuild(iPacket, GUILD_JOINED);
    // As with an accepted question, the connection is dropped before the news is sent, not after.
    GuildNews::Reconnect();
    GuildNews::OfPlayer(UserData::sGuildData->GuildSN, _tagChatType::Guild_Accept);
    EnterNewGuild();
}

void ReadOwnLeave(InPacket& iPacket, int guildSN) {
    UserData::sCharacterData->GuildCoolTime = iPacket.Decode4();
    UserData::dMyGuildRaidDeckUseDatas->DecodeData(iPacket);
    // The name has to be shown before LoseGuild wipes it. The number comes in as a parameter for
    // the same reason: the character's own is 0 by the time the news is sent.
    ToastGuildName(GUILD_LEFT, *UserData::sGuildData);
    LoseGuild();
    GuildNews::OfPlayer(guildSN, _tagChatType::Guild_Exile);
}

// Chooses the words by the status the other had until now, so it must be called before the new
// guild data is decoded. A member's leaving is told to the room as an expulsion; for a pending
// question or invitation the room only hears that something changed.
void TellOfStrikingOff(const FriendData& other, int guildSN) {
    constexpr int BY_AN_OFFICER = 1;
    if (other.Status == _tagFRIENDSTATUS::ACCEPTED) {
        ShowResultToast(MEMBER_EXPELLED);
        GuildNews::OfMember(guildSN, _tagChatType::Guild_Exile, other, BY_AN_OFFICER);
    } else if (other.Status == _tagFRIENDSTATUS::WAIT || other.Status == _tagFRIENDSTATUS::INVITED) {
        // WAIT marks what one's own side has asked for. Seen from the guild that is its
        // invitation, whereas in ForgetPendingGuild it is the player's question.
        if (other.Status == _tagFRIENDSTATUS::WAIT)
            UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg("Guild_InvitationTakenBack"));
        else
            ShowResultToast(FarewellText(other.Status));
        GuildNews::Changed(guildSN);
    } else {
        // With any other status there was nothing to strike off, so not even the other player is
        // told.
        return;
    }
    GuildNews::ToOutsider(other.Name);
}

/// The player, who has no guild, has taken back a question or refused an invitation.
void ForgetPendingGuild(int guildSN) {
    // Remove tells whether the guild was in the list, so only the matching half speaks. The number
    // says which guild, but not whether the player had asked or been invited.
    if (UserData::mJoinStatusGuildData->Datas.Remove(guildSN)) {
        ShowResultToast(FarewellText(_tagFRIENDSTATUS::WAIT));
        GuildNews::Changed(guildSN);
    }
    if (UserData::mInviteStatusGuildData->Datas.Remove(guildSN)) {
        ShowResultToast(FarewellText(_tagFRIENDSTATUS::INVITED));
        GuildNews::Changed(guildSN);
        // Counted again from the list after the removal: of three invitations two remain.
        UserData::sIndicatorData->nGuildInvateCount = UserData::mInviteStatusGuildData->Datas.Count();
    }
}

void OnResponseExileGuild(InPacket& iPacket) {
    if (RefusedOrOutOfDate(iPacket.Decode4())) return;
    int csn = iPacket.Decode4();
    int guildSN = iPacket.Decode4();
    // One reply serves several cases, told apart by the player's guild and the CSN. Having no
    // guild is checked first, because a withdrawn question carries the player's own CSN, too, and
    // would otherwise be taken for leaving a guild.
    if (UserData::sCharacterData->GuildSN <= 0) {
        ForgetPendingGuild(guildSN);
    } else if (csn == UserData::sCharacterData->CSN) {
        // Returns early because LoseGuild has closed the popups and changed the screen, so the
        // event below has nobody to serve.
        return ReadOwnLeave(iPacket, guildSN);
    } else {
        // The other must be looked up before the next line, which replaces the guild's data with
        // one they are no longer part of.
        if (auto other = UserData::sGuildData->GetGuildMemberData(csn)) TellOfStrikingOff(*other, guildSN);
        UserData::sGuildData->DecodeData(iPacket);
        CountGuildJoinRequests();
    }
    hitCheckEventGuild(IC_ExileGuild);
    GuildNews::TakeOutOfRoom(csn);
}

void OnResponseGuildJoinAllCancel(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The reply brings the member list as it is afterwards, so nobody is removed one by one here,
    // and the count of requests is taken from the new list.
    UserData::sGuildData->dMemberDatas->DecodeData(iPacket);
    CountGuildJoinRequests();
    hitCheckEventGuild(IC_ExileGuild);  // to the screens it is the same
}

void OnResponseGuildAuthority(InPacket& iPacket) {
    if (RefusedOrOutOfDate(iPacket.Decode4())) return;
    int csn = iPacket.Decode4();
    UserData::sGuildData->DecodeData(iPacket);
    ShowResultToast(AUTHORITY_CHANGED);
    CountGuildJoinRequests();
    hitCheckEventGuild(IC_GuildAuthority);
    // Looked up after decoding, so the news names the new authority and not the former one.
    if (auto member = UserData::sGuildData->GetGuildMemberData(csn)) GuildNews::OfNewAuthority(*member);
}

const PacketFamily s_guildMembers([] {
    AddPacketHandler(IC_CreateGuild, OnResponseCreateGuild);
    AddPacketHandler(IC_ChangeGuildInfo, OnResponseChangeGuildInfo);
    AddPacketHandler(IC_GuildBreak, OnResponseGuildBreak);
    AddPacketHandler(IC_JoinGuild, OnResponseJoinGuild);
    AddPacketHandler(IC_AcceptJoinGuild, OnResponseAcceptJoinGuild);
    AddPacketHandler(IC_InviteGuild, OnResponseInviteGuild);
    AddPacketHandler(IC_AcceptInviteGuild, OnResponseAcceptInviteGuild);
    AddPacketHandler(IC_ExileGuild, OnResponseExileGuild);
    AddPacketHandler(IC_GuildJoinAllCancel, OnResponseGuildJoinAllCancel);
    AddPacketHandler(IC_GuildAuthority, OnResponseGuildAuthority);
});

}  // namespace
}  // namespace NetworkManager
