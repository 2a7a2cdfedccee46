// The part of the arena's session that finds an opponent and lets both sides choose their heroes.
#include "engine/base/Random.h"
#include "engine/objects/Object.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/ResultPopup.h"
#include "net/Tuning.h"
#include "net/pvp/LiveArenaScenes.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "ui/overlays/UIToastMsg.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using State = _tagRealTimeStateType;
using namespace LiveArena;

namespace {

// Used on both ways out of a friendly match, the ready and the rejection.
void CloseFriendly() {
    SSSceneManager::CheckSceneClose(FRIENDLY, false);
    SSSceneManager::CheckSceneClose(FRIENDLY_ROOM, false);
}

/// Both sides have agreed, and may be told so again after a lost connection.
void OpenDraft() {
    // One check looks for a draft anywhere in the stacks, the other for an active one, so a
    // repeated announcement does not add a second. OnFoundPVPMatching and OnReadyPVPGame both come
    // here.
    if (!SSSceneManager::IsSceneInAnyStack(DECK) && !SSSceneManager::IsSceneActive(DECK))
        Doors::LeaveAnyway([] { SSSceneManager::AddScreen(DECK); });
}

/// For replies that only announce themselves.
void Raise(PacketProtocol::EINTERCLIENT id, int nResult = 0, const List& params = {}) {
    UtilEventManager::hitCheckPacketResponse(id, nResult, params);
}

RealTimePVPRoomData& Room() {
    return *UserData::dRealTimePVPRoomData;
}

/// Most requests of a room begin with the room and who asks.
OutPacket ForRoom(PacketProtocol::ECLIENTINTER id) {
    // Both numbers take four bytes, the room first. A caller may append its own fields, as
    // SendPacket_SelectPVPHero does with the deck.
    OutPacket packet(id);
    packet.Encode4(Room().nRoomSrl);
    packet.Encode4(UserData::USN);
    return packet;
}

/// 1 to 6 in any order.
std::array<int, 6> RandomPositions() {
    // Shuffles from the back: each round swaps the last unsettled entry with one drawn from the
    // front part, so a number can neither vanish nor appear twice. It relies on Random::Range
    // leaving out its upper end, since with left = 6 the highest valid index is 5.
    std::array<int, 6> positions{1, 2, 3, 4, 5, 6};
    for (int left = 6; left > 1; --left)
        std::swap(positions[static_cast<size_t>(left - 1)],
                  positions[static_cast<size_t>(Random::Range(0, left))]);
    return positions;
}

}  // namespace

void NetworkPVPManager::ListenToMatching() {
    Listen(IC_StartPVPMatching, &NetworkPVPManager::OnStartPVPMatching);
    Listen(IC_CancelPVPMatching, &NetworkPVPManager::OnCancelPVPMatching);
    Listen(IC_ClosePVPRoom, &NetworkPVPManager::OnClosePVPRoom);
    Listen(IC_FoundPVPMatching, &NetworkPVPManager::OnFoundPVPMatching);
    Listen(IC_RejectPVPMatching, &NetworkPVPManager::OnRejectPVPMatching);
    AddPacketHandler(IC_ReserveFoundPVPMatching, [](InPacket&) {});
    Listen(IC_ReadyPVPGame, &NetworkPVPManager::OnReadyPVPGame);
    Listen(IC_SelectPVPHero_Ready, &NetworkPVPManager::OnSelectPVPHeroReady);
    Listen(IC_SelectPVPHero, &NetworkPVPManager::OnSelectPVPHero);
    Listen(IC_PVP_HallOfHonor, &NetworkPVPManager::OnPVPHallOfHonor);
}

// Finding an opponent.

