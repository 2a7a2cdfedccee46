#pragma once
#include "data/Table.h"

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

/// Base of the four tables of texts.
template <class Table>
class MessageTable
    : public ItemData__BaseRes<StructResource::stResData_StringTable, Table, std::string_view> {
public:
    using groupData = basicMessage;
};

class MessageData_StringTable : public MessageTable<MessageData_StringTable> {};
class MessageData_StringSkill : public MessageTable<MessageData_StringSkill> {};
class MessageData_StringStory : public MessageTable<MessageData_StringStory> {};
class MessageData_StringSystem : public MessageTable<MessageData_StringSystem> {};
