/*
 * Keeps the one place that is chosen in a store and sets keeper, info panel and buy button by it.
 * The derived store passes its places to ShowSlots; a tap on a card changes the choice and
 * redraws, and OnButtonBuy hands the chosen id to Buy. An id below 1 means that nothing is chosen,
 * as after opening or cancelling.
 */
#include "menus/shop/StorePopup.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Button.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/cells/ItemInfoPanel.h"

using namespace UtilFunction;

void StorePopup::OnEnable() {
    MenuScene::OnEnable();
    OnButtonCancel();
}

void StorePopup::ShowSlots(const std::vector<StoreSlot>& slots, int moneyID) {
    m_List->Show<StoreCard>(slots, [this](StoreCard& card, const StoreSlot& slot) {
        card.SetCardData(slot, slot.id == m_selected.id, Safe([this, slot] {
                             // A locked place goes to Unlock and does not become the choice. The
                             // slot is captured by value, since the caller's list may be gone by
                             // the time of the tap.
                             if (slot.isLocked) return Unlock(slot);
                             m_selected = slot.id == m_selected.id ? StoreSlot{} : slot;
                             Redraw();
                         }));
    });
    bool hasChosen = m_selected.id > 0;
    SetUI_ActiveSelf(m_Keeper, !hasChosen);
    SetUI_ActiveSelf(m_ItemInfoPanel, hasChosen);
    if (hasChosen) m_ItemInfoPanel->SetData(m_selected.itemID, m_selected.amount);
    SetUI_ButtonInteractable(m_BuyButton, hasChosen && !m_selected.isSold);
    SetUI_TextNumber(m_Balance, AmountOwned(moneyID));
}

void StorePopup::OnButtonBuy() {
    if (CheckSceneWaitKey() || m_selected.id < 1 || m_selected.isSold) return;
    if (CanPay(m_selected.moneyID, m_selected.price)) Buy(m_selected.id);
}

void StorePopup::OnButtonCancel() {
    m_selected = {};
    Redraw();
}