void NetworkPVPManager::SendPacket_StartPVPMatching(bool rankMatch, int nFriendlyKey) {
    UIWaiter::ShowWaiter(true, LOBBY);
    isFirstLogin = true;
    OutPacket packet(CI_StartPVPMatching);
    packet.Encode4(UserData::USN);
    packet.Encode4(UserData::CSN);
    packet.Encode4(rankMatch);
    packet.Encode4(nFriendlyKey);
    packet.Encode4(Tuning("c_realtime_arena_version_check"));
    SendPacket(packet);
    // Exactly one of the two is set from here on. A refusal, a cancel, a rejection and
    // SendPacket_ReadyPVPGame clear both.
    bSendRankMatch = rankMatch;
    bSendFriendlyMatch = !rankMatch;
}

void NetworkPVPManager::OnStartPVPMatching(InPacket& iPacket) {
    UIWaiter::ShowWaiter(false, LOBBY);
    Room().ResetData();
    int nResult = iPacket.Decode4();
    bool isRanked = iPacket.Decode1();
    if (nResult) {
        iPacket.Decode1();  // two fields that mean nothing
        iPacket.Decode4();
        SetCurState(State::Login);
        bSendRankMatch = bSendFriendlyMatch = false;
        if (nResult == static_cast<int>(_tagRealTimeError::RealTimePVP_NotExistRoom))
            UIToastMsg::ShowAtAnySpeed(nResult);
        else
            ShowResultPopup(nResult);
        return Raise(IC_StartPVPMatching, nResult);
    }
    SetCurState(State::Matching);
    Room().nRoomSrl = iPacket.Decode4();
    bool isCreator = iPacket.Decode1();
    // Somebody who joins learns the creator's number later, in OnFoundPVPMatching.
    if (isCreator) Room().nCreatorCSN = UserData::CSN;
    Room().nCreateTime = iPacket.Decode4();
    if (!isRanked) Room().nFriendlyKey = iPacket.Decode4();
    // The creator goes to the friendly room now, to wait there; whoever joins gets it from
    // OnFoundPVPMatching.
    if (!isRanked && isCreator) {
        SSSceneManager::CheckSceneClose(FRIENDLY, false);
        SSSceneManager::PopUp(FRIENDLY_ROOM);
    }
    Raise(IC_StartPVPMatching);
}

void NetworkPVPManager::SendPacket_CancelPVPMatching() {
    UIWaiter::ShowWaiter(true, LOBBY);
    SendPacket(ForRoom(CI_CancelPVPMatching));
}

void NetworkPVPManager::OnCancelPVPMatching(InPacket& iPacket) {
    UIWaiter::ShowWaiter(false, LOBBY);
    // These resets come before the result is read, so a refused cancel also ends in Login with
    // both flags cleared; it shows a popup and raises no event.
    Room().ResetDeckData();
    SetCurState(State::Login);
    bSendRankMatch = bSendFriendlyMatch = false;
    if (int nResult = iPacket.Decode4()) return ShowResultPopup(nResult);
    Raise(IC_CancelPVPMatching, 0, {iPacket.Decode1() != 0});
}

void NetworkPVPManager::OnClosePVPRoom(InPacket&) {
    UIWaiter::ShowWaiter(false, LOBBY);
    // Outside of a waiting battle this just passes the event on to its listeners. In one, the
    // waits end and the state drops to None before a new login is requested.
    if (!IsWaitingInBattle()) return Raise(IC_ClosePVPRoom);
    EndWaits();
    UIToastMsg::ShowAtAnySpeed(ROOM_IS_GONE);
    SetCurState(State::None);
    SendPacket_PostPVPLogin();  // which leads into the lobby
}

