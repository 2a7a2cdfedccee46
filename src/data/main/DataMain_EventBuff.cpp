/*
 * Registers event buffs by Index, with title and description as text references and Icon as a
 * picture.
 */
#include "data/main/DataMain_EventBuff.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_EventBuff, Index, Title, Title_desc, Icon)
}

TABLE(DataMain_EventBuff).Key("Index").RefersToTexts("Title, Title_desc").Pictures("Icon");
