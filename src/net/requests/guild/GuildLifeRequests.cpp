/*
 * Sends the requests for the guild board, the donations and the guild dungeon, and stores what
 * their replies bring. The board's replies only add lines to the chat list. The two donation
 * requests share one time stamp, which decides whether the shop list is asked for again, and their
 * replies steer two popups by scene name. The dungeon's reply ends by starting the battle.
 */
#include "net/requests/guild/GuildLifeRequests.h"

#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/RequestTimes.h"
#include "state/account/UserInfo.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildStore.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using UtilEventManager::hitCheckEventGuild;

namespace NetworkManager {

void SendPacket_GuildSendChat(int nGuildSN, int nLastChatSN, const UserChatData& sChatData) {
    SendRequest(CI_GuildSendChat, nGuildSN, nLastChatSN, sChatData);
}
void SendPacket_GuildGetChat(int nGuildSN, int nLastChatSN, bool bPrevChat) {
    SendRequest(CI_GuildGetChat, nGuildSN, nLastChatSN, bPrevChat);
}

// Asks the server unless both lists hold something and the last asking was recent. Ten seconds
// after asking, with both filled, it returns false and sends nothing; with either one empty it
// asks however recent the stamp is.
bool SendPacket_GuildDonationShopList() {
    constexpr int FRESH_SECONDS = 30;
    auto& askedAt = UserData::m_SendGuildDonationShopListUpdateTime;
    bool isHere = UserData::mMyGuildDonationShopDatas->Datas.Count() > 0 &&
                  !UserData::mGuildBuyDonationDatas->Datas.empty();
    if (isHere && IsRecent(askedAt, FRESH_SECONDS)) return false;
    // The stamp moves only when the request went out, so a failed send does not make old data look
    // fresh.
    if (SendRequest(CI_GuildDonationShopList)) askedAt = UtilFunction::GetNowGmTimeSecond();
    return true;
}

void SendPacket_BuyGuildDonation(int nBuyDonationIndex) {
    // Buying counts as asking, since its reply updates both lists as well: for the next 30 seconds
    // filled lists are used as they stand.
    UserData::m_SendGuildDonationShopListUpdateTime = UtilFunction::GetNowGmTimeSecond();
    SendRequest(CI_GuildDonation, nBuyDonationIndex);
}

bool SendPacket_GuildStartDungeon(int nStageIndex, const DeckData& deck) {
    return SendRequest(CI_GuildStartDungeon, nStageIndex, 0, deck);
}

namespace {

constexpr const char* DONATIONS = "ZiVuriPopup_Guild_DonateReport";
constexpr const char* DONATION_REWARD = "ZiVuriPopup_Guild_DonateReward";

void OnResponseGuildSendChat(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::lGuildBoardChatData->AddDatas(*Read<UserChatDatas>(iPacket));
}

void OnResponseGuildGetChat(InPacket& iPacket) {
    constexpr size_t PAGING_BYTES = 6;  // a number and two flags, of which the client makes nothing
    if (Refused(iPacket)) return;
    UserData::lGuildBoardChatData->AddDatas(*Read<UserChatDatas>(iPacket));
    for (size_t i = 0; i < PAGING_BYTES; ++i) iPacket.Decode1();
}

void OnResponseGuildDonationShopList(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::mMyGuildDonationShopDatas->DecodeData(iPacket);
    UserData::mGuildBuyDonationDatas->DecodeData(iPacket);
    // With neither popup on the screen this reply opens the donations. With one of them open it
    // closes the reward popup and raises the event of a donation, not one of its own, so the open
    // list is told in the same way as after a purchase.
    if (!SSSceneManager::IsSceneActive(DONATION_REWARD) && !SSSceneManager::IsSceneActive(DONATIONS))
        return SSSceneManager::PopUp(DONATIONS);
    SSSceneManager::CheckSceneClose(DONATION_REWARD);
    hitCheckEventGuild(IC_GuildDonation);
}

void OnResponseGuildDonation(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The reads follow the packet: shop, cost, gains, points, and last the record of what was
    // bought. Moving one of them shifts all that come after it.
    UserData::mMyGuildDonationShopDatas->DecodeData(iPacket);
    TakeCost(iPacket);
    auto rewards = TakeGains(iPacket);
    // The packet carries the increase and not the total: 500 points and a reply of 20 give 520.
    // The sum is then copied to the user info so that the two agree.
    UserData::sGuildData->GuildConquestPoint += iPacket.Decode4();
    UserData::myUserInfo->MyPoint_Conquest = UserData::sGuildData->GuildConquestPoint;
    UserData::mGuildBuyDonationDatas->SetData(Read<GuildBuyDonationData>(iPacket));
    AddQuestValueData(_tagQUESTCATEGORY::GUILD_DONATION);
    SSSceneManager::CheckSceneClose(DONATION_REWARD);
    // The rewards go to the donations popup only while it is open. By now the whole reply has been
    // stored, so a closed popup misses just the announcement.
    if (SSSceneManager::IsSceneActive(DONATIONS)) hitCheckEventGuild(IC_GuildDonation, List{rewards});
}

void OnResponseGuildStartDungeon(InPacket& iPacket) {
    // Closed before the result is looked at, so it goes on a refusal, too.
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    if (RefusedByFlag(iPacket)) return;
    int stageIndex = iPacket.Decode4();
    int run = iPacket.Decode4();
    BattleEntry::ReadDeck(iPacket);
    auto day = Read<GuildDungeonData>(iPacket);
    // The day's dungeon data is kept twice, in the player's own list and in their entry among the
    // guild's members, and both must be set. The entry may be absent; then only the first is.
    UserData::mMyGuildDungeonDatas->SetData(day);
    if (auto own = OwnGuildMember()) own->mGuildDungeonDatas->SetData(day);
    // Called also to move past the gains in the packet; what it returns is not shown here.
    TakeGains(iPacket);

    BattleEntry::NoteDrops();
    BattleEntry::BattleChoice battle(stageIndex);
    battle.nRID = run;
    BattleEntry::Start(battle);
}

const PacketFamily s_guildLife([] {
    AddPacketHandler(IC_GuildSendChat, OnResponseGuildSendChat);
    AddPacketHandler(IC_GuildGetChat, OnResponseGuildGetChat);
    AddPacketHandler(IC_GuildDonationShopList, OnResponseGuildDonationShopList);
    AddPacketHandler(IC_GuildDonation, OnResponseGuildDonation);
    AddPacketHandler(IC_GuildStartDungeon, OnResponseGuildStartDungeon);
});

}  // namespace
}  // namespace NetworkManager
