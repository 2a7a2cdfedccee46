#pragma once
#include "battle/field/PlayerBase.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"

/// Records what the player's units do in an arena fight, or gives them the orders of such a record. With the
/// seed that is all: the enemies play as they did. On the object of the `GameManager`, in the arena only.
class ReplayManager : public Component {
public:
    static Ref<ReplayManager> GetInstance();

    void InitRecord(int nRandomSeed);  // of the fight against the chosen opponent
    void InitReplay();                 // of the chosen record

    Ptr<ReplayData> m_sReplayData = New<ReplayData>();
    Ptr<ReplayInGameData> m_sReplayInGameData = New<ReplayInGameData>();

private:
    using Kind = ReplayActionData::eActionType;

    /// Empty for what a replay leaves to the battle.
    Ptr<ReplayActionData> AddActionData(const Ref<PlayerBase>& unit, Kind kind);
    void AddActionData_Pass(Ref<PlayerBase> unit) { AddActionData(unit, Kind::Pass); }
    void AddActionData_Move(Ref<PlayerBase> unit);
    void AddActionData_Skill(Ref<PlayerBase> unit, int nSkillSlot, Ref<Hex> target);
    void AddActionData_Escape() { AddActionData({}, Kind::Escape); }

    Routine Run();
    void SetTurnOverLock(bool isOn) { ReplayTurnOverLock = isOn; }
    void OnBattleOver() { StopAllRoutines(); }
    void ShowEscape();
    void SetReplayDataError();

    bool ReplayTurnOverLock = true;  // from the end of a turn until the next one is open
};
