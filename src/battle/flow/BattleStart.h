#pragma once
#include "engine/objects/Component.h"

/// Takes each round to its first turn: the next map and its monsters, the banner, the arrangement. On the
/// object of the `GameManager`.
class BattleStart : public Component {
public:
    static Ref<BattleStart> GetInstance();
    void OnEnable() override;

    void CallStartGame();      // the battle is loaded, and its story told
    void FinishArrangement();  // the player has placed his team
    /// The first turn. In the real-time arena the first call only tells the server, whose answer calls again.
    void StartGame();
    /// After a round was won and the next one counted.
    void StartNextRound() { m_announcement = StartRoutine(SecondRoundCreateHero()); }
    bool IsAnnouncing() const { return m_announcement && m_announcement->IsRunning(); }
    void Cancel();  // the player has left

private:
    Routine ShowGameStartUI();
    Routine ShowArrangementStartUI();
    Routine ShowArrangementEndUI();
    Routine ShowBanner(bool isAfterArrangement, bool withGuildReward);
    Routine SecondRoundCreateHero();
    void SecondRunStart();
    void RestoreGameSpeed();

    Ptr<RunningRoutine> m_announcement;
};
