/*
 * Describes the columns of a story chapter and registers the table by ChapterID.
 */
#include "data/legacy/ItemData_Chapter.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Chapter, ChapterID, ChapterTitle, ChapterText, BackgroundFrame)
}

TABLE(ItemData_Chapter).Key("ChapterID");
