/*
 * Draws one look of a hero and reports clicks on it. SetCardData stores hero, look and choice and
 * asks for a draw, in which Draw gets the rest from Wardrobe.
 */
#include "menus/heroes/costumes/SlotSimpleCostumeCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "state/hero/HeroShowData.h"

using namespace UtilFunction;

COMPONENT(SlotSimpleCostumeCard, Card)
FIELDS(costumeName, heroImage, selectImage, disable) HANDLERS(OnClickSlotCard);

void SlotSimpleCostumeCard::SetCardData(Ptr<HeroData> hero, int look, bool isChosen) {
    m_hero = std::move(hero);
    costumeID = look;
    m_isChosen = isChosen;
    MarkDue();
}

void SlotSimpleCostumeCard::Draw() {
    auto costume = Wardrobe::CostumeOf(costumeID);
    // The basic and the awakened look have no costume row, so they go by the hero's own name.
    SetUI_Text(costumeName, costume ? costume->excelData.costume_name
                                    : RowOf<DataHero_HeroBase>(m_hero->HeroID)->excelData.name);
    // The icon comes from a model in this card's look, not from m_hero, who may be wearing
    // another.
    SetUI_ImageEnabled(heroImage,
                       ResManager::GetResSprite(Wardrobe::Model(m_hero->HeroID, costumeID)->GetHeroIcon()));
    SetUI_ActiveSelf(disable, !Wardrobe::HasLook(*m_hero, costumeID));
    SetUI_ActiveSelf(selectImage, m_isChosen);
}

void SlotSimpleCostumeCard::OnClickSlotCard() {
    // The handler is optional; without one a click does nothing.
    if (slotClickHandler) slotClickHandler(costumeID);
}
