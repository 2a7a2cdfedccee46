/*
 * Turns the rewards of a battle into card data for the result screens. Of gives runes two handlers
 * that look into the inventory at each call, so a rune sold later is marked and no longer opens.
 * Fill puts one such reward into a cell.
 */
#include "menus/results/RewardCards.h"

#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/hero/HeroShowData.h"
#include "state/item/ItemStore.h"
#include "state/stage/BattleResultData.h"

namespace RewardCards {

static bool IsRune(const InventoryData& reward) {
    // A rune without a serial number cannot be looked up in the inventory, so it is treated as a
    // plain item.
    return reward.ISN > 0 && reward.Is(_tagITEMTYPE::RUNE);
}

bool IsHeldRune(const InventoryData& reward) {
    return IsRune(reward) && UserData::dInventoryDatas->GetData(reward.ISN);
}

std::vector<Ptr<ItemShowData>> Of(const std::vector<Ptr<InventoryData>>& rewards,
                                  const std::function<bool()>& isOnlyToSee) {
    std::vector<Ptr<ItemShowData>> cards;
    for (const Ptr<InventoryData>& reward : rewards) {
        auto card = New<ItemShowData>(reward);
        card->FindBaseData();
        // Rewards without a row are left out, so positions in the result can differ from those in
        // `rewards`.
        if (!card->itemBaseData) continue;
        card->isNewItem = false;
        cards.push_back(card);
        if (!IsRune(*card)) continue;
        card->slotcheckSellItemHandler = [](const Ptr<ItemShowData>& rune) { return !IsHeldRune(*rune); };
        // isOnlyToSee is copied in and called on the tap; whatever it refers to must live as long
        // as the card.
        card->slotClickHandler = [isOnlyToSee](const Ptr<ItemShowData>& rune) {
            if (IsHeldRune(*rune))
                SSSceneManager::PopUp("ZiVuriPopup_GetRewardRuneItem", List{rune->ISN, isOnlyToSee()});
        };
    }
    return cards;
}

void Fill(SlotItemCard& card, const Ptr<ItemShowData>& reward) {
    card.SetCardData(reward);
    // A rune has its own popup on a tap, so only other items get the tooltip.
    card.SetTooltip(!IsRune(*reward));
}

Ptr<HeroShowData> HeroOf(const EndGameHeroUnitData& unit) {
    auto hero = New<HeroShowData>();
    hero->HSN = unit.nHSN;
    hero->HeroID = unit.nUnitIndex;
    hero->Level = unit.nUnitLevel;
    hero->StarGrade = unit.nUnitStarGrade;
    return hero;
}

}  // namespace RewardCards
