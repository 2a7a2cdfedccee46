/*
 * Shows the best places and the player's own from the ranking that is held in the store.
 * UpdateRankingInfo does all the drawing and runs after each successful ranking reply; it takes no
 * data from the reply itself but reads the stored collection, which has to be filled by then.
 */
#include "menus/events/minigames/snow/SnowRankingSummary.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/Replies.h"
#include "net/wire/PacketProtocol.h"
#include "state/event/EventSnowData.h"
#include "state/event/EventStore.h"
#include "util/event/GameRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SnowRankingSummary, Component)
FIELDS(m_RankingTop3NameList, m_RankingTop3ScoreList, m_NoRankingList, m_rankingText, m_rankingRatioText,
       m_nameText, m_myScoreText, m_NoRankingText);

std::string SnowRankingSummary::ScoreText(int score) {
    constexpr int POINTS = 21607;
    return GetMsg(POINTS, {GetNumberComma(score)});
}

std::string SnowRankingSummary::TopPercentText(int rank) {
    // Whole tenths keep the text free of rounding: 15 becomes "1.5%" and 100 becomes "10.0%".
    int tenths = SnowRules::TopTenthsOfPercent(rank, UserData::sEventSnowRankingDataCollection->totalCount);
    return Format("{0}.{1}%", tenths / 10, tenths % 10);
}

void SnowRankingSummary::OnCreate() {
    OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_EventSnowRanking,
              &SnowRankingSummary::UpdateRankingInfo);
}

void SnowRankingSummary::UpdateRankingInfo() {
    constexpr int RANK = 21609;
    const EventSnowRankingDataCollection& lists = *UserData::sEventSnowRankingDataCollection;
    auto& world = lists.Datas[lists.WorldRanking]->Datas;
    // The number of places comes from this list, and the two label lists must be at least as long.
    // Places nobody holds are blanked, so that names from an earlier ranking do not stay.
    for (size_t place = 0; place < m_NoRankingList.size(); ++place) {
        bool isTaken = place < world.size();
        // Names may contain characters the label would read as text marks, so they are escaped to
        // appear as written.
        m_RankingTop3NameList.at(place)->SetText(isTaken ? EscapeMarks(world[place]->sName) : "");
        m_RankingTop3ScoreList.at(place)->SetText(isTaken ? ScoreText(world[place]->nScore) : "");
        m_NoRankingList[place]->SetActive(!isTaken);
    }

    // Null when the player has no place in the ranking; the four texts are then emptied and the
    // note below appears instead.
    auto own = lists.GetEventSnowMyRankingData();
    SetUI_Text(m_rankingText, own ? GetMsg(RANK, {own->nRanking}) : "");
    SetUI_Text(m_rankingRatioText, own ? TopPercentText(own->nRanking) : "");
    SetUI_Text(m_nameText, own ? EscapeMarks(own->sName) : "");
    SetUI_Text(m_myScoreText, own ? ScoreText(own->nScore) : "");
    // A score without a place means the ranking has not caught up yet; no score means nothing has
    // been thrown.
    SetUI_Text(m_NoRankingText,
               GetMsg(UserData::sEventSnowData->nTotalScore > 0 ? BEING_COUNTED : NOT_THROWN_YET));
    SetUI_ActiveSelf(m_NoRankingText, !own);
}
