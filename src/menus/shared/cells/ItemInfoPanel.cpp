/*
 * Fills an item's panel from its table row, choosing between a large icon and the normal card and
 * listing the contents of a package. The item's system_efx decides which of these forms applies.
 * SetData may be called again for another item, so it switches parts off as well as on.
 */
#include "menus/shared/cells/ItemInfoPanel.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "util/item/Boxes.h"

using namespace UtilFunction;

COMPONENT(ItemInfoPanel, Component)
FIELDS(m_NameText, m_DescText, m_AmountText, m_StatText, m_SlotItemCard, m_ItemIcon, m_PackageList);

void ItemInfoPanel::SetData(int nItemID, int nAmount, bool isShop) {
    m_nItemID = nItemID;
    m_nAmount = nAmount;
    auto item = FindRowOf<DataItem_Item>(nItemID);
    // The two fields already hold the new values here, while the visible parts still show the
    // former item.
    if (!item) return;
    auto& row = item->excelData;
    SetUI_Text(m_NameText, row.name);
    SetUI_Text(m_DescText, row.desc);

    int pieces = !isShop && row.system_efx == "Cash_craft" ? InventoryDatas::GetAmountByItemID(nItemID) : 0;
    // With 30 pieces held and a system_efx_param2 of 50 this reads "30/50"; without pieces, an
    // amount of 1500 reads "1,500". Whether the label is visible depends on nAmount in both cases.
    SetUI_Text(m_AmountText,
               pieces > 0 ? Format("{0}/{1}", pieces, row.system_efx_param2) : Format("{0:#,0}", nAmount));
    SetUI_ActiveSelf(m_AmountText, nAmount > 0);

    bool isLarge = m_ItemIcon && row.system_efx == "Cash_select_package" && !row.package_icon.empty();
    SetUI_ActiveSelf(m_ItemIcon, isLarge);
    SetUI_ActiveSelf(m_SlotItemCard, !isLarge);
    if (isLarge) SetUI_ImageEnabled(m_ItemIcon, ResManager::GetResSprite(row.package_icon));
    if (m_SlotItemCard) m_SlotItemCard->SetItem(nItemID);

    bool isPackage = m_PackageList && row.system_efx == "Cash_package";
    SetUI_ActiveSelf(m_PackageList, isPackage);
    if (!isPackage) return;
    m_PackageList->Show<SlotItemCard>(
        ContentsOfPackage(row.system_efx_param1),
        [](SlotItemCard& card, auto& content) { card.SetItem(content.itemID, content.amount); });
    m_PackageList->ScrollToTop();
}
