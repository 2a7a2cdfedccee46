/*
 * Shows one grade of the arena as a card with a cell for each of its steps, and marks the step
 * that is the player's. Groups lists the grades from the reward table; a caller makes one card for
 * each id and passes it to SetCard with the key to mark. SetCard reads the steps of that id and
 * hands each to a SlotArenaRankGroupItemCard, then keeps whether any matched for IsMarked.
 */
#include "menus/arena/ranks/SlotArenaRankGroupCard.h"

#include <set>

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/arena/parts/ArenaBadge.h"
#include "menus/shared/Cells.h"

using namespace UtilFunction;

COMPONENT(SlotArenaRankGroupItemCard, Component) FIELDS(m_rankPoint, m_rankGradeRoman, m_curRank);

/// The steps of the masters all take the same points; their places set them apart.
void SlotArenaRankGroupItemCard::SetCard(const ArenaGrade& step, bool isMarked) {
    constexpr int TOP = 21344;
    const auto& row = step->excelData;
    // A limit of 1000 tenths of a percent is everyone, so it sets nothing apart and such a master
    // step shows its points instead. A limit of 50 is shown as 5 percent, while a step asking for
    // 2400 points reads "2,400+".
    bool asksForPlace = IsMasterGrade(step) && row.rank_require_master_prob_max < 1000;
    SetUI_Text(m_rankPoint, asksForPlace
                                ? ResManagerMessage::GetMsg(
                                      TOP, {static_cast<float>(row.rank_require_master_prob_max) / 10})
                                : Format("{0:#,0}+", row.rank_require_pt_min));
    // A step without a numeral image of its own falls back to the small image of its rank.
    SetUI_ImageEnabled(
        m_rankGradeRoman,
        ResManager::GetResSprite(row.rank_image_roman.empty() ? row.rank_image_small : row.rank_image_roman));
    SetUI_ActiveSelf(m_curRank, isMarked);
}

COMPONENT(SlotArenaRankGroupCard, Component)
FIELDS(m_badge, m_rewardPoint, m_rankItemLayoutRoot, m_mark, m_rankItemCard)
NEEDS(m_badge, m_rankItemLayoutRoot, m_rankItemCard);

std::vector<int> SlotArenaRankGroupCard::Groups() {
    // The set both sorts and drops repeats, as several steps share one id: ids 2, 1, 2 come out as
    // 1, 2.
    std::set<int> groups;
    for (auto& grade : DataStage_Arena_Rank_Reward::Instance()->GetResEnumerator())
        groups.insert(grade.excelData.rank_origin_id);
    return {groups.begin(), groups.end()};
}

// The id must have at least one step, since the first is read without a test; ids from Groups have
// one. The badge and the reward count of the whole grade are taken from that first step.
void SlotArenaRankGroupCard::SetCard(int rank_origin_id, int markedGrade) {
    auto steps = DataStage_Arena_Rank_Reward::Instance()->GetMultiKeyEnumerator(rank_origin_id);
    auto isMarked = [markedGrade](const ArenaGrade& step) {
        return step->excelData.rank_index == markedGrade;
    };
    m_isMarked = std::ranges::any_of(steps, isMarked);
    SetUI_ActiveSelf(m_mark, m_isMarked);
    m_badge->ShowGroup(steps.at(0));
    SetUI_TextNumberMark(m_rewardPoint, steps.front()->excelData.win_honor_count);
    ShowCells(m_rankItemLayoutRoot, m_rankItemCard, steps,
              [&](SlotArenaRankGroupItemCard& card, const ArenaGrade& step) {
                  card.SetCard(step, isMarked(step));
              });
}
