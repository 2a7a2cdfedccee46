/*
 * Sends the guild raid's requests and stores what their replies bring before any screen or popup
 * opens on it. Entering and the three information replies share one way of refusing, which also
 * tells the raid's screens. Starting a battle has its own, since a refusal there may carry new
 * raid data or make the noted battle worthless. An accepted start marks the heroes, spends a
 * ticket where one is due, and hands over to BattleEntry.
 */
#include "net/requests/guild/GuildRaidRequests.h"

#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/guild/GuildReplies.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/guild/GuildStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"
#include "util/guild/GuildRaidBoss.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

void SendPacket_GuildRaid_Enter() {
    SendRequest(CI_GuildRaid_Enter);
}
bool SendPacket_GuildRaid_StartStage(int nStageIndex, const DeckData& deck) {
    return SendRequest(CI_GuildRaid_StartStage, nStageIndex, 0, deck);
}
void SendPacket_GuildRaid_GetBattleLog(int nGuildSN) {
    SendRequest(CI_GuildRaid_GetBattleLog, nGuildSN);
}
void SendPacket_GuildRaid_GetRankingData(int nGuildSN) {
    SendRequest(CI_GuildRaid_GetRankingData, nGuildSN);
}
void SendPacket_GuildRaid_GetHallOfHonor() {
    SendRequest(CI_GuildRaid_GetHallOfHonor);
}

