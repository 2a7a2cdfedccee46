/*
 * Switches the card's custom part on only when there is a hero, and hands its image the hero's
 * icon, or null without one.
 */
#include "menus/shared/runes/RuneWearer.h"

#include "data/ResManager.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/hero/HeroData.h"

void ShowRuneWearer(SlotItemCard& card, const Ptr<HeroData>& hero) {
    UtilFunction::SetUI_ActiveSelf(card.cardCustom, static_cast<bool>(hero));
    UtilFunction::SetUI_ImageEnabled(card.customImage,
                                     hero ? ResManager::GetResSprite(hero->GetHeroIcon()) : nullptr);
}
