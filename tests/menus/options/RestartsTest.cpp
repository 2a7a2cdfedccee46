#include "engine/base/Format.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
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
    void TapAll(std::initializer_list<const char*> paths) {
        for (const char* path : paths) {
            Tap(path);
            Seconds(1.5f);
        }
    }
    void Fill(std::string_view field, std::string_view text) {
        Tap(field);
        Type(text);
        Frames(2);
    }
    void ChooseLanguage() {
        Open(SETTINGS);
        Get<ScrollView>("Pages/Settings")->SetPosition(1, 0);
        Frames(2);
        TapAll({"LanguageButton"});
    }
    void ComeBack() {
        AwaitPlayer();
        EXPECT_TRUE(IsAtLogin());
        Enter();
    }
};

TEST_F(OptionsAndRestarts, AfterALogoutTheNumberAndThePasswordBringTheAccountBack) {
    int usn = UserData::sCharacterData->USN;
    NetworkManager::SendPacket_ChangePassword("westwind7");
    AwaitReply();
    Open(ACCOUNT);
    TapAll({"LogoutButton", "YesButton"});
    AwaitPlayer();
    TapAll({"AgreeAllButton"});
    for (std::string password : {"eastwind7", "westwind7"}) {
        Seconds(2);
        if (!IsShown("TransferButton")) TapAll({"LoginButton"});
        TapAll({"TransferButton"});
        Fill("Number", Format("{0}", usn));
        Fill("PopupFrame/Password", password);
        TapAll({"OkButton"});
        if (password == "westwind7") break;
        ASSERT_TRUE(IsOpen("OpTypedPopup"));
        EXPECT_EQ(StoredLoginType(), LoginType::CHOOSE_AGAIN);
        Back();
    }
    Seconds(2);
    Enter();
    EXPECT_EQ(UserData::sCharacterData->USN, usn);
    EXPECT_EQ(StoredLoginType(), LoginType::GUEST);
}

TEST_F(OptionsAndRestarts, WhoHasResignedBeginsAsANewPlayer) {
    PopUp("ZiVuriPopup_Resign");
    Fill("InputField", "delete");
    TapAll({"OkButton"});
    ComeBack();
    EXPECT_TRUE(IsOpen("ZiVuriPopup_TutorialStory"));
}

TEST_F(OptionsAndRestarts, AnotherRegionHoldsAfterItsRestart) {
    PopUp("ZiVuriPopup_Option_RegionServer");
    TapAll({"Regions/tw", "OkButton", "YesButton"});
    ComeBack();
    EXPECT_EQ(UtilFunction::Region_Server(), "tw");
}

TEST_F(OptionsAndRestarts, AFontAndALanguageHoldAfterTheirRestart) {
    ChooseLanguage();
    Get<DropDownList>("Fonts")->SetItemIndex(1);
    TapAll({"OkButton", "YesButton"});
    ComeBack();
    EXPECT_EQ(Get<Label>("HeroButton")->Style().font, "DejaVu Sans");

    std::string english = Text("AdventureButton");
    ChooseLanguage();
    TapAll({"Languages/Korean", "OkButton", "YesButton"});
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

}  // namespace
