#pragma once
#include "data/stage/AreaModeType.h"
#include "engine/objects/Component.h"
#include "state/stage/GameResult.h"

/// How a mode that is no ordinary stage reports its end: mostly by a request of its own. Its file defines
/// one, and registers the reply's handler as every request does:
///
///     static const ModeEnd s_arena(AreaModeType::PVPDungeon, SendArenaResult);
class ModeEnd {
public:
    ModeEnd(AreaModeType mode, void (*report)(bool isEscape));
    static void Run(AreaModeType mode, bool isEscape);  // the mode's own, or else that of stages
};

/// Decides whether a round is over, and whether the next one follows or the result. On the object of the
/// `GameManager`.
class BattleEnd : public Component {
public:
    void OnEnable() override;

    static void CheckEndGame();
    /// Once a round is over it does nothing, except while the next one is being arranged.
    static void EndGame(_tagGAME_RESULT_TYPE eResult, bool isEscape);
    /// From its first round until its result is known: who left now would lose it.
    static bool IsOutcomeOpen();
    static void CloseOutcome();  // the server has told the result

private:
    void OnCheck();
    void OnSurrender();
    Routine CheckAfterAttack();

    bool m_isDecided = false;
};
