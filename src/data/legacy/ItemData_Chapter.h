#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Chapter : stResDataClone {
    int ChapterID = 0;
    std::string ChapterTitle, ChapterText, BackgroundFrame;
};

}  // namespace StructResource

/// The chapters of the story. Of an earlier game: no scene brings this table.
class ItemData_Chapter : public ItemData__BaseRes<StructResource::stResData_Chapter, ItemData_Chapter, int> {
};
