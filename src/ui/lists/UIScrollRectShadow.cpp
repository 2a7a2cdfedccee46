/*
 * Compares the content's size with the view's at each change of the scroll view above, and
 * switches four edge objects to match.
 */
#include "ui/lists/UIScrollRectShadow.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/elements/Hierarchy.h"

using UtilFunction::SetActiveObject;

COMPONENT(UIScrollRectShadow, Component) FIELDS(m_ShadowTop, m_ShadowBottom, m_ShadowLeft, m_ShadowRight);

void UIScrollRectShadow::OnEnable() {
    Listen(GetObject().FindAbove<ScrollView>()->change, &UIScrollRectShadow::Show);
    Show();
}

void UIScrollRectShadow::Show() {
    ScrollView& view = *GetObject().FindAbove<ScrollView>();
    // Content of 1500 in a view of 1000 leaves 500 hidden: at position 0.4 both shadows of that
    // axis show, at 1 only the left or bottom one.
    glm::vec2 position = view.Position(), hidden = view.Content()->Size() - view.ViewSize();
    bool isWider = hidden.x > 0, isHigher = hidden.y > 0;
    SetActiveObject(m_ShadowLeft, isWider && position.x > 0);
    SetActiveObject(m_ShadowRight, isWider && position.x < 1);
    SetActiveObject(m_ShadowBottom, isHigher && position.y > 0);
    SetActiveObject(m_ShadowTop, isHigher && position.y < 1);
}
