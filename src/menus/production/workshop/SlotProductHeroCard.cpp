/*
 * Shows which heroes a place accepts, by stars and elements, and holds a copy of the one given;
 * the page decides who fits, as nothing is checked here.
 */
#include "menus/production/workshop/SlotProductHeroCard.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"

using namespace UtilFunction;

COMPONENT(SlotProductHeroCard, Component)
FIELDS(slotHeroCard, slotEffect, m_Wanted, m_starImage, m_elements, m_LimitText) NEEDS(slotHeroCard);

void SlotProductHeroCard::SetMaterialInfo(
    const DataMain_Production_Material::stProductionMaterial& material) {
    constexpr int BORN_WITH_STARS = 22502;
    // For heroes MaterialIndex is the number of stars, so 3 loads "i_star3_g" and is also put into
    // the limit text.
    SetUI_SetImage(m_starImage, Format("i_star{0}_g", material.MaterialIndex));
    SetUI_Text(m_LimitText, ResManagerMessage::GetMsg(BORN_WITH_STARS, {material.MaterialIndex}));
    // Elements count from 1, so the first mark shows entry 1 and entry 0 is skipped. With more
    // marks than entries, at() throws.
    for (size_t element = 1; auto& mark : m_elements)
        mark->SetActive(material.aMaterialElement.at(element++) > 0);
}

void SlotProductHeroCard::SetHero(const Ptr<HeroShowData>& hero) {
    slotHeroCard->SetCardData(hero ? New<HeroShowData>(hero) : nullptr);
    SetUI_ActiveSelf(m_Wanted, !hero);
}

void SlotProductHeroCard::SetEffect(bool isOn) {
    SetUI_ActiveSelf(slotEffect, isOn);
}

int SlotProductHeroCard::GetHSN() const {
    return slotHeroCard->heroShowData ? slotHeroCard->heroShowData->HSN : 0;
}
