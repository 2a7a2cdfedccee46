/*
 * Lists all rune sets as cards and marks the chosen one, with a badge for the amount in the bag.
 * Show counts the inventory afresh and fills the cards; a tap stores the new set in chosen and
 * raises change. The cards are not redrawn by the tap, so whoever listens has to call Show again
 * to move the mark.
 */
#include "menus/runes/choice/RuneSetChoice.h"

#include <map>

#include "data/item/ItemTypes.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/runes/RuneSetMark.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"

using namespace UtilFunction;

class SlotRuneClassCard : public RuneSetMark {
public:
    void OnClickSlotCard() { callbackClickSlotHandler(); }

    Ref<Object> m_SelectImage, m_CountBadge;
    Ref<Label> m_RuneCountText;
    std::function<void()> callbackClickSlotHandler;
};

COMPONENT(SlotRuneClassCard, RuneSetMark)
FIELDS(m_SelectImage, m_CountBadge, m_RuneCountText) HANDLERS(OnClickSlotCard);
COMPONENT(RuneSetChoice, Component) FIELDS(change, m_showsZero, m_longestName);

// Adds up whole stacks, so two stacks of 3 and 4 in one set give 7. Sets without a match have no
// entry, and NOTHING leaves the map empty.
static std::map<int, int> AmountsBySet(int counted) {
    std::map<int, int> amounts;
    for (auto& [isn, stack] : UserData::dInventoryDatas->Datas)
        if ((counted == RuneSetChoice::RUNES && stack->Is(_tagITEMTYPE::RUNE)) ||
            (counted == RuneSetChoice::CONVERTING_GEMS && stack->HasEffect("Cash_rune_convert")) ||
            (counted == RuneSetChoice::AMPLIFYING_GEMS && stack->HasEffect("Cash_rune_amplify")))
            amounts[stack->itemBaseData->excelData.setIndex] += stack->Amount;
    return amounts;
}

void RuneSetChoice::Show(int counted) {
    auto fill = [this, counted, amounts = AmountsBySet(counted)](SlotRuneClassCard& card,
                                                                 const RuneSet& set) {
        int index = set->excelData.set_index, amount = amounts.contains(index) ? amounts.at(index) : 0;
        card.Show(set);
        // The dots come on top of the limit: with a limit of 6, a name of 9 becomes its first 6
        // units and "...". Length is counted in UTF-16 units.
        if (m_longestName > 0 && Utf16Length(set->strRuneSetName) > m_longestName)
            SetUI_Text(card.textSlotRuneSet, Utf16Cut(set->strRuneSetName, 0, m_longestName) + "...");
        SetUI_ActiveSelf(card.m_SelectImage, index == chosen);
        // NOTHING hides the badge even where zeros are shown.
        SetUI_ActiveSelf(card.m_CountBadge, counted != NOTHING && (amount > 0 || m_showsZero));
        SetUI_TextNumber(card.m_RuneCountText, amount);
        card.callbackClickSlotHandler = Safe([this, index] {
            // The exchange stores the new set before listeners run and returns the old one, so
            // tapping the chosen set again raises nothing.
            if (std::exchange(chosen, index) != index) change.Raise();
        });
    };
    GetObject().FindIn<CardList>()->Show<SlotRuneClassCard>(AllRuneSets(), fill);
}
