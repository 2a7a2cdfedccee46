/*
 * Shows a rune with a card for each option place, and marks single places with a flash or a growth
 * badge. `ShowOptions` goes through the cards in order, while the other two find a card's parts by
 * object name.
 */
#include "menus/runes/level/RuneOptionSheet.h"

#include "engine/base/Format.h"
#include "engine/motion/tweens/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/runes/level/RuneGrowthSheet.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneItemOpCard.h"
#include "menus/shared/runes/RuneWearer.h"
#include "state/hero/HeroData.h"
#include "util/item/RuneGems.h"

COMPONENT(RuneOptionSheet, RuneDescription) FIELDS(listRuneItemOpCard);

void RuneOptionSheet::ShowOptions(const Ptr<RuneData>& rune, const Ptr<HeroData>& wearer, int count) {
    Show(rune);
    ShowRuneWearer(*slotItemCard, wearer);
    const RuneData& shown = *slotItemCard->itemShowData->sRuneData;  // with its texts made anew
    for (int place = 1; auto& card : listRuneItemOpCard) {
        // Cards past `count`, or without an option, are still set, with null, so nothing of an
        // earlier rune stays on them.
        card->SetCardData(place <= count ? RuneGems::OptionAt(shown, place) : nullptr, place,
                          shown.RuneConvertSlot);
        ++place;
    }
}

void RuneOptionSheet::Flash(int place) {
    // Place 1 is card 0; a place outside the list makes `at` throw.
    FlashRuneRow(listRuneItemOpCard.at(static_cast<size_t>(place - 1))
                     ->GetObject()
                     .Find("UIFX_Rune_option")
                     ->Get<Tween>());
}

void RuneOptionSheet::ShowBonus(int place, int times) {
    Ref<Object> badge = listRuneItemOpCard.at(static_cast<size_t>(place - 1))->GetObject().Find("BonusImage");
    // Zero times hides the badge, though its text is still written.
    badge->SetActive(times > 0);
    badge->FindIn<Label>()->SetText(Format("×{0}", times));
}
