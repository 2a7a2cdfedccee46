#pragma once
#include "engine/objects/Component.h"

/// The turns of a battle, counted against its limit. The turn flow counts; `TurnDisplay` shows them.
class TurnManager : public Component {
public:
    static Ref<TurnManager> GetInstance();  // empty outside of a battle
    void OnCreate() override;

    int m_nRemainTurn = 30;
    int m_nUsedRoundTurn = 0;  // those of this round that counted against the limit
    int m_nGlobalTurn = 0;     // all, of both teams

    // The real-time arena, in seconds.
    float m_nCurAutoChangeTurnTime = 0;  // until the server ends the turn
    float m_nDisconnectionTime = 0;      // that a player has to come back

    int GetRemainTurn() const { return m_nRemainTurn; }
    void SetRemainTurn(int nRemainTurn);
};
