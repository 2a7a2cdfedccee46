#pragma once
#include "battle/field/PlayerBase.h"
#include "battle/hud/HudPart.h"

class CanvasGroup;
class SlotHeroTurn;

/// For each portrait of the bar, its place in the new order; `LEAVES` when it has none. The first has had its
/// turn and always leaves; a unit's other portraits take its turns in their order. The dead are empty.
struct TurnMoves {
    static constexpr int LEAVES = -1;
    static std::vector<int> Between(const Units& shown, const Units& coming);
};

/// The bar of those who have the next five turns, the acting unit first.
class HeroTurnManager : public HudPart<HeroTurnManager> {
public:
    static constexpr int TURNS = 5;

    static bool IsUsed();  // in this battle

    void OnEnable() override;

    void UpdateHeroTurnUI();
    void ClearHeroTurnUI();
    void SetActiveTurnUI(bool isActive);

protected:
    Ref<CanvasGroup> m_panel;
    std::vector<Ref<Object>> m_heroPosList;  // a marker for each turn
    Ref<SlotHeroTurn> m_template;

private:
    Routine Reposition();
    std::vector<int> Moves(const Units& coming) const;
    void PlayReposition();

    std::vector<Ref<SlotHeroTurn>> m_slotHeroTurnList;  // by turn
};
