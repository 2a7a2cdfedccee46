/*
 * Fetches the player's own guild and leads to the right screen: the lobby for a member, the join
 * screen or a waiting message for one without a guild. `AskForOwnGuild` limits how often the
 * server is asked; the reply then renews the `UserData` globals, opens the screen and only
 * afterwards fills and runs the popup queue `m_lGuildPopupDatas`. The order matters, as opening a
 * screen closes popups that are already there.
 */
#include "net/requests/guild/MyGuildRequests.h"

#include "data/ResManagerMessage.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/guild/GuildNews.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/PopupData.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/item/RewardShowData.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "util/item/GetItemPopups.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using UtilEventManager::hitCheckEventGuild;

namespace NetworkManager {

// Both public requests share one time stamp, so an update of the report also delays the next
// unforced question for the lobby, and the other way round.
static bool AskForOwnGuild(bool bIgnoreTime, PacketProtocol::ECLIENTINTER request, auto... fields) {
    // Fresh means asked within the tuned time and not marked by `RefusedByGuild`; the mark
    // outweighs the time.
    bool isFresh = !UserData::m_SendMyGuildUpdateFlag &&
                   IsRecent(UserData::m_SendMyGuildUpdateTime, Tuning("c_guild_page_update_time"));
    if (isFresh && !bIgnoreTime) return false;
    // If nothing was sent, mark and time stay, so the next try is not held back. True still tells
    // the caller not to go on with the present data.
    if (!SendRequest(request, fields...)) return true;
    UserData::m_SendMyGuildUpdateFlag = false;
    UserData::m_SendMyGuildUpdateTime = UtilFunction::GetNowGmTimeSecond();
    return true;
}

bool SendPacket_MyGuildInfo(bool bIgnoreTime) {
    return AskForOwnGuild(bIgnoreTime, CI_MyGuildInfo);
}
bool SendPacket_UpdateGuildInfo(int nSelectTab) {
    return AskForOwnGuild(false, CI_GuildUpdateData, nSelectTab);
}

void GuildPopupList() {
    if (m_lGuildPopupDatas->Datas.empty()) return;
    // The popup stays at the front while it is open and is removed on closing. With a reward and a
    // war queued, closing the reward opens the war; closing that finds the queue empty and ends.
    Ptr<PopupData> popup = m_lGuildPopupDatas->Datas.front();
    SSSceneManager::PopUp(popup->sPopupName, popup->parms, {}, [popup](SSController&) {
        // It is not there when a newer reply has filled the queue, which then runs by itself.
        if (std::erase(m_lGuildPopupDatas->Datas, popup) > 0) GuildPopupList();
    });
}

namespace {

constexpr int MUST_WAIT_TO_JOIN = 21902, TIME_TO_WAIT = 21906;

void OpenGuildScreen(const std::string& screen) {
    // Closes popups first, so anything meant to lie over the new screen must be opened after this
    // call.
    SSSceneManager::CloseAllPopUp();
    if (SSSceneManager::IsSceneActive("ZiVuriScreen02"))
        SSSceneManager::AddScreen(screen);
    else
        SSSceneManager::Screen(screen);
}

void TakeAttendanceReward(const Ptr<InventoryData>& reward) {
    auto shown = RewardToShow(reward, nullptr, YOU_HAVE_RECEIVED);
    m_lGuildPopupDatas->SetData(New<PopupData>("ZiVuriPopup_GetRune", shown));
    // The inventory receives a clone, separate from the object that the reward popup was built
    // from.
    UserData::dInventoryDatas->AddData(reward->Clone(), true);
    UserData::mMyGuildDonationShopDatas->Datas.Clear();  // it is a new day
    AddQuestValueData(_tagQUESTCATEGORY::GUILD_ATTENDANCE_TOTAL);
}

/// The dungeons rest on the weekend; then the week's result is shown, once.
void QueueDungeonResult() {
    // Numbers of `DayOfWeek`, which counts from Sunday. The day is that of the region's season
    // clock, not of the device.
    constexpr int SUNDAY = 0, SATURDAY = 6;
    constexpr const char* SHOWN_WEEK = "UserPrefs_Lobby_Guild_DungeonResult";
    DateTime today = UtilFunction::GetNowGmTimeAddHour(0, UtilFunction::GetResionSeasonInitOffSetTime());
    if (today.DayOfWeek() != SATURDAY && today.DayOfWeek() != SUNDAY) return;
    // With 23 stored, a visit on Saturday of week 24 stores 24 and queues the popup; a second
    // visit that day finds 24 and stops. The week is noted on queueing, not on closing.
    if (UserPrefs::PreGetInt(SHOWN_WEEK) == today.WeekOfYear()) return;
    UserPrefs::PreSetInt(SHOWN_WEEK, today.WeekOfYear());
    m_lGuildPopupDatas->SetData(New<PopupData>("ZiVuriPopup_Guild_DungeonResult"));
}

// The raid comes before the guild, and the serial of a promoted member comes last. The promotion
// can be looked up only because the member list has been decoded by then; a serial that is not in
// it gives no news.
void ReadOwnGuild(InPacket& iPacket) {
    ReadGuildRaid(iPacket);
    UserData::sGuildData->DecodeData(iPacket);
    auto reward = Read<InventoryData>(iPacket);
    UserData::mMyGuildDungeonDatas->DecodeData(iPacket);
    UserData::sMyGuildPVPGuildData->DecodeData(iPacket);
    UserData::sOtherGuildPVPGuildData->DecodeData(iPacket);
    UserData::sMyGuildPVPMatchData->DecodeData(iPacket);
    if (auto promoted = UserData::sGuildData->GetGuildMemberData(iPacket.Decode4()))
        GuildNews::OfNewAuthority(*promoted);

    CountGuildJoinRequests();
    if (auto own = OwnGuildMember())
        UserData::sIndicatorData->nGuildAttendanceTime = own->GuildAttendanceTime;
    // Leftovers of an earlier reply go before new popups are queued, or they would be shown twice.
    m_lGuildPopupDatas->Datas.clear();
    if (SSSceneManager::IsSceneActive("ZiVuriScreen_Guild_Lobby") ||
        SSSceneManager::IsSceneActive("ZiVuriScreen_Guild_Report"))
        hitCheckEventGuild(IC_MyGuildInfo);
    else
        OpenGuildScreen("ZiVuriScreen_Guild_Lobby");

    // An `ISN` of 0 means that this visit brought no attendance reward. The queue shows the reward
    // first, then the dungeon result, then the war.
    if (reward->ISN > 0) TakeAttendanceReward(reward);
    QueueDungeonResult();
    if (auto war = TakeGuildWarPopup()) m_lGuildPopupDatas->SetData(war);
    GuildPopupList();
}

void ReadGuildsToJoin(InPacket& iPacket) {
    // Clears guild and war before the lists are read, so nothing of a former guild remains for the
    // screens.
    ForgetOwnGuild();
    UserData::mRecommendGuildData->DecodeData(iPacket);
    UserData::mJoinStatusGuildData->DecodeData(iPacket);
    UserData::mInviteStatusGuildData->DecodeData(iPacket);
    UserData::lGuildWorldRankingData->DecodeData(iPacket);
    UserData::lGuildDungeonWorldRankingData->DecodeData(iPacket);
    UserData::lGuildPVPRankingData->DecodeData(iPacket);
    UserData::sIndicatorData->nGuildInvateCount = UserData::mInviteStatusGuildData->Datas.Count();

    int freeAt = UserData::sCharacterData->GuildCoolTime;
    // A `GuildCoolTime` below 1 stands for no waiting. The lists and the invitation count are
    // stored before this check, so they are up to date even when the join screen stays shut.
    int wait = freeAt < 1 ? 0 : UtilFunction::GetRemainTime(freeAt);
    if (wait <= 0) return OpenGuildScreen("ZiVuriScreen_GuildJoin");

    using ResManagerMessage::GetMsg;
    UtilFunction::Log("NetworkManager::OnClick_Lobby_Guild(), return GuildCoolTime");
    auto text =
        GetMsg(MUST_WAIT_TO_JOIN) + "\n" + GetMsg(TIME_TO_WAIT, {UtilFunction::GetRemainTimeNumberStr(wait)});
    ShowPopup(text, [](SSController&) {
        SSSceneManager::CloseAllPopUp();
        SSSceneManager::Screen("ZiVuriScreen02");
    });
}

void OnResponseMyGuildInfo(InPacket& iPacket) {
    if (RefusedByGuild(iPacket)) return;
    CharacterData& character = *UserData::sCharacterData;
    int guildSN = iPacket.Decode4();
    // The new serial is stored and compared with the old one: from 0 to 512 reconnects the guild
    // news, from 512 to 512 does not.
    if (std::exchange(character.GuildSN, guildSN) != guildSN) GuildNews::Reconnect();
    // Must be stored before `ReadGuildsToJoin`, which works out the waiting time from it.
    character.GuildCoolTime = iPacket.Decode4();
    // Both counts start from 0, as each of the two paths below sets only the one that concerns it.
    UserData::sIndicatorData->nGuildInvateCount = 0;
    UserData::sIndicatorData->nGuildRequestJoinCount = 0;
    if (guildSN > 0)
        ReadOwnGuild(iPacket);
    else
        ReadGuildsToJoin(iPacket);
}

void OnResponseGuildUpdateData(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    // The tab follows the result even on failure, so it is read before the result is judged. After
    // a failure the report still opens, with the guild data held so far.
    int tab = iPacket.Decode4();
    if (nResult == 0) {
        UserData::sCharacterData->GuildCoolTime = iPacket.Decode4();
        UserData::sGuildData->DecodeData(iPacket);
        CountGuildJoinRequests();
    }
    auto redrawLobby = [](SSController&) { hitCheckEventGuild(IC_MyGuildInfo); };
    SSSceneManager::AddScreen("ZiVuriScreen_Guild_Report", List{tab}, false, {}, redrawLobby);
}

// Both replies to `AskForOwnGuild` are tied to their handlers here.
const PacketFamily s_myGuild([] {
    AddPacketHandler(IC_MyGuildInfo, OnResponseMyGuildInfo);
    AddPacketHandler(IC_GuildUpdateData, OnResponseGuildUpdateData);
});

}  // namespace
}  // namespace NetworkManager
