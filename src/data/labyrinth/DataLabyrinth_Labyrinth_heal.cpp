/*
 * Registers the labyrinth's heal offers and completes each description as its row loads.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth_heal.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth_heal, index, personnel_number, value, recovery_desc)
}

TABLE(DataLabyrinth_Labyrinth_heal).Key("index").FollowsLanguage().RefersToTexts("recovery_desc");

void DataLabyrinth_Labyrinth_heal::groupData::Init_Editor_LoadRow() {
    // The number of heroes goes in first and the percentage second; the result overwrites the
    // loaded text.
    excelData.recovery_desc =
        ResManagerMessage::GetMsg(excelData.recovery_desc, {excelData.personnel_number, excelData.value});
}
