/*
 * Switches the foot of a ranking between the player's own row and the note that there is no rank,
 * each hiding the other.
 */
#include "menus/shared/ranking/RankingList.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(RankingList, CardList) FIELDS(m_own, m_unranked) NEEDS(m_own, m_unranked);

void RankingList::ShowOwnRow(const Cells::Fill& fill) {
    m_unranked->SetActive(false);
    Cells::Show(m_own, &Template(), 1, fill);
    m_own->Child(m_own->ChildCount() - 1)->SetName("OwnRank");
}

void RankingList::ShowUnranked() {
    Cells::Clear(m_own);
    m_unranked->SetActive(true);
}
