/*
 * Looks up and updates vote counts, kept in a plain list in which match and hero together are the
 * key.
 */
#include "state/event/EventTournamentData.h"

#include "engine/base/Describe.h"

DESCRIBE(EventTournamentData, nMatchOrder, nHeroID, nVoteCount)
DESCRIBE(EventTournamentDatas, Datas)

int EventTournamentDatas::GetVoteCount(int nMatchOrder, int nHeroID) const {
    for (auto& votes : Datas)
        if (votes->nMatchOrder == nMatchOrder && votes->nHeroID == nHeroID) return votes->nVoteCount;
    return 0;
}

void EventTournamentDatas::SetData(const Ptr<EventTournamentData>& sData) {
    bool isKnown = false;
    for (auto& votes : Datas) {
        if (votes->nMatchOrder != sData->nMatchOrder || votes->nHeroID != sData->nHeroID) continue;
        // The count is replaced, not added to, so setting the same data twice changes nothing.
        votes->nVoteCount = sData->nVoteCount;
        isKnown = true;
    }
    if (!isKnown) Datas.push_back(sData);
}
