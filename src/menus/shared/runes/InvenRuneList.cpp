/*
 * Gathers items from the inventory or from a drop group, filters and sorts them, and fills a
 * scrolling list of cards. MakeInvenList is the full build: controls, entries, then SortReload,
 * which sorts, pads, numbers and shows them. A changed filter needs the full build, while a
 * changed order only runs SortReload on the entries already there. The filter is loaded at its
 * first use and shared by all these steps.
 */
#include "menus/shared/runes/InvenRuneList.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Itemdrop.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Label.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/StoredValues.h"
#include "menus/shared/CardList.h"
#include "menus/shared/heroes/HeroGates.h"
#include "net/Tuning.h"
#include "state/item/ItemStore.h"
#include "ui/choices/DropDownList.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

using RuneListType = InvenRuneList::eInvenList;
ENUM_NAMES(RuneListType, NORMAL, RUNE, HERO_PIECE, HERO_AWAKEN_MATERIAL, ITEM_DROP, PRODUCTION_RUNE, PASS);
COMPONENT(InvenRuneList, Component)
FIELDS(itemListType, RuneSetIndex, isHideLockRune, nDropRewardGroup, slotMaxCount, emptySlotCount, tabScroll,
       dropDownList, orderArrow, filterCheck, runeCount, jsonFilterUserPrefs, autoSave)
HANDLERS(OnClickOrderHandler, OnClickFilterButton);

void InvenRuneList::OnEnable() {
    if (dropDownList) Listen(dropDownList->OnSelectionChanged, &InvenRuneList::OnButtonDropDownList);
}

void InvenRuneList::OnDisable() {
    // Without autoSave nothing here stores the filter, and SaveJsonFilter has to be called from
    // elsewhere.
    if (autoSave) SaveJsonFilter();
}

// Building

void InvenRuneList::MakeInvenList() {
    isMakeLists = true;
    // Goes first because it may correct the filter's sortIndex, which has to be settled before
    // SortReload.
    ShowControls();
    listHeroShow.clear();
    Gather();
    for (const Entry& entry : listHeroShow) {
        // Set before SortReload, so the empty entries that it may add get no click handler.
        entry->slotClickHandler = callbackClickHandler;
        entry->isDrawPieceGauge = itemListType == eInvenList::HERO_PIECE;
    }
    SortReload();
    SetUI_Text(runeCount,
               Format("<color={0}>{1}</color>/{2}", SelectFilter().CheckAll() ? "#D4E8FF" : "#DCE030",
                      static_cast<int>(listHeroShow.size()), Tuning("c_rune_slot_max")));
}

void InvenRuneList::Gather() {
    // A drop list without a valid group falls back to the inventory, where IsSkipFilterData keeps
    // the items whose Inven is ITEM_DROP.
    if (itemListType != eInvenList::ITEM_DROP || nDropRewardGroup < 1) {
        for (auto& [isn, stack] : UserData::dInventoryDatas->Datas)
            if (!IsSkipFilterData(*stack)) listHeroShow.push_back(New<ItemShowData>(stack));
        return;
    }
    for (auto& drop : DataItem_Itemdrop::Instance()->GetResources(nDropRewardGroup)) {
        auto row = RowOf<DataItem_Item>(drop->excelData.reward_itemidx);
        // An item that the group names twice is listed once. Inserting at the front turns the
        // order round: rewards A, B, A, C become C, B, A before they are sorted.
        if (row && !FirstWith<ItemShowData>(listHeroShow, &InventoryData::ItemID, row->excelData.index))
            listHeroShow.insert(listHeroShow.begin(), New<ItemShowData>(row));
    }
}

