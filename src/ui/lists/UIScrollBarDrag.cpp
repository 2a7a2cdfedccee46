/*
 * Hands a bar to the scroll view on the same object when a drag begins, and takes it away and
 * hides it afterwards.
 */
#include "ui/lists/UIScrollBarDrag.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/ScrollBar.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/elements/UiElements.h"

COMPONENT(UIScrollBarDrag, Component) FIELDS(m_bar);

void UIScrollBarDrag::SetBarEnable(bool isEnable) {
    Ref<ScrollView> view = GetObject().Get<ScrollView>();
    if (!view || !m_bar) return;
    view->SetBar(1, isEnable ? m_bar : nullptr);
    UtilFunction::SetUI_ActiveSelf(m_bar, isEnable);
}
