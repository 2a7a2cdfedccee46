/*
 * Describes the touch speeches of heroes and resolves their text numbers into listSpeech as each
 * row loads.
 */
#include "data/main/DataMain_Private.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Private, id, speech0, speech1, speech2, speech0_face, speech1_face, speech2_face)
}

TABLE(DataMain_Private)
    .Key("id")
    .FollowsLanguage()
    .Refers("id", "DataHero_HeroBase")
    .RefersToTexts("speech{0-2}");

void DataMain_Private::groupData::Init_Editor_LoadRow() {
    // Numbers below 1 are skipped, so a place in listSpeech matches the number of a face column
    // only while the speeches have no gaps.
    for (int speech : {excelData.speech0, excelData.speech1, excelData.speech2})
        if (speech > 0) listSpeech.push_back(ResManagerMessage::GetMsg(speech));
}
