#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "framework/Application.h"
#include "framework/Logging.h"
#include "framework/device/ForceLandscape.h"
#include "framework/settings/PlayerPrefManager.h"
#include "tools/trials/TrialPanel.h"
#include "ui/canvas/UISettingLogic.h"

using namespace UtilFunction;

/// Turns the screen in every way, and tries the settings of quality and resolution.
class TestScreenRotate : public Trial {
public:
    void OnStart() override;

private:
    static constexpr int AUTOMATIC = 5;  // after the five orientations

    Routine Test_ScreenOrientation();
    void Test_ScreenConmplete();
    std::string Describe() const;

    Ref<Object> screenButton;
    Ref<Label> descText;
    int testScreen = AUTOMATIC;  // tried last
};

COMPONENT(TestScreenRotate, Trial);

void TestScreenRotate::OnStart() {
    Trial::OnStart();
    screenButton = m_Left->AddButton("Orientation", [this] { StartRoutine(Test_ScreenOrientation()); });
    m_Left->AddButton("Quality", [this] {
        PlayerPrefManager::Setting_GraphicQuality = 1;
        UISettingLogic::ApplyGraphicQuaility();
        Log("OnButton_ScreenGraphicQuaility" + Describe());
    });
    m_Left->AddButton("Resolution", [this] {
        bool hasChanged = UISettingLogic::SetResolution();
        Log(Format("OnButton_ScreenResolution{0}, screenSizeChanged={1}", Describe(), hasChanged));
    });
    m_Left->AddButton("Quit", AppQuit);
    descText = m_Right->AddText("");
}

std::string TestScreenRotate::Describe() const {
    auto& device = Device::Now();
    return Format(
        ", deviceOrientation={0}, ScreenOrientation={1}, Screen height={2} , width={3}, testScreen={4}, "
        "nowScreen={5}",
        Name(device.orientation), Name(device.screenOrientation), Screens::Size().y, Screens::Size().x,
        testScreen,
        testScreen == AUTOMATIC ? "AutoRotation" : Name(static_cast<Device::Orientation>(testScreen)));
}

Routine TestScreenRotate::Test_ScreenOrientation() {
    constexpr float PATIENCE = 0.5f;
    screenButton->SetActive(false);
    descText->SetText("Waiting");
    if (!IsDebugLog()) SetUserDebugCode(DebugCode_Log);
    testScreen = (testScreen + 1) % (AUTOMATIC + 1);
    Log("OnButton_ScreenOrientation " + Describe());
    if (auto force = GetObject().Get<ForceLandscape>(); force && testScreen == 0) {
        force->ForceLandscapeLeft(Safe([this] { Test_ScreenConmplete(); }));
        co_return;
    }
    auto before = Device::Now().screenOrientation;
    Device::TurnScreen(testScreen == AUTOMATIC ? Device::Now().orientation
                                               : static_cast<Device::Orientation>(testScreen));
    for (double end = Clock::RealTime() + PATIENCE;
         Device::Now().screenOrientation == before && Clock::RealTime() < end;)
        co_await NextFrame();
    co_await Seconds(PATIENCE);
    Test_ScreenConmplete();
}

void TestScreenRotate::Test_ScreenConmplete() {
    constexpr float SHOWN = 5;
    screenButton->SetActive(true);
    std::string text = "Screen ShowText()" + Describe();
    Log(text);
    descText->SetText(Format("{0}, realtimeSinceStartup={1:0.0}", text, Clock::RealTime()));
    CallLater("hide", SHOWN, [this] { descText->SetText(""); });
}
