/*
 * Tests a name step by step and returns the message for the first fault found, so a name with
 * several faults shows one.
 */
#include "util/account/PlayerName.h"

#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Forbiddenid.h"
#include "engine/base/Utf.h"
#include "framework/values/TextHelpers.h"

std::string FaultOfPlayerName(const std::string& name) {
    using ResManagerMessage::GetMsg;
    constexpr int TOO_SHORT = 20542, NEEDS_A_LETTER = 22128, FORBIDDEN_WORD = 20546;
    // Counts UTF-16 units, not bytes: a single kana takes three bytes but counts as 1.
    if (Utf16Length(name) < 2) return GetMsg(TOO_SHORT);
    if (name.find(' ') != name.npos) return GetMsg("Name_NoBlanks");
    if (!UtilFunction::isRegexMatchName(name)) return GetMsg(NEEDS_A_LETTER);
    std::string word = DataMain_Forbiddenid::GetForbiddenid(name);
    return word.empty() ? "" : GetMsg(FORBIDDEN_WORD, {word});
}
