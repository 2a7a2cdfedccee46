#pragma once
#include "ui/popups/OpTypedPopupData.h"

/// Whether a trial was won; a tap on the picture goes on.
struct OpTypedPopupResult : OpTypedPopupData {
    OpTypedPopupResult(int resultStar, Callback yesHandler);

    int _resultStar;  // above 0: won

protected:
    void Fill(OpTypedPopup& popup, OpTypedPopupControl& control) override;
};
