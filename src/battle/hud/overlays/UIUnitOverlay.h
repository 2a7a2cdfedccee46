#pragma once
#include "battle/hud/overlays/UnitPanel.h"
#include "util/hero/ElementRelation.h"

class CanvasGroup;
class UIObject;

/// What sits on a unit's head and follows it: its gauges and effects, who has provoked it, how the attacker's
/// element stands against its own, and what the player is told about it.
class UIUnitOverlay : public UnitPanel {
public:
    using Relation = UtilFunction::ElementRelationType;

    void SetUnit(Ref<PlayerBase> tgtUnit) override;
    void UpdateBuffIcon() override;
    /// Outside of `Play` it also says in which of the next turns the unit acts.
    void UpdateGamePlayStutus(GamePlayStutas status) override;

    /// `showMark`: the selected skill does more to this one.
    void ShowElementRelationIcon(Relation eRelationType, bool showMark);
    void HideElementRelationIcon();
    void ShowTouchAgain(std::string_view textKey);  // until the aim is given up or the blow begins
    void DrawMessage(std::string_view sMessage);    // for three seconds
    void DisableMessage();
    void EnableGauge(bool bEnable);
    void ShowBombUI(bool bShow);
    void EnableSpeedVFX(bool bEnable);
    void showEffectMaxhpBroken();
    void BuffEffect(const std::string& nKey);  // a template, which stays on the panel

    /// By this the panels of a crowd lie over each other. One with a message is before all.
    float Nearness() const;
    bool StandsBehind(const UIUnitOverlay& other) const { return m_feet.y > other.m_feet.y; }
    /// Whether its gauges would hide that one's unit, which stands behind.
    bool Hides(const UIUnitOverlay& other) const;
    void MakeRoom(bool isSmall) { m_isSmall = isSmall; }
    /// What its gauges and marks would cover if nobody else were near. Without any it has no size.
    Rect Crowding() const;
    void StepAside(glm::vec2 way) { m_way = way; }

protected:
    void Draw() override;

    Ref<Object> sUIPanel, sUnitUIPanel, sBossUIPanel, InfoUI;
    Ref<Object> TargetMark, ProvokeIconPanel, BombUIPanel, BrokenEffectUI, m_sSpeedVFX;
    Ref<Image> ElementRelationIcon, ElementRelationBG, ProvokeIcon;
    Ref<Label> ElementRelationText, m_messageText;
    Ref<CanvasGroup> m_message;
    Ref<Object> m_touchAgain;
    std::vector<Ref<UIObject>> TurnIconList;  // the scene gives the first

private:
    void DrawTrunIcon();
    void DrawSize();
    Routine FadeMessage();

    float m_height = 0;              // of its place over the unit's feet, in units of the board
    float m_lift = 0;                // and in units of the screen beyond that
    glm::vec2 m_feet{0}, m_head{0};  // where the screen shows these
    glm::vec2 m_way{0}, m_aside{0};  // from there, for its neighbours; it is on its way
    bool m_isSmall = false;
    Ptr<RunningRoutine> m_messageFade;
};
