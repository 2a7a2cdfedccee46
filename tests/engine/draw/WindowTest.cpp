/*
 * Feeds SDL events into the queue and checks what Poll makes of them, then changes size and
 * quality and looks at the pixels that are shown. Window, event queue and quality are shared
 * between tests, so a test empties the queue before it counts and puts the size back when it is
 * done. Keys take effect only while Poll runs, so a test polls before it asks for the window's
 * state.
 */
#include <GLES3/gl3.h>
#include <SDL.h>

#include "engine/base/Log.h"
#include "engine/draw/Quality.h"
#include "tests/engine/draw/TestWindow.h"

class WindowTest : public TestWindow {};

TEST_F(WindowTest, ReportsTouchesFromTheBottomLeft) {
    // Throws away what opening the window or earlier tests have left in the queue.
    Get().Poll([](const InputEvent&) {});
    auto push = [](SDL_Event event) { SDL_PushEvent(&event); };
    SDL_Event event{};
    event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 20, .y = 9};
    push(event);
    // The right button is not reported: eight events go in and seven come out.
    event.button.button = SDL_BUTTON_RIGHT;
    push(event);
    // SDL_Event is a union, so it is cleared before another member is filled.
    event = {};
    event.tfinger = {.type = SDL_FINGERMOTION, .fingerId = 4, .x = 0.5f, .y = 0.25f};
    push(event);
    event = {};
    event.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_AC_BACK}};
    push(event);
    event.key.keysym = {.sym = SDLK_c, .mod = KMOD_LCTRL};
    push(event);
    event = {};
    event.text.type = SDL_TEXTINPUT;
    std::strcpy(event.text.text, "가");
    push(event);
    event = {};
    event.edit.type = SDL_TEXTEDITING;
    std::strcpy(event.edit.text, "그");
    push(event);
    event = {};
    event.type = SDL_QUIT;
    push(event);

    std::vector<InputEvent> events;
    Get().Poll([&](const InputEvent& event) { events.push_back(event); });
    ASSERT_EQ(events.size(), 7u);
    EXPECT_EQ(events[0].kind, InputEvent::TOUCH_DOWN);
    EXPECT_EQ(events[0].finger, 0);
    // Mouse pixels count from the top and are taken at their centre: x = 20 gives 20.5, and y = 9
    // gives 100 - 9.5 = 90.5. The mouse is finger 0.
    EXPECT_FLOAT_EQ(events[0].x, 20.5f);
    EXPECT_FLOAT_EQ(events[0].y, 90.5f);
    EXPECT_EQ(events[1].kind, InputEvent::TOUCH_MOVE);
    // Touch ids move up by one, which leaves 0 to the mouse. SDL gives touches as fractions of the
    // window from its top, so 0.25 of 100 down is 75 from the bottom.
    EXPECT_EQ(events[1].finger, 5);
    EXPECT_FLOAT_EQ(events[1].x, 100);
    EXPECT_FLOAT_EQ(events[1].y, 75);
    EXPECT_EQ(events[2].key, Key::BACK);
    EXPECT_EQ(events[3].key, Key::COPY);
    EXPECT_EQ(events[4].text, "가");
    EXPECT_EQ(events[5].kind, InputEvent::COMPOSE);
    EXPECT_EQ(events[5].text, "그");
    EXPECT_EQ(events[6].kind, InputEvent::QUIT);
}

TEST_F(WindowTest, AKeyFillsTheScreenAndNobodyElseHearsOfIt) {
    auto heard = [] {
        std::vector<InputEvent> keys;
        Get().Poll([&](const InputEvent& event) {
            // Counts presses, repeats and releases alike.
            if (event.key != Key::NONE) keys.push_back(event);
        });
        return keys.size();
    };
    auto key = [](SDL_EventType type, SDL_Keycode code, int modifiers = KMOD_NONE, bool isRepeat = false) {
        SDL_Event event{};
        event.key = {.type = type, .repeat = isRepeat, .keysym = {.sym = code, .mod = Uint16(modifiers)}};
        SDL_PushEvent(&event);
    };
    heard();
    key(SDL_KEYDOWN, SDLK_F11);
    key(SDL_KEYDOWN, SDLK_F11, KMOD_NONE, true);
    key(SDL_KEYUP, SDLK_F11);
    // The whole stroke is swallowed, and its repeat does not switch back.
    EXPECT_EQ(heard(), 0u);
    EXPECT_TRUE(Get().FillsScreen());

    key(SDL_KEYDOWN, SDLK_RETURN, KMOD_LALT);
    key(SDL_KEYDOWN, SDLK_RETURN, KMOD_NONE, true);  // Alt is released first
    key(SDL_KEYUP, SDLK_RETURN);
    // Once a press has been taken, its repeats and its release are taken too, even with Alt gone.
    EXPECT_EQ(heard(), 0u);
    EXPECT_FALSE(Get().FillsScreen());

    key(SDL_KEYDOWN, SDLK_RETURN);
    // Alt counts only at the first press: a stroke that began as plain Enter is reported to its
    // end.
    key(SDL_KEYDOWN, SDLK_RETURN, KMOD_LALT, true);
    key(SDL_KEYUP, SDLK_RETURN, KMOD_LALT);
    EXPECT_EQ(heard(), 3u) << "Alt came after Enter";
    EXPECT_FALSE(Get().FillsScreen());
    Get().Resize(WIDTH, HEIGHT);  // offscreen it would stay as large as the screen
    heard();
}

