/*
 * Builds the rows of an arena list from the player's state and scrolls to his own. MakeItemList
 * empties listShowData, lets Gather refill it by itemListType, shows the cards and then looks for
 * the own row. Gather also picks the kind of cell, so it has to run before the list is shown. Each
 * entry carries just one of an attack, a ranked player or a grade, and the search tells them apart
 * by which one is set.
 */
#include "menus/arena/ranks/ArenaRankItemList.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "menus/arena/ArenaRules.h"
#include "menus/shared/CardList.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/social/RankingStore.h"

ENUM_NAMES(eArenaRankList, ArenaRank_Result, ArenaRank_MyOrder, ArenaRank_World, ArenaRank_Reward,
           ArenaRank_Defense, TowerRank_World, ArenaRank_Revenge);

COMPONENT(ArenaRankItemList, Component) FIELDS(itemListType, tabScroll) NEEDS(tabScroll);

// Collects the pointers in a list of their own, so sorting them leaves the log's order alone.
static std::vector<Ptr<ArenaResultData>> AllAttacksOf(const ArenaResultDatas& log) {
    std::vector<Ptr<ArenaResultData>> attacks;
    for (auto& [serial, attack] : log.Datas) attacks.push_back(attack);
    return attacks;
}

void ArenaRankItemList::Gather() {
    using enum eArenaRankList;
    switch (itemListType) {
        case ArenaRank_Result:
            return GatherAttacks(AllAttacksOf(*UserData::sArenaResultDatas));
        case ArenaRank_Defense:
            return GatherAttacks(AllAttacksOf(*UserData::sArenaResultNoticeDatas));
        case ArenaRank_Revenge:
            return GatherAttacks(ArenaRules::RevengeTargets());
        case ArenaRank_MyOrder:
            return GatherRanking(*UserData::lMyRankingData);
        case ArenaRank_World:
            return GatherRanking(*UserData::lWorldRankingData);
        case TowerRank_World:
            return GatherRanking(*UserData::lTowerHardRankingData);
        case ArenaRank_Reward:
            tabScroll->UseCell("Grade");
            for (auto& grade : DataStage_Arena_Rank_Reward::Instance()->GetResEnumerator())
                listShowData.push_back({.grade = &grade});
            // Sorts the whole list, which holds nothing but grades here. The highest rank_index
            // comes first: 1, 2, 3 become 3, 2, 1.
            std::ranges::sort(listShowData, std::greater(),
                              [](auto& entry) { return entry.grade->excelData.rank_index; });
    }
}

void ArenaRankItemList::GatherAttacks(std::vector<Ptr<ArenaResultData>> attacks) {
    tabScroll->UseCell("Attack");
    // The latest battle comes first, and attacks of the same time keep the order they came in.
    std::ranges::stable_sort(attacks, std::greater(), [](auto& attack) { return attack->tBattleTime; });
    for (auto& attack : attacks) listShowData.push_back({.arenaResultData = attack});
}

void ArenaRankItemList::GatherRanking(const RankingDatas& ranking) {
    tabScroll->UseCell("Place");
    for (auto& player : ranking.Datas) listShowData.push_back({.arenaRankingData = player});
}

void ArenaRankItemList::MakeItemList() {
    // The Gather methods only append, so without this the old rows would stay.
    listShowData.clear();
    Gather();
    tabScroll->Show<SlotArenaRankCard>(listShowData,
                                       [this](SlotArenaRankCard& card, const auto& entry, int index) {
                                           card.GetObject().SetName(Cells::Name("ItemCard", index));
                                           card.SetCardData(entry, itemListType);
                                       });

    // Grades match by rank index and ranked players by CSN. Attacks match neither, so such a list
    // does not scroll.
    auto own = std::ranges::find_if(listShowData, [](auto& entry) {
        if (entry.grade) return entry.grade->excelData.rank_index == UserData::sArenaData->_nArenaRankIndex;
        return entry.arenaRankingData && entry.arenaRankingData->nCSN == UserData::sCharacterData->CSN;
    });
    // Stays null for a grade or when no row is the player's, which sets both numbers below to 0
    // instead of keeping old ones.
    Ptr<RankingData> place = own != listShowData.end() ? own->arenaRankingData : nullptr;
    myArenaPoint = place ? place->nScore : 0;
    myArenaPointRank = place ? place->nRanking : 0;
    if (own != listShowData.end()) tabScroll->ScrollTo(static_cast<int>(own - listShowData.begin()));
}
