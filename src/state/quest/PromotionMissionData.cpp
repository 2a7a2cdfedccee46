/*
 * Describes the promotion missions and appends whole lists; repeated missions stay, as nothing
 * compares ids.
 */
#include "state/quest/PromotionMissionData.h"

#include "engine/base/Describe.h"

DESCRIBE(PromotionMissionData, MissionID, HSN, HeroID, LoginCount, ExpireTime)
DESCRIBE(PromotionMissionDatas, Datas)

void PromotionMissionDatas::SetDatas(const PromotionMissionDatas& lDatas) {
    for (auto& mission : lDatas.Datas) SetData(mission);
}
