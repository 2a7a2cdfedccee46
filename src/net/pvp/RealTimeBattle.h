#pragma once
#include <deque>

#include "engine/objects/Component.h"
#include "state/arena/RealTimePVPActionData.h"

/// What the session of the real-time arena asks of the battle. The battle's scene carries one; it is a later
/// room, so it fills this in.
class RealTimeBattle : public Component {
public:
    static Ref<RealTimeBattle> Current();  // empty outside of such a battle
    void OnCreate() override;
    void OnUpdate() override;

    /// Carries out an action that the server has sent: in order, and only when a unit waits for one. The
    /// other client may be a walk or a blow ahead, and both must do the same.
    void Take(const RealTimePVPActionData& action);

    virtual void StartGame() = 0;        // when both sides have loaded
    virtual void EndGameByEscape() = 0;  // the player has won, for the other one has left

    virtual int GetRemainTurn() const = 0;
    virtual int CurrentHeroID() const = 0;  // of the unit whose turn it is; 0 when there is none
    virtual bool IsOwnUnit(const Ref<Component>& unit) const = 0;
    virtual void ShowDisconnectionTime(float seconds) = 0;  // that the other side has to come back

    // Actions that the server sends. Each calls `SendPacket_RealTimeActionComplete` once it is carried out.
    virtual void TouchHex(const MapPoint& point) = 0;
    virtual void ApplyAbility(int slot) = 0;
    virtual void PassTurn() = 0;
    virtual void RealTimeTurnOver(bool bAttackerDead) = 0;

private:
    virtual bool AwaitsAction() const { return true; }
    void CarryOut(const RealTimePVPActionData& action);

    std::deque<RealTimePVPActionData> m_actions;
};
