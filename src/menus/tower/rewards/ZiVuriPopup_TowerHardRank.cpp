/*
 * Shows the ranking of the hard tower, the player's own place and the time of the season. It sends
 * no request itself: Draw reads what the ranking store already holds, so the data must be there
 * before the popup opens. The countdown is handed Redraw to bring the season's status up to date.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/ranking/RankRow.h"
#include "menus/tower/TowerMode.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "util/stage/TowerSeasons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Who has climbed highest in this season of the hard tower.
class ZiVuriPopup_TowerHardRank : public MenuScene {
protected:
    void Draw() override {
        constexpr int RANK = 20362, UNRANKED = 22178;
        int rank = UserData::sMyTowerHardRankingData->nRanking;
        m_ArenaRankItemList->Show<RankRow>(UserData::lTowerHardRankingData->Datas, FillRow);
        // A rank of 0 means that the player has none, so the text says so and the percentage stays
        // empty.
        SetUI_Text(MyRankText, rank > 0 ? GetMsg(RANK, {rank}) : GetMsg(UNRANKED));
        SetUI_Text(MyRankPercent, rank > 0 ? PercentText(rank) : "");
        ShowHardSeasonTime(TimeStatus, *TimeText, TowerSeasons::HardSeasonAt(GetNowGmTimeSecond()),
                           Safe([this] { Redraw(); }));
    }

    Ref<CardList> m_ArenaRankItemList;
    Ref<Label> TimeStatus, MyRankText, MyRankPercent;
    Ref<Countdown> TimeText;

private:
    // Used for the player and for the rows alike, so both are measured against the same total
    // count of ranked players.
    static std::string PercentText(int rank) {
        constexpr int TOP_PERCENT = 23545;
        return GetMsg(TOP_PERCENT, {TowerSeasons::TopPercent(rank, UserData::nTowerHardTotalRankingCount)});
    }

    // The ranking record has general fields: here nScore is shown as the floor and nWinCount as
    // the turns. A player without hero data gets an empty picture name.
    static void FillRow(RankRow& row, const Ptr<RankingData>& player) {
        constexpr int FLOOR = 23549, TURNS = 23548;
        row.Show({.rank = player->nRanking,
                  .csn = player->nCSN,
                  .picture = player->_heroBaseData ? player->_heroBaseData->excelData.heroIcon : "",
                  .name = player->sName,
                  .detail = Format("Lv.{0}  ·  {1}  ·  {2}", player->_PlayerLevel,
                                   PercentText(player->nRanking), GetMsg(TURNS, {player->nWinCount})),
                  .score = GetMsg(FLOOR, {player->nScore})});
    }
};

COMPONENT(ZiVuriPopup_TowerHardRank, MenuScene)
FIELDS(m_ArenaRankItemList, TimeStatus, MyRankText, MyRankPercent, TimeText)
NEEDS(m_ArenaRankItemList, TimeText);
