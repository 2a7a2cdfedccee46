#include "util/account/PlayerName.h"

#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Forbiddenid.h"
#include "engine/base/Utf.h"
#include "framework/values/TextHelpers.h"

std::string FaultOfPlayerName(const std::string& name) {
    using ResManagerMessage::GetMsg;
    constexpr int TOO_SHORT = 20542, NO_LETTERS = 22128, FORBIDDEN_WORD = 20546;
    if (Utf16Length(name) < 2) return GetMsg(TOO_SHORT);
    if (name.find(' ') != name.npos || !UtilFunction::isRegexMatchName(name)) return GetMsg(NO_LETTERS);
    std::string word = DataMain_Forbiddenid::GetForbiddenid(name);
    return word.empty() ? "" : GetMsg(FORBIDDEN_WORD, {word});
}
