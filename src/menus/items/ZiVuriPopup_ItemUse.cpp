/*
 * Lets the player pick an amount of one stack and sends the request to use or sell it. OnSet
 * stores the stack and the mode, Draw turns them into a limit for the selector, and the button
 * handlers read the amount back from that selector. Both requests carry only the chosen part of
 * the stack, and the popup closes once one is sent.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/items/Crafting.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/items/AmountSelector.h"
#include "net/Tuning.h"
#include "net/requests/item/ItemRequests.h"
#include "net/requests/item/ItemUse.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/item/InventoryData.h"
#include "util/item/GetItemPopups.h"
#include "util/item/UseItem.h"
#include "util/shop/Purchases.h"

using namespace UtilFunction;

/// Uses or sells some of a stack. Opened with the stack and a `_tagUSETYPE`; with true after that, it is one.
class ZiVuriPopup_ItemUse : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void ShowProceeds();
    void OnUseButton();
    void OnSellButton();
    void OnCloseButton();

    Ref<ItemInfoPanel> m_Info;
    Ref<AmountSelector> m_Selector;
    Ref<Object> m_UseButton, m_SellButton;
    Ref<Label> m_Title, m_Proceeds;

private:
    std::optional<int> MostAtOnce() const;  // none: one at a time

    Ptr<InventoryData> m_InventoryData;
    _tagUSETYPE m_UseType = _tagUSETYPE::USE;
    bool m_ForceHideScroll = false;
};

COMPONENT(ZiVuriPopup_ItemUse, MenuScene)
FIELDS(m_Title, m_Info, m_Selector, m_UseButton, m_SellButton, m_Proceeds)
HANDLERS(ShowProceeds, OnUseButton, OnSellButton, OnCloseButton) NEEDS(m_Info, m_Selector);

void ZiVuriPopup_ItemUse::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_InventoryData = Param(data, 0, New<InventoryData>());
    // Draw and OnUseButton test itemBaseData, since a stack can be without it; the title, info and
    // selector are then left as they were.
    m_InventoryData->FindBaseData();
    m_UseType = Param(data, 1, _tagUSETYPE::USE);
    m_ForceHideScroll = Param(data, 2, false);
}

std::optional<int> ZiVuriPopup_ItemUse::MostAtOnce() const {
    // Selling comes first, so the limits on use below do not hold back a sale: the whole stack can
    // go at once.
    if (m_UseType == _tagUSETYPE::SELL) return m_InventoryData->Amount;
    if (IsEnergyPotion(*m_InventoryData))
        return HelpingsOfEnergy(m_InventoryData->itemBaseData->excelData.system_efx_param1);
    if (m_InventoryData->HasEffect("Cash_random_get")) return Tuning("c_item_scroll_use_max_count");
    return {};
}

void ZiVuriPopup_ItemUse::Draw() {
    constexpr int USE = 25289, SELL = 20180;
    if (!m_InventoryData->itemBaseData) return;
    SetUI_Text(m_Title, ResManagerMessage::GetMsg(m_UseType == _tagUSETYPE::SELL ? SELL : USE));
    m_Info->SetData(m_InventoryData->ItemID, m_InventoryData->Amount);
    auto most = MostAtOnce();
    // A limit of 10 offers 3 from a stack of 3, and 10 from a stack of 30. Without a limit the
    // offer is 1 and the second argument is false.
    m_Selector->Offer(std::min(most.value_or(1), m_InventoryData->Amount), most && !m_ForceHideScroll);
    SetUI_ActiveSelf(m_UseButton, m_UseType == _tagUSETYPE::USE);
    SetUI_ActiveSelf(m_SellButton, m_UseType == _tagUSETYPE::SELL);
}

void ZiVuriPopup_ItemUse::ShowProceeds() {
    // At a refundPrice of 250 and an amount of 4, the label shows 1000.
    SetUI_TextNumber(m_Proceeds, m_InventoryData->itemBaseData->excelData.refundPrice * m_Selector->Amount());
}

void ZiVuriPopup_ItemUse::OnUseButton() {
    // If one of these checks fails, nothing is sent and the popup stays open with the chosen
    // amount.
    if (CheckSceneWaitKey() || !m_InventoryData->itemBaseData ||
        !HasRoomToUse(m_InventoryData->ItemID, m_Selector->Amount()))
        return;
    NetworkManager::SendPacket_ItemUse(SomeOf(*m_InventoryData, m_Selector->Amount()));
    // The new item is forgotten only over the shop, with the selector on show and set to its
    // highest amount.
    if (SSSceneManager::IsSceneActive("ZiVuriScreen_Shop") && GetUI_ActiveSelf(m_Selector) &&
        m_Selector->IsAtMost())
        UserData::sIndicatorData->ForgetNewItem();
    Close();
}

void ZiVuriPopup_ItemUse::OnSellButton() {
    if (CheckSceneWaitKey()) return;
    NetworkManager::SendPacket_ItemSell(SomeOf(*m_InventoryData, m_Selector->Amount()));
    Close();
}

void ZiVuriPopup_ItemUse::OnCloseButton() {
    // Only closing without a use or sale comes through here, so the two requests above do not lead
    // to TellOfWarehouse.
    if (SSSceneManager::IsSceneActive("ZiVuriScreen_Shop") ||
        SSSceneManager::IsSceneActive("ZiVuriPopup_RealTimeArena_Shop"))
        TellOfWarehouse();
    Close();
}
