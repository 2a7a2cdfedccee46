/*
 * Holds the arena session together from frame to frame. OnUpdate logs in when the socket asks for
 * it, updates the socket, sends heartbeats and ends the session when it is no longer needed or too
 * many beats stay unanswered. Requests pass through SendPacket, which refuses them once IsNeeded
 * is false. The state in m_CurState goes to the server with the login, and the state in the reply
 * decides what is cleared, reopened or sent again.
 */
#include "net/pvp/NetworkPVPManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Settings.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/ResultPopup.h"
#include "net/Tuning.h"
#include "net/pvp/LiveArenaScenes.h"
#include "net/pvp/RealTimeBattle.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using State = _tagRealTimeStateType;

COMPONENT(NetworkPVPManager, Component);

namespace {

constexpr int MAX_LOST_BEATS = 10;
constexpr int CONNECTION_LOST = 20418, DEVICE_FULL = 99302;

Static<Ref<NetworkPVPManager>> s_instance;

/// Closes whatever is open. Without its server, no duel can be held against that.
void GoTo(const char* screen) {
    UILoadScene::ShowWaiter(screen);
    // The lambda copies the pointer and not the text, so `screen` has to outlast the call; both
    // callers pass literals.
    Doors::LeaveAnyway([screen] { SSSceneManager::Screen(screen); });
}
void GoHome() {
    GoTo("ZiVuriScreen02");
}

}  // namespace

Ref<NetworkPVPManager> NetworkPVPManager::GetInstance() {
    return *s_instance;
}

void NetworkPVPManager::OnCreate() {
    // A second instance destroys its own object before it registers a handler or starts a socket,
    // and the first stays in place.
    if (*s_instance) return GetObject().Destroy();
    *s_instance = this;
    Scenes::Keep(GetObject());
    Listen(IC_PostPVPLogin, &NetworkPVPManager::OnPostPVPLogin);
    Listen(IC_PVPHeartBeat, &NetworkPVPManager::OnPVPHeartBeat);
    ListenToMatching();
    ListenToBattle();
    // Started last, when the handlers above are registered.
    m_clientSocket.Start();
}

void NetworkPVPManager::OnDestroy() {
    m_clientSocket.Stop();
}

void NetworkPVPManager::Listen(PacketProtocol::EINTERCLIENT id,
                               void (NetworkPVPManager::*handler)(InPacket&)) {
    AddPacketHandler(id, [this, handler](InPacket& iPacket) { (this->*handler)(iPacket); });
}
void NetworkPVPManager::AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler) {
    m_clientSocket.AddPacketHandler(packetType, std::move(handler));
}

void NetworkPVPManager::SetAddressInfo(const std::string& ip, int port) {
    m_sTargetPVPServerIP = ip;
    m_nPVPPort = port;
}

bool NetworkPVPManager::Connect(const std::string& ip, int port, std::function<void()> handler) {
    SetAddressInfo(ip, port);
    m_clientSocket.SetTarget(ip, port, Tuning("c_pvp_socket_connect_wait_time"));
    return m_clientSocket.Connect(std::move(handler));
}

void NetworkPVPManager::Disconnect() {
    m_clientSocket.DestorySocket();
    EndWaits();
    bCheckReLogin = false;
    // A count left at the limit would make OnUpdate end the session once more in the next frame.
    m_nCheckHeartBeatCount = 0;
}

// Its life.

void NetworkPVPManager::StayFor(SSController& scene) {
    // Drops refs to scenes that are gone, so that the list does not grow with each visit. A scene
    // that is listed twice does no harm, as IsNeeded looks for just one that counts.
    std::erase_if(m_scenes, [](const Ref<SSController>& old) { return !old; });
    m_scenes.emplace_back(&scene);
}

/// A search and a draft go on while a shop lies over them. A login does not: who has gone on meanwhile must
/// not be fetched back.
bool NetworkPVPManager::IsNeeded() const {
    // In state None a listed scene must itself be active; in any other state it is enough that its
    // name is still in a stack.
    return RealTimeBattle::Current() || std::ranges::any_of(m_scenes, [this](const Ref<SSController>& scene) {
               return scene && (scene->GetObject().ActiveInScene() ||
                                (m_CurState != State::None &&
                                 SSSceneManager::IsSceneInAnyStack(scene->GetObject().Name())));
           });
}

