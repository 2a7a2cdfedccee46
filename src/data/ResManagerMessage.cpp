/*
 * Turns a key into a text of the current language. GetMsg trims the key, Find chooses the message
 * table from its form, and Filled puts the caller's values, or else the defaults of the row, into
 * the text. Init_LoadLanguage switches the language for the tables first and then for what is made
 * of their texts.
 */
#include "data/ResManagerMessage.h"

#include <charconv>

#include "data/message/MessageTable.h"
#include "engine/base/Format.h"
#include "engine/base/Static.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/PlayerPrefManager.h"

namespace {

Static<std::string> s_language;

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    size_t from = text.find_first_not_of(blanks);
    if (from == std::string_view::npos) return {};
    return text.substr(from, text.find_last_not_of(blanks) - from + 1);
}

template <class Table>
Ptr<const basicMessage> FindIn(std::string_view key) {
    // While the table is not there the answer is null, and GetMsg shows the key.
    auto& table = Table::Instance();
    return table ? table->GetResource(key) : nullptr;
}

/// Numbers of 7 or 8 characters tell by their size which table has the text.
Ptr<const basicMessage> Find(std::string_view key) {
    if (key.size() == 7 || key.size() == 8) {
        int64_t number = 0;
        // The number parser accepts no plus sign, so it is cut off here; the table still gets the
        // key as written.
        std::string_view digits = key.substr(key[0] == '+');
        auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
        // The whole key must be a number other than 0. So 8000001 goes to the skills, 8000000 and
        // 5000001 to the story, 5000000 to the general table, and 12a4567 to the tests by name
        // below.
        if (error == std::errc() && end == digits.data() + digits.size() && number != 0) {
            if (number > 8'000'000) return FindIn<MessageData_StringSkill>(key);
            if (number > 5'000'000) return FindIn<MessageData_StringStory>(key);
            return FindIn<MessageData_StringTable>(key);
        }
    }
    if (key.starts_with("System_")) return FindIn<MessageData_StringSystem>(key);
    return FindIn<MessageData_StringTable>(key);
}

/// Up to ten values, with a comma, a backslash or a line break between.
ResManagerMessage::Params Defaults(std::string_view values) {
    ResManagerMessage::Params params;
    // "3,5" gives 3 and 5, then eight empty values from the resize, so the places {0} to {9} have
    // something to show. An eleventh value is dropped.
    for (size_t from = 0; from <= values.size() && params.size() < 10;) {
        size_t to = std::min(values.find_first_of(",\\\n", from), values.size());
        params.emplace_back(values.substr(from, to - from));
        from = to + 1;
    }
    params.resize(10, "");
    return params;
}

/// A text that asks for more than there is stays as it is written.
std::string Filled(const std::string& text, const ResManagerMessage::Params& values,
                   std::string_view operation) {
    std::string filled = Format(text, std::span<const FormatValue>(values));
    if (filled == text && text.find_first_of("{}") != text.npos)
        UtilFunction::LogWarning(
            Format("*** Exception , name=ResManagerMessage, {0}() format={1}, Exception=a place has no value",
                   operation, text));
    return filled;
}

}  // namespace

namespace ResManagerMessage {

std::string GetMsg(int key, const Params& listParams) {
    return GetMsg(std::to_string(key), listParams);
}

std::string GetMsg(std::string_view stringKey, const Params& listParams) {
    if (stringKey.empty()) return {};
    auto message = Find(Trimmed(stringKey));
    if (!message) {
        UtilFunction::LogWarning(Format("*** Error ResManagerMessage GetMessageParam [{0}]", stringKey));
        // The key as it was passed, blanks included; the trimmed one serves the lookup alone.
        return std::string(stringKey);
    }
    const std::string& defaults = message->excelData.msgParameter;
    // Values of the caller replace the defaults as a whole: one value for a text with two places
    // is not completed from msgParameter.
    if (!listParams.empty()) return Filled(message->msgDefault, listParams, "GetFormatParamList");
    if (!defaults.empty()) return Filled(message->msgDefault, Defaults(defaults), "GetFormatDefine");
    return message->msgDefault;
}

const std::string& strDefault() {
    return *s_language;
}

void Init_LoadLanguage() {
    std::string language = PlayerPrefManager::Setting_Language;
    if (language == *s_language) return;
    *s_language = language;
    // The order matters: tables must drop their old rows before labels ask for texts again, and
    // listeners of the last event come after both.
    UtilEventManager::hitChangeLoadMessage(language);
    Label::TranslateAnew();
    UtilEventManager::hitChangeLanguage(language);
}

}  // namespace ResManagerMessage
