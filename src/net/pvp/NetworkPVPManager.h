#pragma once
#include <optional>
#include <vector>

#include "engine/objects/Component.h"
#include "net/pvp/BlockingPVPSocket.h"
#include "net/pvp/RealTimeState.h"
#include "net/sockets/AuthenInfo.h"
#include "state/arena/RealTimePVPActionData.h"

class SSController;
struct HeroData;
struct RealTimePVPDeckData;

/// The player's session with the server of the real-time arena: it logs in, beats its heart, finds an
/// opponent, leads through the choice of heroes, and exchanges the actions of the battle. The login screen
/// makes it; it stays as long as the client runs.
class NetworkPVPManager : public Component, public AuthenInfo {
public:
    static Ref<NetworkPVPManager> GetInstance();  // empty before the login

    void SetAddressInfo(const std::string& ip, int port);
    /// At once, where a request would leave it to the worker. `handler` hears when the server has greeted.
    bool Connect(const std::string& ip, int port, std::function<void()> handler);
    /// The session lasts as long as a duel runs or one of the scenes is open that have said this. Then the
    /// search, the room and the connection end.
    void StayFor(SSController& scene);
    void SendPacket(const OutPacket& oPacket);  // queues a request; none once the session has ended
    void AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler);
    void Disconnect();
    bool CONNECTED() const { return m_clientSocket.HasKeys(); }

    _tagRealTimeStateType CurState() const { return m_CurState; }
    void SetCurState(_tagRealTimeStateType state);  // with its music
    bool isFirstLogin = false;                      // listens to the server, and beats
    bool bCheckReLogin = false;                     // asks whether somebody else has logged in
    bool hasGameServer = true;                      // that it could ask

    // Logging in, and the way to an opponent.
    void SendPacket_PostPVPLogin();
    void SendPacket_StartPVPMatching(bool rankMatch, int nFriendlyKey);
    void SendPacket_CancelPVPMatching();
    void SendPacket_ReadyPVPGame();
    void SendPacket_RejectPVPMatching();
    void SendPacket_GetHallOfHonor();
    void RefreshFriendlyRoom();                               // its popup, if that is open
    bool bSendRankMatch = false, bSendFriendlyMatch = false;  // what it looks for

    // Choosing heroes.
    void SendPacket_SelectPVPHeroReady();
    void SendPacket_SelectPVPHero(
        const std::vector<Ptr<HeroData>>& lSelectHeroList);  // of this step; may be empty
    void SendPacket_SelectPVPHero(RealTimePVPDeckData& deckData);

    // The battle. An action counts when the server sends it back; until then the player's touches are
    // ignored.
    bool PlayOn() const;
    std::string LocksText() const;  // why not, for the log
    void ResetState();
    void SendPacket_EnterPVPGameComplete();
    void SendPacket_RealTimeAction(RealTimePVPActionData& action);
    void SendPacket_RealTimeActionComplete();
    void SendResult(const OutPacket& result);  // and again after a lost connection, until the reply has come
    bool TakeResult();                         // for that reply: false when it comes again
    void TurnOver();                           // the turn has gone to `sUnit`
    void SetMoveLock(bool isOn);
    void SetTurnOverLock(bool isOn);
    void SetSelectSkillLock(bool isOn);
    bool bTurnOver = false;
    Ref<Component> sUnit;
    PVPMatchData m_PVPMatchData;

    int nDisconnectUser = 0;         // USN of who has dropped out; 0: nobody
    float m_nDisconnectionTime = 0;  // seconds that this one has to come back, outside of a battle
    /// In each frame while somebody is away: counts those seconds down, and covers the screen with them.
    void ShowAbsence(float& secondsLeft) const;
    static void HideAbsence();
    static void EndWaits();  // whatever the busy sign is shown for in the arena

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Listen(PacketProtocol::EINTERCLIENT id, void (NetworkPVPManager::*handler)(InPacket&));
    void ListenToMatching();
    void ListenToBattle();
    bool IsNeeded() const;
    void EndSession();
    void SendPacket_PVPHeartbit();
    void SendPacket_CheckReLogin();
    void EndLostSession();

    void OnPostPVPLogin(InPacket& iPacket);
    void OnPVPHeartBeat(InPacket& iPacket);

    void OnStartPVPMatching(InPacket& iPacket);
    void OnCancelPVPMatching(InPacket& iPacket);
    void OnClosePVPRoom(InPacket& iPacket);
    void OnFoundPVPMatching(InPacket& iPacket);
    void OnRejectPVPMatching(InPacket& iPacket);
    void OnReadyPVPGame(InPacket& iPacket);
    void OnSelectPVPHeroReady(InPacket& iPacket);
    void OnSelectPVPHero(InPacket& iPacket);
    void OnPVPHallOfHonor(InPacket& iPacket);

    bool IsWaitingInBattle() const;  // until the other side has loaded it, too
    Routine ShowThatOtherLoads();
    void OnEnterPVPGame(InPacket& iPacket);
    void OnEnterPVPGameComplete(InPacket& iPacket);
    void OnPVPAction(InPacket& iPacket);
    void OnPVPActionComplete(InPacket& iPacket);
    void OnOtherUserDisconnectSocket(InPacket& iPacket);
    void OnOtherUserReconnectSocket(InPacket& iPacket);
    void OnPVPEscape(InPacket& iPacket);
    void WinByEscape();
    void ClearLocks();

    BlockingPVPSocket m_clientSocket;
    std::string m_sTargetPVPServerIP;
    int m_nPVPPort = 0;
    _tagRealTimeStateType m_CurState = _tagRealTimeStateType::None;
    std::vector<Ref<SSController>> m_scenes;  // that it lasts for

    // Seconds on the log clock, which nobody sets back, after which the next one is due.
    int m_nLastPVPHeartbitTime = 0, m_nLastPVPCheckReLoginTime = 0;
    int m_nCheckHeartBeatCount = 0;  // heartbeats without an answer

    std::optional<OutPacket> m_result;
    bool m_hasResult = false;
    bool m_hasOtherLeft = false;  // before the battle was there
    bool m_bMoveLock = false, m_bTurnOverLock = false, m_bSelectSkillLock = false;
    bool m_bSendAction = false;      // an own action is under way
    bool m_bCompletePacket = false;  // the server has not heard yet that the last action was carried out
};
