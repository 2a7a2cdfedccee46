#pragma once
#include "state/Stored.h"

struct ChallengeMissionDatas;
struct HeroCollectionQuestDatas;
struct PromotionMissionDatas;
struct QuestDatas;
struct QuestValueDatas;
struct RequestMissionDatas;
struct RequestMissionResetData;
struct TutorialCompleteDatas;

/// The player's quests and missions. `ThisPlayer().StoresOf(type)` finds the two stores of a quest.
namespace UserData {

extern UserRecord<QuestDatas> dOnceQuestDatas;  // those whose reward was taken
extern UserRecord<QuestDatas> dDailyQuestDatas;
extern StoredRecord<QuestDatas> dWeeklyQuestDatas;
extern UserRecord<QuestValueDatas> dOnceQuestValueDatas;  // their counters
extern UserRecord<QuestValueDatas> dDailyQuestValueDatas;
extern StoredRecord<QuestValueDatas> dWeeklyQuestValueDatas;

extern UserRecord<ChallengeMissionDatas> dChallengeMissionDatas;
extern StoredRecord<PromotionMissionDatas> lPromotionMissionData;
extern UserRecord<RequestMissionDatas> dRequestMissionDatas;
extern UserRecord<RequestMissionResetData> sRequestMissionResetData;
extern UserRecord<HeroCollectionQuestDatas> dHeroCollectionQuestDatas;
extern UserRecord<TutorialCompleteDatas> lTutorialCompleteDatas;

}  // namespace UserData
