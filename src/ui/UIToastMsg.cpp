/*
 * Writes a text into the label found in the toast, does nothing when there is no toast, and hides
 * it by name.
 */
#include "ui/UIToastMsg.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UiElements.h"

COMPONENT(UIToastMsg, Overlay);

void UIToastMsg::ShowToolTip(const std::string& text, float /*duration*/, float /*posY*/) {
    if (Ref<UIToastMsg> toast = Instance())
        UtilFunction::SetUI_Text(toast->GetObject().FindIn<Label>(), text);
}
void UIToastMsg::HideTooltip() {
    Hide("UIToastMsg");
}
