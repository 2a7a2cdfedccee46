/*
 * Looks the text up among the forbidden words and, when a word comes back, names it to the player
 * in a message.
 */
#include "ui/popups/ForbiddenWords.h"

#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Forbiddenmsg.h"
#include "ui/popups/Ask.h"

bool RefusesForbiddenWord(const std::string& text) {
    constexpr int CANNOT_BE_USED = 20546;
    std::string word = DataMain_Forbiddenmsg::GetForbiddenid(text);
    if (!word.empty()) Tell(ResManagerMessage::GetMsg(CANNOT_BE_USED, {word}));
    return !word.empty();
}
