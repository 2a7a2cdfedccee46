/*
 * Runs the choosing and buying that the stores share. A derived Draw builds the slots and gives
 * them to ShowSlots, which fills the cards and the detail panel; a tap stores the slot in
 * m_selected and redraws. Buying and unlocking go to the virtual Buy and Unlock, and
 * OnGoodsChanged clears the choice once the goods are no longer those it was made from.
 */
#include "menus/shop/stores/StorePopup.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/heroes/detail/HeroInfoPanel.h"
#include "menus/shared/runes/RuneDescription.h"
#include "util/item/Boxes.h"
#include "util/item/StorageLimits.h"

using namespace UtilFunction;

COMPONENT(StorePopup, MenuScene)
FIELDS(m_ContentPanel, m_Keeper, m_ButtonPanel, m_List, m_ItemInfoPanel, m_RuneInfoPanel, m_HeroInfoPanel,
       m_Balloon, m_RemainTime, m_SilverText, m_CrystalText, m_BuyButton)
HANDLERS(OnButtonBuy, OnButtonCancel)
NEEDS(m_List, m_ItemInfoPanel, m_RuneInfoPanel, m_HeroInfoPanel, m_Balloon, m_RemainTime, m_BuyButton);

void StorePopup::OnEnable() {
    MenuScene::OnEnable();
    // The content stays hidden until ShowSlots runs, so a store still waiting for its goods shows
    // no old ones.
    SetUI_ActiveSelf(m_ContentPanel, false);
    OnGoodsChanged();
}

void StorePopup::ShowSlots(const std::vector<StoreSlot>& slots) {
    SetUI_ActiveSelf(m_ContentPanel, true);
    m_List->Show<StoreCard>(slots, [this](StoreCard& card, const StoreSlot& slot) {
        // The slot is captured by value, since the callback outlives the list that the caller
        // built for this drawing.
        card.SetCardData(slot, slot.id == m_selected.id, Safe([this, slot] { CallbackClickItem(slot); }));
    });
    SetUI_TextNumber(m_SilverText, AmountOwned(_tagITEMID::SILVER));
    SetUI_TextNumber(m_CrystalText, AmountOwned(_tagITEMID::GEM));
    DrawItemInfo();
}

void StorePopup::DrawItemInfo() {
    bool hasChosen = m_selected.id > 0;
    // A rune comes first, then a hero card, then the plain item panel, which shows when neither of
    // the others applies.
    int hero = HeroOfCard(m_selected.itemID);
    SetUI_ActiveSelf(m_Keeper, !hasChosen);
    SetUI_ActiveSelf(m_ButtonPanel, hasChosen);
    SetUI_ActiveSelf(m_RuneInfoPanel, m_selected.rune != nullptr);
    SetUI_ActiveSelf(m_HeroInfoPanel, hero != 0);
    SetUI_ActiveSelf(m_ItemInfoPanel, hasChosen && !m_selected.rune && !hero);
    SetUI_ButtonInteractable(m_BuyButton, !m_selected.isSold);
    m_BuyButton->Show(m_selected.price);
    if (m_selected.rune)
        m_RuneInfoPanel->SetData(m_selected.rune);
    else if (hero)
        m_HeroInfoPanel->SetData(hero);
    else if (hasChosen)
        m_ItemInfoPanel->SetData(m_selected.itemID, m_selected.amount);
}

// The chosen message number is returned so that a caller can play the voice that belongs to the
// same line.
int StorePopup::SayOneOf(const std::vector<int>& lines) {
    if (lines.empty()) return 0;
    int line = lines[Random::Range(0, static_cast<int>(lines.size()))];
    m_Balloon->Say(ResManagerMessage::GetMsg(line));
    return line;
}

void StorePopup::CallbackClickItem(const StoreSlot& slot) {
    if (CheckSceneWaitKey() || slot.id < 1) return;
    // A tap on a locked place goes to Unlock and leaves the present choice as it was.
    if (slot.isLocked) return Unlock(slot);
    m_selected = slot;
    Redraw();
}

void StorePopup::OnButtonBuy() {
    if (CheckSceneWaitKey() || m_selected.id < 1 || m_selected.isSold) return;
    // A true answer from the storage check stops the purchase before Buy is called.
    if (!CheckMaxInventoryForGift(m_selected.itemID, m_selected.amount)) Buy(m_selected.id);
}

void StorePopup::OnGoodsChanged() {
    // Set before the redraw, because the derived Draw uses the flag up when the keeper speaks.
    m_hasNews = true;
    OnButtonCancel();
}

void StorePopup::OnButtonCancel() {
    m_selected = {};
    Redraw();
}
