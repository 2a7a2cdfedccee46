/*
 * Runs the popups about one hero: it takes the record from the opener, makes sure that its base
 * data is looked up, and hands it to the sheet on the same object. Draw guards DrawHero, which
 * subclasses may extend, and the buttons pass the same record on to further popups.
 */
#include "menus/shared/heroes/detail/HeroPopup.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "ui/overlays/UIToastMsg.h"

COMPONENT(HeroPopup, MenuScene)
FIELDS(ButtonHeroTake, ButtonHeroLatent)
HANDLERS(OnButtonStory, OnButtonHeroTake, OnButtonHeroTalk, OnButton_HeroLatent);

/// For monsters and prizes. It shows the opener's own record, so an enemy has the numbers of its stage.
class ZiVuriPopup_HeroInfo_Detail02 : public HeroPopup {};
COMPONENT(ZiVuriPopup_HeroInfo_Detail02, HeroPopup);

void HeroPopup::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    heroShowData = Param<Ptr<HeroShowData>>(data, 0);
}

HeroSheet& HeroPopup::Sheet() const {
    // The result is dereferenced unchecked, so each popup of this family needs a HeroSheet on its
    // own object.
    return *GetObject().Get<HeroSheet>();
}

void HeroPopup::Draw() {
    if (heroShowData && !heroShowData->isFindBaseData) heroShowData->FindBaseData();
    // A missing record or one without a row closes the popup, so DrawHero and its overrides can
    // use heroBaseData without a check.
    heroShowData && heroShowData->heroBaseData ? DrawHero() : Close();
}

void HeroPopup::DrawHero() {
    auto& row = *heroShowData->heroBaseData;
    Sheet().Show(heroShowData);
    // Pressable only if the popup allows it and the hero's row lists at least one location.
    UtilFunction::SetUI_ButtonInteractable(ButtonHeroTake, isHeroTake && !row.listLocation_id.empty());
    UtilFunction::SetUI_ActiveSelf(ButtonHeroLatent, row.excelData.latent_ability > 0);
}

void HeroPopup::OnButtonStory() {
    // The opened popup gets this same record, not just the hero's id.
    SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Story", heroShowData);
}

void HeroPopup::OnButtonHeroTake() {
    SSSceneManager::PopUp("ZiVuriPopup_HeroTake", heroShowData);
}

void HeroPopup::OnButtonHeroTalk() {
    ShowHeroStatistics(heroShowData);
}

void HeroPopup::OnButton_HeroLatent() {
    constexpr int HAS_LATENT_ABILITIES = 40244;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(HAS_LATENT_ABILITIES));
}
