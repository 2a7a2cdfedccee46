#pragma once
#include <string>

#include "ui/popups/OpTypedPopupData.h"

/// A message with yes and no, or with OK alone, which counts as yes. The back key cancels; without such a
/// handler it says no. To `YesNo` only the buttons answer.
struct OpTypedPopupMsg : OpTypedPopupData {
    enum PopupStyle { YesNoCancel, OkCancel, YesNo };

    OpTypedPopupMsg(PopupStyle style, std::string text, Callback yesHandler = {}, Callback noHandler = {},
                    Callback cancelHandler = {});

    void OnKeyBack() override;

    PopupStyle _style;
    std::string _text;

protected:
    void Fill(OpTypedPopup& popup, OpTypedPopupControl& control) override;
};
