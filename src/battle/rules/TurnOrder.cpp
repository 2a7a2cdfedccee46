/*
 * Real turns and forecasts share one routine, Choose, which works on whichever gauge its member
 * pointer names. The real turn fills m_nTurnValue, while a forecast fills the copy in
 * m_nPreTurnValue, so looking ahead leaves the battle's gauges alone. Choosing a unit does not
 * empty its real gauge; SpendGauge does that later, whereas the forecast clears its copy at once.
 */
#include "battle/rules/TurnOrder.h"

#include "battle/field/FlowCues.h"
#include "battle/field/HudCues.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/Rolls.h"
#include "engine/base/Numbers.h"
#include "net/Tuning.h"

namespace TurnOrder {

using Gauge = float PlayerBase::*;

/// The place of the living unit with the fullest gauge; -1 when there is none.
static int Fullest(const Units& units, Gauge gauge) {
    int best = -1;
    // The strict comparison keeps the earlier unit when two gauges are equal.
    for (size_t i = 0; i < units.size(); i++)
        if (!units[i]->bDead && (best < 0 || *units[i].*gauge > *units[size_t(best)].*gauge)) best = int(i);
    return best;
}

/// False when it has raised no living unit's gauge: then no later tick will.
static bool Tick(const Units& units, Gauge gauge) {
    bool raised = false;
    for (const Ref<PlayerBase>& unit : units) {
        float before = *unit.*gauge;
        *unit.*gauge += unit->GaugeTick();
        // The values are compared because a gain of 0, or one too small to change the float, must
        // count as no progress; otherwise the loop in Choose could run forever.
        raised |= !unit->bDead && *unit.*gauge > before;
    }
    return raised;
}

// The first test also guards the indexing below: ticks kill nobody, so Fullest keeps finding a
// unit.
static int Choose(const Units& units, Gauge gauge) {
    if (Fullest(units, gauge) < 0) return -1;
    if (Tuning("c_spd_gauge_type") == 0) Tick(units, gauge);  // even a full gauge can be overtaken
    // When no tick helps any more, the fullest unit acts even with a gauge that is not full.
    while (*units[size_t(Fullest(units, gauge))].*gauge < PlayerBase::FULL_GAUGE && Tick(units, gauge)) {
    }
    return Fullest(units, gauge);
}

int UpdateCurrentTurnIndex() {
    PlayerManager& all = *PlayerManager::GetInstance();
    const Units& units = all.UnitsAndTowers();
    all.m_nCurTurnIndex = Choose(units, &PlayerBase::m_nTurnValue);
    // When nobody lives the index is -1, but the former current player stays.
    if (all.m_nCurTurnIndex >= 0) all.m_sCurrentPlayer = units[size_t(all.m_nCurTurnIndex)];

    if (all.m_sCurrentPlayer && !all.m_sCurrentPlayer->IsArenaTower()) g_Hud->TurnOrderChanged();
    g_Hud->UpdateScoreUI();
    all.m_nCurrentRandomSeedIndex = Rolls::NextSeed(all.m_nCurrentRandomSeedIndex);
    g_Flow->TurnDecided();
    return all.m_nCurTurnIndex;
}

void SpendGauge(PlayerBase& unit) {
    // With 130 now and 110 noted, 20 stays. Both are made whole numbers first, and the result
    // never falls below 0.
    unit.m_nTurnValue =
        static_cast<float>(std::max(0, ToInt(unit.m_nTurnValue) - ToInt(unit.m_nInitTurnValue)));
    // Cleared so that a second call does not charge the same turn again.
    unit.m_nInitTurnValue = 0;
}

static Units Preview(int turns, bool untilAllHaveOne) {
    const Units& units = PlayerManager::GetAllUnit();
    for (const Ref<PlayerBase>& unit : units) {
        unit->m_nPreTurnValue = unit->m_nTurnValue;
        unit->m_lTurnOrders.clear();
    }
    Units queue;
    // A dead unit gets no entry, so while one is in the list only `turns` ends this loop.
    for (int turn = 1; turn <= turns && !(untilAllHaveOne && checkAllAddTurnOrder()); turn++) {
        int place = Choose(units, &PlayerBase::m_nPreTurnValue);
        if (place < 0) break;
        queue.push_back(units[size_t(place)]);
        queue.back()->m_lTurnOrders.push_back(turn);
        queue.back()->m_nPreTurnValue = 0;
    }
    return queue;
}

Units GetPlayerTurnQueue(int nPreTurnCount) {
    return Preview(nPreTurnCount, false);
}

void UpdatePreCurrentTurn(int nPreTurnCount) {
    Preview(nPreTurnCount, true);
}

bool checkAllAddTurnOrder() {
    return std::ranges::none_of(PlayerManager::GetAllUnit(),
                                [](auto& unit) { return unit->m_lTurnOrders.empty(); });
}

}  // namespace TurnOrder
