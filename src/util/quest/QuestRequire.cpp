/*
 * Takes a challenge mission's count from the player's own mission data, falling back to the
 * quest's row when there is none; a null quest needs 0.
 */
#include "util/quest/QuestRequire.h"

#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"

int UtilFunction::GetQuestRequire(const DataQuest_Achievement::Quest& sQuestBase) {
    if (!sQuestBase) return 0;
    const auto& quest = sQuestBase->excelData;
    if (quest.type != static_cast<int>(_tagQUESTTYPE::CHALLENGE_MISSION)) return quest.require;
    auto mission = UserData::dChallengeMissionDatas->GetDataByQuestIndex(quest.index);
    return mission ? mission->nRequire : quest.require;
}
