#pragma once
#include <array>
#include <string>

#include "state/RuneData.h"

struct HeroLatentAbilityData : Record {
    int nLatentAbilityID = 0;
};
struct HeroLatentAbilityDatas : Record {
    OrderedMap<int, Ptr<HeroLatentAbilityData>> Datas;  // by group
};

/// A hero that a player owns.
struct HeroData : Record {
    int UserCSN = 0;  // the owner
    int HSN = 0;      // serial of this hero
    int HeroID = 0;   // its kind
    int StarGrade = 1;
    int Exp = 0;
    int Level = 0;
    int Awaken = 0;
    int Lock = 0;
    int isNewGet = 0;
    int HeroCostume = 0;           // 0: none
    int RequestMissionStatus = 0;  // above 0: out on a mission
    std::array<int, 4> SkillID{};
    RuneDatas dRuneDatas;
    HeroLatentAbilityDatas dLatentAbilityDatas, dCompleteLatentAbilityDatas;
    int nLatentAbilityQuestOffSetValue1 = 0, nLatentAbilityQuestOffSetValue2 = 0;
    std::string sRuneSetTitle;

    /// The template of its living portrait, in the costume that it wears. A costume of the player's own that
    /// was lent for some time is seen only until then.
    std::string GetHeroSpine() const;
};

struct HeroDatas : Record {
    OrderedMap<int, Ptr<HeroData>> Datas;  // by HSN

    Ptr<HeroData> GetData(int key) const;  // empty when there is none
    void SetData(const Ptr<HeroData>& sData, bool isNewItem);
};
