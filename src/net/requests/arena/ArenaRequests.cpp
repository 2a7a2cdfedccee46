/*
 * Sends the arena's requests and turns the replies into stored state, screens and fights. A
 * handler reads the result first and stops at a refusal; after that it must take the fields in the
 * order in which the packet holds them. What it reads goes into the `UserData` stores before a
 * screen opens, a fight starts or an event tells the page. The list of opponents is kept between
 * visits, so that coming back to the lobby soon after need not ask the server again.
 */
#include "net/requests/arena/ArenaRequests.h"

#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/arena/ArenaEntry.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/RequestTimes.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaResultData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/hero/HeroStore.h"
#include "util/stage/Seasons.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

bool SendPacket_ArenaMatchUserList() {
    constexpr int OPPONENTS = 6, FRESH_SECONDS = 60;
    int season = Seasons::Arena(UtilFunction::GetNowGmTimeSecond()).number;
    // The opponents held here will do if there are exactly six, their season is still running and
    // they were asked for within the minute. With five of them a new list is requested, even one
    // second after the last.
    if (UserData::sArenaMatchUserDatas->Datas.Count() == OPPONENTS &&
        UserData::sArenaData->nSeason == season &&
        IsRecent(UserData::m_SendArenaListUpdateTime, FRESH_SECONDS))
        return false;
    // The time is noted only when the request has gone out; otherwise a failed send would make the
    // old list count as fresh.
    if (SendRequest(CI_Arena_Match_List))
        UserData::m_SendArenaListUpdateTime = UtilFunction::GetNowGmTimeSecond();
    return true;
}

void SendPacket_ArenaMatchCreate(int nUseTicket) {
    SendRequest(CI_Arena_Match_Create, nUseTicket);
}
// Raised when a deck is sent and lowered when the reply accepts it. A refusal leaves it raised.
static UserValue<bool> s_isDefenseUnconfirmed;

bool IsArenaDefenseUnconfirmed() {
    return s_isDefenseUnconfirmed;
}

void SendPacket_SaveArenaDefenseDeck(const DeckData& sArenaDefenseDeck) {
    s_isDefenseUnconfirmed = true;
    SendRequest(CI_Arena_Save_Defense_Deck, sArenaDefenseDeck);
}
void SendPacket_ArenaLevelUpTower(int nTowerSkillID) {
    SendRequest(CI_Arena_LevelUp_Tower, nTowerSkillID);
}
void SendPacket_ArenaData(int nCustomValue) {
    SendRequest(CI_Arena_Data, nCustomValue);
}

bool SendPacket_ArenaStart(int nRID, const DeckData& deck) {
    const ArenaMatchUserData& opponent = *UserData::sCurrentBattleMatchUserData;
    return SendRequest(CI_Arena_Start, opponent.nMatchSlot, opponent.nDefenderCSN, nRID, deck);
}
// The same request as above with the record's header as one more field at the end, so its reply
// comes to the same handler.
bool SendPacket_ArenaStart(int nRID, const DeckData& deck, const ReplayData& header) {
    const ArenaMatchUserData& opponent = *UserData::sCurrentBattleMatchUserData;
    return SendRequest(CI_Arena_Start, opponent.nMatchSlot, opponent.nDefenderCSN, nRID, deck, header);
}

bool SendPacket_ArenaStartDefenseTest(const DeckData& deck) {
    return SendRequest(CI_Arena_Start_Defense_Test, deck);
}

