#pragma once
#include "framework/SSController.h"

/// One of the screens that a `WidgetsPage` pushes, covers and replaces.
class SampleScreen : public SSController {
protected:
    void OnAddScreen(int number);
    void OnPopup();
    void OnBack();
    void OnHome();
};
