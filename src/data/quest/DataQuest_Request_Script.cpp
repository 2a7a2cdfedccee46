/*
 * Chooses a line for the guide to say, at random among the rows of the wanted type.
 */
#include "data/quest/DataQuest_Request_Script.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Random.h"

namespace StructResource {
DESCRIBE(stDataQuest_Request_Script, index, type, script_id)
}

TABLE(DataQuest_Request_Script).TwoKeys("type, index").FollowsLanguage().RefersToTexts("script_id");

Ptr<const DataQuest_Request_Script::groupData> DataQuest_Request_Script::GetRandomResource(int nMode) {
    auto lines = GetResEnumerator(nMode);
    // The count is tested first, since an empty range has no line to point to.
    return lines.Count() > 0 ? &lines[Random::Range(0, lines.Count())] : nullptr;
}
