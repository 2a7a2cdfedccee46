/*
 * Finds the sound that belongs to a text's key, taking the Korean column in the "kr" region and
 * the Japanese one in all others.
 */
#include "data/voice/DataVoice_StringBasedVoice.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "framework/settings/Region.h"

namespace StructResource {
DESCRIBE(stDataVoice_StringBasedVoice, StringKey, Voice_jp, Voice_kr)
}

TABLE(DataVoice_StringBasedVoice).Key("StringKey").Sounds("Voice_jp, Voice_kr");

std::string DataVoice_StringBasedVoice::GetAudioID(std::string_view nKeyNo) {
    auto voice = FindResource(nKeyNo);
    if (!voice) return {};
    // The column is returned as it stands, with no fallback to the other recording.
    return UtilFunction::Region_Server() == "kr" ? voice->excelData.Voice_kr : voice->excelData.Voice_jp;
}
