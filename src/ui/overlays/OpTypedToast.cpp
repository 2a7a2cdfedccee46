/*
 * Setting the scene starts its closing timer and then hands the scene to the data record, which
 * picks a layout by its type, fills in the text and wires the button. A tap and the timer both end
 * in the same static CloseToast.
 */
#include "ui/overlays/OpTypedToast.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/overlays/OpTypedToastControl.h"
#include "ui/overlays/OpTypedToastData.h"

COMPONENT(OpTypedToastControl, Component) FIELDS(_FrameButton, _Text);
COMPONENT(OpTypedToast, SSController) FIELDS(_ListToast) NEEDS(_ListToast);

static constexpr float LONGEST = 5;  // seconds

void OpTypedToast::OnSet(const Value& data) {
    SSController::OnSet(data);
    CallLater("CloseToast", LONGEST, CloseToast);
    SSSceneManager::ShieldOff(GetObject().Name());  // the player goes on with what lies behind it
    if (auto toast = Param<Ptr<OpTypedToastData>>(data, 0)) toast->OnSet(*this);
}

void OpTypedToast::CloseToast() {
    SSSceneManager::CheckSceneClose("OpTypedToast", false);
}

OpTypedToastControl& OpTypedToast::ShowLayout(ToastType type) {
    for (size_t i = 0; i < _ListToast.size(); ++i)
        UtilFunction::SetUI_ActiveSelf(_ListToast[i], i == static_cast<size_t>(type));
    // For a type beyond the list, at() throws, after the loop has hidden every layout.
    return *_ListToast.at(static_cast<size_t>(type));
}

void OpTypedToastData::OnSet(OpTypedToast& popup) {
    OpTypedToastControl& control = popup.ShowLayout(_type);
    UtilFunction::SetUI_Text(control._Text, _text);
    // Handlers left from an earlier message on this layout would otherwise run along with the new
    // one.
    control._FrameButton->click.RemoveAll();
    control._FrameButton->SetEnabled(static_cast<bool>(_okHandler));
    auto tap = [self = Ptr<OpTypedToastData>(this)] {
        if (self->_okHandler) self->_okHandler(*self);
        OpTypedToast::CloseToast();
    };
    control._FrameButton->click.Add(tap);
}
