/*
 * Shows one of two pictures for the outcome of a trial and makes that picture the button that goes
 * on.
 */
#include "ui/popups/OpTypedPopupResult.h"

#include "engine/screen/Image.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "ui/popups/OpTypedPopupControl.h"

OpTypedPopupResult::OpTypedPopupResult(int resultStar, Callback yesHandler)
    : OpTypedPopupData(OpTypedPopup::PopupTypeResult), _resultStar(resultStar) {
    // The same handler stands for each answer, so it doesn't matter which one a press uses.
    _yesHandler = _noHandler = _okHandler = _cancelHandler = std::move(yesHandler);
}

void OpTypedPopupResult::Fill(OpTypedPopup&, OpTypedPopupControl& control) {
    auto& images = control.Images();  // lost, won
    // The comparison becomes the index: 0 stars give 0, the lost picture, and 3 stars give 1, the
    // won one.
    size_t shown = _resultStar > 0;
    for (size_t i = 0; i < images.size(); ++i) UtilFunction::SetUI_ActiveSelf(images[i], i == shown);
    Ref<Button> button = images.at(shown)->GetObject().Get<Button>();
    if (!button) return;
    // The picture is used again at the next result and would keep the old handler.
    button->click.RemoveAll();
    button->click.Add(OnPress(_noHandler));
}
