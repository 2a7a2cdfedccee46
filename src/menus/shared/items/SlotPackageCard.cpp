/*
 * Shows one item of a package or box, with its name, amount and selection mark. SetCardData stores
 * the values and marks the card due, and Draw builds the item from them. A tap on the inner card
 * or on the card's own button reaches m_ClickHandler with the select ID, while the info button
 * chooses a popup by the item's ID and effects.
 */
#include "menus/shared/items/SlotPackageCard.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotItemCard.h"

using namespace UtilFunction;

COMPONENT(SlotPackageCard, Card)
FIELDS(m_Panel, SelectImage, InfoButton, sSlotItemCard, ItemName)
HANDLERS(OnButton, OnButtonPackageInfo) NEEDS(m_Panel, sSlotItemCard, ItemName);

/// Its card leads to the rates of the summon that it pays for.
static constexpr int SCROLL_WITH_RATES = 900018;

void SlotPackageCard::SetCardData(int ItemID, int Amount, int SelectID, int itemName) {
    m_ItemID = ItemID;
    m_Amount = Amount;
    m_SelectID = SelectID;
    m_nameText = itemName;
    MarkDue();
}

// Only stores its settings and does not mark the card due, so call it before the drawing that is
// to use them. The colours come without the # sign, which Draw puts in front.
void SlotPackageCard::SetShowAmount(bool isShowAmount, std::string sNameColor, std::string sAmountColor) {
    m_isShowAmount = isShowAmount;
    m_sNameColor = std::move(sNameColor);
    m_sAmountColor = std::move(sAmountColor);
}

void SlotPackageCard::SetSelect(bool isSelect) {
    SetUI_ActiveSelf(SelectImage, isSelect);
}

void SlotPackageCard::Draw() {
    auto item = New<ItemShowData>(m_ItemID, m_Amount);
    // An item without base data hides the whole panel, and a later draw with a known item brings
    // it back.
    m_Panel->SetActive(static_cast<bool>(item->itemBaseData));
    if (!item->itemBaseData) return;
    item->slotClickHandler = Safe([this](const Ptr<ItemShowData>&) { OnButton(); });
    sSlotItemCard->SetCardData(item);
    std::string name = item->itemBaseData->excelData.name;
    // With the default colours, an amount of 1500 follows the name as x1,500.
    if (m_isShowAmount)
        name = Format("<color=#{2}>{0}</color> <color=#{3}>x{1:#,0}</color>", name, m_Amount, m_sNameColor,
                      m_sAmountColor);
    // A text number above 0 replaces the whole string, so the amount and the colours are dropped
    // with the name.
    ItemName->SetText(m_nameText > 0 ? ResManagerMessage::GetMsg(m_nameText) : name);
    SetUI_ActiveSelf(InfoButton, item->HasEffect("Cash_select_package") || m_ItemID == SCROLL_WITH_RATES);
}

void SlotPackageCard::OnButton() {
    // The handler is called through a copy, which lives on even if the call replaces
    // m_ClickHandler.
    if (auto clicked = m_ClickHandler) clicked(m_SelectID);
}

void SlotPackageCard::OnButtonPackageInfo() {
    if (m_ItemID == SCROLL_WITH_RATES) {
        if (auto summon = DataMain_DrawStructure::Instance()->GetResourceByResource1(m_ItemID))
            SSSceneManager::PopUp("ZiVuriPopup_GachaInfo", summon->excelData.ID);
        return;
    }
    auto box = New<ItemShowData>(m_ItemID, 1);
    // This effect is tested first, so it decides the popup even for an item that also has the one
    // below.
    if (box->HasEffect("Cash_rune_set_select_all_slot"))
        return SSSceneManager::CheckPopUp("ZiVuriPopup_RuneInfo_Ability");
    SSSceneManager::PopUp(
        box->HasEffect("Cash_select_package") ? "ZiVuriPopup_ItemSelectPackage" : "ZiVuriPopup_ItemSelect",
        List{box, false});
}
