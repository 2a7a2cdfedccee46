/*
 * Shows a message with one button or two and decides what the back key means for it. Buttons and
 * key both end in `Answer`, which marks the message as answered and closes the popup when there is
 * no handler.
 */
#include "ui/popups/OpTypedPopupMsg.h"

#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "ui/popups/OpTypedPopupControl.h"

OpTypedPopupMsg::OpTypedPopupMsg(PopupStyle style, std::string text, Callback yesHandler, Callback noHandler,
                                 Callback cancelHandler)
    : OpTypedPopupData(OpTypedPopup::TypedPopupMsg), _style(style), _text(std::move(text)) {
    _yesHandler = std::move(yesHandler);
    _noHandler = std::move(noHandler);
    _cancelHandler = std::move(cancelHandler);
}

void OpTypedPopupMsg::Fill(OpTypedPopup&, OpTypedPopupControl& control) {
    control.SetText(0, _text);
    Label& label = *control.Texts().at(0);
    glm::vec2 size = label.GetObject().Size();
    UtilFunction::Log(Format("OpTypedPopupMsg Text, size=({0}, {1}), height={2}, width={3}", size.x, size.y,
                             label.PreferredHeight(), label.PreferredWidth()));
    // OK runs the yes handler. The two other styles have the same buttons and differ only in
    // `OnKeyBack`.
    if (_style == OkCancel)
        control.SetButtons({{OpTypedPopupControl::OK, OnPress(_yesHandler)}});
    else
        control.SetButtons({{OpTypedPopupControl::YES, OnPress(_yesHandler)},
                            {OpTypedPopupControl::NO, OnPress(_noHandler)}});
}

void OpTypedPopupMsg::OnKeyBack() {
    // A cancel handler goes before the no handler; with neither, the popup just closes.
    if (_style != YesNo) Answer(_cancelHandler ? _cancelHandler : _noHandler);
}
