/*
 * Checks how a time of day becomes ticks, and that an advertisement's target is opened and
 * remembered as the current screen.
 */
#include "ui/UICommonLogic.h"

#include "tests/ui/UiTest.h"

namespace {

// "09:30" with one day is 86,400 + 34,200 = 120,600 seconds of 10,000,000 ticks each. A text not
// in the form HH:mm gives 0, and its day is dropped as well.
TEST(UICommonLogic, TicksCountDaysHoursAndMinutes) {
    struct {
        const char* time;
        int day;
        int64_t ticks;
    } const cases[] = {
        {"09:30", 1, 1'206'000'000'000}, {"00:00", 0, 0}, {"9:30", 1, 0}, {"ab:cd", 1, 0}, {"", 1, 0},
    };
    for (auto& c : cases) EXPECT_EQ(UICommonLogic::GetTicksFromData(c.time, c.day), c.ticks) << c.time;
}

class UICommonLogicTest : public UiTest {};

TEST_F(UICommonLogicTest, AnAdvertisementLeadsStraightToItsScreen) {
    UICommonLogic::Instance().processInterstitialAd("ScenesPage");
    Seconds(1);
    SSSceneManager::PopUp("OpTypedToast");
    EXPECT_TRUE(IsShown("ScenesPage"));
    EXPECT_EQ(UICommonLogic::Instance().SceneName, "ScenesPage") << "popups do not count";
}

}  // namespace
