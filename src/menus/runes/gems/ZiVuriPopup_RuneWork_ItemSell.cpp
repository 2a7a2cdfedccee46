/*
 * Lets the player pick how many of a stack to sell, with a slider and an AmountSelector that show
 * the same number. The selector holds the amount: the slider writes into it, and Draw sets the
 * slider and the total from it. OnSellButton sends gems off with SendPacket_ItemSell, and leaves a
 * stack with neither gem effect to SellRune.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/AmountSelector.h"
#include "menus/shared/items/RuneSale.h"
#include "net/requests/item/ItemRequests.h"
#include "ui/popups/Ask.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;

/// Sells some or all of a stack of gems. Opened with List{stack, its name}.
class ZiVuriPopup_RuneWork_ItemSell : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnSliderValueChanged() { m_Amount->Set(ToInt(m_Slider->GetValue())); }
    void OnSellButton();

    Ref<AmountSelector> m_Amount;
    Ref<Slider> m_Slider;
    Ref<Label> m_ItemName, m_ItemRefundPrice, m_SellRefundPrice;
    Ref<SlotItemCard> m_SlotItemCard;

private:
    Ptr<InventoryData> m_InventoryData;
};

COMPONENT(ZiVuriPopup_RuneWork_ItemSell, MenuScene)
FIELDS(m_Amount, m_Slider, m_ItemName, m_ItemRefundPrice, m_SellRefundPrice, m_SlotItemCard)
HANDLERS(OnSliderValueChanged, OnSellButton) NEEDS(m_Amount, m_Slider, m_SlotItemCard);

void ZiVuriPopup_RuneWork_ItemSell::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_InventoryData = Param<Ptr<InventoryData>>(data, 0);
    SetUI_Text(m_ItemName, Param<std::string>(data, 1));
    // An empty or null stack still gives 1, so the top of the range does not fall below its
    // bottom.
    int most = m_InventoryData ? std::max(m_InventoryData->Amount, 1) : 1;
    SetUI_SliderMaxMin(m_Slider, static_cast<float>(most), 1, 1);
    m_Amount->Offer(most);
}

void ZiVuriPopup_RuneWork_ItemSell::Draw() {
    if (!m_InventoryData || !m_InventoryData->itemBaseData) return Close();
    int each = m_InventoryData->itemBaseData->excelData.refundPrice;
    m_SlotItemCard->SetStack(m_InventoryData);
    m_Slider->SetValue(static_cast<float>(m_Amount->Amount()));
    SetUI_TextNumber(m_ItemRefundPrice, each);
    // At 50 for each and 4 chosen, this shows 200.
    SetUI_TextNumber(m_SellRefundPrice, each * m_Amount->Amount());
}

void ZiVuriPopup_RuneWork_ItemSell::OnSellButton() {
    constexpr int IT_IS_PRECIOUS = 21845, PRECIOUS_GRADE = 3;
    if (CheckSceneWaitKey() || !m_InventoryData || !m_InventoryData->itemBaseData) return;
    Ptr<InventoryData> some = SomeOf(*m_InventoryData, m_Amount->Amount());
    if (!m_InventoryData->HasEffect("Cash_rune_amplify") &&
        !m_InventoryData->HasEffect("Cash_rune_convert")) {
        // SellRune gets only `some`, so the rune's data has to be put into it before its base data
        // is looked up.
        some->sRuneData = m_InventoryData->sRuneData;
        some->FindBaseData();
        return SellRune(this, some, [this] { Close(); });
    }
    // Holds `some` by value, so a sale that is confirmed later still has the amount chosen at the
    // tap.
    auto sell = [this, some] {
        NetworkManager::SendPacket_ItemSell(some);
        Close();
    };
    // Grade 2 is sold at once, while 3 and above are asked about first.
    bool isPrecious = m_InventoryData->itemBaseData->excelData.system_efx_param2 >= PRECIOUS_GRADE;
    isPrecious ? Ask(this, ResManagerMessage::GetMsg(IT_IS_PRECIOUS), sell) : sell();
}
