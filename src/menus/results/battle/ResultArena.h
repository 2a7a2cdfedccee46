#pragma once
#include "engine/objects/Component.h"
#include "menus/results/battle/BattleOutcome.h"

/// The way from the result of an arena fight to its lobby: the points, the report, and what a first victory
/// has given.
class ResultArena : public Component {
public:
    /// True after a fight against the player's own defence, of which only the report is shown.
    bool ArenaDefenseTestResultUI(const Ptr<BattleOutcome>& outcome);
    void ShowPoints(const Ptr<BattleOutcome>& outcome);

    void OnCreate() override;

protected:
    Ref<Object> PVPModeBlackBGPanel;

private:
    void ShowReport();
    Routine OnButtonArena(float fWaitTime);
    bool ShowFirstRewards();
    bool OfferItem();
    void OnItemUsed();

    Ptr<BattleOutcome> m_outcome;
    Ptr<InventoryData> m_RewardUseItem_InventoryData;  // a reward that may be opened at once
    bool isUseItem_ButtonArena = false;
};
