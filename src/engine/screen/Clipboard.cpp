/*
 * Exchanges the clipboard text with SDL, whose buffer is copied before it is freed.
 */
#include "engine/screen/Clipboard.h"

#include <SDL_clipboard.h>

std::string Clipboard::GetText() {
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

void Clipboard::SetText(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}
