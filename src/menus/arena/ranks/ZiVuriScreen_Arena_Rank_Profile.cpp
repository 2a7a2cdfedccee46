/*
 * Fills the three record cards from ArenaData and below them a scrolling ladder with a card for
 * each grade. Draw copies the figures into each card, has the list show all grades with the
 * player's step marked, and last scrolls to the player's grade. It repeats all this whenever the
 * page is due.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/arena/ranks/SlotArenaProfileCard.h"
#include "menus/arena/ranks/SlotArenaRankGroupCard.h"
#include "menus/arena/ranks/ZiVuriScreen_Arena_Rank_Tab.h"
#include "menus/shared/CardList.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"

/// The player's three records over the ladder of all grades: a page of the rankings, and all there is to the
/// popup of the profile.
class ZiVuriScreen_Arena_Rank_Profile : public ZiVuriScreen_Arena_Rank_Tab {
protected:
    void Draw() override;

    // Indexed by ProfileType, so the cards must be bound as best, previous, current, and all three
    // must be there: a missing one makes at() throw.
    std::vector<Ref<SlotArenaProfileCard>> listItemRewardCard;
    Ref<CardList> m_scrollRect;
};

COMPONENT(ZiVuriScreen_Arena_Rank_Profile, ZiVuriScreen_Arena_Rank_Tab)
FIELDS(listItemRewardCard, m_scrollRect) NEEDS(m_scrollRect);

void ZiVuriScreen_Arena_Rank_Profile::Draw() {
    using enum SlotArenaProfileCard::ProfileType;
    const ArenaData& own = *UserData::sArenaData;
    // The values fill ArenaShowData by position: points, place and master ratio, then attacks won
    // and lost, then defences won and lost. A change in the order of its fields has to be followed
    // in all three calls.
    listItemRewardCard.at(BEST)->SetCardData({BEST, own.nBestArenaPoint, own.nBestArenaRanking,
                                              own.nBestMasterGradeRatio, own.nBestAttackSuccessCount,
                                              own.nBestAttackFailCount, own.nBestDefenseSuccessCount,
                                              own.nBestDefenseFailCount});
    listItemRewardCard.at(PREVIOUS)->SetCardData({PREVIOUS, own.nPrevArenaPoint, own.nPrevArenaRanking,
                                                  own.nPrevMasterGradeRatio, own.nPrevAttackSuccessCount,
                                                  own.nPrevAttackFailCount, own.nPrevDefenseSuccessCount,
                                                  own.nPrevDefenseFailCount});
    listItemRewardCard.at(CURRENT)->SetCardData(
        {CURRENT, own.nArenaPoint, own.nRanking, own.nMasterGradeRatio, own.nAttackSuccessCount,
         own.nAttackFailCount, own.nDefenseSuccessCount, own.nDefenseFailCount});

    std::vector<int> groups = SlotArenaRankGroupCard::Groups();
    m_scrollRect->Show<SlotArenaRankGroupCard>(
        groups, [grade = own._nArenaRankIndex](SlotArenaRankGroupCard& card, int group) {
            card.SetCard(group, grade);
        });
    // Scrolls by position in the ladder, not by id: with groups 1, 2, 4 an id of 4 gives 2. It
    // comes after Show, so the cards it refers to are already set. A player without a grade causes
    // no scrolling.
    if (auto grade = own._findArenaRankReward)
        m_scrollRect->ScrollTo(
            static_cast<int>(std::ranges::find(groups, grade->excelData.rank_origin_id) - groups.begin()));
}
