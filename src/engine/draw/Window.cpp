/*
 * Opens one SDL window with an OpenGL ES 3.0 context and translates SDL's events into InputEvents.
 * Open must succeed before there is anything to draw on; Close undoes it and may be called at any
 * time. Positions live in two measures: the system's points, counted from the top, and the pixels
 * of the drawn picture, counted from the bottom. ReadSize sets the size of that picture, Poll
 * converts mouse and fingers into it, and SetTextPlace converts back. Poll also keeps the key that
 * switches the full screen to itself and calls FillScreen for it.
 */
#include "engine/draw/Window.h"

#include <SDL.h>

#include "engine/base/Color.h"
#include "engine/base/Log.h"
#include "engine/draw/Gl.h"
#include "engine/draw/HangulKeys.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Sprite.h"

namespace {

// Counts up with each successful Open, so a reopened window has a number that no earlier context
// had. 0 stands for no context, as Close passes it.
int s_lastContext = 0;

SDL_Window* Get(void* window) {
    return static_cast<SDL_Window*>(window);
}

// Shortcuts are tried first; a key that is none of them goes on to the second switch, so Ctrl with
// Left is still LEFT. Poll drops what ends as NONE. Paste is not here because Poll sends it as an
// event with its text.
Key KeyOf(const SDL_Keysym& key) {
    if (key.mod & (KMOD_CTRL | KMOD_GUI)) {
        switch (key.sym) {
            case SDLK_a:
                return Key::SELECT_ALL;
            case SDLK_c:
                return Key::COPY;
            case SDLK_x:
                return Key::CUT;
            default:
                break;
        }
    }
    switch (key.sym) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::BACK;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::ENTER;
        case SDLK_TAB:
            return Key::TAB;
        case SDLK_SPACE:
            return Key::SPACE;
        case SDLK_BACKSPACE:
            return Key::BACKSPACE;
        case SDLK_DELETE:
            return Key::DELETE;
        case SDLK_LEFT:
            return Key::LEFT;
        case SDLK_RIGHT:
            return Key::RIGHT;
        case SDLK_UP:
            return Key::UP;
        case SDLK_DOWN:
            return Key::DOWN;
        case SDLK_HOME:
            return Key::HOME;
        case SDLK_END:
            return Key::END;
        case SDLK_PAGEUP:
            return Key::PAGE_UP;
        case SDLK_PAGEDOWN:
            return Key::PAGE_DOWN;
        case SDLK_LSHIFT:
            return Key::SHIFT;
        case SDLK_LCTRL:
            return Key::CONTROL;
        case SDLK_r:
            return Key::R;
        case SDLK_BACKQUOTE:
            return Key::BACK_QUOTE;
        default:
            return Key::NONE;
    }
}

// SDL's names for the drivers that put nothing on a screen. Sizes, resizing and swapping take
// another way with them.
bool IsSeen(std::string_view driver) {
    return driver != "offscreen" && driver != "dummy";
}

// Open and Resize both make their windows here, so that one made later suits the same context.
// Null when SDL fails.
SDL_Window* MakeWindow(const char* title, int width, int height, Uint32 flags = 0) {
    return SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            flags | SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

/// What a window can have of that screen beside its title bar, in points.
glm::ivec2 RoomOn(int screen) {
    constexpr int TITLE_BAR = 24;  // a low one: a window that was made as high as can be still fits
    SDL_Rect room{};
    // Without an answer the room is endless: Open then keeps the wanted size, and IsMaximized
    // finds no window that fills it.
    if (SDL_GetDisplayUsableBounds(screen, &room) != 0 || SDL_RectEmpty(&room))
        return glm::ivec2(std::numeric_limits<int>::max());
    return {room.w, room.h - TITLE_BAR};
}

bool IsPaste(const SDL_Keysym& key) {
    return key.sym == SDLK_v && (key.mod & (KMOD_CTRL | KMOD_GUI));
}

/// F11, or the left Alt with Enter. A held one counts once.
bool SwitchesScreen(const SDL_KeyboardEvent& key) {
    bool isEnter = key.keysym.sym == SDLK_RETURN || key.keysym.sym == SDLK_KP_ENTER;
    return !key.repeat && (key.keysym.sym == SDLK_F11 || (isEnter && (key.keysym.mod & KMOD_LALT)));
}

/// A frame buffer in sRGB, which some drivers give unasked, brightens all colours that are drawn into it.
void KeepColoursAsDrawn() {
    constexpr GLenum FRAMEBUFFER_SRGB = 0x8DB9;  // of GL_EXT_sRGB_write_control
    // Needs the current context. The extension is asked for first, since glDisable would raise a
    // GL error for a name that the driver does not know.
    if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control")) glDisable(FRAMEBUFFER_SRGB);
}

}  // namespace

