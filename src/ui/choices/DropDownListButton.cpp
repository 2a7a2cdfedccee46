/*
 * Copies an item's caption and picture into the widgets of one button; later changes of the item
 * appear here after another `Show`.
 */
#include "ui/choices/DropDownListButton.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "ui/choices/DropDownListItem.h"

using namespace UtilFunction;

// `img` and `m_highlight` are not demanded, so a layout may leave them out.
COMPONENT(DropDownListButton, Component) FIELDS(btn, txt, img, m_highlight) NEEDS(btn, txt);

void DropDownListButton::Show(const DropDownListItem& item) {
    SetUI_Text(txt, item.Caption());
    SetUI_ImageEnabled(img, item.Image());
    SetUI_ActiveSelf(img, static_cast<bool>(item.Image()));  // else it would take room
}

void DropDownListButton::SetHighlighted(bool isHighlighted) {
    SetUI_ActiveSelf(m_highlight, isHighlighted);
}
