/*
 * Checks on the tutorial's board that a hero who is walking takes no second order, and that a tap
 * on a monster strikes it without moving him.
 */
#include "engine/board/BoardCamera.h"
#include "engine/motion/Animator.h"
#include "engine/screen/input/Input.h"
#include "tests/Client.h"

TEST_F(Client, TutorialBoardWalksOnceAtATimeAndStrikes) {
    Scenes::Load("TutorialBoardGame");
    Frames(2);
    auto tap = [&](const char* place, float seconds) {
        glm::vec2 at = Get<BoardCamera>("Camera")->ToScreen(Find(place)->WorldPosition());
        for (auto kind : {InputEvent::TOUCH_DOWN, InputEvent::TOUCH_UP}) {
            Input::Add({.kind = kind, .x = at.x, .y = at.y});
            Frames();
        }
        Seconds(seconds);
    };
    tap("Hex3", 0.3f);
    // Comes 0.3 seconds into the first walk and must not turn him.
    tap("Hex2", 1.2f);
    EXPECT_NEAR(Find("Hero")->Position().x, 3.4f, 0.001f);
    tap("Monster/Node_Body", 0.2f);  // who stands on a field is touched for it
    EXPECT_NEAR(Find("Hero")->Position().x, 3.4f, 0.001f);
    EXPECT_TRUE(Get<Animator>("Monster")->GetBool("boolDie"));
}