bool Window::Open(const Settings& settings) {
    Close();
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is no mouse as well
    // Poll handles mouse and fingers separately. If SDL also made one out of the other, each touch
    // would arrive twice.
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH,
                "1");  // the click that brings the window to the front counts
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    // The override wins over an SDL_VIDEODRIVER in the environment, which a plain hint would not.
    if (settings.isOffscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // Close leaves the video system running, so a later Open skips this and stays with the driver
    // of the first.
    if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        Log::Error(std::string("There is no display to open a window on: ") + SDL_GetError());
        return false;
    }
    // Without a display SDL goes on with a driver that shows nothing; nobody would see why.
    if (!settings.isOffscreen && !std::getenv("SDL_VIDEODRIVER") && !IsSeen(SDL_GetCurrentVideoDriver())) {
        Log::Error("There is no display to open a window on.");
        return false;
    }
    // SDL chooses the format of the window by these attributes, so they must be set before it is
    // made.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    // Never undone: the graphics driver loses memory when it is unloaded, and loads slowly.
    static const int s_driver = SDL_GL_LoadLibrary(nullptr);
    (void)s_driver;
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    glm::ivec2 wanted(settings.width, settings.height), size = wanted;
    if (IsSeen(driver)) size = glm::min(wanted, RoomOn(0));
    // A window that had to shrink counts as maximized: 1138 x 640 wanted where there is room for
    // 1024 x 700 gives 1024 x 640, which then takes the whole room.
    m_wasMaximized = settings.isMaximized || size != wanted;
    Uint32 flags = settings.fillsScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0;
    // On X11 it would first be seen small. Wayland shows nothing before the first frame, and ends a program
    // whose window is made so.
    if ((m_wasMaximized || settings.fillsScreen) && driver != "wayland") flags |= SDL_WINDOW_MAXIMIZED;
    m_window = MakeWindow(settings.title.c_str(), size.x, size.y, flags);
    // On Wayland the flag was left out above, so this call does the maximizing. A window that
    // fills the screen waits for FillScreen, which reads m_wasMaximized when it goes back.
    if (m_window && m_wasMaximized && !settings.fillsScreen) SDL_MaximizeWindow(Get(m_window));
    if (m_window) m_context = SDL_GL_CreateContext(Get(m_window));
    // Covers both failures, because without a window no context was tried and m_context is still
    // null.
    if (!m_context) {
        Log::Error(std::string("The window has nothing to draw with: ") + SDL_GetError());
        if (m_window) SDL_DestroyWindow(Get(m_window));
        // Null again, for the other methods take m_window as the sign that there is a window to
        // work with.
        m_window = nullptr;
        return false;
    }
    KeepColoursAsDrawn();
    SDL_GL_SetSwapInterval(settings.waitsForScreen ? 1 : 0);
    // On desktops SDL begins with text input switched on; TEXT events shall wait for StartText.
    SDL_StopTextInput();
    LetKeysPassHangul();
    Gl::SetContext(++s_lastContext);
    ReadSize();
    return true;
}

void Window::Close() {
    if (!m_window) return;
    // The context is reported as gone before it is deleted, and deleted before the window that it
    // belongs to.
    Gl::SetContext(0);
    SDL_GL_DeleteContext(m_context);
    SDL_DestroyWindow(Get(m_window));
    m_context = m_window = nullptr;
    m_surface = {0, 0};
    m_width = m_height = 0;
}

