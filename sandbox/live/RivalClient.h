#pragma once
#include "engine/objects/Component.h"

class NetworkPVPManager;
struct GMEventDatas;
struct OtherPlayer;

/// The opponent whom a player meets under `./run`: a whole client without a window, in the servers' process.
/// It comes over a connection of its own, drafts on the real screens, runs the real battle, and taps what
/// the battle's automatic play advises. It takes the place of that process's player, so there is one at most,
/// and its frames run between the polls of the servers, never inside them.
class RivalClient : public Component {
public:
    /// Needs a scene manager, and the arena's server on that port of this machine.
    static Ref<RivalClient> Make(int port);

    /// Looks for a ranked duel as that player, or joins the room with that number.
    void Challenge(const OtherPlayer& who, const Ptr<GMEventDatas>& events, int friendlyKey);
    bool IsBusy() const { return m_duel && m_duel->IsRunning(); }  // else it needs no frames

private:
    Routine Duel(int friendlyKey);
    void MakeChoice();
    void GiveOrder();
    bool IsInRoom() const;

    Ref<NetworkPVPManager> m_session;
    Ptr<RunningRoutine> m_duel;
    int m_turn = 0, m_ordersInTurn = 0;
};
