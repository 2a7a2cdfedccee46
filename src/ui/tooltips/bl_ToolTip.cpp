/*
 * Drives the shared panel. A request to show or hide waits as a delayed call; when a show is due,
 * the panel is switched on, sized to its content, given its effect rows, placed and faded in. That
 * order matters: placing needs the size that ShowLayout has set, and the effects are lined up by
 * where the panel ends up. `m_fade` keeps the running fade, so that a newer one or HideAtOnce can
 * stop it.
 */
#include "ui/tooltips/bl_ToolTip.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "ui/cards/SlotSkillBuffText.h"
#include "ui/tooltips/bl_ToolTipItem.h"

using namespace UtilFunction;

COMPONENT(bl_ToolTip, Overlay)
FIELDS(m_Panel, TooltipText, ToolTipImage, _panelWidth, _panelHeight, m_padding, m_gap, m_panddingWidth,
       m_panddingArrow, LeftTopBg, LeftBottonBg, RightTopBg, RightBottonBg, skillBuffPanel, prefabBuffText)
NEEDS(m_Panel, TooltipText, ToolTipImage);

static constexpr glm::vec2 SMALLEST{50, 30};
static constexpr float FADE = 0.15f;  // seconds

void bl_ToolTip::ShowToolTip(Ref<bl_ToolTipItem> item, float wait) {
    auto start = [this, item] {
        // The item is tested when the wait is over, not when the tooltip is asked for.
        if (item) StartToolTip(*item);
    };
    CallLater("ToolTip", wait, start);
}

void bl_ToolTip::HideToolTip(float wait) {
    CallLater("ToolTip", wait, [this] { FadeTo(0); });
}

void bl_ToolTip::HideAtOnce() {
    // The waiting call and the fade both have to go: the one could show the panel again, the other
    // would go on changing its alpha.
    CancelCall("ToolTip");
    SetUI_StopCoroutine(m_fade);
    m_Panel->SetAlpha(0);
    SetUI_ActiveSelf(m_Panel, false);
}

void bl_ToolTip::StartToolTip(const bl_ToolTipItem& item) {
    // A finished fade to 0 has switched the panel off, so each show switches it on again.
    SetUI_ActiveSelf(m_Panel, true);
    ShowLayout(item);
    MakeSkillBuff(item);
    UpdateTooltipPosition(item);
    FadeTo(1);
}

void bl_ToolTip::FadeTo(float alpha) {
    SetUI_StopCoroutine(m_fade);
    m_fade = StartRoutine(Fade(alpha));
}

Routine bl_ToolTip::Fade(float alpha) {
    // Starts from the present alpha, so a fade that replaces another goes on without a jump: one
    // stopped at 0.4 on its way out comes back from 0.4.
    float from = m_Panel->Alpha();
    auto show = [=, this](float share) { m_Panel->SetAlpha(std::lerp(from, alpha, share)); };
    co_await Animate(0, FADE, m_Panel, show);
    // Reached only by a fade that runs to its end. One that is stopped for a new show leaves the
    // panel on.
    if (alpha == 0) SetUI_ActiveSelf(m_Panel, false);
}

/// As large as the content needs: a longer text wraps at the largest width.
void bl_ToolTip::ShowLayout(const bl_ToolTipItem& item) {
    SetUI_ActiveSelf(ToolTipImage, static_cast<bool>(item.Icon()));
    SetUI_ImageSizeEnabled(ToolTipImage, item.Icon());
    SetUI_Text(TooltipText, item.Get_Text());

    // What the text cannot use. The default padding without an arrow makes 24 by 20; an icon 32
    // wide adds 32 + 8, so 64 across.
    glm::vec2 around(m_padding.x + m_padding.z + m_panddingArrow, m_padding.y + m_padding.w);
    if (item.Icon()) around.x += item.Icon()->size.x + m_gap;
    // The width comes first, since the height depends on where the text wraps. With 64 around it,
    // a text that would like 400 asks for 464 and is held to 300, so its height is measured at 300
    // - 64 = 236.
    float width = std::clamp(around.x + TooltipText->PreferredWidth(), SMALLEST.x, _panelWidth);
    float height =
        std::clamp(around.y + TooltipText->PreferredHeight(width - around.x), SMALLEST.y, _panelHeight);
    m_Panel->GetObject().SetSize({width, height});
}

