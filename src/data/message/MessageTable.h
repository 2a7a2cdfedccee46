#pragma once
#include "data/Table.h"
#include "engine/base/FormatNumber.h"

namespace StructResource {

/// One text in all languages. The columns are named as the language setting names them.
struct stResData_StringTable : stResDataClone {
    std::string StringKey;
    std::string Korean, English, Japanese, ChineseTraditional, ChineseSimplified;
    int ErrorCode = 0;
    std::string msgParameter;  // values for the places of the text when the caller gives none
};

}  // namespace StructResource

/// A text in the player's language; the other languages are dropped after loading.
struct basicMessage : TableRowOf<StructResource::stResData_StringTable> {
    std::string msgDefault;

    void Init_Editor_LoadRow() override;
};

// Which table has a text is told by its key: see `ResManagerMessage`.

class MessageData_StringTable : public ItemData__BaseRes<StructResource::stResData_StringTable,
                                                         MessageData_StringTable, std::string_view> {
public:
    using groupData = basicMessage;
};

class MessageData_StringSkill : public ItemData__BaseRes<StructResource::stResData_StringTable,
                                                         MessageData_StringSkill, std::string_view> {
public:
    using groupData = basicMessage;
};

class MessageData_StringStory : public ItemData__BaseRes<StructResource::stResData_StringTable,
                                                         MessageData_StringStory, std::string_view> {
public:
    using groupData = basicMessage;
};

/// What the start-up says before anything was downloaded. Some of its texts are switches.
class MessageData_StringSystem : public ItemData__BaseRes<StructResource::stResData_StringTable,
                                                          MessageData_StringSystem, std::string_view> {
public:
    using groupData = basicMessage;

    static std::string GetSystemMsg(std::string_view stringKey,
                                    const std::vector<FormatValue>& listParams = {});
};
