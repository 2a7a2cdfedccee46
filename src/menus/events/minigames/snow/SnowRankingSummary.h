#pragma once
#include <string>

#include "engine/objects/Component.h"

class Label;

/// The best three of the snowball season and the player's own place, as the last ranking had them.
class SnowRankingSummary : public Component {
public:
    static constexpr int BEING_COUNTED = 21604, NOT_THROWN_YET = 21605;
    static std::string ScoreText(int score);
    static std::string TopPercentText(int rank);  // "1.5%"

    void OnCreate() override;
    void UpdateRankingInfo();

protected:
    std::vector<Ref<Label>> m_RankingTop3NameList, m_RankingTop3ScoreList;
    std::vector<Ref<Object>> m_NoRankingList;
    Ref<Label> m_rankingText, m_rankingRatioText, m_nameText, m_myScoreText, m_NoRankingText;
};
