#include "framework/Application.h"
#include "framework/device/SignIns.h"
#include "tests/boot/StartTest.h"

TEST_F(StartTest, AProviderThatFailsLeadsBackToTheChoice) {
    auto tapAll = [&](std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) {
            Tap(button);
            Seconds(3);
        }
    };
    Start();
    SignIns::Now().answer = SignIns::CANCELLED;
    tapAll({"AgreeAllButton", "LoginButton", "FacebookButton"});
    EXPECT_TRUE(Text("StepText").ends_with("-214"));
    SignIns::Now().answer = SignIns::SUCCESS;
    tapAll({"GoogleButton", "LogoutButton", "FacebookButton"});
    Enter();
    EXPECT_EQ(StoredLoginType(), LoginType::FACEBOOK);

    UtilFunction::GameReStart(false);
    Seconds(1);
    AwaitPlayer();
    Enter();
}
