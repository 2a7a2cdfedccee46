#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Loading : stResDataClone {
    int mode = 0, index = 0, HeroIndex = 0;
    int Probability = 0;  // of 10,000
    std::string LoadingSpeech, LoadingSkill;
};

}  // namespace StructResource

/// What heroes say while a battle loads, by its mode.
class DataMain_Loading
    : public ItemData__BaseRes<StructResource::stResData_Loading, DataMain_Loading, int, int> {
public:
    Ptr<const groupData> GetRandomResource(int nMode);
    /// What a roll from 0 to 9,999 gives; the first one when the chances do not reach so far.
    Ptr<const groupData> GetRolledResource(int nMode, int roll);
};
