#pragma once
#include <string>

#include "data/quest/QuestType.h"
#include "state/Stored.h"

struct QuestDatas;

/// How many quests there are to see and to claim, as of the last `GetQuestCount`, which follows every reply.
namespace NetworkManager {

void GetQuestCount();

int GetQuestTotalCount(_tagQUESTTYPE type);
int GetQuestFinishCount(_tagQUESTTYPE type);
int GetQuestClearCount(
    _tagQUESTTYPE type);  // that can be claimed; a finished step of the main quest counts as 1
bool IsGuideComplete(_tagQUESTTYPE type);  // it has quests, and all are finished
int GetStageQuestClearCount(int area);     // the same of an area's stars
extern UserValue<int> nTarrowPassQuestClearCount, nEventGrowUpQuestClearCount;

// The quest to show (`Cur…`), and the first that can be claimed (`Clear…`); 0: none.
extern UserValue<int> CurSeason1_MainQuestIndex, ClearSeason1_MainQuestIndex;
extern UserValue<int> CurSeason2_MainQuestIndex, ClearSeason2_MainQuestIndex;
extern UserValue<int> CurGuideQuestIndex, ClearGuideQuestIndex;

/// The quests for the alarm to announce. It only grows, until the day ends.
extern UserRecord<QuestDatas> dCompleteQuestDatas;

bool Check_MainQuest_StepComplete(_tagMAINQUEST_SEASON nSeason);  // all quests of the step are finished
std::string GetQuestTitle(_tagQUESTTYPE nType);

}  // namespace NetworkManager
