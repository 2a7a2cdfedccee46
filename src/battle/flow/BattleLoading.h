#pragma once
#include "engine/objects/Component.h"

/// Takes a battle from its first frame to its opening story: waits for the map, reads the stage, has the
/// teams made. `BattleStart` goes on from there. On the object of the `GameManager`.
class BattleLoading : public Component {
public:
    static constexpr int LABYRINTH_FLOOR_MAP = 1400000;  // a stage that is only looked at

    static Ref<BattleLoading> GetInstance();
    void OnStart() override;

    /// Only the first call counts: a raid boss's entrance may be skipped before its time is over.
    void EndIntroCutscene();

private:
    Routine Init_LoadResource();

    bool m_bCallEndRaidBossIntro = false;
};
