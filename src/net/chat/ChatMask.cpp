/*
 * Searches a lower-case copy of the text for each forbidden word and masks what it finds.
 */
#include "net/chat/ChatMask.h"

#include "data/main/DataMain_Forbiddenmsg.h"
#include "engine/base/Utf.h"

std::string MaskForbidden(std::string text) {
    if (!DataMain_Forbiddenmsg::Instance()) return text;
    std::string small = Lower(text);
    for (auto& row : DataMain_Forbiddenmsg::Instance()->GetResEnumerator()) {
        const std::string& word = row.excelData.Forbiddenid;
        // An empty word is passed over here too, for it would match everywhere.
        if (word.find_first_not_of('*') == std::string::npos) continue;  // it would find its own mask
        for (size_t at = 0; (at = small.find(word, at)) != std::string::npos; at += 4) {
            small.replace(at, word.size(), "****");
            // The emptied text marks that something was masked; without a match the text keeps its
            // capitals.
            text.clear();
        }
    }
    return text.empty() ? small : text;
}
