#pragma once
#include <map>

#include "battle/hud/HudPart.h"

class Image;
class Label;
class NumberText;
class Slider;
struct HeroReportData;

/// One hero's line on the panel of scores.
class SlotHeroScoreCard : public Component {
public:
    void Init(std::string_view face);
    void UpdateScore(int score, int best, bool immediate);
    void SetRank(int nRank);  // the first three have a medal

protected:
    Ref<Image> m_heroIcon, m_rankIcon;
    Ref<Slider> m_scoreBar;
    Ref<NumberText> m_ntScoreNum;
};

/// In raids: what the team has scored against the boss, and, unfolded, who has done how much of it.
class HeroScoreManager : public HudPart<HeroScoreManager> {
public:
    void OnEnable() override;

    void UpdateScoreUI(bool immediate);
    void SetActiveHeroScoreUI(bool bValue);
    static bool IsUseContent();

protected:
    void OnClickClose();

    Ref<Object> m_heroScorePanel, m_content, m_bestScorePanel;
    Ref<Image> m_imgCloseBtn;
    Ref<SlotHeroScoreCard> m_SlotItemCard;
    Ref<NumberText> m_ntTotalScore;
    Ref<Label> m_bestScore;
    float m_closeDuration = 0.2f;

private:
    void InitScoreUI(bool isFirstRound);
    void OnScored() { UpdateScoreUI(false); }
    void SetBestScore();
    SlotHeroScoreCard& CardOf(const HeroReportData& report);
    float Height(bool isUnfolded) const;
    Routine ResizeScorePanel();

    std::map<int, Ref<SlotHeroScoreCard>> m_dicHeroSlots;  // by the serial of its report
    Ptr<RunningRoutine> m_resizing;
    bool m_bUseScoreMgr = false, m_bShow = false;
    float m_foldedHeight = 0;
};
