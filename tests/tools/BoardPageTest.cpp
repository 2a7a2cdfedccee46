/*
 * Watches a fight run by itself on the board page, and checks that a touch finds the field under
 * it. The fight is followed through the text of Happened, whose messages mark the moments at which
 * units, sparks and music are compared.
 */
#include "engine/board/BoardCamera.h"
#include "engine/motion/Portrait.h"
#include "engine/screen/input/Input.h"
#include "engine/sound/Music.h"
#include "tests/ui/UiTest.h"
#include "tools/BoardPage.h"

namespace {

TEST_F(UiTest, UnitsFightOnTheBoard) {
    Screen("BoardPage");
    auto page = Get<BoardPage>("BoardPage");
    auto knight = Get<BoardPageUnit>("Knight"), orc = Get<BoardPageUnit>("Grunt");
    auto blade = Get<Animator>("Knight");
    glm::vec3 start = orc->GetObject().Position();
    Ptr<Sound> battle = Music::Current();
    EXPECT_EQ(battle->Name(), "bgm_round_01_02");
    EXPECT_EQ(Get<Portrait>("Hero/Portrait")->Playing(0), "Pose_idle");
    EXPECT_EQ(Get<Portrait>("Hero/Portrait")->Playing(1), "Eye_idle");

    // Goes on frame by frame until the message appears, at most 600 frames, so the test does not
    // depend on exact timing and still ends if the message stays away.
    auto waitFor = [&](std::string_view what) {
        for (int i = 0; i < 600 && page->Happened().find(what) == std::string::npos; ++i) Frames();
        EXPECT_NE(page->Happened().find(what), std::string::npos) << what;
    };
    waitFor("strikes");
    EXPECT_EQ(knight->GetObject().Position(), BoardPageUnit::PlaceOf(3, 2));
    EXPECT_LT(orc->GetObject().Position().x, start.x);
    EXPECT_FALSE(orc->IsDown());

    waitFor("blow lands");
    EXPECT_EQ(blade->StateName(), "Atk");
    EXPECT_TRUE(orc->IsDown());
    EXPECT_TRUE(IsShown("Sparks"));

    waitFor("sparks have gone out");
    EXPECT_EQ(Music::Current()->Name(), "bgm_fe");
    // The old music is still heard after the change and has to be silent 2.1 seconds later.
    EXPECT_TRUE(battle->IsPlaying());
    Seconds(2.1f);
    EXPECT_FALSE(battle->IsPlaying());
    EXPECT_EQ(Get<Animator>("Grunt")->StateName(), "Die");

    Tap("Again");
    EXPECT_FALSE(orc->IsDown());
}

TEST_F(UiTest, ATouchedFieldLightsUp) {
    Screen("BoardPage");
    glm::vec3 field = BoardPageUnit::PlaceOf(5, 4);
    glm::vec2 pixels = Get<BoardCamera>("Camera")->ToScreen(field);
    // Down and up get a frame each, so the page sees two separate events.
    for (auto kind : {InputEvent::TOUCH_DOWN, InputEvent::TOUCH_UP}) {
        Input::Add({.kind = kind, .x = pixels.x, .y = pixels.y});
        Frames();
    }
    ASSERT_TRUE(IsShown("Touched"));
    EXPECT_EQ(Find("Touched")->Position(), field);
}

}  // namespace
