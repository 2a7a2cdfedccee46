#pragma once
#include "framework/scenes/SSController.h"

/// Asks, and answers to the page that opened it.
class ScenesPopup : public SSController {
protected:
    void OnButton_Answer(bool isYes);
};
