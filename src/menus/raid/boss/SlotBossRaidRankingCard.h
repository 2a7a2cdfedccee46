#pragma once
#include "engine/objects/Component.h"

class BossRaidGradeMark;
class Image;
class Label;
class RaidHeroScores;
struct BossRaidRankingData;

/// The lists of a boss's ranking, in the order of their tabs.
enum class BossRaidRankingMode { TOP, OWN, FOUND };

/// A player's best fight against a boss. In the player's own list it says when that was, and how long it
/// took.
class SlotBossRaidRankingCard : public Component {
public:
    void SetCardData(const BossRaidRankingData& fight, BossRaidRankingMode mode, int place);  // from 0

protected:
    Ref<Object> myInfoPanel, rankuserPanel, m_own;
    Ref<Label> myPlayDate, myPlayTime, userName, guildName, rankText, bestScore, etcScore;
    Ref<Image> guildEmblem, rankImage, listColorImage;
    Ref<BossRaidGradeMark> bestScoreGrade;
    Ref<RaidHeroScores> heroListPanel;

private:
    void DrawRank(BossRaidRankingMode mode, int place);
    void DrawScores(const BossRaidRankingData& fight);
};
