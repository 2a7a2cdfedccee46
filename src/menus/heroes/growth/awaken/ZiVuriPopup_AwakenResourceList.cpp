/*
 * Converts awakening materials between sizes, as often as a slider says. The first tab composes
 * and any other divides, and the mode is asked of the tab control each time. A click on a material
 * goes through OnButtonSlot to UpdateComposeItem, which keeps the conversion and sets the slider;
 * CheckAvailableCompose then derives amounts, price and button from both. A successful reply
 * redraws, which clears the choice.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/item/ItemRequests.h"
#include "net/wire/PacketProtocol.h"
#include "ui/choices/UITabControl.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/MaterialConversion.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// Makes larger materials of awakening out of smaller ones, and the other way.
class ZiVuriPopup_AwakenResourceList : public MenuScene {
public:
    void OnCreate() override;

protected:
    void Draw() override;  // forgets what was chosen
    void CheckAvailableCompose();
    void OnButtonStep(int step) { m_Slider->SetValue(m_Slider->GetValue() + static_cast<float>(step)); }
    void OnButtonCompose();

    Ref<Object> m_Grid;
    Ref<SlotItemCard> m_ItemCell, m_SlotItemCardPrev, m_SlotItemCardNext;
    Ref<Label> m_ItemAmountPrev, m_ItemAmountNext, m_ComposeText, m_ButtonText, m_DescText;
    Ref<Image> m_Arrow;
    Ref<Slider> m_Slider;
    Ref<PriceButton> m_ComposeButton;

private:
    bool IsComposing() const { return GetObject().Get<UITabControl>()->Selected() == 0; }
    int Times() const { return ToInt(m_Slider->GetValue()); }
    void OnButtonSlot(int itemID);
    void UpdateComposeItem(int itemID, const MaterialConversion& conversion);

    std::vector<Ptr<ItemShowData>> m_materials;
    // Its uses, makes and price are for a single time and are multiplied by Times.
    MaterialConversion m_conversion;
    // Is 0 while nothing is chosen.
    int m_SelectItemID = 0;
};

COMPONENT(ZiVuriPopup_AwakenResourceList, MenuScene)
FIELDS(m_Grid, m_ItemCell, m_SlotItemCardPrev, m_SlotItemCardNext, m_ItemAmountPrev, m_ItemAmountNext,
       m_ComposeText, m_ButtonText, m_DescText, m_Arrow, m_Slider, m_ComposeButton)
HANDLERS(CheckAvailableCompose, OnButtonStep, OnButtonCompose)
NEEDS(m_ItemCell, m_SlotItemCardPrev, m_SlotItemCardNext, m_Arrow, m_Slider, m_ComposeButton);

// An ID of 0 gives an empty pointer, which stands for no material on the two cards. One that the
// player has run out of is still returned, but inactive.
static Ptr<ItemShowData> HeldMaterial(int itemID) {
    if (itemID == 0) return {};
    auto item = New<ItemShowData>(itemID, AmountOwned(itemID));
    item->isInactive = item->Amount < 1;
    return item;
}

void ZiVuriPopup_AwakenResourceList::OnCreate() {
    MenuScene::OnCreate();
    OnSuccess(this, {IC_ItemCompose, IC_ItemDeCompose}, &MenuScene::Redraw);
}

void ZiVuriPopup_AwakenResourceList::Draw() {
    constexpr int FAMILIES = 6, SIZES = 3, HOW_TO_COMPOSE = 20649, HOW_TO_DIVIDE = 21761;
    m_materials.clear();
    for (int i = 0; i < FAMILIES * SIZES; ++i) {
        // Goes through the sizes of one family before the next. For i = 4, 4 / 3 = 1 and 4 % 3 =
        // 1, so the ID is the base plus 2 plus one NEXT_SIZE: the second family in its second
        // size.
        int itemID = _tagITEMID::AWAKEN_MATERIALS + 1 + i / SIZES + i % SIZES * _tagITEMID::NEXT_SIZE;
        if (!FindRowOf<DataItem_Item>(itemID)) continue;
        m_materials.emplace_back(HeldMaterial(itemID))->slotClickHandler = [this, itemID](auto&) {
            OnButtonSlot(itemID);
        };
    }
    ShowCells(m_Grid, m_ItemCell, m_materials,
              [](SlotItemCard& card, auto& item) { card.SetCardData(item); });
    SetUI_Text(m_DescText, GetMsg(IsComposing() ? HOW_TO_COMPOSE : HOW_TO_DIVIDE));
    // Comes after the list is filled, because it also takes the selection off each material.
    UpdateComposeItem(0, {});
}

void ZiVuriPopup_AwakenResourceList::OnButtonSlot(int itemID) {
    constexpr int IS_LARGEST = 21764, IS_SMALLEST = 21765;
    auto conversion =
        IsComposing() ? MaterialConversion::Composing(itemID) : MaterialConversion::Dividing(itemID);
    // A target of 0 means that the material is at the end of its family in this direction. The
    // earlier choice then stays.
    if (conversion.target == 0)
        return UIToastMsg::ShowToolTip(GetMsg(IsComposing() ? IS_LARGEST : IS_SMALLEST), 1);
    if (FindRowOf<DataItem_Item>(conversion.target)) UpdateComposeItem(itemID, conversion);
}

void ZiVuriPopup_AwakenResourceList::UpdateComposeItem(int itemID, const MaterialConversion& conversion) {
    m_SelectItemID = itemID;
    m_conversion = conversion;
    for (auto& item : m_materials) item->SetSelect(item->ItemID == itemID);
    m_SlotItemCardPrev->SetCardData(HeldMaterial(itemID));
    m_SlotItemCardNext->SetCardData(HeldMaterial(conversion.target));
    // The most times that the owned amount allows; with nothing chosen it is 0.
    m_Slider->SetMax(static_cast<float>(itemID ? conversion.MostTimes(AmountOwned(itemID)) : 0));
    // Starts at one time. Where the maximum is 0, this relies on the slider to hold the value down
    // to it, so that Times gives 0 and the button is disabled.
    m_Slider->SetValue(1);
    CheckAvailableCompose();
}

// Shows the result of the slider's present value. With uses 3, makes 1 and two times, the labels
// read 6/3 and 2; at 0 times the colours are dimmed.
void ZiVuriPopup_AwakenResourceList::CheckAvailableCompose() {
    constexpr int COMPOSE = 20647, DIVIDE = 21763;
    int times = Times();
    bool isOn = times > 0;
    std::string action = GetMsg(IsComposing() ? COMPOSE : DIVIDE);
    std::string used = Format(isOn ? "<color=#ffe682>{0}</color><color=#ffffff>/{1}</color>"
                                   : "<color=#c85064>{0}</color><color=#8ca0be>/{1}</color>",
                              times * m_conversion.uses, m_conversion.uses);
    std::string made = Format(isOn ? "<color=#ffe682>{0}</color>" : "<color=#8ca0be>{0}</color>",
                              times * m_conversion.makes);
    SetUI_Text(m_ItemAmountPrev, m_SelectItemID ? used : "");
    SetUI_Text(m_ItemAmountNext, m_SelectItemID ? made : "");
    SetUI_Text(m_ComposeText,
               Format(isOn ? "<color=#d2e6ff>{0}</color>" : "<color=#8ca0be>{0}</color>", action));
    m_Arrow->SetColor(*Color::Parse(isOn ? "#6eaaff" : "#36415b"));
    SetUI_Text(m_ButtonText, action);
    SetUI_ButtonInteractable(m_ComposeButton, isOn);
    // The price is widened before it is multiplied, so that the product cannot overflow an int.
    m_ComposeButton->Show({_tagITEMID::SILVER, int64_t{m_conversion.price} * times});
}

void ZiVuriPopup_AwakenResourceList::OnButtonCompose() {
    auto send =
        IsComposing() ? NetworkManager::SendPacket_ItemCompose : NetworkManager::SendPacket_ItemDeCompose;
    // Sends the amount of material to use up, not the number of times: two times at 3 each sends
    // 6.
    send(m_SelectItemID, Times() * m_conversion.uses);
}
