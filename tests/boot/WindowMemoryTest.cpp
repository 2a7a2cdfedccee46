/*
 * Resizes a real window, lets frames pass and checks what size, maximized state and full screen
 * the next start would recall. Frames() feeds the window's events and the clock to
 * WindowMemory::Watch(), while NextTime() reads back through WindowMemory::Recall(), so the tests
 * see just what has been stored.
 */
#include "boot/WindowMemory.h"

#include <SDL.h>

#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "tests/engine/draw/TestWindow.h"

namespace {

class WindowMemoryTest : public TestWindow {
protected:
    void SetUp() override {
        TestWindow::SetUp();
        Clock::UseTestClock();
        // Lets the window's first size settle, so that it isn't taken for the player's doing.
        Frames(60);
    }
    void TearDown() override {
        // The window is put back to its usual size, and the poll takes the event of that change
        // out of the queue before another test sees it.
        Get().Resize(WIDTH, HEIGHT);
        Get().Poll([](const InputEvent&) {});
    }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            Clock::NextFrame();
            Get().Poll([](const InputEvent&) {});
            // Comes after the poll, so it sees the size that this frame's events have brought.
            memory.Watch(Get());
        }
    }
    // Only queues the events; they take effect at the poll in the next Frames().
    void PressF11() {
        for (SDL_EventType type : {SDL_KEYDOWN, SDL_KEYUP}) {
            SDL_Event event{};
            event.key = {.type = type, .keysym = {.sym = SDLK_F11}};
            SDL_PushEvent(&event);
        }
    }
    static std::string NextTime() {
        Window::Settings next = WindowMemory::Recall();
        return std::to_string(next.width) + "x" + std::to_string(next.height) +
               (next.isMaximized ? " maximized" : "") + (next.fillsScreen ? " full" : "");
    }

    WindowMemory memory;
};

}  // namespace

TEST_F(WindowMemoryTest, OnlyThePlayersOwnSizeIsKept) {
    EXPECT_EQ(NextTime(), "1138x640") << "the player has not touched it yet";
    Get().Resize(600, 500);
    // Five frames are too few for a size to be kept, sixty are enough. 600x500 is replaced before
    // then and is never stored.
    Frames(5);
    EXPECT_EQ(NextTime(), "1138x640") << "it may be on its way to another size";
    Get().Resize(700, 400);
    Frames(60);
    EXPECT_EQ(NextTime(), "700x400");

    Get().Resize(1024, 745);  // all that the offscreen screen has beside a title bar
    Frames(60);
    // The size from before the maximizing stays, so the window has one to return to.
    EXPECT_EQ(NextTime(), "700x400 maximized");
    PressF11();
    Frames(60);
    EXPECT_EQ(NextTime(), "700x400 maximized full");
    PressF11();
    Frames(60);
    EXPECT_EQ(NextTime(), "700x400 maximized");
    Get().Resize(640, 360);
    Frames(60);
    EXPECT_EQ(NextTime(), "640x360");
}

TEST_F(WindowMemoryTest, SizesThatMakeNoSenseAreLeftOut) {
    // Nothing at all, a negative width, a height of 3 and a width of a million: one bad side is
    // enough to drop both and recall 1138x640.
    constexpr std::pair<int, int> SIZES[] = {{0, 0}, {-5, 600}, {1200, 3}, {1'000'000, 600}};
    for (auto [width, height] : SIZES) {
        Settings::SetInt("WindowWidth", width);
        Settings::SetInt("WindowHeight", height);
        EXPECT_EQ(NextTime(), "1138x640") << width << " x " << height;
    }
    // A number stored as text doesn't count, so the good height beside it is dropped too. Once the
    // width is stored as a number, the pair is accepted.
    Settings::SetText("WindowWidth", "1200");
    Settings::SetInt("WindowHeight", 700);
    EXPECT_EQ(NextTime(), "1138x640");
    Settings::SetInt("WindowWidth", 1200);
    EXPECT_EQ(NextTime(), "1200x700");
}
