#include "engine/base/Format.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/input/Input.h"
#include "framework/device/SignIns.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "net/requests/account/AccountRequests.h"
#include "sandbox/quest/Lessons.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "tests/boot/StartTest.h"
#include "ui/choices/DropDownList.h"
#include "ui/overlays/UITouchEffect.h"

namespace {

/// The options that begin the game anew, or that work while nobody touches it.
class OptionsAndRestarts : public StartTest {
protected:
    OptionsAndRestarts() { pace = 1.5f; }

    enum Tab { ACCOUNT, SETTINGS };

    void SetUp() override {
        Start();
        Enter();
        OnServer(FinishAllLessons);
        Start();
        Enter();
    }

    void Open(Tab tab) {
        ScreenChoices::m_SelectOptionTabMenu = tab;
        Screen("ZiVuriScreen_Option");
    }
    void ChooseLanguage() {
        Open(SETTINGS);
        Get<ScrollView>("Pages/Settings")->SetPosition(1, 0);
        Frames(2);
        PushAll({"LanguageButton"});
    }
    void ComeBack() {
        AwaitPlayer();
        EXPECT_TRUE(IsAtLogin());
        Enter();
    }
};

TEST_F(OptionsAndRestarts, AfterALogoutTheNumberAndThePasswordBringTheAccountBack) {
    constexpr char PASSWORD[] = "west wind! east wind! 7";  // the popups drop the same of it
    int usn = UserData::sCharacterData->USN;
    PopUp("ZiVuriPopup_InputPassword");
    for (const char* field : {"PopupFrame/Password", "PopupFrame/Repeat"}) TypeInto(field, PASSWORD);
    Tap("OkButton");
    AwaitReply();
    Open(ACCOUNT);
    PushAll({"LogoutButton", "YesButton"});
    AwaitPlayer();
    PushAll({"AgreeAllButton"});
    Seconds(2);
    if (!IsShown("TransferButton")) PushAll({"LoginButton"});
    PushAll({"TransferButton"});
    TypeInto("Number", Format("{0}", usn));
    EXPECT_FALSE(Get<Button>("OkButton")->IsInteractable()) << "without a password";
    TypeInto("PopupFrame/Password", "x");
    PushAll({"OkButton"});
    ASSERT_TRUE(IsOpen("OpTypedPopup"));
    EXPECT_EQ(StoredLoginType(), LoginType::CHOOSE_AGAIN);
    Back();
    Seconds(1);
    Tap("PopupFrame/Password");  // the rest is still there
    Press(Key::BACKSPACE);
    Type(PASSWORD);
    Frames(2);
    PushAll({"OkButton"});
    Seconds(2);
    Enter();
    EXPECT_EQ(UserData::sCharacterData->USN, usn);
    EXPECT_EQ(StoredLoginType(), LoginType::GUEST);
}

TEST_F(OptionsAndRestarts, WhoGoesOnTappingAfterNoLinksNoAccount) {
    Open(ACCOUNT);
    std::string before = Text("GoogleButton/Text");
    PushAll({"LogoutButton"});
    Tap("OpTypedPopup/NoButton");
    ClickOn(1, 0.7f);
    ClickOn(2);
    EXPECT_EQ(Text("GoogleButton/Text"), before);
}

TEST_F(OptionsAndRestarts, WhoHasResignedBeginsAsANewPlayer) {
    PopUp("ZiVuriPopup_Resign");
    TypeInto("InputField", "delete");
    PushAll({"OkButton"});
    ComeBack();
    EXPECT_TRUE(IsOpen("ZiVuriPopup_TutorialStory"));
}

TEST_F(OptionsAndRestarts, AnotherRegionHoldsAfterItsRestart) {
    PopUp("ZiVuriPopup_Option_RegionServer");
    PushAll({"Regions/tw", "OkButton", "YesButton"});
    ComeBack();
    EXPECT_EQ(UtilFunction::Region_Server(), "tw");
}

TEST_F(OptionsAndRestarts, TheNextStartAsksForOtherVoices) {
    const std::string key = "Setting_VoicePack_0";
    UtilFunction::Set_Region_Server("gl");
    UserPrefs::PreSetString(key, "none");
    Open(SETTINGS);
    Get<ScrollView>("Pages/Settings")->SetPosition(1, 0);
    Frames(2);
    EXPECT_EQ(Text("VoicePackButton"), "The usual voices");
    PushAll({"VoicePackButton", "YesButton"});
    ComeBack();
    EXPECT_EQ(UserPrefs::PreGetString(key), "");
}

TEST_F(OptionsAndRestarts, AFontAndALanguageHoldAfterTheirRestart) {
    ChooseLanguage();
    Get<DropDownList>("Fonts")->SetItemIndex(1);
    PushAll({"OkButton", "YesButton"});
    ComeBack();
    EXPECT_EQ(Get<Label>("HeroButton")->Style().font, "DejaVu Sans");

    std::string english = Text("AdventureButton");
    ChooseLanguage();
    PushAll({"Languages/Korean", "OkButton", "YesButton"});
    ComeBack();
    EXPECT_EQ(PlayerPrefManager::Setting_Language.Get(), "Korean");
    EXPECT_NE(Text("AdventureButton"), english);
}

TEST_F(OptionsAndRestarts, PowerIsSavedAfterTheChosenTimeUnlessThatIsOff) {
    PlayerPrefManager::Setting_SleepMode_Type = 1;
    Open(SETTINGS);
    PlayerPrefManager::Setting_SleepMode_Time = 0;  // a minute
    Tap("SleepMode_Type/Never");
    Seconds(65);
    EXPECT_FALSE(UITouchEffect::IsShowingWaiter());
    Tap("SleepMode_Type/Always");
    Seconds(55);
    EXPECT_FALSE(UITouchEffect::IsShowingWaiter());
    Seconds(7);
    EXPECT_TRUE(UITouchEffect::IsShowingWaiter());
    EXPECT_NE(Text("BlackPanel/Screen"), "");
}

TEST_F(OptionsAndRestarts, AClickOrAKeyWakesTheGameAndAFingerMustDrawTheSlider) {
    Open(SETTINGS);
    auto isAwakeAfter = [&](const InputEvent& event) {
        UITouchEffect::SetBlackScreen(true, true);
        Frames(2);
        Input::Add(event);
        Seconds(1.5f);
        bool isAwake = !UITouchEffect::IsShowingWaiter();
        UITouchEffect::SetBlackScreen(false, true);
        Frames(2);
        return isAwake;
    };
    EXPECT_TRUE(isAwakeAfter({.kind = InputEvent::TOUCH_DOWN, .finger = 0, .x = 9, .y = 9}));
    Input::Add({.kind = InputEvent::TOUCH_UP, .finger = 0, .x = 9, .y = 9});
    EXPECT_TRUE(isAwakeAfter({.kind = InputEvent::KEY_DOWN, .key = Key::BACK}));
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Option")) << "the key did nothing else";
    EXPECT_FALSE(isAwakeAfter({.kind = InputEvent::TOUCH_DOWN, .finger = 1, .x = 9, .y = 9}));
}

}  // namespace