void NetworkPVPManager::OnFoundPVPMatching(InPacket& iPacket) {
    RealTimePVPRoomData& room = Room();
    room.nRoomSrl = iPacket.Decode4();
    room.nCreatorCSN = iPacket.Decode4();
    room.mPlayer1->DecodeData(iPacket);
    room.mPlayer2->DecodeData(iPacket);
    // mPlayer1 and mPlayerDeck1 both have to be the creator's, but the packet may name the players
    // in either order. With creator 7 and players sent as 9, 7, the first is not 7, so the two
    // pointers change places.
    if (room.mPlayer1->nCSN != room.nCreatorCSN) std::swap(room.mPlayer1, room.mPlayer2);
    room.mPlayerDeck1->nCSN = room.nCreatorCSN;
    room.mPlayerDeck2->nCSN = iPacket.Decode4();
    // The server's number becomes the enumerator directly, so the order in _tagRealTimeStateType
    // is part of the protocol.
    SetCurState(static_cast<State>(iPacket.Decode4()));
    bool isSelecting = iPacket.Decode1();  // else the creator of a friendly room has to accept
    room.nReadyTime = iPacket.Decode4();
    room.mHeroAccountStat1->DecodeData(iPacket);
    room.mHeroAccountStat2->DecodeData(iPacket);
    room.mHeroCostumeListDatas1->DecodeData(iPacket);
    room.mHeroCostumeListDatas2->DecodeData(iPacket);

    SSSceneManager::CheckSceneClose("OpTypedPopup", false);
    // Either a draft starts at once, or a friendly room already open here is refreshed, or one is
    // opened. The packet has been read to its last field by now, so each finds the room filled.
    if (isSelecting) {
        SSSceneManager::CloseAllPopUp();  // the shop or the runes, which may be open during the search
        OpenDraft();
        bSendRankMatch = false;
    } else if (SSSceneManager::GetController(FRIENDLY_ROOM)) {
        SSSceneManager::CheckSceneClose("ZiVuriPopup_Chatting", false);
        RefreshFriendlyRoom();
    } else {
        SSSceneManager::CheckSceneClose("ZiVuriPopup_ChangeText", false);
        SSSceneManager::PopUp(FRIENDLY_ROOM);
    }
}

void NetworkPVPManager::RefreshFriendlyRoom() {
    // Does nothing while the popup is closed. The method is called by its name, so renaming
    // RefreshUI in the popup would break this without a compile error.
    if (auto popup = SSSceneManager::GetController(FRIENDLY_ROOM)) popup->GetObject().Send("RefreshUI");
}

void NetworkPVPManager::SendPacket_ReadyPVPGame() {
    bSendRankMatch = bSendFriendlyMatch = false;
    SendPacket(ForRoom(CI_ReadyPVPGame));
}
void NetworkPVPManager::OnReadyPVPGame(InPacket&) {
    SetCurState(State::Found_Match);  // in which a draft begins; a login has changed it
    CloseFriendly();
    OpenDraft();
}

void NetworkPVPManager::SendPacket_RejectPVPMatching() {
    OutPacket packet(CI_RejectPVPMatching);
    packet.Encode4(Room().nRoomSrl);
    SendPacket(packet);
}
void NetworkPVPManager::OnRejectPVPMatching(InPacket&) {
    SetCurState(State::Login);
    Room().ResetData();
    SSSceneManager::CheckSceneClose("OpTypedPopup", false);
    CloseFriendly();
    UIToastMsg::ShowAtAnySpeed(ROOM_IS_GONE);
    bSendRankMatch = bSendFriendlyMatch = false;
    Raise(IC_ClosePVPRoom);  // for a draft to which the other side never came
}

// Choosing heroes.

void NetworkPVPManager::SendPacket_SelectPVPHeroReady() {
    SetCurState(State::WaitPacket);
    SendPacket(ForRoom(CI_SelectPVPHero_Ready));
}
void NetworkPVPManager::OnSelectPVPHeroReady(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    // State and time are taken over whatever the result is; judging the result is left to the
    // listeners.
    SetCurState(static_cast<State>(iPacket.Decode4()));
    Room().nSelectHeroTime = iPacket.Decode4();
    Raise(IC_SelectPVPHero_Ready, nResult);
}

