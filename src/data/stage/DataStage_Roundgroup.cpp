/*
 * Binds the table of rounds and finds a row by two numbers or by one joined text key. The text
 * form is split and handed to the numeric form, so both treat the round number alike.
 */
#include "data/stage/DataStage_Roundgroup.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Numbers.h"

namespace StructResource {
DESCRIBE(stResData_Roundgroup, roundgroup_Index, roundgroup_round, map_id, map_theme, map_frontdecal, map_fx,
         soundbgm, monstergroup_id)
}

TABLE(DataStage_Roundgroup)
    .Key("roundgroup_Index, roundgroup_round", "{0:D6}_{1:D2}")
    .Refers("map_id", "ItemData_StageItem")  // a file in content/maps
    .Refers("map_theme", "DataTheme_MapTheme")
    .Refers("monstergroup_id", "DataStage_StageMonsterGroupBase")
    .Templates("map_fx")
    .Sounds("soundbgm");

Ptr<const DataStage_Roundgroup::groupData> DataStage_Roundgroup::GetResource(int nIndex, int nRound) {
    // Rounds below 1 become 1. The base must be named here, or the call would come back to this
    // method.
    return ItemData__BaseRes::GetResource(nIndex, std::max(nRound, 1));
}

Ptr<const DataStage_Roundgroup::groupData> DataStage_Roundgroup::GetResource(std::string_view key) {
    std::string_view index = key.substr(0, key.find('_'));
    // The min keeps substr in range when there is no underscore: the index is then the whole key
    // and the round is empty.
    std::string_view round = key.substr(std::min(index.size() + 1, key.size()));
    return GetResource(ParseInt(index).value_or(0), ParseInt(round).value_or(0));
}
