/*
 * Shows the pieces that the player holds against those needed for one product, and lets the player
 * set how many to make. `OnSet` keeps the stack and `Draw` reads the rest from the row of the
 * pieces, where `system_efx_param1` is the product and `system_efx_param2` the pieces that one
 * costs. The popup closes when `Craft` returns true and stays open otherwise.
 */
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/items/Crafting.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/AmountSelector.h"
#include "net/Tuning.h"
#include "util/item/Boxes.h"

using namespace UtilFunction;

/// Makes a hero, or something else, of pieces. Opened with their stack, which may be empty.
class ZiVuriPopup_ItemCraft : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_InventoryData = Param(data, 0, New<InventoryData>());
    }

protected:
    void Draw() override {
        auto row = RowOf<DataItem_Item>(m_InventoryData->ItemID);
        if (!row) return;
        auto& pieces = row->excelData;
        // At least 1, because `held` is divided by it below and a row may give 0.
        int held = m_InventoryData->Amount, needed = std::max(pieces.system_efx_param2, 1);
        m_Pieces->SetItem(pieces.index);
        m_SlotItemCard->SetItem(pieces.system_efx_param1);
        SetUI_Text(m_Title, pieces.name);
        SetUI_Text(m_ItemDesc, pieces.desc);
        SetUI_Text(m_resourceAmount,
                   Format(held < needed ? "<color=#f54b69>{0:#,0}</color>/{1:#,0}" : "{0:#,0}/{1:#,0}", held,
                          needed));
        auto hero = FindRowOf<DataHero_HeroBase>(HeroOfCard(pieces.system_efx_param1));
        bool comesAlone = hero && hero->excelData.elenemt != 0;  // fairies have no element
        // Whole products only, up to the tuned limit: 130 pieces at 50 each offer 2, and 30 offer
        // 0. `comesAlone` is false for a product that is no hero, as `hero` is null then.
        m_Selector->Offer(std::min(held / needed, Tuning("c_item_scroll_use_max_count")), !comesAlone);
    }

    void OnButtonCraft() {
        if (!CheckSceneWaitKey() && Craft(*m_InventoryData, m_Selector->Amount())) Close();
    }

    Ref<SlotItemCard> m_Pieces, m_SlotItemCard;
    Ref<Label> m_Title, m_ItemDesc, m_resourceAmount;
    Ref<AmountSelector> m_Selector;

private:
    Ptr<InventoryData> m_InventoryData;
};

COMPONENT(ZiVuriPopup_ItemCraft, MenuScene)
FIELDS(m_Pieces, m_SlotItemCard, m_Title, m_ItemDesc, m_resourceAmount, m_Selector)
HANDLERS(OnButtonCraft) NEEDS(m_Pieces, m_SlotItemCard, m_Selector);
