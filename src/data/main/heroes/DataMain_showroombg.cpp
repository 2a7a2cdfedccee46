/*
 * Ties each home background to its two pictures, its text number and the stage under StageIndex.
 */
#include "data/main/heroes/DataMain_showroombg.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_showroombg, No, File, Name, Icon, StageIndex)
}

TABLE(DataMain_showroombg)
    .Key("No")
    .Refers("StageIndex", "DataStage_StageBase")
    .RefersToTexts("Name")
    .Pictures("File, Icon");
