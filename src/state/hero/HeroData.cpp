/*
 * Works out what a hero record does not carry itself: its table row, the rune set bonuses it has
 * earned and its latent stars. FindBaseData fills these from HeroID, the runes and the unlocked
 * abilities, so they are only as current as its last call.
 */
#include "state/hero/HeroData.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_LatentAbility.h"
#include "engine/base/Describe.h"
#include "framework/Logging.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"

DESCRIBE(HeroLatentAbilityData, nLatentAbilityID)
DESCRIBE(HeroLatentAbilityDatas, Datas)
DESCRIBE(HeroData, UserCSN, HSN, HeroID, StarGrade, Exp, Level, Awaken, Lock, isNewGet, HeroCostume,
         RequestMissionStatus, SkillID, dRuneDatas, dLatentAbilityDatas, dCompleteLatentAbilityDatas,
         nLatentAbilityQuestOffSetValue1, nLatentAbilityQuestOffSetValue2, sRuneSetTitle, LOCAL, heroBaseData,
         listRuneSet, nLatentAbilityStarGrade, isNewItem, isLevelUp, nPrevLevel)

static auto EarnedRuneSets(const RuneDatas& runes) {
    OrderedMap<int, int> pieces;  // by set
    for (auto& [slot, rune] : runes.Datas)
        if (rune->itemBaseData) ++pieces[rune->itemBaseData->excelData.setIndex];

    decltype(HeroData::listRuneSet) sets;
    for (auto [setIndex, count] : pieces) {
        auto set = RowOf<DataItem_Item_SetData>(setIndex);
        // Skipping requirements below 2 also keeps the division below from dividing by zero.
        if (!set || set->excelData.set_piece_required < 2) continue;
        // Whole sets only, one entry for each: five pieces of a set that needs two give 5 / 2 = 2
        // entries, and one piece gives none.
        sets.insert(sets.end(), static_cast<size_t>(count / set->excelData.set_piece_required), set);
    }
    return sets;
}

static int CountLatentStars(const HeroData& hero) {
    auto& abilities = DataHero_LatentAbility::Instance();
    if (!abilities) return 0;
    int stars = 0;
    // Each ability with a grade above 0 adds one star, not its grade. An ability that the table
    // does not know is logged and adds nothing.
    for (auto& [groupIndex, unlocked] : hero.dLatentAbilityDatas->Datas) {
        if (auto ability = abilities->FindResource(hero.HeroID, groupIndex))
            stars += ability->excelData.latent_ability_stargrade > 0;
        else
            UtilFunction::LogWarning(
                Format("*** Error {0} HeroData::FindBaseData(), HeroID={1}, groupIndex={2}",
                       hero.Class().Name(), hero.HeroID, groupIndex));
    }
    return stars;
}

void HeroData::FindBaseData() {
    // Stays empty for an unknown HeroID, so readers must check it.
    heroBaseData = RowOf<DataHero_HeroBase>(HeroID);
    listRuneSet = EarnedRuneSets(*dRuneDatas);
    // Of another player's hero, a screen may know the stars and not the abilities.
    if (dLatentAbilityDatas->Datas.Count() > 0) nLatentAbilityStarGrade = CountLatentStars(*this);
}

bool HeroData::IsMine() const {
    return UserCSN == UserData::sCharacterData->CSN;
}
