/*
 * Fills one tab of the inventory with a grid of items and tells the popup above it which one is
 * chosen. Whatever may change the grid, be it an inventory event, a reply to composing or a tap on
 * a sub tab, just sets a flag. `OnUpdate` takes the flag and does the work, so several causes in
 * one frame cost one rebuild. The rebuild goes from the row of the selected sub tab to the list,
 * then to the choice, then to the popup's left panel.
 */
#include "data/ResManagerMessage.h"
#include "data/item/DataItem_Item_Warehouse.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "menus/items/ItemChoice.h"
#include "menus/items/ZiVuriPopup_Inventory.h"
#include "menus/shared/CardList.h"
#include "menus/shared/items/InvenItemList.h"
#include "net/wire/PacketProtocol.h"
#include "ui/choices/TabPageBase.h"
#include "ui/choices/UITabControl.h"

using namespace UtilFunction;

/// A page of the inventory that is a grid of items. Its `tabPageType` is a `_tagInventoryTabType`, whose rows
/// of `DataItem_Item_Warehouse` are its own tabs.
class ZiVuriPopup_Inventory_Item : public TabPageBase {
public:
    void OnCreate() override;
    void OnEnable() override;
    // The choice doesn't outlast the showing of the page: when it is enabled again, the first
    // rebuild starts from none.
    void OnDisable() override { m_choice.Choose(nullptr); }
    void OnUpdate() override;

protected:
    void OnButtonSubTab();

    Ref<InvenItemList> invenItemList;
    Ref<Object> m_SubTabPanel;

private:
    void Rebuild() { isMakeItemList = true; }  // once, in the next frame
    void OnInventoryChanged(int, const List&) { Rebuild(); }

    Ref<ZiVuriPopup_Inventory> scriptPopup_Inventory;
    // In the order of the sub tabs, so that the number of a tab is also the index of its row.
    std::vector<Ptr<const DataItem_Item_Warehouse::groupData>> lSubTabData;
    ItemChoice m_choice;
    bool isMakeItemList = false;
};

COMPONENT(ZiVuriPopup_Inventory_Item, TabPageBase)
FIELDS(tabPageType, invenItemList, m_SubTabPanel)
HANDLERS(OnButtonSubTab) NEEDS(invenItemList, m_SubTabPanel);

void ZiVuriPopup_Inventory_Item::OnCreate() {
    scriptPopup_Inventory = GetObject().FindAbove<ZiVuriPopup_Inventory>();
    lSubTabData = DataItem_Item_Warehouse::Instance()->GetResources(tabPageType);
    // Tabs and rows are paired in order, and a tab without a row is hidden: with 5 tabs and 3
    // rows, `place` stops at 3 and the last two are switched off.
    for (size_t place = 0; Object * tab : m_SubTabPanel->Children()) {
        tab->SetActive(place < lSubTabData.size());
        if (place >= lSubTabData.size()) continue;
        std::string text = ResManagerMessage::GetMsg(lSubTabData[place++]->excelData.item_category_2_text);
        for (auto& title : ListFindChildByComponent<Label>(tab)) title->SetText(text);
    }
    invenItemList->checkIsSkipFilterData = [this](auto& item) {
        return invenItemList->IsOfNoSortedKind(*item);
    };
    invenItemList->callbackClickHandler = Safe([this](const Ptr<ItemShowData>& item) {
        m_choice.Choose(item);
        scriptPopup_Inventory->Callback_Item(item);
    });
    invenItemList->updateCardCustomHandler = [](SlotItemCard& card) {
        auto item = card.itemShowData;
        if (!item) return;
        item->isDrawPieceGauge = item->isPiece;
        auto kind = static_cast<_tagInventoryItemType>(item->itemBaseData->excelData.item_type_warehouse);
        SetUI_ActiveSelf(card.cardCustom->FindPath("Unopened"), kind == _tagInventoryItemType::PACKAGE);
    };
}

void ZiVuriPopup_Inventory_Item::OnEnable() {
    TabPageBase::OnEnable();
    Listen(UtilEventManager::checkInvenUpdate, &ZiVuriPopup_Inventory_Item::OnInventoryChanged);
    OnReply(this,
            {PacketProtocol::EINTERCLIENT::IC_ItemCompose, PacketProtocol::EINTERCLIENT::IC_ItemDeCompose},
            &ZiVuriPopup_Inventory_Item::Rebuild);
    Rebuild();
}

void ZiVuriPopup_Inventory_Item::OnButtonSubTab() {
    invenItemList->tabScroll->ScrollToTop();
    Rebuild();
}

void ZiVuriPopup_Inventory_Item::OnUpdate() {
    // The flag is cleared before the work, so a rebuild asked for while the list is being made
    // still happens in the next frame.
    if (!std::exchange(isMakeItemList, false)) return;
    invenItemList->sortSet =
        lSubTabData.at(static_cast<size_t>(GetObject().Get<UITabControl>()->Selected()))->lTypeWarehouseSet;
    invenItemList->MakeInvenList();
    // Comes after the list is made, since the choice is renewed from what the list now holds. The
    // popup is then told even if nothing is chosen, so that its panel doesn't keep an item that is
    // gone.
    m_choice.Renew(*invenItemList);
    scriptPopup_Inventory->Callback_Item(m_choice.Chosen());
}