bool InvenRuneList::IsSkipFilterData(const InventoryData& item) {
    // The tests below, and those in IsProductionRuneSkip, read `itemBaseData` without checking it,
    // so this has to come first.
    if (item.Amount < 1 || !item.itemBaseData || item.ItemID <= _tagITEMID::SILVER) return true;
    auto& row = item.itemBaseData->excelData;
    if (row.Inven != static_cast<int>(itemListType)) return true;
    // isHideLockRune counts only together with a RuneSetIndex; without one, locked runes are not
    // left out here.
    if (RuneSetIndex > 0 &&
        (row.setIndex != RuneSetIndex || (isHideLockRune && item.sRuneData->RuneLock > 0)))
        return true;
    return IsProductionRuneSkip(item) || !SelectFilter().Admits(item);
}

bool InvenRuneList::IsProductionRuneSkip(const InventoryData& item) const {
    // A set or star grade below 1 demands nothing, but rarity 0 is already a demand, so only a
    // negative one is off.
    if (orderSetIndex < 1 && orderStarGrade < 1 && orderRarity < 0) return false;
    auto& row = item.itemBaseData->excelData;
    if ((orderSetIndex > 0 && row.setIndex != orderSetIndex) || row.star < orderStarGrade) return true;
    // Rarity and lock are asked of runes only. As soon as one of the three demands is set, a
    // locked rune is skipped, even if it meets them.
    return item.Is(_tagITEMTYPE::RUNE) &&
           (item.sRuneData->RuneRarity < orderRarity || item.sRuneData->RuneLock > 0);
}

void InvenRuneList::SortReload() {
    constexpr int NO_RUNES = 21321;
    // Removes the empty entries of the last run, since a change of order comes here without a new
    // Gather; they would otherwise be sorted among the items.
    std::erase_if(listHeroShow, [](const Entry& entry) { return !entry->itemBaseData; });
    Sort();
    while (std::ssize(listHeroShow) < emptySlotCount) listHeroShow.push_back(New<ItemShowData>());
    // Numbered after sorting and padding, so that slotSeqNo is the place in the list as shown.
    for (int place = 0; const Entry& entry : listHeroShow) entry->slotSeqNo = place++;
    if (tabScroll) {
        std::string none = itemListType == eInvenList::RUNE ? GetMsg(NO_RUNES) : "";
        tabScroll->SetEmptyText(SelectFilter().CheckAll() ? none : none + "\n" + GetMsg("List_FilterIsOn"));
        tabScroll->Show(GetTotalItem(), [this](Object& cell, int index) {
            SlotItemCard& card = *cell.FindIn<SlotItemCard>();
            card.checkDisableHandler = checkDisableHandler;
            card.updateCardCustomHandler = updateCardCustomHandler;
            card.SetCardData(index < std::ssize(listHeroShow) ? listHeroShow[index] : nullptr, true);
        });
    }
    if (callbackReload) callbackReload();
}

int InvenRuneList::GetTotalItem() const {
    // With 30 entries and a slotMaxCount of 50 there are 50 cells, and the last 20 are given no
    // entry. With 60 entries there are 60 cells.
    return std::max(static_cast<int>(listHeroShow.size()), slotMaxCount);
}

InvenRuneList::Entry InvenRuneList::Find(int isn) const {
    return isn > 0 ? FirstWith<ItemShowData>(listHeroShow, &InventoryData::ISN, isn) : nullptr;
}

// The filter and its controls

std::string InvenRuneList::FilterKey() const {
    // Without a given name the key is the object's path, so renaming or moving the object loses
    // sight of the filter stored before.
    return "UserPrefs_Filter/" +
           (jsonFilterUserPrefs.empty() ? GetGameObjectPath(&GetObject()) : jsonFilterUserPrefs);
}

// Loads the filter once and then returns the same object. Code that writes to `selectFilter`
// directly relies on an earlier call of this.
const RuneListFilter& InvenRuneList::SelectFilter() {
    // What is to be used up begins with the least.
    if (!selectFilter)
        selectFilter =
            stFilter::Load(FilterKey(), {.orderSort = jsonFilterUserPrefs == "Production_Rune" ? 1 : -1});
    return *selectFilter;
}

