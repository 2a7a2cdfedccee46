// What the menus ask of a hero, for their red dots, their lists of material and their advice.
#include <algorithm>

#include "data/RowOf.h"
#include "data/hero/DataHero_LatentAbility.h"
#include "data/hero/DataHero_SkillBase.h"
#include "data/item/ItemID.h"
#include "data/item/runes/DataItem_Item_Upgrade_Cost.h"
#include "data/main/heroes/DataMain_Awaken.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "data/quest/DataQuest_Achievement.h"
#include "net/Tuning.h"
#include "net/requests/quest/QuestCounters.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"

namespace {

bool IsFairy(const HeroData& hero) {
    return FairyOf(hero.HeroID) != Fairy::NONE;
}

// The owner's rule for using up a hero: it may not be the hero being raised, nor locked, nor the
// defender. Grade and kind are left to the callers.
bool CanFeed(const HeroData& material, const HeroData& hero) {
    return material.HSN != hero.HSN && material.Lock == 0 &&
           material.HSN != UserData::sCharacterData->DefenderHero;
}

template <class F>
bool AnyOwnHero(const F& test) {
    // Stops at the first match, which GetPossibleGradeUp relies on while counting. Without heroes
    // the answer is false.
    return std::ranges::any_of(UserData::dHeroDatas->Datas, [&](auto& entry) { return test(*entry.second); });
}

template <class F>
bool AnyRuneOf(const HeroData& hero, const F& test) {
    return std::ranges::any_of(hero.dRuneDatas->Datas, [&](auto& entry) { return test(*entry.second); });
}

template <class F>
bool AnySkillOf(const HeroData& hero, const F& test) {
    return std::ranges::any_of(hero.SkillID, [&](int id) {
        // An id without a row is passed over, so the test can rely on having a skill.
        auto skill = RowOf<DataHero_SkillBase>(id);
        return skill && test(skill->excelData);
    });
}

bool CanPayRuneLevel(const RuneData& rune, int silver) {
    if (rune.RuneLevel >= RuneData::MAX_LEVEL || !rune.itemBaseData) return false;
    // The price stands in the row of the level to be reached, under the rune's star: a rune of
    // level 1 with 3 stars reads row 2, entry 2. A star outside the list counts as not payable.
    auto costs = RowOf<DataItem_Item_Upgrade_Cost>(rune.RuneLevel + 1);
    int star = rune.itemBaseData->excelData.star;
    return costs && star >= 1 && star <= std::ssize(costs->listCost) &&
           silver >= costs->listCost[static_cast<size_t>(star - 1)];
}

/// Whether the ability is the next of its group, and the quest that opens it is done.
bool HasEarnedLatentAbility(const HeroData& hero, int groupIndex) {
    auto& unlocked = hero.dLatentAbilityDatas->Datas;
    // Abilities of a group open in order, so the one before must be there already: for index 105
    // that is 104.
    if (unlocked.Has(groupIndex) || !unlocked.Has(groupIndex - 1)) return false;
    auto ability = DataHero_LatentAbility::Instance()->GetResource(hero.HeroID, groupIndex);
    auto quest = ability ? RowOf<DataQuest_Achievement>(ability->excelData.open_condition_quest_id) : nullptr;
    auto counter =
        quest ? UserData::dOnceQuestValueDatas->GetData(NetworkManager::GetQuestValueKey(quest)) : nullptr;
    // A missing ability, quest or counter all end here as null, so the ability can be read below
    // without another test.
    if (!counter) return false;
    // The counter belongs to the player and not to the hero, so the hero keeps an offset for each
    // of the two groups. With a counter of 130 and an offset of 100, this hero has done 30; a
    // counter below the offset counts as 0.
    int atStart = ability->excelData.latent_ability_group_id == 1 ? hero.nLatentAbilityQuestOffSetValue1
                                                                  : hero.nLatentAbilityQuestOffSetValue2;
    return std::max(counter->Count - atStart, 0) >= ability->excelData.open_condition_quest_value;
}

}  // namespace

int HeroData::GetMaxLevel() const {
    auto grade = RowOf<DataMain_Grade>(StarGrade);
    return grade ? grade->excelData.MaxLv : 0;
}

bool HeroData::isMaxLevel() const {
    auto grade = RowOf<DataMain_Grade>(StarGrade);
    // Without a row for the grade this is false. Comparing with GetMaxLevel would give true there,
    // since that returns 0.
    return grade && Level >= grade->excelData.MaxLv;
}

int HeroData::GetMaxExp() const {
    auto level = RowOf<DataMain_HeroExp>(GetMaxLevel());
    // The grade itself is the index here, with nothing subtracted, unlike the star in
    // CanPayRuneLevel; the list must therefore be longer than the grade.
    if (!level || StarGrade >= std::ssize(level->listGrade)) return 0;
    return level->listGrade[static_cast<size_t>(StarGrade)].nExp;
}

bool HeroData::isHighGradeHero(bool isCheckStarGrade, bool isCheckAwaken) const {
    // The grade can be left out by the caller, while runes and skills are tested in either case.
    // Awakening is no part of the message, so it is added here.
    auto [forGrade, forRunes, forSkills] = isHighGradeHeroMessage(isCheckStarGrade);
    return forGrade || forRunes || forSkills || (isCheckAwaken && Awaken > 0);
}

