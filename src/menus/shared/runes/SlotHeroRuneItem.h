#pragma once
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"

class RuneSetMark;

/// A hero in a row with its six runes, their sets and their title: the kit's `SlotHeroRuneItem`. Its buttons
/// tell `slotHeroEventHandler` of "RuneSetName" and "RuneSetChange".
class SlotHeroRuneItem : public SlotHeroCard {
public:
    void UpdateHeroData() override;

    static std::string UsualTitle(const HeroData& hero);  // until the player gives one

    // The runes' data has the hero in `itemCardCustomParms`.
    SlotItemCard::ItemClickHandler callbackClickRuneHandler;
    SlotItemCard::CheckItemDataHandler checkItemRuneHandler;  // whether it is chosen
    SlotItemCard::CheckItemDataHandler checkDisableRuneHandler;

protected:
    void OnButton_EventHandler(std::string strEventName);

    std::vector<Ref<SlotItemCard>> listHeroRuneItem;  // by slot
    std::vector<Ref<RuneSetMark>> listSetOptions;
    Ref<Label> runeSetNameText;
};