namespace {

constexpr int RAID_BOSS_HAS_CHANGED = 26030;

/// The raid's screens hear of a refusal, too, unless they are about to be left.
bool RefusedByRaid(InPacket& iPacket, PacketProtocol::EINTERCLIENT reply) {
    int nResult = iPacket.Decode4();
    // SentHomeBy is asked only about an actual refusal. When it answers true, popup and
    // announcement are left out, but the caller still gets true and stops reading.
    if (nResult != 0 && !SentHomeBy(nResult)) {
        ShowResultPopup(nResult);
        Announce(reply, nResult);
    }
    return nResult != 0;
}

void OnResponseGuildRaidEnter(InPacket& iPacket) {
    static constexpr const char* RAID_LOBBY = "ZiVuriScreen_GuildRaid_Lobby";
    constexpr auto NEWS = IC_GuildRaid_GetRankingData;  // what the screens draw the own rank on
    if (RefusedByRaid(iPacket, NEWS)) return;
    // Stored before the lobby is opened, so that it finds the new raid when it appears.
    ReadGuildRaid(iPacket);
    // When the raid lobby is already open, the screen stays and only the announcement refreshes
    // it. From elsewhere the way leads through the guild lobby.
    if (!SSSceneManager::IsSceneActive(RAID_LOBBY))
        GoByWayOf("ZiVuriScreen_Guild_Lobby", RAID_LOBBY, [] { SSSceneManager::AddScreen(RAID_LOBBY); });
    Announce(NEWS);
}

void RefuseRaidStart(int nResult, InPacket& iPacket) {
    if (SentHomeBy(nResult)) return;
    // Only this refusal is read on as carrying data: the raid as it is now replaces the old one,
    // and the last battle is kept. Any other refusal clears the last battle, as the start it
    // belonged to did not happen.
    if (nResult == RAID_BOSS_HAS_CHANGED)
        UserData::dMyGuildRaidDatas->DecodeData(iPacket);
    else
        UserData::sLastBattleData->ClearData();
    ShowResultPopup(nResult);
}

/// An attack beyond the day's free ones costs a ticket, of which no reply tells.
void SpendExtraRaidTicket() {
    auto held = UserData::dInventoryDatas->GetDataByItemID(_tagITEMID::GUILDRAIDBOSS_TICEKT);
    // Nothing is spent without a ticket in hand or while free attacks remain. With three free ones
    // a day, a count of 2 costs nothing and a count of 3 costs one ticket.
    if (!held || held->Amount < 1 ||
        UserData::dMyGuildRaidEnterUserDatas->GetAttackCount() < GuildRaidTicketsOfDay())
        return;
    auto spent = held->Clone();
    // The amount on the copy is what to spend: one, however many are held.
    spent->Amount = 1;
    UserData::dInventoryDatas->UseData(spent);
}

void OnResponseGuildRaidStartStage(InPacket& iPacket) {
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    // Any result but 0 goes to the refusal, which reads the rest of the packet itself if there is
    // any.
    if (int nResult = iPacket.Decode4()) return RefuseRaidStart(nResult, iPacket);
    int stageIndex = iPacket.Decode4();
    int run = iPacket.Decode4();
    auto deck = BattleEntry::ReadDeck(iPacket);
    bool isPractice = iPacket.Decode4() > 0;
    // Practice neither uses up the heroes nor costs a ticket. A battle that is continued marks its
    // heroes, but spends no second ticket.
    if (!isPractice) BattleEntry::MarkHeroesUsed(*UserData::dMyGuildRaidDeckUseDatas, *deck);
    if (!isPractice && !UserData::sLastBattleData->isContinueGame) SpendExtraRaidTicket();

    BattleEntry::NoteForResume(stageIndex, deck, run);
    BattleEntry::RememberOnWorldMap(stageIndex);
    BattleEntry::BattleChoice battle(stageIndex);
    battle.nRID = run;
    battle.bPracticeGame = isPractice;
    BattleEntry::Start(battle);
}

void OnResponseGuildRaidGetBattleLog(InPacket& iPacket) {
    if (RefusedByRaid(iPacket, IC_GuildRaid_GetBattleLog)) return;
    // This puts a new list in place of the old one and does not refill it, so whoever kept the
    // former pointer goes on seeing the former log.
    UserData::dGuildRaidResultDatas = Read<GuildRaidResultDatas>(iPacket);
    SSSceneManager::PopUp("ZiVuriPopup_GuildRaid_BattleLog");
    Announce(IC_GuildRaid_GetBattleLog);
}

void OnResponseGuildRaidGetRankingData(InPacket& iPacket) {
    if (RefusedByRaid(iPacket, IC_GuildRaid_GetRankingData)) return;
    // Three rankings follow one another: guilds, members, and the player's own entry. The first
    // two have the same type, so a wrong order would go unnoticed while reading.
    UserData::dGuildRaidRankingData = Read<RankingDatas>(iPacket);
    UserData::dGuildRaidMemberRankingData = Read<RankingDatas>(iPacket);
    UserData::dGuildRaidMyRankingData = Read<RankingData>(iPacket);
    SSSceneManager::PopUp("ZiVuriPopup_GuildRaid_Ranking");
    Announce(IC_GuildRaid_GetRankingData);
}

void OnResponseGuildRaidGetHallOfHonor(InPacket& iPacket) {
    if (RefusedByRaid(iPacket, IC_GuildRaid_GetHallOfHonor)) return;
    Ptr<RealTimeArenaHallOfHonorData> hall = UserData::lGuildRaidHallOfHonorData;
    hall->DecodeData(iPacket);
    // The popup is the one of the real-time arena and the data has the arena's type; the rank type
    // passed along tells it that this is the guild raid.
    SSSceneManager::PopUp("ZiVuriPopup_RealTimeArena_HallOfHonor", List{hall, RankType::GuildRaid});
    Announce(IC_GuildRaid_GetHallOfHonor);
}

// Replies find their handlers through this table, so a new request with a reply needs its line
// here.
const PacketFamily s_guildRaid([] {
    AddPacketHandler(IC_GuildRaid_Enter, OnResponseGuildRaidEnter);
    AddPacketHandler(IC_GuildRaid_StartStage, OnResponseGuildRaidStartStage);
    AddPacketHandler(IC_GuildRaid_GetBattleLog, OnResponseGuildRaidGetBattleLog);
    AddPacketHandler(IC_GuildRaid_GetRankingData, OnResponseGuildRaidGetRankingData);
    AddPacketHandler(IC_GuildRaid_GetHallOfHonor, OnResponseGuildRaidGetHallOfHonor);
});

}  // namespace
}  // namespace NetworkManager
