/*
 * Sends the requests for the boss raids and handles their replies. The reply to a start does the
 * most: it books the entry, the team and the gains, notes the battle for a later resume and hands
 * over to `BattleEntry::Start`. The other replies fill stores, after which a screen or popup opens
 * or listeners are told. Fields are read strictly in the order of the packet, so the reads cannot
 * be rearranged.
 */
#include "net/requests/stage/BossRaidRequests.h"

#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfo.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/StageStore.h"
#include "state/stage/VisitedModes.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

void SendPacket_BossRaidDungeon(int nCurIdx) {
    SendRequest(CI_BossRaid_Dungeon, nCurIdx);
}
bool SendPacket_BossRaidStartDungeon(int nStageIndex, int nRID, const DeckData& deck) {
    return SendRequest(CI_BossRaidStartDungeon, nStageIndex, nRID, deck);
}
void SendPacket_BossRaidRanking(int nDungeonElement) {
    SendRequest(CI_BossRaid_Ranking, nDungeonElement);
}
void SendPacket_FindBossRaidRankUser(const std::string& FindName, int nDungeonElement) {
    SendRequest(CI_BossRaid_FindRankUser, FindName, nDungeonElement);
}
void SendPacket_BossRaidDeckUse() {
    SendRequest(CI_BossRaid_DeckUse);
}

namespace {

void OnResponseBossRaidStartDungeon(InPacket& iPacket) {
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    // A refused start also drops the noted battle, so nothing is left to be resumed.
    if (RefusedByFlag(iPacket)) return UserData::sLastBattleData->ClearData();

    // The packet holds this number once, but two records keep it. The second is copied from the
    // first, since another `Decode4` would take the next field.
    UserData::sCharacterData->EnterBossRaid = iPacket.Decode4();
    UserData::myUserInfo->MyPoint_BossRaidTicket = UserData::sCharacterData->EnterBossRaid;
    int stageIndex = iPacket.Decode4();
    int key = iPacket.Decode4();
    auto deck = BattleEntry::ReadDeck(iPacket);
    // A practice fight does not use up the heroes, so they are not marked below.
    bool isPractice = iPacket.Decode4() > 0;
    if (!isPractice && !UserData::sLastBattleData->isContinueGame)  // which may be yesterday's
        BattleEntry::MarkHeroesUsed(*UserData::dBossRaidDeckUseDatas, *deck);
    TakeGains(iPacket);

    // The same key goes two ways: as `DungeonSN` into the notes for a resume, and as `nRID` into
    // the battle that starts now.
    BattleEntry::NoteForResume(stageIndex, deck, key);
    BattleEntry::RememberOnWorldMap(stageIndex);
    VisitedModes::bossRaid = stageIndex;
    BattleEntry::BattleChoice battle(stageIndex);
    battle.nRID = key;
    battle.bPracticeGame = isPractice;
    BattleEntry::Start(battle);
}

void OnResponseBossRaidDungeon(InPacket& iPacket) {
    // Not used, but it must be read: the raids' data begins behind it.
    [[maybe_unused]] int nCurIdx = iPacket.Decode4();
    UserData::dBossRaidDungeonDatas->DecodeData(iPacket);
    GoToScreen("ZiVuriScreen_BossRaid_Area");
}

// The reply carries the rankings of all five elements, whichever was asked for: first the five
// lists, then the player's own five, both in the order water, fire, nature, light, dark. `element`
// only tells the popup where to open, and the stores are full by then.
void OnResponseBossRaidRanking(InPacket& iPacket) {
    int element = iPacket.Decode4();
    UserData::dBossRaidWaterRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidFireRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidNatureRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidLightRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidDarkRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidWaterMyRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidFireMyRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidNatureMyRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidLightMyRankingDatas->DecodeData(iPacket);
    UserData::dBossRaidDarkMyRankingDatas->DecodeData(iPacket);
    SSSceneManager::PopUp("ZiVuriPopup_BossRaid_Ranking", element);
}

// Brings one result for each of the five elements, in the same order as the rankings. No popup is
// opened; the announcement tells those already listening. After a refusal the earlier results
// stay.
void OnResponseBossFindRankUser(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::dBossRaidWaterFindRankUserDatas->DecodeData(iPacket);
    UserData::dBossRaidFireFindRankUserDatas->DecodeData(iPacket);
    UserData::dBossRaidNatureFindRankUserDatas->DecodeData(iPacket);
    UserData::dBossRaidLightFindRankUserDatas->DecodeData(iPacket);
    UserData::dBossRaidDarkFindRankUserDatas->DecodeData(iPacket);
    Announce(IC_BossRaid_FindRankUser);
}

// Fills the store to which a start adds its heroes by itself, so between two of these replies the
// marks made here in the client keep it current.
void OnResponseBossRaidDeckUse(InPacket& iPacket) {
    UserData::dBossRaidDeckUseDatas->DecodeData(iPacket);
}

const PacketFamily s_bossRaid([] {
    AddPacketHandler(IC_BossRaidStartDungeon, OnResponseBossRaidStartDungeon);
    AddPacketHandler(IC_BossRaid_Dungeon, OnResponseBossRaidDungeon);
    AddPacketHandler(IC_BossRaid_Ranking, OnResponseBossRaidRanking);
    AddPacketHandler(IC_BossRaid_FindRankUser, OnResponseBossFindRankUser);
    AddPacketHandler(IC_BossRaid_DeckUse, OnResponseBossRaidDeckUse);
});

}  // namespace
}  // namespace NetworkManager
