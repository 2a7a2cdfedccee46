#include "engine/draw/HangulKeys.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include "engine/base/Utf.h"

namespace {

struct {
    bool isKorean = false;     // what was composed last
    bool isComposing = false;  // now
    bool isPassing = false;    // a key that the method does not see
} s_keys;

bool IsHangul(char32_t c) {
    return (c >= 0x3131 && c <= 0x318E) || (c >= 0xAC00 && c <= 0xD7A3);  // letters, syllables
}

/// Whether the method has a use for it. Codes are those of the keys, whatever stands on them.
bool IsForMethod(const XKeyEvent& key) {
    constexpr unsigned BACKSPACE = 22, BLANK = 65, F9 = 75;
    constexpr unsigned SHORTCUT = ControlMask | Mod1Mask | Mod4Mask;
    auto isAmong = [&](unsigned first, unsigned last) { return key.keycode >= first && key.keycode <= last; };
    bool isLetter = isAmong(24, 33) || isAmong(38, 46) || isAmong(52, 58);
    if (isLetter) return !(key.state & SHORTCUT);
    if (key.keycode == BACKSPACE) return s_keys.isComposing;
    if (key.keycode == BLANK) return key.state & ShiftMask;  // turns to Latin letters and back
    for (unsigned modifier : {37, 50, 62, 64, 66, 105, 108, 133, 134})
        if (key.keycode == modifier) return true;
    return key.keycode == F9 || isAmong(130, 131);  // Hanja, Hangul
}

int Watch(void*, SDL_Event* event) {
    if (event->type == SDL_TEXTEDITING) {
        size_t at = 0;
        std::string_view text = event->edit.text;
        s_keys.isComposing = !text.empty();
        if (!text.empty()) s_keys.isKorean = IsHangul(NextCharacter(text, at));
    }
    if (event->type == SDL_SYSWMEVENT && event->syswm.msg->subsystem == SDL_SYSWM_X11) {
        const XEvent& source = event->syswm.msg->msg.x11.event;
        if (source.type != KeyPress || !s_keys.isKorean || !SDL_IsTextInputActive()) return 1;
        if (IsForMethod(source.xkey)) return 1;
        if (s_keys.isComposing) {  // ends the syllable
            SDL_StopTextInput();
            SDL_StartTextInput();
        }
        SDL_EventState(SDL_TEXTINPUT, SDL_DISABLE);  // so SDL does not ask the method
        s_keys.isPassing = true;
    }
    if (event->type == SDL_KEYDOWN && s_keys.isPassing) {
        SDL_EventState(SDL_TEXTINPUT, SDL_ENABLE);
        s_keys.isPassing = false;
    }
    return 1;
}

}  // namespace

void LetKeysPassHangul() {
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
    SDL_DelEventWatch(&Watch, nullptr);
    SDL_AddEventWatch(&Watch, nullptr);
}
