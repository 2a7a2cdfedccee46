#pragma once
#include <glm/vec4.hpp>

#include "framework/overlays/Overlay.h"

class CanvasGroup;
class Image;
class Label;
class SlotSkillBuffText;
class Sprite;
struct Rect;
class bl_ToolTipItem;

/// The one tooltip panel, which all elements with a `bl_ToolTipItem` share. The newest request wins.
class bl_ToolTip : public Overlay {
public:
    static Ref<bl_ToolTip> Instance() { return One<bl_ToolTip>("bl_ToolTip"); }
    static void HideNow() { Hide("bl_ToolTip"); }

    // After so many seconds of game time.
    void ShowToolTip(Ref<bl_ToolTipItem> item, float wait);
    void HideToolTip(float wait);
    void HideAtOnce() override;

protected:
    void StartToolTip(const bl_ToolTipItem& item);
    void ShowLayout(const bl_ToolTipItem& item);
    void MakeSkillBuff(const bl_ToolTipItem& item);
    void UpdateTooltipPosition(const bl_ToolTipItem& item);
    void PlaceContent(bool isArrowRight);
    void UpdateSkillBuff(const Rect& panel, glm::vec2 canvas);
    void FadeTo(float alpha);
    Routine Fade(float alpha);

    Ref<CanvasGroup> m_Panel;
    Ref<Label> TooltipText;
    Ref<Image> ToolTipImage;
    float _panelWidth = 300, _panelHeight = 200;  // at most
    glm::vec4 m_padding{12, 10, 12, 10};          // left, bottom, right, top of the content
    float m_gap = 8;                              // between icon and text
    float m_panddingWidth = 6;                    // half of what is kept free at the edges of the screen
    float m_panddingArrow = 0;                    // width of the arrow at one side of its ground
    Ptr<Sprite> LeftTopBg, LeftBottonBg, RightTopBg, RightBottonBg;  // grounds, by the arrow's corner
    Ref<Object> skillBuffPanel;
    Ref<SlotSkillBuffText> prefabBuffText;

private:
    Ptr<RunningRoutine> m_fade;
};
