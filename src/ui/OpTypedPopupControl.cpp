/*
 * Fits one popup to different uses by showing just the buttons it is given, each with its own
 * action.
 */
#include "ui/OpTypedPopupControl.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Button.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/UiElements.h"

COMPONENT(OpTypedPopupControl, Component) FIELDS(_ButtonList, _TextList, _ImageList);

void OpTypedPopupControl::SetButtons(const std::vector<Press>& presses) {
    // All are cleared and hidden first, so no action of an earlier use stays on a button.
    for (auto& button : _ButtonList) {
        button->click.RemoveAll();
        UtilFunction::SetUI_ActiveSelf(button, false);
    }
    for (const Press& press : presses) {
        // The button's number is its place in _ButtonList; one outside the list throws.
        Ref<Button> button = _ButtonList.at(static_cast<size_t>(press.button));
        button->click.Add(press.call);
        UtilFunction::SetUI_ActiveSelf(button, true);
    }
}

void OpTypedPopupControl::SetText(size_t place, std::string_view text) {
    // A place the popup has no label for is ignored.
    if (place < _TextList.size()) UtilFunction::SetUI_Text(_TextList[place], text);
}
