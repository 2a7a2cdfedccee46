#pragma once
#include <array>
#include <string>

#include "data/hero/DataHero_HeroBase.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "state/item/RuneData.h"

struct HeroLatentAbilityData : Record {
    int nLatentAbilityID = 0;  // its latent_ability_group_index
};
struct HeroLatentAbilityDatas : KeyedDatas<HeroLatentAbilityData, &HeroLatentAbilityData::nLatentAbilityID> {
};

/// A hero: one of the player's, another player's, or one that the client has made up for a battle or a
/// screen.
struct HeroData : Record {
    static constexpr int MAX_STARS = 6;
    static constexpr int AWAKENED_LOOK = 1;  // as a HeroCostume; the real ones come after it

    int UserCSN = 0;  // the owner
    int HSN = 0;      // serial of this hero
    int HeroID = 0;   // its kind
    int StarGrade = 1;
    int Exp = 0;
    int Level = 0;
    int Awaken = 0;
    int Lock = 0;
    int isNewGet = 0;
    int HeroCostume = 0;           // 0: none; 1: the awakened look; else a row of DataHero_Costume
    int RequestMissionStatus = 0;  // above 0: out on a mission
    std::array<int, 4> SkillID{};
    Ptr<RuneDatas> dRuneDatas = New<RuneDatas>();
    Ptr<HeroLatentAbilityDatas> dLatentAbilityDatas = New<HeroLatentAbilityDatas>();  // unlocked
    Ptr<HeroLatentAbilityDatas> dCompleteLatentAbilityDatas = New<HeroLatentAbilityDatas>();
    // What the counter of the opening quest read at the start: in the first group of abilities, in the
    // others.
    int nLatentAbilityQuestOffSetValue1 = 0, nLatentAbilityQuestOffSetValue2 = 0;
    std::string sRuneSetTitle;

    // By FindBaseData.
    Ptr<const DataHero_HeroBase::groupData> heroBaseData;
    std::vector<Ptr<const DataItem_Item_SetData::groupData>> listRuneSet;  // one for each bonus earned
    int nLatentAbilityStarGrade = 0;

    // By HeroDatas::SetData.
    bool isNewItem = false;
    bool isLevelUp = false;
    int nPrevLevel = 0;

    void FindBaseData() override;  // also after filling one by hand, or changing its runes

    /// A copy that shares the runes and the latent abilities.
    Ptr<HeroData> Clone() const { return CloneImpl(); }
    virtual Ptr<HeroData> CloneImpl() const { return new HeroData(*this); }

    bool IsMine() const;

    // How it looks, in the costume that it wears (HeroLook.cpp). A costume that was lent to the player is
    // seen only until its time is over.
    std::string GetHeroIcon() const;
    std::string GetHeroSpine() const;  // the template of its living portrait
    Ref<Object> GetHeroPrefab() const;

    // How it can grow with what the player has now (HeroUpgrades.cpp).
    int GetMaxLevel() const;
    bool isMaxLevel() const;
    int GetMaxExp() const;
    bool GetPossibleGradeUp() const;
    bool GetPossibleSkillUp(bool bHeroList = false) const;
    bool GetPassibleAwaken() const;
    bool GetPassibleEquipRune() const;
    bool GetPassibleRuneUpgrade() const;        // and there is the silver for it
    bool GetPassibleSimpleRuneUpgrade() const;  // whatever it costs
    bool GetPassibleExpUpgrade() const;
    bool GetHeroLatentQuest() const;                     // the next latent ability can be opened
    bool GetUpgradeEvent(bool bHeroList = false) const;  // grade, skill, awakening or latent ability
    bool GetPossibleHeroMix(int nNeedGrade) const;       // can go into a mix

    /// Whether it is too good to be used up without a warning.
    bool isHighGradeHero(bool isCheckStarGrade, bool isCheckAwaken) const;
    std::array<bool, 3> isHighGradeHeroMessage(bool isCheckHeroGrade) const;  // for its grade, runes, skills
};

struct HeroDatas : Record {
    OrderedMap<int, Ptr<HeroData>> Datas;  // by HSN

    /// Empty when there is none. Takes off a lent costume that the player no longer has.
    Ptr<HeroData> GetData(int key);
    Ptr<HeroData> GetDataByHeroID(int heroID) const { return FirstWith(Datas, &HeroData::HeroID, heroID); }
    Ptr<HeroDatas> GetDatasByHeroID(int heroID) const;
    Ptr<HeroData> GetBeginData() const;
    OrderedMap<int, int> GetHeroIDDictionary() const;  // how many there are of each kind

    /// Stores that very record. The red dot follows; with `isNewItem` the hero book too, and for a hero that
    /// was not here before, quests and the offer of an awakening package.
    void SetData(const Ptr<HeroData>& sData, bool isNewItem);
    void SetDatas(const HeroDatas& dDatas, bool isNewItem);
    void DeleteData(int key) { Datas.Remove(key); }
    void DeleteData(const std::vector<int>& lHSN);
};