void InvenRuneList::SetSelectFilter(const stFilter& filter) {
    if (SelectFilter() == filter) return;
    selectFilter = filter;
    // Before the first build the filter is only remembered, and MakeInvenList picks it up later.
    if (!isMakeLists) return;
    MakeInvenList();
    if (tabScroll) tabScroll->ScrollToTop();
}

bool InvenRuneList::HasJsonFilter() const {
    return !LoadLocalValue(FilterKey()).empty();
}

void InvenRuneList::SaveJsonFilter() {
    // If the filter was never loaded, it cannot have changed, and the stored one stays as it is.
    if (selectFilter) selectFilter->Save(FilterKey());
}

bool InvenRuneList::CheckBitFilter(int index, int nValue) {
    // Index 1 stands for the lowest bit: an nValue of 5, binary 101, holds for 1 and 3 but not for
    // 2. An index below 1 asks that no bit is set, and one from 32 up does not match.
    return index < 1 ? nValue == 0 : index < 32 && (nValue >> (index - 1) & 1);
}

/// An order by an option is offered only while the filter names one.
void InvenRuneList::ShowControls() {
    constexpr int BY_GRADE = 20025, NEWEST_FIRST = 20029, BY_SLOT = 22803;
    // Refers to the object behind `selectFilter`, so the correction of sortIndex below is seen by
    // the search at the end.
    const stFilter& filter = SelectFilter();
    std::vector<Ptr<DropDownListItem>> items;
    m_orders.clear();
    // Both lists grow in step, so a place in the drop-down list is also the index of its order in
    // m_orders.
    auto offer = [&](int order, const std::string& caption) {
        m_orders.push_back(order);
        items.push_back(New<DropDownListItem>(caption));
    };
    offer(RuneOrder::GRADE, GetMsg(BY_GRADE));
    offer(RuneOrder::NEWEST, GetMsg(NEWEST_FIRST));
    for (int order : {RuneOrder::MAIN_OPTION, RuneOrder::SUB_OPTION_1, RuneOrder::SUB_OPTION_2})
        if (int kind = filter.AbilityOfOrder(order)) offer(order, RuneAbility::Caption(kind));
    offer(RuneOrder::SLOT, GetMsg(BY_SLOT));
    // The chosen order may have gone with the option that it sorted by. GRADE is always offered,
    // so the search below finds a place.
    if (!std::ranges::count(m_orders, filter.sortIndex)) selectFilter->sortIndex = RuneOrder::GRADE;

    SetUI_ActiveSelf(filterCheck, !filter.CheckAll());
    if (orderArrow) orderArrow->SetScale({1, filter.orderSort == 1 ? -1 : 1, 1});
    if (!dropDownList) return;
    dropDownList->Items = items;
    dropDownList->SetItemIndex(
        static_cast<int>(std::ranges::find(m_orders, filter.sortIndex) - m_orders.begin()));
    dropDownList->RebuildPanel();
}

void InvenRuneList::OnButtonDropDownList(int place) {
    int order = m_orders.at(static_cast<size_t>(place));
    // Choosing the current order again leaves the list and its scroll position alone.
    if (std::exchange(selectFilter->sortIndex, order) == order) return;
    SortReload();
    tabScroll->ScrollToTop();
}

void InvenRuneList::OnClickOrderHandler() {
    // The flag also vouches for `selectFilter`, which ShowControls has loaded during the first
    // build and which is used here without a test.
    if (!isMakeLists || !HeroGates::AreFiltersOpen(true)) return;
    selectFilter->orderSort = selectFilter->orderSort == 1 ? -1 : 1;
    ShowControls();
    SortReload();
    tabScroll->ScrollToTop();
}

void InvenRuneList::OnClickFilterButton() {
    SSSceneManager::CheckPopUp("ZiVuriPopup_RuneFilter", this);
}
