#pragma once
#include "engine/objects/Component.h"

class Label;
class NumberAction;
class Slider;
class bl_ToolTipItem;

/// The scores over the war's map, as two bars that meet. After an attack it shows what that has brought, and
/// then lets the own bar grow.
class WarScoreboard : public Component {
public:
    /// After a reply, and when the lobby opens: what the player's last attack has brought, and whether the
    /// war is decided.
    void TakeNews();
    void Refresh();
    /// Says what the guild gets that has beaten everybody on that side.
    void ShowAllKillReward(int shownSide);

    void OnDisable() override;

protected:
    void OnClick_ButtonResult();

    Ref<Slider> ui_MySlider, ui_OtherSlider;
    Ref<Label> ui_MyTeamGetTotalScoreText, ui_OtherTeamGetTotalScoreText, ui_AllKillRewardText;
    Ref<bl_ToolTipItem> ui_MyToolTip, ui_OtherToolTip;
    std::vector<Ref<Object>> ui_MyBar_Effect, ui_EnemyBar_Effect;  // of the one that leads
    Ref<Object> m_allKillPanel, ui_Result_panel, ui_ResultEffect_panel;
    Ref<Label> ui_DamagedText, ui_DamagedPointText, ui_BreakPointText;
    Ref<NumberAction> ui_GuildPointText;

private:
    void NoteCrush();
    void ShowBars(int own, int enemy);
    void ShowLead(int lead);
    Routine ShowResultInfo(int percent, int forDamage, int forBreaking);
    Routine CloseResultPanel();
    Routine CheckAllKillPopup(float seconds);

    int m_shownScore = 0;  // the own one
    bool m_isShowingAttack = false, isValidTryTouch = false;
    std::optional<std::string> m_crushNotice;  // waits for its turn
};
