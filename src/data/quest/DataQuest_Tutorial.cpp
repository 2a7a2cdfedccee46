/*
 * Holds the menu lessons and unpacks their text columns once a row is loaded. Init_Editor_LoadRow
 * moves three columns out of the row: JSON becomes lists of methods, and tm_save becomes a list of
 * lesson numbers. A column that cannot be read costs a warning and its own content, while the rest
 * of the row still loads.
 */
#include "data/quest/DataQuest_Tutorial.h"

#include <nlohmann/json.hpp>

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stDataQuest_Tutorial, tm_index, tm_save, sendServer, beforeCheck, beforeMethod, sceneName, target,
         arrowDirection, outlineColor, iconSprite, text_Description, text_Image, text_NameID, text_Arrow,
         text_Direction, exceptionsList, story_Index, popup_Story, scene_Shortcut, reward_Item, backColor,
         target_Active, local_addsave)
}

TABLE(DataQuest_Tutorial)
    .Key("tm_index")
    .FollowsLanguage()
    .Refers("beforeCheck", "DataQuest_Tutorial")
    .RefersToTexts("text_Description, text_NameID")
    .Refers("story_Index", "DataMain_Story")
    .Refers("reward_Item", "DataItem_Item")
    .Pictures("iconSprite, text_Image");

namespace {

using Method = DataQuest_Tutorial::stMethodData;
using Json = nlohmann::json;

/// One object, an array of them, or {"list": [...]}.
std::vector<Method> ReadMethods(const std::string& text) {
    Json json = Json::parse(text);
    // The list is copied into a new value first, because it lives inside the object that the
    // assignment replaces.
    if (json.contains("list")) json = Json(json["list"]);
    // Wrapping a single object lets the loop below treat each shape alike.
    if (!json.is_array()) json = Json::array({json});
    std::vector<Method> methods;
    // Missing fields take the defaults, but a field of the wrong type, or an entry that is no
    // object, throws and so discards the whole column in TakeMethods.
    for (auto& one : json)
        methods.push_back({one.value("method", ""), one.value("nValue", 0), one.value("sValue", "")});
    return methods;
}

/// What the column holds, which is empty afterwards.
std::vector<Method> TakeMethods(std::string& column, const char* name) {
    // The column is emptied before parsing, so it ends up empty even after a failure; the warning
    // still has the copy.
    std::string text = std::exchange(column, {});
    if (text.empty()) return {};
    try {
        return ReadMethods(text);
    } catch (const Json::exception& error) {
        UtilFunction::LogWarning(
            Format("*** Error DataQuest_Tutorial::Init_Editor_LoadRow() #1 {0}={1}, Exception={2}", name,
                   text, error.what()));
        return {};
    }
}

/// Numbers with commas or slashes between; "x" stands for none.
std::vector<int> ReadSaves(const std::string& text, int self) {
    // A lesson without tm_save marks itself as done, whereas "x" marks nothing, not even itself.
    if (text.empty()) return {self};
    std::vector<int> saves;
    if (text == "x") return saves;
    int place = 0;
    // "3,5/7" gives 3, 5 and 7. The last piece ends at the size of the text, which puts the next
    // start beyond it and ends the loop. A trailing comma yields one more, empty piece.
    for (size_t from = 0; from <= text.size(); ++place) {
        size_t to = std::min(text.find_first_of(",/", from), text.size());
        std::string_view piece = Trim(std::string_view(text).substr(from, to - from));
        from = to + 1;
        // A bad piece is skipped and the others are kept; place counts it too, so the warning
        // shows its true position.
        if (auto number = ParseInt(piece))
            saves.push_back(*number);
        else
            UtilFunction::LogWarning(Format(
                "*** Error DataQuest_Tutorial::Init_Dictionary() #2, tm_save={0}, tm_index={1}, n1={2}, "
                "str_split={3}",
                text, self, place, piece));
    }
    return saves;
}

}  // namespace

// Must run only once for a row: a second run finds the columns empty, clears listBeforeMethod and
// reduces listSaveData to the row's own index.
void DataQuest_Tutorial::groupData::Init_Editor_LoadRow() {
    for (std::string* text : {&excelData.text_Description, &excelData.text_NameID})
        if (!text->empty() && text->front() >= '0' && text->front() <= '9')
            *text = ResManagerMessage::GetMsg(*text);
    listBeforeMethod = TakeMethods(excelData.beforeMethod, "beforeMethod");
    auto shortcuts = TakeMethods(excelData.scene_Shortcut, "scene_Shortcut");
    // Only the first entry counts; without one shortcutData stays unset.
    if (!shortcuts.empty()) shortcutData = shortcuts[0];
    listSaveData = ReadSaves(std::exchange(excelData.tm_save, {}), excelData.tm_index);
}
