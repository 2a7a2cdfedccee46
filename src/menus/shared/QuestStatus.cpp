/*
 * Judges a quest by the player's stored counter: the one-argument StatusOf fetches the count
 * through ProgressOf and hands it to the other, which callers with a count of their own use
 * directly. A finished quest is FINISH whatever the count.
 */
#include "menus/shared/QuestStatus.h"

#include "net/requests/quest/QuestCounters.h"
#include "util/quest/QuestRules.h"

int ProgressOf(const DataQuest_Achievement::groupData& quest) {
    QuestValueDatas& counters =
        ThisPlayer().StoresOf(static_cast<_tagQUESTTYPE>(quest.excelData.type)).counters;
    Ptr<QuestValueData> counter = counters.GetData(NetworkManager::GetQuestValueKey(&quest));
    // A quest without a counter stands at 0.
    return counter ? counter->Count : 0;
}

_tagQUESTSTATUS StatusOf(const DataQuest_Achievement::groupData& quest) {
    return StatusOf(quest, ProgressOf(quest));
}

_tagQUESTSTATUS StatusOf(const DataQuest_Achievement::groupData& quest, int progress) {
    if (ThisPlayer().HasFinished(quest)) return _tagQUESTSTATUS::FINISH;
    return progress >= quest.excelData.require ? _tagQUESTSTATUS::CLEAR : _tagQUESTSTATUS::PROGRESS;
}
