/*
 * Picks one language for each text while its row loads, and looks up the start-up texts by key.
 * All four tables share the same row type and loading step, so a text reads the same way from
 * each. Since the language columns are emptied afterwards, another language needs the rows loaded
 * anew.
 */
#include "data/message/MessageTable.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"
#include "framework/settings/PlayerPrefManager.h"

namespace StructResource {
DESCRIBE(stResData_StringTable, StringKey, Korean, English, Japanese, ChineseTraditional, ChineseSimplified,
         ErrorCode, msgParameter)
}

TABLE(MessageData_StringTable).Key("StringKey").HoldsTexts();
TABLE(MessageData_StringSkill).Key("StringKey").HoldsTexts();
TABLE(MessageData_StringStory).Key("StringKey").HoldsTexts();
TABLE(MessageData_StringSystem).Key("StringKey").HoldsTexts();

void basicMessage::Init_Editor_LoadRow() {
    std::string language = ResManagerMessage::strDefault();
    if (language.empty()) language = PlayerPrefManager::Setting_Language;  // the first screens come before it
    // Null when no column bears the language's name; English then stands in, as it does for an
    // empty translation, and Korean comes last.
    auto* column = FieldOf<std::string>(excelData, language);
    msgDefault = column ? *column : excelData.English;
    if (msgDefault.empty()) msgDefault = excelData.English;
    if (msgDefault.empty()) msgDefault = excelData.Korean;
    // The data writes a line break as a backslash and an n. Each pair becomes one real line break.
    for (size_t at = 0; (at = msgDefault.find("\\n", at)) != std::string::npos;)
        msgDefault.replace(at, 2, "\n");
    // Swapping with an empty string gives the memory back, which clear() need not do. It must come
    // after msgDefault has its copy.
    for (auto* text : {&excelData.Korean, &excelData.English, &excelData.Japanese,
                       &excelData.ChineseTraditional, &excelData.ChineseSimplified})
        std::string().swap(*text);
}

std::string MessageData_StringSystem::GetSystemMsg(std::string_view stringKey,
                                                   const std::vector<FormatValue>& listParams) {
    auto& table = Instance();
    auto message = table && !stringKey.empty() ? table->FindResource(stringKey) : nullptr;
    // Without values the text skips Format, so braces in it stay as written.
    if (message && listParams.empty()) return message->msgDefault;
    if (message) return Format(message->msgDefault, std::span<const FormatValue>(listParams));
    if (!stringKey.empty())
        UtilFunction::LogWarning(Format("*** Error MessageData_StringSystem GetMsg [{0}]", stringKey));
    // An unknown key comes back as its own text; an empty key gives an empty text and no warning.
    return std::string(stringKey);
}
