#pragma once
#include "menus/shared/CardList.h"

/// A ranking, and below it the player's own row, which does not scroll: the kit's `RankingList`, with the
/// template of a row inside. The own row is one more copy of that, named "OwnRank".
///
///     m_Ranking->Show<ArenaRankCell>(ranks, &ArenaRankCell::SetRank);
///     m_Ranking->ShowOwn<ArenaRankCell>(mine, &ArenaRankCell::SetRank);
class RankingList : public CardList {
public:
    template <class Cell, class Item, class F>
    void ShowOwn(const Item& item, F fill) {
        ShowOwnRow(Cells::FromItems<Cell>(std::vector{item}, fill));
    }
    /// The player has no rank, and the foot says so.
    void ShowUnranked();

protected:
    Ref<Object> m_own;       // holds the own row
    Ref<Object> m_unranked;  // in its place

private:
    void ShowOwnRow(const Cells::Fill& fill);
};
