#pragma once
#include "net/pvp/RealTimeBattle.h"

class InPacket;

/// Carries out what the server of the real-time arena sends, up to the result. On the object of the
/// `GameManager`, in that mode only.
class LiveBattle : public RealTimeBattle {
public:
    void OnCreate() override;

    void StartGame() override;
    void EndGameByEscape() override;
    int GetRemainTurn() const override;
    int CurrentHeroID() const override;
    bool IsOwnUnit(const Ref<Component>& unit) const override;
    void ShowDisconnectionTime(float seconds) override;

    void TouchHex(const MapPoint& point) override;
    void ApplyAbility(int slot) override;
    void PassTurn() override;
    void RealTimeTurnOver(bool bAttackerDead) override;

private:
    bool AwaitsAction() const override;
};
