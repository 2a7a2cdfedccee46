/*
 * Fills the price layout with title, question, amount and the icon of what is paid. The icon is
 * placed by the measured width of the title, so the texts are set before it.
 */
#include "ui/popups/OpTypedPopupPrice.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/Sprite.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "ui/popups/OpTypedPopupControl.h"

OpTypedPopupPrice::OpTypedPopupPrice(PopupStyle style, std::string text1, OpTypedPopup::SpriteType spriteType,
                                     std::string text2, Callback yesHandler, std::string textTitle)
    : OpTypedPopupData(OpTypedPopup::TypedPopupPrice),
      _style(style),
      _textTitle(std::move(textTitle)),
      _text1(std::move(text1)),
      _spriteIndex(spriteType),
      _text2(std::move(text2)) {
    // Kept in both places, as OK and yes read different handlers and the style decides which
    // button is there.
    _yesHandler = _okHandler = std::move(yesHandler);
}

void OpTypedPopupPrice::Fill(OpTypedPopup& popup, OpTypedPopupControl& control) {
    control.SetText(0, _textTitle.empty() ? ResManagerMessage::GetMsg(20582) : _textTitle);
    control.SetText(1, _text1);
    // All texts from the third on get the same amount, however many the layout has.
    for (size_t place = 2; place < control.Texts().size(); ++place) control.SetText(place, _text2);
    control.PlaceTextIcon(static_cast<float>(iconOffset));
    for (auto& image : control.Images()) {
        // The named picture goes first; when it can't be set, the popup's own sprite for the type
        // takes its place.
        if (!image->SetSprite(iconName)) image->SetSprite(popup.GetSprite(_spriteIndex));
        if (_spriteIndex == OpTypedPopup::LabyrinthRevival) UtilFunction::SetUI_NativeSize(image);
    }
    // The constructor sets no handler for no, so unless the caller adds one, that button only
    // closes.
    if (_style == OkCancel)
        control.SetButtons(
            {{OpTypedPopupControl::OK, OnPress(_okHandler)}, {OpTypedPopupControl::CLOSE, ClosePopup}});
    else
        control.SetButtons({{OpTypedPopupControl::YES, OnPress(_yesHandler)},
                            {OpTypedPopupControl::NO, OnPress(_noHandler)}});
}
