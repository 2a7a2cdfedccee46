/*
 * Shows the gems of one set and kind from the item data, owned or not, as a row for each option
 * with its grades side by side. Changes only raise `isItemUpdate` through Redraw, and OnUpdate
 * then rebuilds the rows once. A rebuild makes new ItemShowData, so the choice is found again by
 * item ID. The chosen gem is handed on to the `ZiVuriPopup_Inventory` above.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/runes/DataItem_Item_Amplify_SubOp.h"
#include "data/item/runes/DataItem_Item_Convert_SubOp.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/items/ZiVuriPopup_Inventory.h"
#include "menus/runes/choice/RuneSetChoice.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroShowData.h"
#include "state/item/ItemStore.h"
#include "ui/choices/TabPageBase.h"
#include "ui/choices/UITabControl.h"
#include "util/item/RuneGems.h"

using namespace UtilFunction;

/// The gems of one set and kind for one option, grade by grade; those that the player lacks have amount 0.
struct GemsOfAnOption {
    Ptr<const GemTables::Option> option;
    std::vector<Ptr<ItemShowData>> grades;
};

class SlotRuneWorkInvenCard : public Component {
public:
    void SetCardData(const GemsOfAnOption& gems);

protected:
    Ref<Label> m_RuneClassText;
    Ref<Image> m_RuneOpIcon;
    std::vector<Ref<SlotItemCard>> m_RuneWorkRarityList;
};

/// The inventory's page of gems: all that there are of a set and a kind. One of them is chosen.
class ZiVuriPopup_Inventory_RuneWork : public TabPageBase {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void ShowOthers();

    Ref<RuneSetChoice> m_RuneClassScroll;
    Ref<CardList> m_RuneWorkScroll;

private:
    eRuneWorkType nFocusType() const;
    std::vector<GemsOfAnOption> FindGems();
    void CallbackRuneClassWorkItem(const Ptr<ItemShowData>& gem);
    void Redraw() { isItemUpdate = true; }

    Ref<ZiVuriPopup_Inventory> scriptPopup_Inventory;
    Ptr<ItemShowData> selectedSlot;
};

COMPONENT(SlotRuneWorkInvenCard, Component) FIELDS(m_RuneClassText, m_RuneOpIcon, m_RuneWorkRarityList);
COMPONENT(ZiVuriPopup_Inventory_RuneWork, TabPageBase)
FIELDS(m_RuneClassScroll, m_RuneWorkScroll) HANDLERS(ShowOthers) NEEDS(m_RuneClassScroll, m_RuneWorkScroll);

void SlotRuneWorkInvenCard::SetCardData(const GemsOfAnOption& gems) {
    SetUI_Text(m_RuneClassText, ResManagerMessage::GetMsg(gems.option->excelData.sub_option_fixed_desc));
    SetUI_ImageEnabled(m_RuneOpIcon, ResManager::GetResSprite(gems.option->excelData.sub_option_icon_image));
    // The row has a fixed number of cards. Those beyond the last grade get null: with 3 grades and
    // 5 cards, the last two.
    for (size_t i = 0; auto& card : m_RuneWorkRarityList) {
        card->checkDisableHandler = [](auto& gem) { return gem->Amount < 1; };
        card->SetCardData(i < gems.grades.size() ? gems.grades[i] : nullptr);
        ++i;
    }
}

void ZiVuriPopup_Inventory_RuneWork::OnCreate() {
    scriptPopup_Inventory = GetObject().FindAbove<ZiVuriPopup_Inventory>();
    m_RuneClassScroll->chosen = 1;
    // A sale changes the amounts, so its reply has the rows built again. It uses Redraw and not
    // ShowOthers, which would lose the choice.
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_ItemSell, &ZiVuriPopup_Inventory_RuneWork::Redraw);
}

void ZiVuriPopup_Inventory_RuneWork::OnEnable() {
    TabPageBase::OnEnable();
    ShowOthers();
}

// Forgetting the choice is what makes OnUpdate scroll to the top and choose the first gem.
void ZiVuriPopup_Inventory_RuneWork::ShowOthers() {
    selectedSlot = nullptr;
    Redraw();
}

eRuneWorkType ZiVuriPopup_Inventory_RuneWork::nFocusType() const {
    return GetObject().Get<UITabControl>()->Selected() == 0 ? eRuneWorkType::Amplify : eRuneWorkType::Convert;
}

// Starts with a row for each option of the table, sorts the matching items into them, and drops
// the rows that got none. Rows keep the order of the option table, and grades that of the item
// table.
std::vector<GemsOfAnOption> ZiVuriPopup_Inventory_RuneWork::FindGems() {
    std::vector<GemsOfAnOption> rows;
    // Generic, because the tables of the two kinds have different types.
    auto addOptions = [&](auto& table) {
        for (auto& option : table->GetResEnumerator()) rows.push_back({&option, {}});
    };
    eRuneWorkType work = nFocusType();
    work == eRuneWorkType::Amplify ? addOptions(DataItem_Item_Amplify_SubOp::Instance())
                                   : addOptions(DataItem_Item_Convert_SubOp::Instance());

    for (auto& item : DataItem_Item::Instance()->GetResEnumerator()) {
        if (item.excelData.setIndex != m_RuneClassScroll->chosen || RuneGems::WorkOf(item.excelData) != work)
            continue;
        // Rows are matched by the option object itself, which is why they hold a pointer into the
        // table and no copy.
        auto row = std::ranges::find(rows, RuneGems::OptionOf(item.excelData), &GemsOfAnOption::option);
        if (row == rows.end()) continue;
        auto stack = UserData::dInventoryDatas->GetDataByItemID(item.excelData.index);
        // A gem that the player lacks is built from its ID with amount 0, which the card's
        // `checkDisableHandler` then reports as disabled.
        auto& gem =
            row->grades.emplace_back(stack && stack->Amount > 0 ? New<ItemShowData>(stack)
                                                                : New<ItemShowData>(item.excelData.index, 0));
        gem->isPassDisable = true;
        gem->slotClickHandler = Safe([this](auto& tapped) { CallbackRuneClassWorkItem(tapped); });
    }
    // OnUpdate takes the first grade of the first row, so no row may stay empty.
    std::erase_if(rows, [](auto& row) { return row.grades.empty(); });
    return rows;
}

void ZiVuriPopup_Inventory_RuneWork::OnUpdate() {
    // The flag is cleared before the work, so several requests between two updates cost one
    // rebuild.
    if (!std::exchange(isItemUpdate, false)) return;
    m_RuneClassScroll->Show(nFocusType() == eRuneWorkType::Amplify ? RuneSetChoice::AMPLIFYING_GEMS
                                                                   : RuneSetChoice::CONVERTING_GEMS);
    std::vector<GemsOfAnOption> rows = FindGems();
    m_RuneWorkScroll->Show<SlotRuneWorkInvenCard>(rows, &SlotRuneWorkInvenCard::SetCardData);
    // Without rows the inventory above is told nothing, and `selectedSlot` stays as it was.
    if (rows.empty()) return;

    // After a sale the choice stays.
    for (auto& row : rows)
        for (auto& gem : row.grades)
            if (selectedSlot && gem->ItemID == selectedSlot->ItemID) return CallbackRuneClassWorkItem(gem);
    // Reached when nothing was chosen, or when the chosen item is not in these rows, as after a
    // change of set.
    m_RuneWorkScroll->ScrollToTop();
    CallbackRuneClassWorkItem(rows.front().grades.front());
}

void ZiVuriPopup_Inventory_RuneWork::CallbackRuneClassWorkItem(const Ptr<ItemShowData>& gem) {
    // The exchange stores the new gem and yields the old one, so the old is unmarked first and the
    // new is marked after it. If both are the same object it is just marked twice. The first time
    // there is no old one, hence the test for null.
    for (auto& marked : {std::exchange(selectedSlot, gem), gem}) {
        if (!marked) continue;
        marked->SetSelect(marked == gem);
        marked->SetCheck(marked == gem);
    }
    scriptPopup_Inventory->Callback_RuneWork(gem);
}
