#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroGradeSlotData.h"
#include "state/hero/HeroStore.h"

/// One who has all before him: levels, skills, and an awakening that brings a skill.
SAMPLE(HeroToRaise) {
    constexpr int KIND = 1405;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (hero->HeroID == KIND && !hero->isMaxLevel()) CurrentHero::Choose(hero);
    SSSceneManager::AddScreen("ZiVuriScreen_HeroInfo");
}

SAMPLE(FairyToLookAt) {
    constexpr int EXP_FAIRY = 8001;
    CurrentHero::Choose(UserData::dHeroDatas->GetDataByHeroID(EXP_FAIRY));
    SSSceneManager::AddScreen("ZiVuriScreen_HeroInfo");
}

/// As the reply to such an item shows it.
SAMPLE(StarFromAnItem) {
    constexpr int OLD_STARS = 5, OLD_LEVEL = 60;
    auto slot = New<HeroGradeSlotData>();
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (hero->StarGrade == HeroData::MAX_STARS) slot->SetInitData(New<HeroShowData>(hero));
    SSSceneManager::PopUp("ZiVuriPopup_Hero_GradeUp", List{List{slot}, 0, OLD_STARS, OLD_LEVEL});
}