void Window::ReadSize() {
    constexpr glm::vec2 DESIGN{1138, 640};
    SDL_GL_GetDrawableSize(Get(m_window), &m_surface.x, &m_surface.y);
    // Remembered so that Poll can tell when the quality has changed since the last reading.
    m_isEnlarged = Quality::Now() == Quality::LOW;
    glm::vec2 pixelsOfUnit = glm::vec2(m_surface) / DESIGN;
    // At low quality a surface of 2400 x 1280 has 2.11 x 2 pixels for each unit; the smaller one
    // counts, and the picture becomes 1200 x 640. Below 1 the scale would make the picture larger
    // than the surface, so a small window keeps its own pixels.
    float scale = m_isEnlarged ? std::max(1.f, std::min(pixelsOfUnit.x, pixelsOfUnit.y)) : 1;
    m_width = static_cast<int>(std::lround(static_cast<float>(m_surface.x) / scale));
    m_height = static_cast<int>(std::lround(static_cast<float>(m_surface.y) / scale));
}

void Window::Resize(int width, int height) {
    if (!m_window) return;
    if (IsSeen(SDL_GetCurrentVideoDriver())) {
        SDL_SetWindowSize(Get(m_window), width, height);
    } else {  // an offscreen one would keep the surface that it began with
        SDL_Window* old = Get(m_window);
        SDL_Window* made = MakeWindow(SDL_GetWindowTitle(old), width, height);
        // The old window is still whole here and stays in use.
        if (!made) return;
        m_window = made;
        // The context moves to the new window before the old one goes, so that it is never left
        // without a surface.
        SDL_GL_MakeCurrent(Get(m_window), m_context);
        SDL_DestroyWindow(old);
        // Nothing else would announce the new size of such a window; Poll turns this into a
        // RESIZED event.
        SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_SIZE_CHANGED}};
        SDL_PushEvent(&event);
    }
    // Width and Height are right at once, even before Poll brings the event.
    ReadSize();
}

void Window::SetIcon(const Sprite& sprite) {
    if (!m_window) return;
    glm::ivec2 corner(sprite.corner), size(sprite.pixels);
    std::vector<uint32_t> pixels;  // the top row first
    // Textures count their rows from the bottom and SDL from the top, so the rows are taken in
    // reverse.
    for (int y = size.y - 1; y >= 0; --y)
        for (int x = 0; x < size.x; ++x)
            pixels.push_back(sprite.texture->At(corner.x + x, corner.y + y).Bytes());
    // The surface borrows the pixels instead of copying them, so the vector must outlive it.
    // RGBA32 means bytes in the order r, g, b, a on any machine, as Bytes() gives them; a row of
    // 32 pixels takes 128 bytes.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), size.x, size.y, 32, size.x * 4,
                                                              SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(Get(m_window), surface);
    SDL_FreeSurface(surface);
}

glm::ivec2 Window::Size() const {
    glm::ivec2 size(0);
    if (m_window) SDL_GetWindowSize(Get(m_window), &size.x, &size.y);
    return size;
}

bool Window::IsMaximized() const {
    if (!m_window) return false;
    // In full screen the size and flags say nothing about the window that will come back, so the
    // remembered answer counts.
    if (FillsScreen()) return m_wasMaximized;
    // Some window managers do not say so any more once it was minimised.
    bool hasAllRoom =
        glm::all(glm::greaterThanEqual(Size(), RoomOn(SDL_GetWindowDisplayIndex(Get(m_window)))));
    return hasAllRoom || (SDL_GetWindowFlags(Get(m_window)) & SDL_WINDOW_MAXIMIZED);
}

