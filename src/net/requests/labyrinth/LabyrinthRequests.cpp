/*
 * Enters, walks and resets a labyrinth run, starts its battles and fetches its ranking. The
 * replies write into the labyrinth stores in `UserData`, which the lobby and the tile handlers
 * share, and then raise an event or start the battle. Entering and resetting bring the whole run
 * in one fixed order, while a move brings the run's state, the tickets, the gains and perhaps one
 * talisman. The message about the season's end comes without a request and can send the player out
 * of the labyrinth.
 */
#include "net/requests/labyrinth/LabyrinthRequests.h"

#include "data/ResManagerMessage.h"
#include "data/item/ShopType.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/item/Gains.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/hero/HeroUnitData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/VisitedModes.h"
#include "util/account/LocalPush.h"
#include "util/labyrinth/SeenTalismans.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

static UserValue<int> m_SendUpdateTime_LabylinthRankingList;

bool SendPacket_LabylinthEnter() {
    return SendRequest(CI_Labylinth_Enter);
}
bool SendPacket_LabylinthMove(int nMoveTileIndex) {
    return SendRequest(CI_Labylinth_Move, nMoveTileIndex);
}
bool SendPacket_LabyrintReset_TalismanReward() {
    return SendRequest(CI_Labyrinth_Reset_TalismanReward);
}
bool SendPacket_LabylinthStartStage(int nStageIndex, const DeckData& sDeckData) {
    return SendRequest(CI_Labylinth_StartStage, nStageIndex, sDeckData);
}
bool SendPacket_LabylinthReset(int flag) {
    return SendRequest(CI_Labylinth_Reset, flag);
}

// Sends at most one request in 180 seconds: 100 seconds after the last one it returns false, and
// after 200 it asks again. The time is noted only when the request went out, so a failed one does
// not start the wait.
bool SendPacket_LabylinthRankingList() {
    constexpr int FRESH_SECONDS = 180;
    if (IsRecent(m_SendUpdateTime_LabylinthRankingList, FRESH_SECONDS)) return false;
    if (SendRequest(CI_Labyrinth_Ranking))
        m_SendUpdateTime_LabylinthRankingList = UtilFunction::GetNowGmTimeSecond();
    return true;
}

