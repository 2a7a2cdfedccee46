/*
 * Draws one row of the promotion list: a hero with its material places, or the offer to add heroes
 * when the slot has no beforeData. SetCardData only stores the slot and marks the card as due, and
 * Draw fills it in. Taps go to the handlers stored in the slot, except those on a filled place,
 * which go to the card's own materialClickHandler.
 */
#include "menus/heroes/growth/grade/SlotHeroGradeCard.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotHeroCard.h"

using namespace UtilFunction;

COMPONENT(SlotHeroGradeCard, Card)
FIELDS(slotHero, listGradeElement, starImage, slotSelect, bgHeroImage, bgAddImage)
HANDLERS(OnClickSlotCard, OnClickAutoElement, OnClickAddHero) NEEDS(slotHero);

void SlotHeroGradeCard::OnCreate() {
    // Bound once, these handlers read slotShowData at the time of the tap, so the card can take
    // another slot without binding again.
    slotHero->slotClickHandler = [this](auto&) { OnClickSlotCard(); };
    for (auto& place : listGradeElement) {
        place->emptySlotClickHandler = [this](auto&) { OnClickSlotCard(); };
        place->slotClickHandler = [this](auto& hero) { materialClickHandler(slotShowData, hero); };
    }
}

void SlotHeroGradeCard::SetCardData(const Ptr<SlotShowData>& slot) {
    slotShowData = slot;
    MarkDue();
}

void SlotHeroGradeCard::Draw() {
    if (!slotShowData) return;
    const SlotShowData& slot = *slotShowData;
    SetUI_ActiveSelf(bgAddImage, !slot.beforeData);
    SetUI_ActiveSelf(bgHeroImage, static_cast<bool>(slot.beforeData));
    if (!slot.beforeData) return;
    SetUI_ActiveSelf(slotSelect, slot._isSelect);
    slotHero->SetCardData(slot.beforeData);
    auto stars = ResManager::GetResSprite(Format("i_star{0}_g", slot.beforeData->StarGrade));
    for (int i = 0; i < std::ssize(listGradeElement); ++i) {
        // With maxChoiceCount 3 and one hero chosen, place 0 shows that hero without a star,
        // places 1 and 2 show the star, and place 3 is hidden. starImage needs an entry for each
        // place, because at() throws beyond its end.
        bool isFilled = i < std::ssize(slot.listChoiceHero);
        listGradeElement[i]->GetObject().Parent()->SetActive(i < slot.maxChoiceCount);
        listGradeElement[i]->SetCardData(isFilled ? slot.listChoiceHero[i] : nullptr);
        SetUI_ImageSizeEnabled(starImage.at(i), isFilled ? nullptr : stars);
    }
}

void SlotHeroGradeCard::OnClickSlotCard() {
    slotShowData->slotClickHandler(slotShowData);
}

void SlotHeroGradeCard::OnClickAutoElement() {
    slotShowData->slotClickAutoElement(slotShowData);
}

void SlotHeroGradeCard::OnClickAddHero() {
    slotShowData->slotClickAddHero();
}
