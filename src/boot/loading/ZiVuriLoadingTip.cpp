/*
 * Fills the loading screen of a battle with a hero, a line of speech and the explanation of a
 * skill. The chosen stage gives the area mode, the mode gives a random tip, and the tip names the
 * hero whose row supplies the rest. The hero is set up twice, once as itself and once as a big,
 * dark, motionless shadow.
 */
#include "boot/loading/ZiVuriLoadingTip.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/DataMain_Loading.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Portrait.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/HeroKindMarks.h"
#include "net/Tuning.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/HeroSpine.h"

COMPONENT(ZiVuriLoadingTip, LoadingScreen)
FIELDS(heroName, heroMessage, heroSkillMessage, heroSpineBase, heroSpineBase_Big, heroClass, heroelement)
NEEDS(heroName, heroMessage, heroSkillMessage, heroSpineBase, heroSpineBase_Big);

static int ModeOfChosenStage() {
    auto stage = FindRowOf<DataStage_StageBase>(PreLocalStatus::g_SelectStageInfo->nStageIndex);
    auto area = AreaOfStage(stage);
    // A stage without an area draws its tips from the Explore mode.
    return static_cast<int>(area ? area->eAreaModeType : AreaModeType::Explore);
}

/// The great heroes whom the player has not got yet are seen more often.
static Ptr<const DataMain_Loading::groupData> DrawTip(int mode) {
    constexpr int GREAT = 5;  // stars
    auto tip = DataMain_Loading::Instance()->GetRandomResource(mode);
    auto hero = tip ? FindRowOf<DataHero_HeroBase>(tip->excelData.HeroIndex) : nullptr;
    if (!hero || hero->excelData.stargrade < GREAT) return tip;
    // An owned great hero causes one new draw, and that second result is taken unchecked, so such
    // heroes become rarer but do not vanish. If 40 of 100 independent draws gave one, about 16
    // would remain after the second draw.
    for (auto& [hsn, owned] : UserData::dHeroDatas->Datas)
        if (owned->HeroID == hero->excelData.id) return DataMain_Loading::Instance()->GetRandomResource(mode);
    return tip;
}

void ZiVuriLoadingTip::Fill(const Value&) {
    using namespace UtilFunction;
    constexpr int QUOTED = 41000;
    constexpr Color SHADOW{45 / 255.f, 40 / 255.f, 70 / 255.f, 1};
    auto tip = DrawTip(ModeOfChosenStage());
    if (!tip) return;
    auto row = FindRowOf<DataHero_HeroBase>(tip->excelData.HeroIndex);
    // Both early returns come before the first SetText, so a missing tip or hero row never leaves
    // the screen half filled.
    if (!row) return UtilFunction::Log(Format("notfoundHeroIndex:{0}", tip->excelData.HeroIndex));

    auto& hero = row->excelData;
    heroName->SetText(hero.name);
    heroSkillMessage->SetText(tip->excelData.LoadingSkill);
    heroMessage->SetText(ResManagerMessage::GetMsg(QUOTED, {tip->excelData.LoadingSpeech}));
    ShowHeroKindMarks(heroelement, heroClass, hero.id);
    FindHeroSpine(heroSpineBase, hero.id);
    FindHeroSpine(heroSpineBase_Big, hero.id);
    // Must follow FindHeroSpine, since it colours just the graphics found under the big base at
    // this moment. The channels run from 0 to 1, so 45 of 255 becomes about 0.18.
    for (auto& picture : heroSpineBase_Big->FindAllIn<Graphic>()) picture->SetColor(SHADOW);
    if (auto shadow = heroSpineBase_Big->FindIn<Portrait>()) shadow->SetFrozen(true);
}

void ZiVuriLoadingTip::ClosePopups() {
    LoadingScreen::ClosePopups();
    SSSceneManager::CloseAllPopUp();
    // A tuning value of 0 or less leaves the shields as they are.
    if (Tuning("c_all_shields_off") > 0) SSSceneManager::AllShieldsOff();
}
