#include "menus/summon/SlotSpiritChoiceCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/hero/HeroShowData.h"

using namespace UtilFunction;

COMPONENT(SlotSpiritChoiceCard, Component)
FIELDS(slotHero, m_StarImg, m_Hints, m_ThreeElements, m_LightAndDark, m_AddEffect, m_ResetIcon, m_AddBlack,
       m_SelectImage)
HANDLERS(OnClickSlotNormal) NEEDS(slotHero);

bool SlotSpiritChoiceCard::Takes(int nHeroID, bool isLightOrDark, int nStar) {
    constexpr int LIGHT = 4;
    auto hero = FindRowOf<DataHero_HeroBase>(nHeroID);
    return hero && hero->excelData.stargrade == nStar && (hero->excelData.elenemt >= LIGHT) == isLightOrDark;
}

void SlotSpiritChoiceCard::SetSlotUI(bool IsLDHero, int nStar) {
    IsSlotLDHero = IsLDHero;
    nSlotStarDrade = nStar;
    SetUI_ActiveSelf(m_ThreeElements, !IsLDHero);
    SetUI_ActiveSelf(m_LightAndDark, IsLDHero);
    SetUI_ImageSizeEnabled(m_StarImg, ResManager::GetResSprite(Format("i_star{0}", nStar)));
}

void SlotSpiritChoiceCard::SetCardDataNull(int slot) {
    slotNo = slot;
    slotHero->SetCardData(nullptr);
    slotHero->emptySlotClickHandler = Safe([this](SlotHeroCard&) { OnClickSlotNormal(); });
    SetUI_ActiveSelf(m_ResetIcon, false);
    SetUI_ActiveSelf(m_Hints, true);
}

bool SlotSpiritChoiceCard::SetCardData(int nHeroID) {
    if (!Takes(nHeroID, IsSlotLDHero, nSlotStarDrade)) return false;
    auto hero = New<HeroShowData>();
    hero->HeroID = nHeroID;
    hero->StarGrade = nSlotStarDrade;
    hero->FindBaseData();
    slotHero->SetCardData(hero);
    slotHero->slotClickHandler = Safe([this](const Ptr<HeroShowData>&) { OnClickSlotNormal(); });
    SetUI_ActiveSelf(m_Hints, false);
    return true;
}

void SlotSpiritChoiceCard::SetSlotResetIcon(bool isSet) {
    SetUI_ActiveSelf(m_ResetIcon, isSet && IsItemChoice());
}

bool SlotSpiritChoiceCard::IsItemChoice() const {
    return slotHero->heroShowData && slotHero->heroShowData->HeroID > 0;
}

void SlotSpiritChoiceCard::SetSlotEffect(bool isSet) {
    SetUI_ActiveSelf(m_AddEffect, isSet);
}

void SlotSpiritChoiceCard::SetSelectImage(int nCurSelIdx) {
    SetUI_ActiveSelf(m_SelectImage, nCurSelIdx == slotNo);
}

void SlotSpiritChoiceCard::SetAddBlack(bool isSet) {
    SetUI_ActiveSelf(m_AddBlack, isSet);
    SetUI_ActiveSelf(m_Hints, !isSet && !IsItemChoice());
    if (!isSet) return;
    SetSlotEffect(false);
    SetSlotResetIcon(false);
}

void SlotSpiritChoiceCard::OnClickSlotNormal() {
    if (auto clicked = slotClickHandler) clicked(slotHero->heroShowData, slotNo);
}