void Window::FillScreen(bool isFull) {
    // Has to be asked before the switch, for afterwards IsMaximized would just return the old
    // value of this field.
    if (isFull) m_wasMaximized = IsMaximized();
    SDL_SetWindowFullscreen(Get(m_window), isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    // Comes after leaving the full screen, so that it applies to the ordinary window.
    if (!isFull) (m_wasMaximized ? SDL_MaximizeWindow : SDL_RestoreWindow)(Get(m_window));
}

bool Window::FillsScreen() const {
    // The desktop kind of full screen, which is used here, includes this bit.
    return m_window && (SDL_GetWindowFlags(Get(m_window)) & SDL_WINDOW_FULLSCREEN);
}

void Window::Poll(const std::function<void(const InputEvent&)>& take) {
    if (!m_window) return;
    int pointsWide = 1, pointsHigh = 1;  // the mouse counts in points, drawing in pixels
    SDL_GetWindowSize(Get(m_window), &pointsWide, &pointsHigh);
    // Takes shares of the window from 0 to 1 with y down, as SDL gives them for fingers, and
    // returns pixels of the picture with y up.
    auto touch = [&](InputEvent::Kind kind, int64_t finger, float x, float y) {
        take({.kind = kind, .finger = finger, .x = x * m_width, .y = (1 - y) * m_height});
    };
    auto mouse = [&](InputEvent::Kind kind, int x, int y) {
        // The half aims at the middle of a point. In a window of 1138 x 640 points with a picture
        // of 2276 x 1280, the mouse at (0, 0) becomes (1, 1279).
        touch(kind, 0, (x + 0.5f) / std::max(1, pointsWide), (y + 0.5f) / std::max(1, pointsHigh));
    };
    auto plain = [&](InputEvent::Kind kind) { take({.kind = kind}); };

    // Done before the events are read, so that their positions already count in the new picture
    // and the receiver hears of the new size first.
    if (m_isEnlarged != (Quality::Now() == Quality::LOW)) {
        ReadSize();
        plain(InputEvent::RESIZED);
    }
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.button.button != SDL_BUTTON_LEFT) break;
                mouse(event.type == SDL_MOUSEBUTTONDOWN ? InputEvent::TOUCH_DOWN : InputEvent::TOUCH_UP,
                      event.button.x, event.button.y);
                break;
            case SDL_MOUSEMOTION:
                // Sent with no button down as well, so a TOUCH_MOVE of finger 0 may come without a
                // TOUCH_DOWN before it.
                mouse(InputEvent::TOUCH_MOVE, event.motion.x, event.motion.y);
                break;
            // Fingers count from 1, for the mouse is 0.
            case SDL_FINGERDOWN:
                touch(InputEvent::TOUCH_DOWN, event.tfinger.fingerId + 1, event.tfinger.x, event.tfinger.y);
                break;
            case SDL_FINGERMOTION:
                touch(InputEvent::TOUCH_MOVE, event.tfinger.fingerId + 1, event.tfinger.x, event.tfinger.y);
                break;
            case SDL_FINGERUP:
                touch(InputEvent::TOUCH_UP, event.tfinger.fingerId + 1, event.tfinger.x, event.tfinger.y);
                break;
            case SDL_MOUSEWHEEL:
                // Here x and y are steps of the wheel, possibly fractions of one, and no position.
                take({.kind = InputEvent::WHEEL, .x = event.wheel.preciseX, .y = event.wheel.preciseY});
                break;
            case SDL_KEYDOWN:
                if (SwitchesScreen(event.key)) {
                    FillScreen(!FillsScreen());
                    m_screenKey = event.key.keysym.sym;
                }
                // Swallows the press that has just switched as well as its repeats while the key
                // is held. The release clears m_screenKey below; after that an Enter reaches the
                // game again.
                if (event.key.keysym.sym == m_screenKey) break;
                if (IsPaste(event.key.keysym)) {
                    // SDL allocates this text, and it must go back through SDL_free once it is
                    // handed over. When there is none, the event still comes, with empty text.
                    char* text = SDL_GetClipboardText();
                    take({.kind = InputEvent::PASTE, .text = text ? text : ""});
                    SDL_free(text);
                    break;
                }
                [[fallthrough]];
            case SDL_KEYUP:
                if (event.key.keysym.sym == m_screenKey) {
                    m_screenKey = 0;
                    break;
                }
                // A held key sends KEY_DOWN again with each repeat, and nothing in the event tells
                // it from the first.
                if (Key key = KeyOf(event.key.keysym); key != Key::NONE)
                    take({.kind = event.type == SDL_KEYDOWN ? InputEvent::KEY_DOWN : InputEvent::KEY_UP,
                          .key = key});
                break;
            case SDL_TEXTINPUT:
                take({.kind = InputEvent::TEXT, .text = event.text.text});
                break;
            case SDL_TEXTEDITING:
                // Text that an input method is still putting together; what is finished comes as
                // TEXT.
                take({.kind = InputEvent::COMPOSE, .text = event.edit.text});
                break;
            case SDL_WINDOWEVENT:
                switch (event.window.event) {
                    // SDL sends this one for changes by the program as well as by the user. The
                    // size is read first, so whoever takes RESIZED finds the new Width and Height.
                    case SDL_WINDOWEVENT_SIZE_CHANGED:
                        ReadSize();
                        plain(InputEvent::RESIZED);
                        break;
                    case SDL_WINDOWEVENT_EXPOSED:
                    case SDL_WINDOWEVENT_RESTORED:
                        // A mere count: whoever draws compares it with the value seen before, so
                        // several losses in a row need one redraw.
                        ++m_exposures;
                        break;
                    case SDL_WINDOWEVENT_FOCUS_GAINED:
                        plain(InputEvent::FOCUS);
                        break;
                    case SDL_WINDOWEVENT_FOCUS_LOST:
                        plain(InputEvent::FOCUS_LOST);
                        break;
                    default:
                        break;
                }
                break;
            case SDL_APP_WILLENTERBACKGROUND:
                plain(InputEvent::PAUSE);
                break;
            case SDL_APP_DIDENTERFOREGROUND:
                plain(InputEvent::RESUME);
                break;
            case SDL_QUIT:
                // The window stays open; ending is left to the receiver.
                plain(InputEvent::QUIT);
                break;
            default:
                break;
        }
    }
}

