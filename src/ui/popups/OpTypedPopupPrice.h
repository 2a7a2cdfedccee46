#pragma once
#include <string>

#include "ui/popups/OpTypedPopupData.h"

/// Asks whether something may cost that much.
struct OpTypedPopupPrice : OpTypedPopupData {
    enum PopupStyle { OkCancel, YesNo };

    /// `text2` is the amount, as players read it. Without a title it has the usual one.
    OpTypedPopupPrice(PopupStyle style, std::string text1, OpTypedPopup::SpriteType spriteType,
                      std::string text2, Callback yesHandler = {}, std::string textTitle = {});

    PopupStyle _style;
    std::string _textTitle, _text1;
    OpTypedPopup::SpriteType _spriteIndex;
    std::string iconName;  // in place of that
    std::string _text2;
    int iconOffset = 10;  // from the title to the icon at its left, in layouts that have one

protected:
    void Fill(OpTypedPopup& popup, OpTypedPopupControl& control) override;
};
