#pragma once
#include "battle/hud/HudPart.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Color.h"

class CanvasGroup;
class Image;
class Label;

/// Shows what the `TurnManager` counts: the turns that are left, the round, the time of play, and in the
/// real-time arena the seconds of this turn. It also shows the battle's tips.
class TurnDisplay : public HudPart<TurnDisplay> {
public:
    void OnEnable() override;
    void OnStart() override;
    void OnUpdate() override;

    /// Fades in, stays four seconds, and goes; a new one replaces it.
    void DrawIngameTip(std::string sTip, Color colorParam);
    void ShowInGameTip(std::string_view sTip, Color colorParam);  // at once, and it stays
    void DisibleIngameTip();
    bool IsTipShown() const;

    /// "Round 1/3", or the floor; empty in modes without either.
    static std::string GetRoundString(const DataStage_StageBase::groupData& stage,
                                      const DataStage_AreaBase::groupData& area);

protected:
    void OnClickPlayTimeUI();

    Ref<Object> m_shown;  // all but the tip
    Ref<Object> m_tfTurnPanel, m_RemainTurnPanel, PlayTimePanel, m_AutoChangeTimer;
    Ref<Label> m_sTextObject, m_curRound, PlayTimeText, m_sIngameText, m_AutoChangeTimerText;
    Ref<Image> m_sTurnIcon, m_sIngameTipIcon;
    Ref<CanvasGroup> m_sIngameTipBG;

private:
    void InitTurnUI();
    void Show(bool isShown);
    void DrawCurRound();
    void OnBanner(int, int, bool, bool) { DrawCurRound(); }
    void OnRoundBegins(bool) { DrawCurRound(); }
    void DrawRemainTurn(int beforeCount);
    void OnRemainTurnSet();
    void OnTurnCounted();
    Routine FadeTip();
    void DrawPlayTime();
    void DrawTurnCountdown();
    void DrawDisconnection();

    Ptr<RunningRoutine> m_tipFade;
    int m_secondsShown = -1;  // by the countdown
    bool m_showsDisconnection = false;
};