void bl_ToolTip::UpdateTooltipPosition(const bl_ToolTipItem& item) {
    Object& element = item.GetObject();
    Canvas& canvas = *GetObject().FindAbove<Canvas>();
    Rect whole = canvas.GetObject().LocalRect(), rect = element.LocalRect();
    // Goes from the element's own space through the screen to the canvas, and takes off the
    // canvas's lower left corner because PlaceTooltip counts from there.
    auto onCanvas = [&](glm::vec2 corner) {
        return canvas.FromScreen(glm::vec2(element.ToWorld() * glm::vec4(corner, 0, 1))) - whole.min;
    };
    Object& panel = m_Panel->GetObject();
    TooltipPlace place = PlaceTooltip(item.PlaceSide(), {onCanvas(rect.min), onCanvas(rect.max)},
                                      panel.Size(), whole.Size(), 2 * m_panddingWidth);
    // Adds `whole.min` again, which onCanvas had taken off.
    panel.SetWorldPosition(glm::vec3(canvas.ToScreen(place.rect.Center() + whole.min), 0));
    if (auto ground = panel.Get<Image>(); ground && m_panddingArrow > 0)
        ground->SetSprite(place.isRight ? (place.isBottom ? RightBottonBg : RightTopBg)
                                        : (place.isBottom ? LeftBottonBg : LeftTopBg));
    PlaceContent(place.isRight);
    UpdateSkillBuff(place.rect, whole.Size());
}

/// Icon and text beside the arrow.
void bl_ToolTip::PlaceContent(bool isArrowRight) {
    glm::vec2 min(m_padding.x, m_padding.y), max(m_padding.z, m_padding.w);
    (isArrowRight ? max : min).x += m_panddingArrow;
    if (GetUI_ActiveSelf(ToolTipImage)) {
        Object& icon = ToolTipImage->GetObject();
        Anchors anchors = icon.GetAnchors();
        anchors.offset.x = min.x;
        icon.SetAnchors(anchors);
        // The text begins after the icon and the gap; without an icon it begins at the padding.
        min.x += icon.Size().x + m_gap;
    }
    // The right and top padding are kept as positive numbers, so they are negated to move that
    // corner inwards.
    TooltipText->GetObject().SetOffsets(min, -max);
}

/// The effects stand on the side where there is room, and reach no higher than the screen.
void bl_ToolTip::UpdateSkillBuff(const Rect& panel, glm::vec2 canvas) {
    // MakeSkillBuff has switched it off for an item without effects.
    if (!GetUI_ActiveSelf(skillBuffPanel)) return;
    // The rows have only just been added, and the size read below has to include them.
    Frame::ForceLayout();
    bool isRight = panel.Center().x < canvas.x / 2;
    float top = panel.min.y + skillBuffPanel->Size().y + 2 * m_panddingWidth;
    Anchors anchors = skillBuffPanel->GetAnchors();
    // The bool serves as 0 or 1. With room on the right the anchor is 1 and the pivot 0, so the
    // left edge stands `m_gap` beyond the parent's right edge; on the left it is the mirror image.
    anchors.min = anchors.max = {isRight, 0};
    anchors.pivot = {!isRight, 0};
    // Moves down by what would stick out at the top. With a canvas 600 high, the panel's bottom at
    // 450, effects 200 high and the default 6, `top` is 450 + 200 + 12 = 662, so they go down by
    // 62.
    anchors.offset = {isRight ? m_gap : -m_gap, std::min(0.f, canvas.y - top)};
    skillBuffPanel->SetAnchors(anchors);
}

void bl_ToolTip::MakeSkillBuff(const bl_ToolTipItem& item) {
    if (!skillBuffPanel || !prefabBuffText) return;
    // The panel is shared, so the rows of the item before have to go first.
    DestroyChild(skillBuffPanel, true);
    for (auto& effect : item.ListSkillBuff()) {
        auto row = AddChild(skillBuffPanel, prefabBuffText, true);
        row->GetObject().SetActive(true);
        row->SetCardData(effect);
    }
    SetUI_ActiveSelf(skillBuffPanel, !item.ListSkillBuff().empty());
}
