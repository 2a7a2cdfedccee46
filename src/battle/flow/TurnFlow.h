#pragma once
#include "battle/field/PlayerBase.h"

/// Carries the battle from turn to turn: what happens to a unit before it may act, and after it has. On the
/// object of the `PlayerManager`.
///
/// Between its rules it waits, and how long depends on frames, speed and camera. So it runs no rule while a
/// dead unit is still leaving: else the outcome would depend on them, too.
class TurnFlow : public Component {
public:
    static Ref<TurnFlow> GetInstance();

    void StartGame();  // the first turn
    /// Ends the turn and begins the next. With `bAttackerDead` nobody's turn is wound up: the unit has died,
    /// or a round begins.
    void TurnOver(bool bAttackerDead);
    void RealTimeTurnOver(bool bAttackerDead);  // when the arena's server says so
    void DelayTurnOver(float nDelay, bool bAttackerDead);

    /// What a turn leaves for the next one.
    struct Pause {
        float seconds = 0;  // for the texts of its end
        bool isLightFading = false;
    };
    /// Begins the turn of the unit that was chosen. For who has played a change of phase before it.
    void BeginTurn(Pause pause) { StartRoutine(TurnOverProcess(pause, false)); }

    /// Ends at once when nobody is dying.
    static Routine DeathsComplete();

private:
    Routine TurnOverProcess(Pause pause, bool bStartGame);
    Routine DrawAttention(Ref<PlayerBase> unit, Pause pause, bool bStartGame);
    Routine SufferDamageOverTime(Ref<PlayerBase> unit);
    void OpenTurn(PlayerBase& unit, bool bStartGame);
    void HelpOutOfReach(Ref<PlayerBase> unit);
    void TeachLesson(PlayerBase& unit, int lesson);
    Routine AfterTutorialDrawMoveHex(Ref<PlayerBase> unit);
    Routine EndTurn(float delay, bool bAttackerDead, bool isFromServer);
    void CalculateTurnAndChangeTurn(Ref<PlayerBase> changing, Pause pause);
};
