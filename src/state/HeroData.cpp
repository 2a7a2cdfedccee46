#include "state/HeroData.h"

#include "engine/base/Describe.h"

DESCRIBE(HeroLatentAbilityData, nLatentAbilityID)
DESCRIBE(HeroLatentAbilityDatas, Datas)
DESCRIBE(HeroData, UserCSN, HSN, HeroID, StarGrade, Exp, Level, Awaken, Lock, isNewGet, HeroCostume,
         RequestMissionStatus, SkillID, dRuneDatas, dLatentAbilityDatas, dCompleteLatentAbilityDatas,
         nLatentAbilityQuestOffSetValue1, nLatentAbilityQuestOffSetValue2, sRuneSetTitle)
DESCRIBE(HeroDatas, Datas)

Ptr<HeroData> HeroDatas::GetData(int key) const {
    auto* found = Datas.Find(key);
    return found ? *found : nullptr;
}

void HeroDatas::SetData(const Ptr<HeroData>& sData, bool) {
    if (sData->HSN >= 1) Datas.Set(sData->HSN, sData);
}