namespace {

// A move that fails with one of these offers the shop in place of the usual popup.
constexpr int LACKS_ITEMS = 21630, NO_LABYRINTH_TICKET = 40363;
// Messages after which a player in the labyrinth has to leave. Others are just shown.
constexpr int LABYRINTH_IS_NEW = 40369, SEASON_IS_COUNTED = 40370, SEASON_IS_ENDING = 40371;

// Entering and resetting share this layout. The order of the calls is the order in the packet, so
// a new part must go where the server writes it.
void ReadWholeRun(InPacket& iPacket) {
    UserData::sLabyrinthData->DecodeData(iPacket);
    UserData::dLabyrinthTileDatas->DecodeData(iPacket);
    UserData::dMyLabyrinthUseHeroData->DecodeData(iPacket);
    UserData::dMonsterLabyrinthUseHeroData->DecodeData(iPacket);
    UserData::dLabyrinthTalismanDatas->DecodeData(iPacket);
    TakeStack(iPacket);
}

void OnResponseLabylinthEnter(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // A copy, because reading the run refills this very store. Below, the cooldowns go back only
    // where the same key still holds the hero with the same serial; otherwise one hero would
    // inherit those of another.
    const auto before = UserData::dMyLabyrinthUseHeroData->Datas;
    ReadWholeRun(iPacket);
    // The server does not know which skills still cool down.
    for (auto& [kind, hero] : UserData::dMyLabyrinthUseHeroData->Datas)
        if (auto known = DataAt(before, kind); known && known->nHSN == hero->nHSN)
            hero->dLabyrinthHeroSkillDatas = known->dLabyrinthHeroSkillDatas;
    SSSceneManager::AddScreen("ZiVuriScreen_Labyrinth_Lobby");
    Announce(IC_Labylinth_Enter);
}

void OnResponseLabylinthReset(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    ReadWholeRun(iPacket);
    UtilFunction::DeleteCheckedTalisman(0);
    Announce(IC_Labylinth_Reset);
}

void OfferTickets() {
    OfferShop(ResManagerMessage::GetMsg(NO_LABYRINTH_TICKET), _tagSHOPTYPE::SHOP);
}

void OnResponseLabylinth_Move(InPacket& iPacket) {
    // Read here and not through `Refused`, since two of the codes lead to the shop.
    int nResult = iPacket.Decode4();
    if (nResult == LACKS_ITEMS || nResult == NO_LABYRINTH_TICKET) return OfferTickets();
    if (nResult != 0) return ShowResultPopup(nResult);

    // Only a move that succeeded gets here. New ticket data follow, which a notification planned
    // earlier knows nothing of.
    UtilFunction::CancelLocalPush(LocalPush::LABYRINTH_TICKETS);
    UserData::sLabyrinthData->DecodeData(iPacket);
    UserData::sTicketData->DecodeData(iPacket);
    TakeGains(iPacket);
    int floor = UserData::sLabyrinthData->nLabyrinthFloor;
    // The event carries one or two entries: the floor, and the talisman if the byte below says
    // that one follows.
    List news{floor};
    if (iPacket.Decode1()) {
        auto curse = Read<LabyrinthTalismanData>(iPacket);
        UserData::dLabyrinthTalismanDatas->SetData(curse);
        news.push_back(curse);
    }
    VisitedModes::labyrinth = floor;
    UtilEventManager::hitCheckPacketResponse(IC_Labylinth_Move, 0, news);
}

void OnResponseLabyrinthResetTalismanReward(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Replaces a single tile; the others on the floor stay as they are.
    UserData::dLabyrinthTileDatas->SetData(Read<LabyrinthTileData>(iPacket));
    Announce(IC_Labyrinth_Reset_TalismanReward);
}

void OnResponseLabylinthStartStage(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int stageIndex = iPacket.Decode4();
    // Takes the deck out of the packet, so it has to stay between the stage index and the two
    // rewards.
    BattleEntry::ReadDeck(iPacket);
    int rewardCrystal = iPacket.Decode4();
    int rewardAP = iPacket.Decode4();
    BattleEntry::NoteDrops(rewardCrystal, rewardAP);
    BattleEntry::RememberOnWorldMap(stageIndex);
    BattleEntry::BattleChoice battle(stageIndex);
    // The hero units stand last in the reply, and travel with the battle instead of going into a
    // store here.
    battle.sHeroUnitDatas = Read<HeroUnitDatas>(iPacket);
    BattleEntry::Start(battle);
}

void OnResponseLabyrinthRanking(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::lLabylinthRankingData->DecodeData(iPacket);
    SSSceneManager::CheckPopUp("ZiVuriPopup_Labyrinth_Ranking");
    Announce(IC_Labyrinth_Ranking);
}

/// Comes unasked, on any screen. Only who is in there has to leave.
void OnResponseLabyrinthSeasonEndMessage(InPacket& iPacket) {
    int text = iPacket.Decode4();
    [[maybe_unused]] int detail = iPacket.Decode4();
    // Zero or less means that there is nothing to tell.
    if (text <= 0) return;
    // Whether the player is in the labyrinth is asked in the callback, so it depends on where the
    // player is when that runs and not when the message came. `text` is captured by value because
    // this function has returned by then.
    ShowResultPopup(text, [text](SSController&) {
        bool isShut = text == LABYRINTH_IS_NEW || text == SEASON_IS_COUNTED || text == SEASON_IS_ENDING;
        if (!isShut || !SSSceneManager::IsSceneInAnyStack("ZiVuriScreen_Labyrinth_Lobby")) return;
        SSSceneManager::CloseAllPopUp();
        GoToScreen("ZiVuriScreen_Area");
    });
}

// The replies for completing a tile and for reviving a hero are registered with the tile handlers,
// not here.
const PacketFamily s_labyrinth([] {
    AddPacketHandler(IC_Labylinth_Enter, OnResponseLabylinthEnter);
    AddPacketHandler(IC_Labylinth_Reset, OnResponseLabylinthReset);
    AddPacketHandler(IC_Labylinth_Move, OnResponseLabylinth_Move);
    AddPacketHandler(IC_Labyrinth_Reset_TalismanReward, OnResponseLabyrinthResetTalismanReward);
    AddPacketHandler(IC_Labylinth_StartStage, OnResponseLabylinthStartStage);
    AddPacketHandler(IC_Labyrinth_Ranking, OnResponseLabyrinthRanking);
    AddPacketHandler(IC_Labyrinth_SeasonEnd_Message, OnResponseLabyrinthSeasonEndMessage);
});

}  // namespace
}  // namespace NetworkManager
