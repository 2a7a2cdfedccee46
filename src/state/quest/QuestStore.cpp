/*
 * Defines the player's quest and mission records as globals, so that all users of the header share
 * one copy of each. The record types are only declared in the header and come in full from the
 * includes here.
 */
#include "state/quest/QuestStore.h"

#include "state/quest/ChallengeMissionData.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/RequestMissionData.h"
#include "state/quest/TutorialCompleteData.h"

namespace UserData {

// A quest's record and its counters lie in separate stores of the same type, once, daily or
// weekly, so a new type needs one of each.
UserRecord<QuestDatas> dOnceQuestDatas;
UserRecord<QuestDatas> dDailyQuestDatas;
StoredRecord<QuestDatas> dWeeklyQuestDatas;
UserRecord<QuestValueDatas> dOnceQuestValueDatas;
UserRecord<QuestValueDatas> dDailyQuestValueDatas;
StoredRecord<QuestValueDatas> dWeeklyQuestValueDatas;

UserRecord<ChallengeMissionDatas> dChallengeMissionDatas;
StoredRecord<PromotionMissionDatas> lPromotionMissionData;
UserRecord<RequestMissionDatas> dRequestMissionDatas;
UserRecord<RequestMissionResetData> sRequestMissionResetData;
UserRecord<HeroCollectionQuestDatas> dHeroCollectionQuestDatas;
UserRecord<TutorialCompleteDatas> lTutorialCompleteDatas;

}  // namespace UserData
