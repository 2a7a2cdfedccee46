#pragma once
#include <vector>

#include "data/quest/QuestType.h"

/// Claiming what quests give.
namespace NetworkManager {

/// With the reply the rewards are the player's and the quests are finished. Screens hear IC_QuestReward, with
/// the last quest as its result, only when the popup shows (of an event: when it closes).
void SendPacket_QuestReward(int nQuestIndex);
void SendPacket_QuestReward(const std::vector<int>& questIndexList, bool isMulti);

void SendPacket_MainQuestReward(_tagMAINQUEST_SEASON season);  // of a finished step
void SendPacket_CollectionReward(int nCollectionID, int nQuestNumber);
void CollectionRewardPopupPopupList();  // shows what waits of those, one after the other

/// Another mission for that slot; screens hear the old quest and the new one.
void SendPacket_ChangeChallengeMission(int nSlot);
void SendPacket_TutorialCompleteDatas(const std::vector<int>& listDatas);

}  // namespace NetworkManager