void NetworkPVPManager::SendPacket_SelectPVPHero(const std::vector<Ptr<HeroData>>& lSelectHeroList) {
    RealTimePVPDeckData& deck = *Room().GetPVPDeckData(true);
    // OfStep gives a half-open range of slots. Step 2 is player 1's second turn: after the one
    // slot of step 0 it gets two more, so slot = 1 and end = 3. A step outside 0 to 5 gives an
    // empty range, and the deck is sent with no slot changed.
    auto [slot, end] = PvpPicks::OfStep(Room().nSelectHeroIndex);
    for (const Ptr<HeroData>& hero : lSelectHeroList) {
        // Heroes beyond the step's slots are dropped; with fewer heroes the remaining slots keep
        // what they had.
        if (slot == end) break;
        if (hero) deck.mHeroDatas->SetData(hero, false);
        SelectDeckHeroData& place = deck.mDeckData->aSlotHero[static_cast<size_t>(slot++)];
        // Clears whatever the slot held before, so a null hero leaves it empty with HSN 0.
        place = {};
        place.nSlotHSN = hero ? hero->HSN : 0;
    }
    SendPacket_SelectPVPHero(deck);
}

/// The leader's step also deals the places from which the heroes start.
void NetworkPVPManager::SendPacket_SelectPVPHero(RealTimePVPDeckData& deckData) {
    // Tested before WaitPacket replaces the state at the end; afterwards the leader's step could
    // no longer be recognised.
    if (m_CurState == State::Leader_Hero) {
        auto positions = RandomPositions();
        // Bounded by the six positions as well as by the heroes. With five heroes and positions 4,
        // 1, 6, 2, 5, 3, the first five are dealt and 3 stays unused.
        for (int i = 0; i < std::min(6, deckData.mHeroDatas->Datas.Count()); ++i)
            deckData.mDeckData->slotOrders[i] = positions[static_cast<size_t>(i)];
    }
    OutPacket packet = ForRoom(CI_SelectPVPHero);
    deckData.EncodeData(packet);
    SendPacket(packet);
    SetCurState(State::WaitPacket);
}

void NetworkPVPManager::OnSelectPVPHero(InPacket& iPacket) {
    RealTimePVPRoomData& room = Room();
    int nResult = iPacket.Decode4();
    SetCurState(static_cast<State>(iPacket.Decode4()));
    iPacket.Decode4();
    iPacket.Decode1();
    room.nSelectHeroTime = iPacket.Decode4();
    // The next call of SendPacket_SelectPVPHero uses this step to find the slots it fills.
    room.nSelectHeroIndex = iPacket.Decode4();
    bool bFirstEnterState = iPacket.Decode1(), bLeaderSelect = iPacket.Decode1();
    // Decoded into a new object that then replaces the old deck, so a pointer kept from earlier
    // does not see the new picks. The deck may be either side's: nCSN decides, and one that is not
    // the creator's goes to player 2.
    auto deck = New<RealTimePVPDeckData>();
    deck->DecodeData(iPacket);
    (deck->nCSN == room.nCreatorCSN ? room.mPlayerDeck1 : room.mPlayerDeck2) = deck;
    Raise(IC_SelectPVPHero, nResult, {bFirstEnterState, bLeaderSelect});
}

// The hall of honour.

void NetworkPVPManager::SendPacket_GetHallOfHonor() {
    UIWaiter::ShowWaiter(true, LOBBY);
    SendPacket(OutPacket(CI_PVP_HallOfHonor));
}
void NetworkPVPManager::OnPVPHallOfHonor(InPacket& iPacket) {
    UIWaiter::ShowWaiter(false, LOBBY);
    UserData::lRealTimeArenaHallOfHonorData->DecodeData(iPacket);
    Ptr<RealTimeArenaHallOfHonorData> hall = UserData::lRealTimeArenaHallOfHonorData;
    SSSceneManager::PopUp("ZiVuriPopup_RealTimeArena_HallOfHonor", List{hall, RankType::RealTimeArena});
}