namespace {

/// While its rewards are worked out the arena is closed, and nobody stays in it.
bool RefusedByArena(InPacket& iPacket) {
    constexpr int ARENA_IS_COUNTED = 20891, ARENA_WEEK_HAS_ENDED = 20892;
    int nResult = iPacket.Decode4();
    // These two codes also take the player out of the arena; any other code but 0 shows its popup
    // and leaves the screen alone. In both cases the result is true, and the caller must read no
    // further.
    if (nResult == ARENA_IS_COUNTED || nResult == ARENA_WEEK_HAS_ENDED)
        ShowResultAndLeave(nResult, "ZiVuriScreen_Area");
    else if (nResult != 0)
        ShowResultPopup(nResult);
    return nResult != 0;
}

void ReadOpponents(InPacket& iPacket) {
    UserData::sArenaData->DecodeData(iPacket);
    UserData::sArenaMatchUserDatas->DecodeData(iPacket);
    // The heroes' account stats arrive inside each opponent's data and are passed on to the store
    // for other players' heroes.
    for (auto& [slot, opponent] : UserData::sArenaMatchUserDatas->Datas)
        UserData::dOtherHeroAccountStat->SetData(opponent->sHeroAccountStat);
}

void OnResponseArenaMatchList(InPacket& iPacket) {
    if (RefusedByArena(iPacket)) return;
    ReadOpponents(iPacket);
    UserData::sArenaResultNoticeDatas->DecodeData(iPacket);
    GoToScreen("ZiVuriScreen_Arena_Lobby");
}

void OnResponseArenaMatchCreate(InPacket& iPacket) {
    if (RefusedByArena(iPacket)) return;
    ReadOpponents(iPacket);
    // The cost is read from the packet only when the new opponents were not free.
    bool isFree = iPacket.Decode4() > 0;
    if (!isFree) TakeCost(iPacket);
    AddQuestValueData(_tagQUESTCATEGORY::PVP_MATCHUSER_REFRESH);
    UtilEventManager::hitCheckResponseArenaMatchCreate(0);
}

void OnResponseArenaSaveDefenseDeck(InPacket& iPacket) {
    constexpr size_t DEFENDERS = 4;
    constexpr int GUARDIAN = 1, PRIEST = 5;
    if (RefusedByFlag(iPacket)) return;
    s_isDefenseUnconfirmed = false;
    auto deck = BattleEntry::ReadDeck(iPacket);
    std::vector<int> classes;
    // Only the first four slots are looked at, so the deck must have at least that many. A slot
    // whose hero is not in the store is passed over and adds no class.
    for (auto& slot : std::span(deck->aSlotHero).first(DEFENDERS)) {
        auto hero = UserData::dHeroDatas->GetData(slot.nSlotHSN);
        if (!hero) continue;
        hero->Lock = 1;
        classes.push_back(hero->heroBaseData ? hero->heroBaseData->excelData.classtype : 0);
    }
    // The quest counts when all four heroes were found and both classes are among them. Classes 1,
    // 5, 2, 3 count; 1, 1, 2, 3 do not, nor do 1, 5, 2 with one slot empty.
    if (classes.size() == DEFENDERS && std::ranges::count(classes, GUARDIAN) &&
        std::ranges::count(classes, PRIEST))
        AddQuestValueData(_tagQUESTCATEGORY::PVP_DEFENCE_GUARDIAN_PRIEST);
    Announce(IC_Arena_Save_Defense_Deck);
}

void OnResponseArenaLevelUpTower(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int tower = iPacket.Decode4();
    UserData::mGuardTowerDatas->DecodeData(iPacket);
    TakeCost(iPacket);
    AudioController::PlayEffect("ARENA_tower_up");
    // The quest is set to the total level of all towers, not raised by one for each upgrade.
    SetQuestValueData(_tagQUESTCATEGORY::PVP_UPGRADE_TOWER, 0, 0, 0,
                      UserData::mGuardTowerDatas->GetTotalLevel());
    UtilEventManager::hitCheckResponseArenaLevelUpTower(tower);
}

void OnResponseArenaData(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sArenaData->DecodeData(iPacket);
    UtilEventManager::hitCheckPacketResponse(IC_Arena_Data, 0, List{iPacket.Decode4()});
}

void StartFight() {
    BattleEntry::RememberOnWorldMap(_tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX);
    ArenaEntry::Start();
}

void OnResponseArenaStart(InPacket& iPacket) {
    if (RefusedByArena(iPacket)) return;
    UserData::sTicketData->DecodeData(iPacket);
    BattleEntry::ReadDeck(iPacket);
    AddQuestValueData(_tagQUESTCATEGORY::PVP_ENTER_TOTAL);
    ArenaEntry::CheckCostumes();
    TakeGains(iPacket);
    StartFight();
}

// A test fight goes the same way as a real one, but reads no tickets or gains, adds to no quest
// and skips the costume check.
void OnResponseArenaStartDefenseTest(InPacket& iPacket) {
    if (RefusedByArena(iPacket)) return;
    BattleEntry::ReadDeck(iPacket);
    StartFight();
}

const PacketFamily s_arena([] {
    AddPacketHandler(IC_Arena_Match_List, OnResponseArenaMatchList);
    AddPacketHandler(IC_Arena_Match_Create, OnResponseArenaMatchCreate);
    AddPacketHandler(IC_Arena_Save_Defense_Deck, OnResponseArenaSaveDefenseDeck);
    AddPacketHandler(IC_Arena_LevelUp_Tower, OnResponseArenaLevelUpTower);
    AddPacketHandler(IC_Arena_Data, OnResponseArenaData);
    AddPacketHandler(IC_Arena_Start, OnResponseArenaStart);
    AddPacketHandler(IC_Arena_Start_Defense_Test, OnResponseArenaStartDefenseTest);
});

}  // namespace
}  // namespace NetworkManager
