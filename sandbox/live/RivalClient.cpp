/*
 * Lets a real game client act as the arena's second player: it takes on another player's identity,
 * logs in to the server on this machine and plays through the session and screens of the game.
 * Make creates the object and its session, and Challenge then fills UserData and starts Duel. Duel
 * goes through lobby, login and matching, and then makes one choice or gives one order per round
 * until the room is gone. UserData is shared by the whole process, so it holds this player from
 * then on.
 */
#include "sandbox/live/RivalClient.h"

#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/TurnManager.h"
#include "engine/base/Clock.h"
#include "engine/objects/Scenes.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/realtime/LiveArena.h"
#include "menus/realtime/draft/Draft.h"
#include "sandbox/account/Character.h"
#include "sandbox/live/RivalTactics.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroStore.h"

namespace {

constexpr char RIVALS_LOBBY[] = "ZiVuriScreen_RealTimeArena_Lobby";
constexpr float LONGEST_WAIT = 10;  // seconds for a screen, a reply, or somebody to play with

void TakePlaceOfPlayer(const OtherPlayer& who) {
    CharacterData& character = *UserData::sCharacterData;
    UserData::USN = who.USN;
    UserData::CSN = character.CSN = who.CSN;
    character.Name = who.name;
    character.PlayerExp = ExpOfPlayerLevel(who.level);
    UserData::dHeroDatas->Datas = who.Heroes()->Datas;
    // Takes the first hero as the defender, so the player must have at least one.
    character.DefenderHero = UserData::dHeroDatas->Datas.begin()->first;
    // BestFirst reads the stars from the base data, so it is looked up for each hero here.
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas) hero->FindBaseData();
}

/// Runes count first, then the stars that a hero is born with.
std::vector<Ptr<HeroData>> BestFirst(const HeroDatas& heroes) {
    std::vector<Ptr<HeroData>> sorted;
    for (auto& [hsn, hero] : heroes.Datas) sorted.push_back(hero);
    // Pairs compare runes before stars: six runes and three stars come before five runes and five
    // stars. Equals keep their order, and a hero without base data counts as having no stars.
    std::ranges::stable_sort(sorted, std::greater(), [](auto& hero) {
        return std::pair(hero->dRuneDatas->Datas.Count(),
                         hero->heroBaseData ? hero->heroBaseData->excelData.stargrade : 0);
    });
    return sorted;
}

// Also ends when the time is up, without saying which it was, so whoever depends on the outcome
// must check the state again. The condition is taken by value, because the routine goes on over
// many frames.
Routine WaitAWhileFor(std::function<bool()> isSo) {
    for (double end = Clock::RealTime() + LONGEST_WAIT; !isSo() && Clock::RealTime() < end;)
        co_await NextFrame();
}

}  // namespace

Ref<RivalClient> RivalClient::Make(int port) {
    Ref<Object> object = Object::Make("RivalClient");
    Scenes::Keep(*object);
    Ref<RivalClient> rival = object->Add<RivalClient>();
    rival->m_session = Object::Make("NetworkPVPManager")->Add<NetworkPVPManager>();
    rival->m_session->SetAddressInfo("127.0.0.1", port);
    rival->m_session->hasGameServer = false;
    return rival;
}

void RivalClient::Challenge(const OtherPlayer& who, const Ptr<GMEventDatas>& events, int friendlyKey) {
    TakePlaceOfPlayer(who);
    UserData::lGMEventDatas->Datas = events->Datas;
    for (auto& event : events->Datas) event->FindBaseData();
    // Started last, because the routine and MakeChoice work with the UserData filled above.
    m_duel = StartRoutine(Duel(friendlyKey));
}

bool RivalClient::IsInRoom() const {
    // Relies on the order of the states: those after Matching belong to a room.
    return m_session->isFirstLogin && m_session->CurState() > LiveArena::State::Matching;
}

Routine RivalClient::Duel(int friendlyKey) {
    constexpr float THINKS_OF_HEROES = 2.5f, THINKS_OF_ORDERS = 0.5f;
    std::function<bool()> isInLobby = [] { return SSSceneManager::IsSceneActive(RIVALS_LOBBY); };
    std::function<bool()> isLoggedIn = [] { return LiveArena::CurState() == LiveArena::State::Login; };
    std::function<bool()> hasMet = [this] { return IsInRoom(); };

    // The server takes a login with the state None as a fresh start and abandons any room that
    // this player still has.
    m_session->SetCurState(LiveArena::State::None);
    SSSceneManager::CloseAllPopUp();
    SSSceneManager::Screen(RIVALS_LOBBY);
    co_await WaitAWhileFor(isInLobby);
    m_session->SendPacket_PostPVPLogin();
    co_await WaitAWhileFor(isLoggedIn);
    m_session->SendPacket_StartPVPMatching(friendlyKey == 0, friendlyKey);
    co_await WaitAWhileFor(hasMet);
    // Nobody was met within the wait, so the search is withdrawn; the loop below is then skipped
    // and the session closed.
    if (m_session->CurState() == LiveArena::State::Matching) {  // the player has thought better of it
        m_session->SendPacket_CancelPVPMatching();
        co_await WaitAWhileFor(isLoggedIn);
    }

    while (IsInRoom()) {
        bool isChoosing = Draft::IsMyTurn();
        co_await RealSeconds(isChoosing ? THINKS_OF_HEROES : THINKS_OF_ORDERS);
        // In a friendly room only the creator may start, so a guest just goes round the loop until
        // the state changes.
        if (SSSceneManager::IsSceneActive(LiveArena::FRIENDLY_ROOM) && LiveArena::IsCreator())
            m_session->SendPacket_ReadyPVPGame();
        isChoosing ? MakeChoice() : GiveOrder();
    }
    m_session->isFirstLogin = false;
    m_session->Disconnect();
}

void RivalClient::MakeChoice() {
    Draft draft;
    draft.Begin(true, true);
    // Points at the strongest hero of the other side when it has any; in the first picks there may
    // be none.
    if (auto others = BestFirst(*LiveArena::Room().GetPVPDeckData(false)->mHeroDatas); !others.empty())
        draft.Point(false, others.front());
    draft.Complete(BestFirst(*UserData::dHeroDatas));
    draft.Send();
}

void RivalClient::GiveOrder() {
    constexpr int MOST_ORDERS = 6;  // of a turn: more mean that one of them has no effect
    Ref<GameManager> game = GameManager::GetInstance();
    // Duel calls this every round, so it simply returns until there is a running battle and a unit
    // of its own that awaits orders.
    if (!game || game->m_bGameOver || !m_session->PlayOn()) return;
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    if (!unit || !unit->m_bPlayerTeam || !unit->IsAwaitingOrders() || unit->GetAutoState()) return;

    int turn = TurnManager::GetInstance()->m_nGlobalTurn;
    // The count starts again when the turn number changes. Orders one to six go out as chosen, and
    // from the seventh on each becomes a PASS, so that a turn cannot go on forever.
    if (std::exchange(m_turn, turn) != turn) m_ordersInTurn = 0;
    RealTimePVPActionData action = ChooseLiveAction(*unit);
    if (++m_ordersInTurn > MOST_ORDERS) action.eActionType = _tagRealTimePVPAction::PASS;
    // Set last, since the chosen action must bear the number that the room has now.
    action.nPVPActiontNum = LiveArena::Room().nCurrentActionNumer;
    m_session->SendPacket_RealTimeAction(action);
}
