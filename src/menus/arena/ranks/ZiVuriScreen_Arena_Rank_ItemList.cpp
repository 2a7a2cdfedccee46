/*
 * Draws a page that consists of a list and of optional parts around it: a report on defences, the
 * player's grade and the best of the last season. Draw has the ArenaRankItemList make its items
 * first, then works out the rest from that list and from UserData. The key of the grade shown is
 * left in MyArenaRankGradeIndex, where the screen's help button picks it up.
 */
#include <cmath>

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/UserPrefs.h"
#include "menus/arena/ArenaMemory.h"
#include "menus/arena/parts/ArenaBadge.h"
#include "menus/arena/ranks/ArenaRankItemList.h"
#include "menus/arena/ranks/ZiVuriScreen_Arena_Rank_Tab.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/ranking/RankRow.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "state/social/RankingStore.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A page with a list of the arena. All that stands around the list is optional.
class ZiVuriScreen_Arena_Rank_ItemList : public ZiVuriScreen_Arena_Rank_Tab {
protected:
    void Draw() override;

    Ref<ArenaRankItemList> arenaRankItemList;
    Ref<Label> rank_Result_ReportText, rank_gradePoint;
    Ref<ArenaBadge> m_badge;
    Ref<Typewriter> storySpeechCard;
    std::vector<Ref<RankRow>> listPrevWorldRanking;

private:
    int CountAttacks(_tagGAME_RESULT_TYPE result) const;
    void DrawDefences();
    void DrawGrade();
    void DrawLastSeason();
};

COMPONENT(ZiVuriScreen_Arena_Rank_ItemList, ZiVuriScreen_Arena_Rank_Tab)
FIELDS(arenaRankItemList, rank_Result_ReportText, rank_gradePoint, m_badge, storySpeechCard,
       listPrevWorldRanking)
NEEDS(arenaRankItemList);

void ZiVuriScreen_Arena_Rank_ItemList::Draw() {
    // Must come first: the report counts the list's entries, and the grade is worked out from the
    // points and place that the list holds.
    arenaRankItemList->MakeItemList();
    // Drawing this page counts as having seen the new results; the zero puts out the notice dot on
    // the screen's tabs.
    if (arenaRankItemList->itemListType == eArenaRankList::ArenaRank_Result)
        UserPrefs::PreSetInt(ArenaMemory::NEW_RESULTS, 0);
    DrawDefences();
    if (m_badge) DrawGrade();
    DrawLastSeason();
}

// Entries that are not attacks are skipped, so on a page of rankings each count is 0.
int ZiVuriScreen_Arena_Rank_ItemList::CountAttacks(_tagGAME_RESULT_TYPE result) const {
    return static_cast<int>(std::ranges::count_if(arenaRankItemList->listShowData, [=](auto& entry) {
        return entry.arenaResultData && entry.arenaResultData->eResult == result;
    }));
}

void ZiVuriScreen_Arena_Rank_ItemList::DrawDefences() {
    using enum _tagGAME_RESULT_TYPE;
    constexpr int DEFENCE_RATE = 20870, SOME_BROKE_THROUGH = 22390, ALL_IS_QUIET = 22397;
    // The results are the attacker's, so LOSE is a defence that held and WIN one that was broken.
    // Draws enter the total but not the defences held.
    int held = CountAttacks(LOSE), broken = CountAttacks(WIN), all = held + broken + CountAttacks(DRAW);
    // The rate is rounded up: 2 held of 3 gives (200 + 2) / 3 = 67. Without attacks the text is
    // empty and nothing is divided by zero.
    SetUI_Text(rank_Result_ReportText,
               all > 0 ? GetMsg(DEFENCE_RATE, {(held * 100 + all - 1) / all, held, all}) : "");
    if (!storySpeechCard) return;
    int line = broken > 0 ? SOME_BROKE_THROUGH : ALL_IS_QUIET;
    storySpeechCard->Say(GetMsg(line));
    // The voice is looked up by the same number as the message, so what is heard belongs to what
    // is written.
    PlayStringBasedHeroVoice(std::to_string(line));
}

void ZiVuriScreen_Arena_Rank_ItemList::DrawGrade() {
    constexpr int POINTS_AND_PLACE = 21343;
    int points = arenaRankItemList->myArenaPoint;
    // With no points in the list, the grade stored for the player is used; otherwise it is worked
    // out afresh from the list's points and place, which may differ from the stored one.
    ArenaGrade grade =
        points == 0 ? UserData::sArenaData->_findArenaRankReward
                    : ArenaGradeOf(points, MasterGradeRatio(points, arenaRankItemList->myArenaPointRank,
                                                            UserData::nCurrentArenaRankMasterGradeUserCount));
    m_badge->Show(grade);
    // Set before the early return, so that a missing grade leaves 0 and not the key of an earlier
    // drawing.
    MyArenaRankGradeIndex = grade ? grade->excelData.rank_index : 0;
    if (!grade) return;
    const auto& row = grade->excelData;
    // Master grades show the least points and the share of players in percent, 5 being 0.5; the
    // others show the range from least to most points.
    SetUI_Text(rank_gradePoint,
               IsMasterGrade(grade)
                   ? GetMsg(POINTS_AND_PLACE, {row.rank_require_pt_min,
                                               static_cast<float>(row.rank_require_master_prob_max) / 10})
                   : Format("{0} {1} {2}", row.rank_require_pt_min, GetMsg("System_tilde"),
                            row.rank_require_pt_max));
}

void ZiVuriScreen_Arena_Rank_ItemList::DrawLastSeason() {
    // Sorts a copy by nNum, so the stored ranking keeps its order; players with equal numbers stay
    // as they came.
    auto best = UserData::lPrevWorldRankingData->Datas;
    std::ranges::stable_sort(best, {}, [](auto& player) { return player->nNum; });
    for (size_t place = 0; auto& row : listPrevWorldRanking) {
        // Rows beyond the number of players are hidden: with three rows and two players the third
        // goes dark. The place moves on only when a player is used, so the index stays within the
        // list.
        SetUI_ActiveSelf(row, place < best.size());
        if (place < best.size()) row->SetRank(best[place++]);
    }
}
