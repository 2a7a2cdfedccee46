/*
 * Both setters ignore their text and ask for the overlay to be hidden, which switches off
 * _transform, as creation does too.
 */
#include "ui/overlays/UIDebugLog.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"

COMPONENT(UIDebugLog, Overlay) FIELDS(_transform, _text1, _text2);

void UIDebugLog::SetLog(const std::string&) {
    Hide("UIDebugLog");
}
void UIDebugLog::SetSubLog(const std::string&) {
    Hide("UIDebugLog");
}

void UIDebugLog::HideAtOnce() {
    UtilFunction::SetUI_ActiveSelf(_transform, false);
}
