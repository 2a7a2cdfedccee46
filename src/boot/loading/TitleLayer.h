#pragma once
#include "boot/loading/GameLoadingUI.h"

/// The title picture with its logo and the lines at its foot. The intro, the scene manager and the login
/// screen each show one, so that the player sees none of them come or go.
class TitleLayer : public GameLoadingUI {
public:
    void OnCreate() override;
    void OnStart() override;

    void ShowLogo(bool isShown);  // the region's
    void ShowBuild();
    void HideFoot();
    /// The line that says where the start is: a system text, or any other, and a mark for the support.
    void Indicator_StepText(std::string_view stepString, std::string_view subString);

protected:
    Ref<Object> _logo_panel, _logo_kr, _logo_tw, bottomPanel;
    Ref<Label> StepText, VersionText, buildCount, _memText;
};

/// A toast on the title, where that has nothing to be read.
void TellOnTitle(const std::string& text, float seconds = 2);

/// "System_Client_Status_Text_5" for 5.
std::string StartStepKey(int step);
