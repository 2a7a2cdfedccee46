#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataVoice_StringBasedVoice : stResDataClone {
    std::string StringKey, Voice_jp, Voice_kr;
};

}  // namespace StructResource

/// Sounds that go with texts of the story and of summons.
class DataVoice_StringBasedVoice : public ItemData__BaseRes<StructResource::stDataVoice_StringBasedVoice,
                                                            DataVoice_StringBasedVoice, std::string_view> {
public:
    std::string GetAudioID(std::string_view nKeyNo);  // for the player's region; empty when there is none
};
