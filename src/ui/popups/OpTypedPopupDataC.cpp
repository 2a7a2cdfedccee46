/*
 * Fills the layout that has a headline, a text or picture in the middle, and a line below. The
 * style decides which of the two is seen and whether the buttons ask a question or merely close
 * the popup.
 */
#include "ui/popups/OpTypedPopupDataC.h"

#include "engine/draw/Sprite.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "ui/popups/OpTypedPopupControl.h"

OpTypedPopupDataC::OpTypedPopupDataC(PopupStyle style, std::string text1, std::string text2, int spriteIndex,
                                     std::string text3, Callback yesHandler, Callback noHandler)
    : OpTypedPopupData(OpTypedPopup::PopupTypeC),
      _style(style),
      _text1(std::move(text1)),
      _text2(std::move(text2)),
      _spriteIndex(spriteIndex),
      _text3(std::move(text3)) {
    _yesHandler = std::move(yesHandler);
    _noHandler = std::move(noHandler);
}

void OpTypedPopupDataC::Fill(OpTypedPopup& popup, OpTypedPopupControl& control) {
    bool hasImage = _style == ImageOkCancel;
    control.SetText(0, _text1);
    control.SetText(1, _text2);
    control.SetText(2, _text3);
    // Text and picture share the middle, so just one of them is active. The layout must have both,
    // or `at` throws.
    UtilFunction::SetUI_ActiveSelf(control.Texts().at(1), !hasImage);
    UtilFunction::SetUI_ActiveSelf(control.Images().at(0), hasImage);
    // An index beyond the popup's list gives an empty sprite here.
    if (hasImage) control.Images()[0]->SetSprite(popup.GetSprite(_spriteIndex));

    // Closing by the button counts as a no, while the back key, which this kind leaves to the
    // base, closes without calling a handler. The other styles call no handler whichever button is
    // pressed.
    if (_style == YesNoCancel)
        control.SetButtons({{OpTypedPopupControl::YES, OnPress(_yesHandler)},
                            {OpTypedPopupControl::NO, OnPress(_noHandler)},
                            {OpTypedPopupControl::CLOSE, OnPress(_noHandler)}});
    else
        control.SetButtons({{OpTypedPopupControl::OK, ClosePopup}, {OpTypedPopupControl::CLOSE, ClosePopup}});
}
