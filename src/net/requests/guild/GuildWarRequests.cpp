/*
 * Sends the requests of the guild war and turns the replies into state, screens and popups.
 * Entering brings the full state and decides between the search popup and the lobby; a sync
 * refreshes the same `UserData` objects and only announces it. Handlers that find their picture of
 * the war outdated ask for a sync or enter again instead of patching the state. Packets are
 * decoded field by field, so the order of the reads is the wire format, and state is stored before
 * a screen that draws it is opened.
 */
#include "net/requests/guild/GuildWarRequests.h"

#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/item/Gains.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/PopupData.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using UtilEventManager::hitCheckEventGuild;

namespace NetworkManager {

void SendPacket_EnterGuildPVP() {
    // Carries no fields. `OnResponseGuildPVP_Matching` sends it too, when the server says that the
    // war must be entered anew.
    SendRequest(CI_EnterGuildPVP);
}
void SendPacket_GuildPVP_SyncData(int nGuildSN, int nGuildPVPKey) {
    SendRequest(CI_GuildPVP_SyncData, nGuildSN, nGuildPVPKey);
}
void SendPacket_GuildPVPMatching() {
    SendRequest(CI_GuildPVP_Matching);
}
void SendPacket_GuildPVPCancelMatching() {
    SendRequest(CI_GuildPVP_Cancel_Matching);
}
void SendPacket_GuildPVPAuto(int nGuildSN, int nAuto) {
    SendRequest(CI_GuildPVP_Auto, nGuildSN, nAuto);
}
void SendPacket_GuildPVPDeck(const GuildPVPDeckData& sPVPDeckData) {
    SendRequest(CI_GuildPVP_DeckData, sPVPDeckData);
}
void SendPacket_GuildPVPTowerLevelUp(int nGuildSN, int nGuildPVPKey, _tagGUILDTOWERTYPE nTowerType,
                                     int nTowerSlot) {
    SendRequest(CI_GuildPVP_Tower_LevelUp, nGuildSN, nGuildPVPKey, nTowerType, nTowerSlot);
}
void SendPacket_GuildPVPDetailUserInfo(int nGuildSN, int nGuildKey, int nCSN,
                                       _tagGUILDPVPSTATUS eGuildPVPStatus, bool bMyMember) {
    SendRequest(CI_GuildPVP_Detail_UserInfo, nGuildSN, nGuildKey, nCSN, eGuildPVPStatus, int{bMyMember});
}
bool SendPacket_GuildPVPStart(int nTargetCSN, const DeckData& deck, int nTowerIndex, bool isResumed) {
    // `isResumed` travels as an int, 1 or 0, after the tower index.
    return SendRequest(CI_Guild_PVP_Start, nTargetCSN, deck, nTowerIndex, int{isResumed});
}
void SendPacket_GuildPVPCancelCrash(int nDefenderCSN, int nGuildSN, int nGuildPVPKey) {
    SendRequest(CI_GuildPVP_CancelCrash, nDefenderCSN, nGuildSN, nGuildPVPKey);
}
void SendPacket_GuildPVPResultInfo(int nGuildSN, int nGuildPVPKey) {
    SendRequest(CI_GuildPVP_ResultInfo, nGuildSN, nGuildPVPKey);
}

bool SendPacket_GuildPVPBattleRecord(int currentWarSlotType, int nGuildSN, int nGuildPVPKey,
                                     bool bIgnoreTime) {
    // No time is waited out: the battles that are here may be those of another war.
    int now = UtilFunction::GetNowGmTimeSecond();
    auto& askedAt = UserData::m_SendGuildPVPBattleRecordUpdateTime;
    if (!bIgnoreTime && askedAt > now && !UserData::lGuildPVPBattleRecordDatas->Datas.empty()) return false;
    // The time moves only when the request has really gone out. True is returned even if it has
    // not, so it means "not kept to the present list" rather than "sent".
    if (SendRequest(CI_GuildPVP_BattleRecord, currentWarSlotType, nGuildSN, nGuildPVPKey)) askedAt = now;
    return true;
}

namespace {

constexpr const char* WAR_SEARCH = "ZiVuriPopup_GuildPVP_Find";
constexpr const char* WAR_LOBBY = "ZiVuriScreen_GuildPVP_Lobby";

constexpr int SEARCH_HAS_BEGUN = 22248, AUTO_SEARCH_ON = 22383, AUTO_SEARCH_OFF = 22384;
constexpr int WAR_DECK_SAVED = 22200, WAR_TOWER_RAISED = 22244;

// Results with a way of their own.
constexpr int NO_WAR_AT_PRESENT = 22196, WAR_HAS_BEGUN = 22228, NO_TIME_TO_SEARCH = 22230;
// After one of these the search popup is of no use, so `OnResponseGuildPVP_Matching` closes it
// along with the message. `WAR_HAS_BEGUN` is treated otherwise when a running search is changed:
// there it leads home.
constexpr int SEARCH_CANNOT_BEGIN[] = {22207, 22227, WAR_HAS_BEGUN, 22229, NO_TIME_TO_SEARCH};
// After one of these `OnResponseGuildPVPStart` asks for the war's state again, as the chosen
// target no longer matches what the lobby shows.
constexpr int TARGET_HAS_CHANGED[] = {22215, 22222, 22223, 22231};

// Uses the guild and war key of the last decoded own user data, so that must belong to the present
// war.
void SyncOwnWar() {
    SendPacket_GuildPVP_SyncData(UserData::sMyGuildPVPUserData->nGuildSN,
                                 UserData::sMyGuildPVPUserData->nGuildWarKey);
}

// Has the form of a popup callback, so it can be handed to `ShowResultPopup`.
void CloseWarSearch(SSController&) {
    SSSceneManager::CheckSceneClose(WAR_SEARCH);
}

/// Opens the search, or lets the open one draw anew.
void ShowWarSearch(PacketProtocol::EINTERCLIENT reply) {
    if (SSSceneManager::IsSceneActive(WAR_SEARCH))
        hitCheckEventGuild(reply);
    else
        SSSceneManager::PopUp(WAR_SEARCH);
}

// Expects both guilds, the match and the user lists to be decoded already, since the status and
// the news popup are worked out from them.
void ShowWar() {
    int remainTime = 0;
    auto status = UtilFunction::GetGuildPVPStatus(*UserData::sMyGuildPVPGuildData,
                                                  *UserData::sMyGuildPVPMatchData, remainTime);
    // With the lobby already open no screen is changed; it learns of the new data through
    // `Announce`. While the result is being calculated, the search popup is shown in place of the
    // lobby.
    if (!SSSceneManager::IsSceneActive(WAR_LOBBY)) {
        if (status == _tagGUILDPVPSTATUS::WAR_CALCULATE_WAIT)
            ShowWarSearch(IC_EnterGuildPVP);
        else
            SSSceneManager::AddScreen(WAR_LOBBY);
    }
    // Comes after the screen, so that the news lies on top of it. Taking the popup also marks this
    // war as told.
    if (auto news = TakeGuildWarPopup()) SSSceneManager::PopUp(news->sPopupName, news->parms);
    Announce(IC_EnterGuildPVP);
}

void OnResponseEnterGuildPVP(InPacket& iPacket) {
    using enum _tagGUILDPVPSTATUS;
    int nResult = iPacket.Decode4();
    // Must stand before the general check: these codes are not 0 either, but need the way home and
    // not just a message.
    if (SentHomeBy(nResult)) return;
    if (nResult != 0) return ShowResultPopup(nResult);

    auto status = static_cast<_tagGUILDPVPSTATUS>(iPacket.Decode4());
    // Relies on the enum's order from WAIT to FIND. In these states there is no enemy, and the
    // packet is not read beyond the last match and the ranking.
    bool isAtPeace = status >= WAIT && status <= FIND;
    UserData::sMyGuildPVPUserData->DecodeData(iPacket);
    UserData::sMyGuildPVPGuildData->DecodeData(iPacket);
    UserData::sMyGuildPVPMatchData->DecodeData(iPacket);
    // The last match and the ranking are in the packet only for these states. Reading them during
    // a war, or skipping them here, would shift the reads that follow.
    if (isAtPeace || status == WAR_CALCULATE_WAIT) {
        UserData::lLastMatchGuildPVPGuildData->DecodeData(iPacket);
        UserData::sGuildData->GuildPVPRanking = iPacket.Decode4();
        // The guild's own record, with the rating that its last war has left, comes only with the next visit.
        if (auto& war = *UserData::sMyGuildPVPGuildData;
            war.eRewardStatus == _tagGUILDPVPREWARDSTATUS::END_REWARD)
            UserData::sGuildData->GuildPVPScore = war.nGuildPVPScore + war.nGetGuildPVPScore;
    }
    // Returns before the enemy and the user lists are read, so those keep their former contents.
    if (isAtPeace) return ShowWarSearch(IC_EnterGuildPVP);

    UserData::lMyGuildPVPSimpleUserDatas->DecodeData(iPacket);
    UserData::sOtherGuildPVPGuildData->DecodeData(iPacket);
    UserData::lOtherGuildPVPSimpleUserDatas->DecodeData(iPacket);
    // The search has found its enemy or the war is over; the popup is closed before `ShowWar`,
    // which may open it again for the time of calculation.
    SSSceneManager::CheckSceneClose(WAR_SEARCH);
    ShowWar();
}

// No result code comes first. The match is read before the own guild here, while
// `OnResponseEnterGuildPVP` reads it after; the two sequences cannot be exchanged.
void OnResponseGuildPVPSyncData(InPacket& iPacket) {
    UserData::sMyGuildPVPUserData->DecodeData(iPacket);
    UserData::sMyGuildPVPMatchData->DecodeData(iPacket);
    UserData::sMyGuildPVPGuildData->DecodeData(iPacket);
    UserData::sOtherGuildPVPGuildData->DecodeData(iPacket);
    UserData::lMyGuildPVPSimpleUserDatas->DecodeData(iPacket);
    UserData::lOtherGuildPVPSimpleUserDatas->DecodeData(iPacket);
    Announce(IC_GuildPVP_SyncData);
}

void OnResponseGuildPVP_Matching(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    if (SentHomeBy(nResult, {NO_WAR_AT_PRESENT})) return;
    // The message is shown first and the search popup closes through the callback.
    if (std::ranges::count(SEARCH_CANNOT_BEGIN, nResult)) return ShowResultPopup(nResult, CloseWarSearch);
    if (nResult != 0) return ShowResultPopup(nResult);

    bool mustEnterAnew = iPacket.Decode4() > 0;
    int guildSN = iPacket.Decode4();
    int warKey = iPacket.Decode4();
    // Entering brings the full state and chooses the screen itself, so the search stays open, and
    // neither the sync nor the toast follows.
    if (mustEnterAnew) return SendPacket_EnterGuildPVP();
    SSSceneManager::CheckSceneClose(WAR_SEARCH);
    // Takes the keys from this reply and not through `SyncOwnWar`, because the stored user data
    // has not been renewed by this reply and may carry another key.
    SendPacket_GuildPVP_SyncData(guildSN, warKey);
    ShowResultToast(SEARCH_HAS_BEGUN);
}

// Shared by cancelling and by the automatic search. True means that the reply is dealt with and
// nothing more may be read from it, whichever message was shown.
bool RefusedToChangeSearch(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    // `SentHomeBy` has shown its own message when it returns true, so a second popup is avoided.
    // Only `NO_TIME_TO_SEARCH` also closes the search; other results get an empty callback.
    if (nResult != 0 && !SentHomeBy(nResult, {NO_WAR_AT_PRESENT, WAR_HAS_BEGUN}))
        ShowResultPopup(nResult, nResult == NO_TIME_TO_SEARCH ? CloseWarSearch : SSCallBackDelegate());
    return nResult != 0;
}

void OnResponseGuildPVP_CancleMatching(InPacket& iPacket) {
    if (RefusedToChangeSearch(iPacket)) return;
    // Stored first, because the search popup opened or redrawn next depends on the match.
    UserData::sMyGuildPVPMatchData->DecodeData(iPacket);
    ShowWarSearch(IC_GuildPVP_Cancel_Matching);
}

void OnResponseGuildPVPAuto(InPacket& iPacket) {
    if (RefusedToChangeSearch(iPacket)) return;
    UserData::sGuildData->GuildPVPAuto = iPacket.Decode4();
    UserData::m_SendGuildPVPAutoUpdateTime = UtilFunction::GetNowGmTimeSecond();
    // The switch can be changed from two places: an open lobby is told by the event and no search
    // is put over it; otherwise the search is opened or redrawn.
    if (SSSceneManager::IsSceneActive(WAR_LOBBY))
        hitCheckEventGuild(IC_GuildPVP_Auto);
    else
        ShowWarSearch(IC_GuildPVP_Auto);
    ShowResultToast(UserData::sGuildData->GuildPVPAuto > 0 ? AUTO_SEARCH_ON : AUTO_SEARCH_OFF);
}

void OnResponseGuildPVP_DeckData(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto deck = Read<GuildPVPDeckData>(iPacket);
    // The deck in the reply, not the one sent, becomes the own deck.
    UserData::sMyGuildPVPUserData->mGuildPVPDeckData->SetData(deck);
    // Heroes in the saved deck are marked as locked at once. A serial that finds no hero, as an
    // unfilled slot would, is skipped.
    for (int serial : deck->aSlotHeroHSN)
        if (auto hero = UserData::dHeroDatas->GetData(serial)) hero->Lock = 1;
    UtilEventManager::hitCheckPacketResponse(IC_GuildPVP_DeckData, 0, List{deck});
    ShowResultToast(WAR_DECK_SAVED);
}

void OnResponseGuildPVP_Tower_LevelUp(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Type and slot are not stored; they are passed on so that the listener knows which tower has
    // changed.
    int type = iPacket.Decode4();
    int slot = iPacket.Decode4();
    Ptr<GuildPVPUserData> own = UserData::sMyGuildPVPUserData;
    own->DecodeData(iPacket);
    TakeCost(iPacket);
    // Told only after the new tower state and the cost are taken in, so a listener that redraws
    // sees both.
    UtilEventManager::hitCheckPacketResponse(IC_GuildPVP_Tower_LevelUp, 0, List{type, slot, own});
    ShowResultToast(WAR_TOWER_RAISED);
}

/// Whether somebody has attacked that enemy since the lobby's list came.
bool IsListOutOfDate(const GuildPVPUserData& player) {
    // A player who is not in the list, or who belongs to the own guild, never counts as out of
    // date. Otherwise a different health total or a different time of the last attack is enough.
    auto listed = UserData::lOtherGuildPVPSimpleUserDatas->GetData(player.nCSN);
    return listed && player.nGuildSN != UserData::sGuildData->GuildSN &&
           (listed->nAllTotalHPGauge != player.nAllTotalHPGauge ||
            listed->nLastOtherAttackerBattleTime != player.nLastOtherAttackerBattleTime);
}

void OnResponseGuildPVP_DetailUserInfo(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    GuildPVPUserData& player = *UserData::sSelectGuildPVPUserData;
    // Decoded into the shared selected player, which the battle start later overwrites with
    // fresher data.
    player.DecodeData(iPacket);
    auto status = static_cast<_tagGUILDPVPSTATUS>(iPacket.Decode4());
    auto heroes = New<HeroDatas>();
    // The number tells whether a hero list follows. If it does not, nothing is read and the popup
    // gets an empty collection.
    if (iPacket.Decode4() > 0) {
        heroes->DecodeData(iPacket);
        // The player's fighters are added to the same collection under their serials, so the popup
        // can look up both kinds in one place.
        for (auto& [serial, fighter] : player.sHeroData->Datas) heroes->Datas.Add(serial, fighter->sHeroData);
    }
    UserData::lGuildPVPUserResultDatas->DecodeData(iPacket);
    UserData::dOtherHeroAccountStat->SetData(Read<HeroAccountStat>(iPacket));
    UserData::dOtherGuildPVPHeroCostumeListDatas = Read<HeroCostumeListDatas>(iPacket);
    // The sync runs alongside: the popup opens at once with the data of this reply, which is newer
    // than the list.
    if (IsListOutOfDate(player)) SyncOwnWar();
    SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Attack", List{status, heroes});
}

void OnResponseGuildPVPStart(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    if (SentHomeBy(nResult)) return;
    // The sync is sent from the callback, not together with the message.
    if (std::ranges::count(TARGET_HAS_CHANGED, nResult))
        return ShowResultPopup(nResult, [](SSController&) { SyncOwnWar(); });
    if (nResult != 0) return ShowResultPopup(nResult);

    // Both sides, the costumes and the gains are stored before the battle is started at the end,
    // since the battle is entered from this state.
    UserData::sMyGuildPVPUserData->DecodeData(iPacket);
    UserData::sSelectGuildPVPUserData->DecodeData(iPacket);
    UserData::dOtherGuildPVPHeroCostumeListDatas = Read<HeroCostumeListDatas>(iPacket);
    TakeGains(iPacket);
    BattleEntry::BattleChoice battle(_tagDEFAULT::GUILD_PVP_STAGE_INDEX);
    battle.nGuildWarMapThemeIndex =
        PreLocalStatus::g_SelectStageInfo->nGuildWarMapThemeIndex;  // of that fort
    BattleEntry::Start(battle);
}

void OnResponseGuildPVPCancelCrash(InPacket& iPacket) {
    // The defender is read only after a result of 0. Otherwise nothing is decoded and the list
    // stays untouched, but the popup is still closed.
    auto defender = iPacket.Decode4() == 0 ? Read<GuildPVPUserData>(iPacket) : nullptr;
    auto listed = defender ? UserData::lOtherGuildPVPSimpleUserDatas->GetData(defender->nCSN) : nullptr;
    // The mark of the last attack is wiped only if it is the player's own. If another member has
    // attacked since, that newer mark must stay. Editing the listed entry spares a sync.
    if (listed && listed->nLastOtherAttakerCSN == UserData::sCharacterData->CSN) {
        listed->nLastOtherAttakerCSN = 0;
        listed->nLastOtherAttackerReTryCount = 0;
        listed->nLastOtherAttackerBattleTime = 0;
        listed->sLastOtherUserName.clear();
    }
    SSSceneManager::CheckSceneClose("OpTypedPopup");
}

void OnResponseGuildPVPResultInfo(InPacket& iPacket) {
    auto own = Read<GuildPVPGuildData>(iPacket);
    auto other = Read<GuildPVPGuildData>(iPacket);
    // Both guilds must have a serial above 0; if either is missing, no popup is shown and no
    // message either.
    if (own->nGuildSN > 0 && other->nGuildSN > 0)
        SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_End", List{own, other, Value()});
}

void OnResponseGuildPVPBattleRecord(InPacket& iPacket) {
    const std::string popup = "ZiVuriPopup_GuildPVP_BattleReport";
    int slotType = iPacket.Decode4();
    UserData::lGuildPVPBattleRecordDatas->DecodeData(iPacket);
    // The slot type is handed over only when the popup is opened. An open one stays as it is and
    // draws the new battles on the announcement.
    if (!SSSceneManager::IsSceneActive(popup)) SSSceneManager::PopUp(popup, List{slotType});
    Announce(IC_GuildPVP_BattleRecord);
}

// Replies reach their handlers through this table alone, so a request whose reply matters needs a
// line here.
const PacketFamily s_guildWar([] {
    AddPacketHandler(IC_EnterGuildPVP, OnResponseEnterGuildPVP);
    AddPacketHandler(IC_GuildPVP_SyncData, OnResponseGuildPVPSyncData);
    AddPacketHandler(IC_GuildPVP_Matching, OnResponseGuildPVP_Matching);
    AddPacketHandler(IC_GuildPVP_Cancel_Matching, OnResponseGuildPVP_CancleMatching);
    AddPacketHandler(IC_GuildPVP_Auto, OnResponseGuildPVPAuto);
    AddPacketHandler(IC_GuildPVP_DeckData, OnResponseGuildPVP_DeckData);
    AddPacketHandler(IC_GuildPVP_Tower_LevelUp, OnResponseGuildPVP_Tower_LevelUp);
    AddPacketHandler(IC_GuildPVP_Detail_UserInfo, OnResponseGuildPVP_DetailUserInfo);
    AddPacketHandler(IC_Guild_PVP_Start, OnResponseGuildPVPStart);
    AddPacketHandler(IC_GuildPVP_CancelCrash, OnResponseGuildPVPCancelCrash);
    AddPacketHandler(IC_GuildPVP_ResultInfo, OnResponseGuildPVPResultInfo);
    AddPacketHandler(IC_GuildPVP_BattleRecord, OnResponseGuildPVPBattleRecord);
});

}  // namespace
}  // namespace NetworkManager
