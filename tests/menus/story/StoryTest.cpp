/*
 * Plays story rows in their popup and counts calls of the end callback, which must come exactly
 * once whether the story is read, skipped or broken off.
 */
#include "framework/values/Callback.h"
#include "tests/menus/LobbyTest.h"

class StoryPopupTest : public LobbyTest {
protected:
    static constexpr char STORY[] = "ZiVuriPopup_Story";
    static constexpr int AFTER_THE_MILL = 10250;  // names its story, then has two lines

    void Play(int row) {
        GoHome();
        SSSceneManager::PopUp(STORY, List{row, false, CallbackOf<>([this] { ++ends; }), 100102});
        Until([] { return SSSceneManager::IsSceneActive(STORY); });
    }

    int ends = 0;
};

TEST_F(StoryPopupTest, ATouchCompletesTheLineAndTheNextOneLeadsOn) {
    Play(AFTER_THE_MILL);
    Until([&] { return IsShown("Left/Words"); });
    Frames(3);
    EXPECT_EQ(Text("StageName"), "The Wheel Stands Still");
    // The first touch completes the line being written, the second moves on, and a third during
    // the change is ignored.
    Tap("Touch");
    EXPECT_EQ(Text("Left/Line"), "The miller lives. He hid in his own sacks.");
    Tap("Touch");
    Tap("Touch");  // while the next hero comes, it skips nothing
    Seconds(4);
    EXPECT_EQ(Text("Right/Name"), "Corwin");
    EXPECT_FALSE(IsShown("Left/Words"));
    EXPECT_EQ(ends, 0);
    Tap("Touch");
    Seconds(2);
    EXPECT_FALSE(IsOpen(STORY));
    EXPECT_EQ(ends, 1);
}

TEST_F(StoryPopupTest, SkippedTwiceItEndsOnce) {
    Play(AFTER_THE_MILL);
    Seconds(1.5f);
    Tap("SkipButton");
    // Back arrives while the skip is still closing the popup and must not report a second end.
    Back();
    Seconds(2);
    EXPECT_FALSE(IsOpen(STORY));
    EXPECT_EQ(ends, 1);
}

TEST_F(StoryPopupTest, OneThatBreaksOffStillTellsOfItsEnd) {
    // This row can't be played, so the popup closes by itself, yet whoever waits for the end is
    // still told.
    Play(777);
    Seconds(2);
    EXPECT_FALSE(IsOpen(STORY));
    EXPECT_EQ(ends, 1);
    log.clear();
}