bool Window::IsHidden() const {
    // Without a window there is nothing to see either, so a closed one counts as hidden.
    return !m_window || (SDL_GetWindowFlags(Get(m_window)) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED));
}

int Window::ScreenRate() const {
    SDL_DisplayMode mode{};
    // Asks the screen on which the window is now, so the answer can change when it is moved. SDL
    // itself gives 0 for a rate that it does not know.
    if (!m_window || SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(Get(m_window)), &mode) != 0)
        return 0;
    return mode.refresh_rate;
}

void Window::Swap() {
    if (!m_window) return;
    SDL_GL_SwapWindow(Get(m_window));
    // No screen asks for this picture, so the driver would hoard frames that it has yet to draw.
    if (!IsSeen(SDL_GetCurrentVideoDriver())) glFinish();
}

Picture Window::Capture() const {
    if (!m_window) return {};
    // As large as the surface, which at low quality can be more than Width and Height. OpenGL
    // gives the bottom row first.
    Picture picture(m_surface.x, m_surface.y);
    // The window's own buffer is read, whatever was bound before, and it stays bound afterwards.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, m_surface.x, m_surface.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    for (size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;  // a window is not clear
    return picture;
}

void Window::StartText() {
    SDL_StartTextInput();
}

void Window::StopText() {
    SDL_StopTextInput();
}

void Window::SetTextPlace(glm::vec2 min, glm::vec2 max) {
    if (!m_window) return;
    int pointsWide = 1, pointsHigh = 1;
    SDL_GetWindowSize(Get(m_window), &pointsWide, &pointsHigh);
    // The way back from the conversion in Poll. With 1138 x 640 points for a picture of 2276 x
    // 1280 the scale is 0.5: a text from (200, 100) to (600, 140) gets its top left at (100, 570)
    // and a size of 200 x 20.
    glm::vec2 scale = glm::vec2(pointsWide, pointsHigh) / glm::vec2(m_width, m_height);
    glm::ivec2 place = glm::vec2(min.x, static_cast<float>(m_height) - max.y) * scale;
    // Rounded up, so that even a very thin field keeps a size of at least one point.
    glm::ivec2 size = glm::ceil((max - min) * scale);
    SDL_Rect rect{place.x, place.y, size.x, size.y};
    SDL_SetTextInputRect(&rect);
}