void NetworkPVPManager::EndSession() {
    Disconnect();
    isFirstLogin = false;
    // With no scene listed, IsNeeded stays false until StayFor is called or a duel runs, so a late
    // SendPacket does not open the connection again.
    m_scenes.clear();
    ResetState();
    SetCurState(State::None);
}

// Sending.

void NetworkPVPManager::SendPacket(const OutPacket& oPacket) {
    if (!IsNeeded()) return EndSession();
    // Target, owner and the resend switch are set with each request, so a changed address or
    // session key holds from the next one on.
    m_clientSocket.SetTarget(m_sTargetPVPServerIP, m_nPVPPort, Tuning("c_pvp_socket_connect_wait_time"));
    m_clientSocket.SetOwner({UserData::USN, UserData::CSN, UserData::SessionKey});
    m_clientSocket.SetResending(Tuning("c_realtime_send_lastpacket") > 0);
    // A heartbeat must not go through AddLastPacket: it would replace the request that is kept for
    // sending again and that EndsWait compares replies with.
    if (oPacket.packetType() == CI_PVPHeartBeat)
        m_clientSocket.AddPacket(oPacket);
    else
        m_clientSocket.AddLastPacket(oPacket);
}

void NetworkPVPManager::SetCurState(State state) {
    std::string music;
    if (state == State::Select_Hero || state == State::Leader_Hero) music = "bgm_arena_bridge";
    if (state == State::Ban_Hero) music = "bgm_labyrinth_hero_pick";
    Ref<SSSceneManager> manager = SSSceneManager::Instance();
    bool isPlaying = music.empty() || (manager && music == manager->m_beforeBgmName);
    // Music starts only when the state changes and the manager does not already name that track.
    // From Select_Hero to Leader_Hero, which share one track, it can thus play on.
    if (state != m_CurState && !isPlaying) SSSceneManager::Audio_PlayMusic(music);
    m_CurState = state;
}

// Each frame.

void NetworkPVPManager::OnUpdate() {
    // Comes before the checks of isFirstLogin, which this call sets, so that a new login is served
    // in the same frame.
    if (m_clientSocket.TakeNeedsLogin()) SendPacket_PostPVPLogin();
    int now = ToInt(Clock::LogTime());
    if (isFirstLogin && !IsNeeded()) EndSession();
    if (isFirstLogin) {
        try {
            m_clientSocket.Update();
        } catch (...) {  // what the server has said is unknown: both sides would go on from different places
            EndLostSession();
            throw;
        }
        if (now > m_nLastPVPHeartbitTime) SendPacket_PVPHeartbit();
    }
    // Once the connection is lost this stays off, even after a reconnect, until a login reply
    // turns it on again.
    bCheckReLogin &= m_clientSocket.isConnected();
    if (bCheckReLogin && now > m_nLastPVPCheckReLoginTime) SendPacket_CheckReLogin();
    // Beats are counted while the connection is down, too, so a reconnect must bring an answer
    // before the tenth. That one ends the session in the frame that sends it.
    if (m_nCheckHeartBeatCount >= MAX_LOST_BEATS) EndLostSession();
}

void NetworkPVPManager::SendPacket_PVPHeartbit() {
    ++m_nCheckHeartBeatCount;
    // The comparison in OnUpdate is a strict one on whole seconds: a beat at 100 stores 101, and
    // the next goes out at 102. Ten beats without an answer thus span about 18 seconds.
    m_nLastPVPHeartbitTime = ToInt(Clock::LogTime()) + 1;
    SendPacket(OutPacket(CI_PVPHeartBeat));
}
void NetworkPVPManager::OnPVPHeartBeat(InPacket&) {
    m_nCheckHeartBeatCount = 0;
}