std::array<bool, 3> HeroData::isHighGradeHeroMessage(bool isCheckHeroGrade) const {
    auto isGoodRune = [](const RuneData& rune) {
        return rune.ISN > 0 && rune.itemBaseData &&
               rune.itemBaseData->excelData.star >= Tuning("c_meterial_use_popup_rune");
    };
    auto isGoodSkill = [](auto& skill) { return skill.skill_lv > Tuning("c_meterial_use_popup_skill"); };
    // Grade and runes count from their threshold on, skills only above theirs: with a threshold of
    // 3, a skill at level 3 does not count. The order of the three is what isHighGradeHero
    // unpacks.
    return {isCheckHeroGrade && StarGrade >= Tuning("c_meterial_use_popup_grade"),
            AnyRuneOf(*this, isGoodRune), AnySkillOf(*this, isGoodSkill)};
}

bool HeroData::GetPossibleGradeUp() const {
    if (StarGrade >= MAX_STARS || !isMaxLevel()) return false;
    int found = 0;  // it takes as many of its own grade as it has stars
    return AnyOwnHero([&](const HeroData& other) {
        if (other.StarGrade != StarGrade || !other.heroBaseData || !CanFeed(other, *this)) return false;
        Fairy fairy = FairyOf(other.heroBaseData);
        // The count comes last so that it rises only for heroes that passed the other tests. For a
        // hero of 4 stars the fourth match ends the search with true.
        return fairy != Fairy::SKILL && fairy != Fairy::EXP && ++found >= StarGrade;
    });
}

bool HeroData::GetPossibleSkillUp(bool) const {
    auto canRise = [&](auto& skill) {
        // A skill that names itself as the next one has nothing to rise to, whatever its level.
        // One that needs awakening waits until the hero has it.
        return Awaken >= skill.awakenskill && skill.id != skill.nextskill &&
               skill.skill_lv < skill.skill_maxlv;
    };
    if (!heroBaseData || IsFairy(*this) || !AnySkillOf(*this, canRise)) return false;
    // The material is another copy of the same hero, of whatever grade.
    return AnyOwnHero([&](const HeroData& other) { return other.HeroID == HeroID && CanFeed(other, *this); });
}

bool HeroData::GetPassibleAwaken() const {
    if (Awaken > 0 || !heroBaseData || heroBaseData->excelData.awaken < 1 || IsFairy(*this)) return false;
    auto awakening = RowOf<DataMain_Awaken>(heroBaseData->excelData.awaken_id);
    // The amounts come from the player's inventory, where a material without a stack counts as 0.
    // One material short is enough for false.
    return awakening && std::ranges::all_of(awakening->listMat, [](auto& need) {
               return InventoryDatas::GetAmountByItemID(need.material) >= need.material_count;
           });
}

bool HeroData::GetPassibleEquipRune() const {
    if (IsFairy(*this)) return false;
    return std::ranges::any_of(UserData::dInventoryDatas->Datas, [&](auto& entry) {
        // Items that are no runes have slot 0 and drop out by the range. A rune counts only for a
        // slot still empty, so a better one for a filled slot does not show.
        int slot = entry.second->sRuneData->RuneSlot;
        return slot >= 1 && slot <= RuneData::SLOTS && !dRuneDatas->Datas.Has(slot);
    });
}

bool HeroData::GetPassibleRuneUpgrade() const {
    auto silver = UserData::dInventoryDatas->GetDataByItemID(_tagITEMID::SILVER);
    // Each rune is measured against the whole silver, so true means that one of them can be paid,
    // not all together.
    return silver && !IsFairy(*this) &&
           AnyRuneOf(*this, [&](const RuneData& rune) { return CanPayRuneLevel(rune, silver->Amount); });
}

bool HeroData::GetPassibleSimpleRuneUpgrade() const {
    // Asks for room to rise and leaves the price aside, unlike GetPassibleRuneUpgrade.
    return !IsFairy(*this) &&
           AnyRuneOf(*this, [](const RuneData& rune) { return rune.RuneLevel < RuneData::MAX_LEVEL; });
}

bool HeroData::GetPassibleExpUpgrade() const {
    // Without a row for the grade the highest level is 0, so such a hero gets false.
    if (IsFairy(*this) || Level >= GetMaxLevel()) return false;
    return AnyOwnHero([&](const HeroData& other) {
        return FairyOf(other.HeroID) == Fairy::EXP || (other.StarGrade == 1 && CanFeed(other, *this));
    });
}

bool HeroData::GetHeroLatentQuest() const {
    constexpr int LAST_OF_FIRST_GROUP = 105, LAST_OF_SECOND_GROUP = 203;  // the two that a quest opens
    if (!heroBaseData || heroBaseData->excelData.latent_ability == 0) return false;
    // The answer depends on how many abilities are open. With none, full stars and awakening are
    // enough; with one or two it is false; from three on, one of the two quests must be done.
    int unlocked = dLatentAbilityDatas->Datas.Count();
    if (unlocked == 0) return StarGrade >= MAX_STARS && Awaken > 0;
    return unlocked >= 3 && (HasEarnedLatentAbility(*this, LAST_OF_FIRST_GROUP) ||
                             HasEarnedLatentAbility(*this, LAST_OF_SECOND_GROUP));
}

bool HeroData::GetUpgradeEvent(bool) const {
    // Runes and experience are left out here; a menu that wants them must ask their own methods.
    return GetPossibleGradeUp() || GetPossibleSkillUp() || GetPassibleAwaken() || GetHeroLatentQuest();
}

bool HeroData::GetPossibleHeroMix(int nNeedGrade) const {
    auto needed = RowOf<DataMain_Grade>(nNeedGrade);
    // The level is measured against the needed grade, not the hero's own. If grade 4 ended at
    // level 40, a hero of 5 stars at level 40 would pass for a need of 4.
    return needed && HSN > 0 && StarGrade >= nNeedGrade && Level >= needed->excelData.MaxLv && Awaken > 0 &&
           Lock < 1 && RequestMissionStatus < 1;
}
