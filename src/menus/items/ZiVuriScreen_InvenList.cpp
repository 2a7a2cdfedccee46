/*
 * Shows the player's items in a grid with details of the chosen one, and offers to use, combine or
 * sell it. OnCreate sets up the kinds and the tap handler, and Draw rebuilds the grid, renews the
 * choice and then draws the panel and buttons from it. A change of the inventory leads to the same
 * redraw. The button handlers look the stack up in the store again instead of relying on the item
 * in the grid.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/items/ItemChoice.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/items/InvenItemList.h"
#include "menus/shared/items/RewardDetails.h"
#include "state/item/ItemStore.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;

/// The bags of the home screen: all but runes and gems in one grid, what can be used in front.
class ZiVuriScreen_InvenList : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnUseButton();
    void OnSellButton();

    Ref<InvenItemList> invenItemList;
    Ref<ItemInfoPanel> m_Info;
    Ref<Object> m_UseButton, m_SellButton;

private:
    void OnInventoryChanged(int, const List&) { Redraw(); }
    void DrawChoice();
    // Needs a choice; DrawChoice hides both buttons when there is none. The result can be empty if
    // the stack has gone, so the callers test it.
    Ptr<InventoryData> ChosenStack() const {
        return UserData::dInventoryDatas->GetData(m_choice.Chosen()->ISN);
    }

    ItemChoice m_choice;
};

COMPONENT(ZiVuriScreen_InvenList, MenuScene)
FIELDS(invenItemList, m_Info, m_UseButton, m_SellButton)
HANDLERS(OnUseButton, OnSellButton) NEEDS(invenItemList, m_Info);

void ZiVuriScreen_InvenList::OnCreate() {
    using enum _tagInventoryItemType;
    MenuScene::OnCreate();
    auto& kinds = invenItemList->sortSet;
    for (int kind = static_cast<int>(FIRST_USABLE); kind <= static_cast<int>(LAST_USABLE); ++kind)
        kinds.push_back(kind);
    for (auto kind : {PACKAGE, SUMMON_BOX, SUMMON_TICKET, ITEM_EVENT, RARE_CRAFT_MATERIAL, CRAFT_MATERIAL,
                      AWAKEN_MATERIAL, PIECE_ITEM, PIECE_HERO})
        kinds.push_back(static_cast<int>(kind));
    // An item whose kind was not added to sortSet above is skipped.
    invenItemList->checkIsSkipFilterData = [this](const Ptr<ItemShowData>& item) {
        return invenItemList->IsOfNoSortedKind(*item);
    };
    invenItemList->callbackClickHandler = Safe([this](const Ptr<ItemShowData>& item) {
        // A tap redraws only the panel and buttons; the grid stays as it is.
        m_choice.Choose(item);
        DrawChoice();
    });
}

void ZiVuriScreen_InvenList::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkInvenUpdate, &ZiVuriScreen_InvenList::OnInventoryChanged);
}

void ZiVuriScreen_InvenList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // A screen that is opened again starts with nothing chosen.
    m_choice.Choose(nullptr);
}

void ZiVuriScreen_InvenList::Draw() {
    invenItemList->MakeInvenList();
    // The choice is renewed from the list just built, so this has to follow MakeInvenList and
    // precede DrawChoice.
    m_choice.Renew(*invenItemList);
    DrawChoice();
}

void ZiVuriScreen_InvenList::DrawChoice() {
    auto& item = m_choice.Chosen();
    bool isUsable =
        item && item->itemBaseData->excelData.limitType == static_cast<int>(_tagITEMLIMITTYPE::PERUSE);
    // If 50 pieces are needed, a stack of 49 gives no use button and a stack of 50 does.
    bool canCombine =
        item && IsPieces(*item) && item->Amount >= item->itemBaseData->excelData.system_efx_param2;
    SetUI_ActiveSelf(m_UseButton, isUsable || canCombine);
    // Having enough pieces is not enough to sell: the item must be usable itself and have a price.
    SetUI_ActiveSelf(m_SellButton, isUsable && item->itemBaseData->excelData.refundPrice > 0);
    SetUI_ActiveSelf(m_Info, static_cast<bool>(item));
    if (item) m_Info->SetData(item->ItemID, item->Amount, false);
}

void ZiVuriScreen_InvenList::OnUseButton() {
    auto stack = ChosenStack();
    if (!stack || CheckSceneWaitKey()) return;
    // Pieces are combined in the crafting popup instead of being used, so they must branch off
    // before UseFromInventory.
    if (IsPieces(*stack)) return SSSceneManager::PopUp("ZiVuriPopup_ItemCraft", stack);
    UseFromInventory(stack);
}

void ZiVuriScreen_InvenList::OnSellButton() {
    if (auto stack = ChosenStack())
        SSSceneManager::PopUp("ZiVuriPopup_ItemUse", List{stack, _tagUSETYPE::SELL});
}
