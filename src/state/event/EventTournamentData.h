#pragma once
#include <vector>

#include "engine/base/Record.h"

/// The votes for one hero in one match of the tournament.
struct EventTournamentData : Record {
    int nMatchOrder = 0;
    int nHeroID = 0;
    int nVoteCount = 0;
};

struct EventTournamentDatas : Record {
    std::vector<Ptr<EventTournamentData>> Datas;

    int GetVoteCount(int nMatchOrder, int nHeroID) const;
    void SetData(const Ptr<EventTournamentData>& sData);
};
