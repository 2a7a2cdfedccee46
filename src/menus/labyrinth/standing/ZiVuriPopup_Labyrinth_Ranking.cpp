/*
 * Shows the stored season ranking as rows, with the player's own entry set apart. Draw works on a
 * copy of the list, but its pointers still lead to the stored entries, so the ranks it writes are
 * kept there. ShowRank turns an entry into a row for both the list and the own entry.
 */
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/ranking/RankRow.h"
#include "menus/shared/ranking/RankingList.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "util/stage/LabyrinthPlace.h"

/// Who has come furthest in this season. The reply to the request for it opens it.
class ZiVuriPopup_Labyrinth_Ranking : public MenuScene {
protected:
    void Draw() override {
        std::vector<Ptr<RankingData>> ranks = UserData::lLabylinthRankingData->Datas;
        for (size_t place = 0; place < ranks.size(); ++place) {
            bool isTied = place > 0 && ranks[place]->nScore == ranks[place - 1]->nScore;
            ranks[place]->nRanking = isTied ? ranks[place - 1]->nRanking : static_cast<int>(place) + 1;
        }
        std::ranges::stable_sort(ranks, std::greater(), [](auto& rank) { return rank->nScore; });
        tabScroll->Show<RankRow>(ranks, ShowRank);
        // The own entry is found by the account's CSN. A player who is not in the received list
        // gets the unranked display instead.
        auto own = std::ranges::find_if(ranks, [](auto& rank) { return rank->nCSN == UserData::CSN; });
        own == ranks.end() ? tabScroll->ShowUnranked() : tabScroll->ShowOwn<RankRow>(*own, ShowRank);
    }

    Ref<RankingList> tabScroll;

private:
    static void ShowRank(RankRow& row, const Ptr<RankingData>& player) {
        // One score holds two numbers, parted by division and remainder. If a floor were worth
        // 100, a score of 1203 would give 12 and 3. An entry without hero data gets an empty
        // picture name.
        row.Show({.rank = player->nRanking,
                  .csn = player->nCSN,
                  .picture = player->_heroBaseData ? player->_heroBaseData->excelData.heroIcon : "",
                  .name = player->sName,
                  .detail = Format("Lv.{0}", player->_PlayerLevel),
                  .score = LabyrinthPlace(player->nScore / _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR,
                                          player->nScore % _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR)});
    }
};

COMPONENT(ZiVuriPopup_Labyrinth_Ranking, MenuScene) FIELDS(tabScroll) NEEDS(tabScroll);
