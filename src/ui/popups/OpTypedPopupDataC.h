#pragma once
#include <string>

#include "ui/popups/OpTypedPopupData.h"

/// A headline over a text or a picture, and a line below.
struct OpTypedPopupDataC : OpTypedPopupData {
    enum PopupStyle { OkCancel, YesNoCancel, ImageOkCancel };

    /// `spriteIndex` is that of a `SpriteType`.
    OpTypedPopupDataC(PopupStyle style, std::string text1, std::string text2, int spriteIndex,
                      std::string text3, Callback yesHandler = {}, Callback noHandler = {});

    PopupStyle _style;
    std::string _text1, _text2;
    int _spriteIndex;
    std::string _text3;

protected:
    void Fill(OpTypedPopup& popup, OpTypedPopupControl& control) override;
};
