#pragma once
#include <cstdint>
#include <string>

/// Keys that the client gives a meaning to. BACK is Escape on a desk and the back key of a phone.
enum class Key {
    NONE,
    BACK,
    ENTER,
    TAB,
    SPACE,
    BACKSPACE,
    DELETE,
    LEFT,
    RIGHT,
    UP,
    DOWN,
    HOME,
    END,
    PAGE_UP,
    PAGE_DOWN,
    BACK_QUOTE,
    SHIFT,
    CONTROL,
    R,
    SELECT_ALL,  // the usual chords of text fields arrive as one key
    COPY,
    CUT,
};

/// What the window reports: one finger, key, text or change of its own state. The mouse is finger 0.
struct InputEvent {
    enum Kind {
        TOUCH_DOWN,
        TOUCH_MOVE,  // also of a mouse that is not pressed
        TOUCH_UP,
        WHEEL,
        KEY_DOWN,  // also repeats
        KEY_UP,
        TEXT,     // typed
        COMPOSE,  // `text` is what is being typed and may still change, as a Korean syllable; empty: nothing
        PASTE,    // `text` is what the clipboard holds
        FOCUS,
        FOCUS_LOST,
        RESIZED,
        PAUSE,
        RESUME,
        QUIT,
    };
    Kind kind;
    int64_t finger = 0;
    float x = 0, y = 0;  // touches: pixels from the bottom left; WHEEL: notches to the right and up
    Key key = Key::NONE;
    std::string text;  // UTF-8
};
