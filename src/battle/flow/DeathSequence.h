#pragma once
#include "battle/field/PlayerBase.h"

/// Gives a death its time: the body stays a moment and leaves the map; the death that decides the battle is
/// seen in slow motion, the winners cheer, and the battle ends. Stands beside the `PlayerManager`.
class DeathSequence : public Component {
public:
    void OnEnable() override;

private:
    void OnDeath(Ref<PlayerBase> unit, float seconds);
    void OnFinalKill(Ref<PlayerBase> unit);

    static Routine DeadRoutine(Ref<PlayerBase> unit, float seconds);
    static Routine FinalKill(Ref<PlayerBase> unit);
    static void LetWinnersCheer(const PlayerBase& dead);
};
