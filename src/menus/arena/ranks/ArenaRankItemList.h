#pragma once
#include "menus/arena/ranks/SlotArenaRankCard.h"

class CardList;

/// Attacks, a ranking or the grades, from the player's state as its type says: the kit's
/// `ArenaRankItemList`. It hears of no reply: its screen builds it anew.
class ArenaRankItemList : public Component {
public:
    using eArenaRankList = ::eArenaRankList;

    void MakeItemList();  // and scrolls to the player's own row

    eArenaRankList itemListType = eArenaRankList::ArenaRank_Result;
    std::vector<SlotArenaRankCard::SlotShowData> listShowData;
    int myArenaPoint = 0, myArenaPointRank = 0;  // of the own row of a ranking; else 0

protected:
    Ref<CardList> tabScroll;

private:
    void Gather();
    void GatherAttacks(std::vector<Ptr<ArenaResultData>> attacks);
    void GatherRanking(const RankingDatas& ranking);
};