TEST_F(WindowTest, SaysInOneLineThatThereIsNoDisplay) {
    // With one of these set a window might open, and there would be no failure to look at.
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"})
        if (std::getenv(name)) GTEST_SKIP() << "there is a display";
    int lines = 0;
    int receiver = Log::AddReceiver([&](Log::Level, const std::string&) { ++lines; });
    Window window;
    EXPECT_FALSE(window.Open({}));
    // The receiver refers to a local counter, so it must be gone before the test returns.
    Log::RemoveReceiver(receiver);
    EXPECT_EQ(lines, 1);
}

TEST_F(WindowTest, ResizedOneShowsAllOfItsPicture) {
    Get().Resize(300, 150);
    DrawList list;
    auto slot = list.Add();
    // The square lies outside the usual 200 × 100, so it shows only if the frame covers the new
    // size.
    list.SetQuads(slot, Quad(290, 140, 10, 10, {1, 0, 0}));
    list.SetArea({0, 0}, {300, 150});
    list.SetOrder(std::vector{slot});
    Pass pass{.clear = Pass::Clear::COLOR};
    // The overload that takes a list is fixed to 200 × 100, so the pass is put together here.
    pass.canvases.push_back({&list, Renderer::CanvasMatrix(300, 150)});
    auto picture = Draw(std::vector{pass});
    Get().Resize(WIDTH, HEIGHT);
    EXPECT_EQ(picture.width, 300);
    EXPECT_EQ(Rgb(picture, 295, 145), "255 0 0");
}

TEST_F(WindowTest, AFrameBufferInSrgbShowsColoursAsTheyWereDrawn) {
    // No offscreen window has one, but the switch of its context holds for this one, too.
    GLuint buffer = 0, colours = 0;
    glGenFramebuffers(1, &buffer);
    glGenRenderbuffers(1, &colours);
    glBindFramebuffer(GL_FRAMEBUFFER, buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, colours);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_SRGB8_ALPHA8, 1, 1);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, colours);
    // The same numbers must come back; if they were encoded as sRGB on writing, 128 would turn
    // into 188.
    const GLfloat drawn[] = {128 / 255.f, 64 / 255.f, 26 / 255.f, 1};
    glClearBufferfv(GL_COLOR, 0, drawn);
    Picture shown(1, 1);
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, shown.pixels.data());
    // Later tests draw with the same context, so it goes back to the default frame buffer.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDeleteRenderbuffers(1, &colours);
    glDeleteFramebuffers(1, &buffer);
    EXPECT_EQ(Rgb(shown, 0, 0), "128 64 26");
}

TEST_F(WindowTest, AtLowQualityItEnlargesASmallerPicture) {
    auto poll = [] {
        std::vector<InputEvent> events;
        Get().Poll([&](const InputEvent& event) { events.push_back(event); });
        return events;
    };
    auto corner = [](float width, float height) {
        DrawList list;
        auto slot = list.Add();
        list.SetQuads(slot, Quad(width - 10, height - 10, 10, 10, {1, 0, 0}));
        list.SetArea({0, 0}, {width, height});
        list.SetOrder(std::vector{slot});
        Pass pass{.clear = Pass::Clear::COLOR};
        pass.canvases.push_back({&list, Renderer::CanvasMatrix(width, height)});
        return Draw(std::vector{pass});
    };
    Get().Resize(2276, 1280);
    // Empties the queue, so that the first event read next comes from the change of quality.
    poll();
    Quality::Set(Quality::LOW);
    EXPECT_EQ(poll().at(0).kind, InputEvent::RESIZED);
    EXPECT_EQ(glm::ivec2(Get().Width(), Get().Height()), glm::ivec2(1138, 640));

    auto picture = corner(1138, 640);
    EXPECT_EQ(glm::ivec2(picture.width, picture.height), glm::ivec2(2276, 1280));
    EXPECT_EQ(Rgb(picture, 2270, 1270), "255 0 0");
    // Each unit covers two pixels, so the square spans x from 2256 and y from 1260. Ten pixels
    // wide it would start at 2266 and miss this point.
    EXPECT_EQ(Rgb(picture, 2260, 1262), "255 0 0") << "twice as large";
    EXPECT_EQ(Rgb(picture, 2250, 1270), "0 0 0");

    SDL_Event event{};
    event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 2269, .y = 9};
    SDL_PushEvent(&event);
    InputEvent touch = poll().at(0);
    // Window pixels are halved into canvas units: 2269.5 / 2 = 1134.75 and (1280 - 9.5) / 2 =
    // 635.25.
    EXPECT_EQ(glm::vec2(touch.x, touch.y), glm::vec2(1134.75f, 635.25f)) << "on that corner";

    Get().Resize(WIDTH, HEIGHT);
    EXPECT_EQ(Get().Width(), WIDTH) << "a small window shows the picture as it is";
    Get().Resize(2276, 1280);
    // Quality outlives the test, and left at low it would halve large windows in later ones.
    Quality::Set(Quality::MEDIUM);
    poll();
    EXPECT_EQ(Get().Width(), 2276);
    Get().Resize(WIDTH, HEIGHT);
    poll();
}