/// The game server says whether the account has been taken over; the question goes to it.
void NetworkPVPManager::SendPacket_CheckReLogin() {
    m_nLastPVPCheckReLoginTime =
        ToInt(Clock::LogTime()) + Tuning("c_realtime_arena_overlap_login_check_time");
    // Left out only while the game server is connected and OpTypedPopup is active. The next time
    // is already set above, so the question then waits for a whole interval.
    if (NetworkManager::IsDisconnected() || !SSSceneManager::IsSceneActive("OpTypedPopup"))
        NetworkManager::SendPacket(OutPacket(CI_PVP_CheckReLogin));
}

void NetworkPVPManager::EndLostSession() {
    EndSession();
    ShowResultPopup(Settings::HasRoom() ? CONNECTION_LOST : DEVICE_FULL, [](SSController&) {
        // A duel that is cut off may leave another time scale behind, which would go on in the
        // home screen.
        Clock::SetTimeScale(1);
        GoHome();
    });
}

// Logging in.

void NetworkPVPManager::SendPacket_PostPVPLogin() {
    // Set before SendPacket, which takes it back through EndSession if the session is not needed.
    isFirstLogin = true;
    const CharacterData& character = *UserData::sCharacterData;
    Ptr<HeroData> hero = UserData::dHeroDatas->GetData(character.DefenderHero);
    OutPacket packet(CI_PostPVPLogin);
    packet.Encode4(UserData::USN);
    packet.Encode4(UserData::CSN);
    // Tells the server where the client stands; the reply carries the state that OnPostPVPLogin
    // goes on with.
    packet.Encode4(static_cast<int>(m_CurState));
    packet.EncodeStr(character.Name);
    packet.Encode4(character.PlayerExp);
    // Without a hero both fields are sent as 0, so that the packet keeps its layout.
    packet.Encode4(hero ? hero->HeroID : 0);
    packet.Encode4(hero ? hero->HeroCostume : 0);
    SendPacket(packet);
}

void NetworkPVPManager::OnPostPVPLogin(InPacket& iPacket) {
    nDisconnectUser = 0;
    UIWaiter::ShowWaiter(false, LiveArena::LOBBY);
    HideAbsence();
    int nResult = iPacket.Decode4();
    SetCurState(static_cast<State>(iPacket.Decode4()));
    // Any result but 0 is a refusal. The data below is then not read, and with both flags off
    // neither heartbeats nor login checks follow.
    if (nResult) {
        SSSceneManager::CloseAllPopUp();
        isFirstLogin = bCheckReLogin = false;
        ShowResultPopup(nResult);
        return GoHome();
    }
    bCheckReLogin = hasGameServer;
    // Read and dropped, because the arena data starts behind it.
    iPacket.Decode4();
    UserData::dMyRealTimePVPData->DecodeData(iPacket);
    UserData::lRealTimeArenaRankingData->DecodeData(iPacket);
    UserData::sMyRealTimeArenaRankingData->DecodeData(iPacket);
    UserData::dMyRealTimePVPData->nUpdateType = iPacket.Decode4();

    // Login starts afresh, so what a former duel left behind is cleared and the lobby is opened
    // unless it is active. States without a branch here need nothing but the data above.
    if (m_CurState == State::Login) {
        ClearLocks();
        m_bCompletePacket = bTurnOver = false;
        sUnit = nullptr;
        SSSceneManager::CheckSceneClose("ZiVuriPopup_RealTimeArena_Result", false);
        if (!SSSceneManager::IsSceneActive("ZiVuriScreen_RealTimeArena_Lobby"))
            GoTo("ZiVuriScreen_RealTimeArena_Lobby");
        SSSceneManager::CloseAllPopUp();
    } else if (m_CurState == State::Found_Match) {
        // A match that was only found is not taken up again; the state falls back to Login.
        SetCurState(State::Login);
        RefreshFriendlyRoom();
    } else if (m_CurState == State::Ingame) {  // what the server may have missed
        ClearLocks();                          // a tap that is made again counts once
        if (m_bCompletePacket) SendPacket_RealTimeActionComplete();
        if (bTurnOver) TurnOver();
        // Sent last, so that of these requests the result is the one AddLastPacket keeps for
        // sending again.
        if (m_result) SendPacket(*m_result);
    }
}
