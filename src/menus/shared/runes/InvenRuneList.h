#pragma once
#include <optional>

#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneListFilter.h"

class CardList;
class DropDownList;

/// The runes that no hero wears, with their order and filter: the kit's `InvenRuneList`. It hears of no
/// reply: its screen builds it anew. Without any of its parts it serves as a stored filter alone.
///
///     <use kit="InvenRuneList" settings="HeroRune" at="right" size="470,*" field="m_Runes"/>
///
///     m_Runes->callbackClickHandler = [this](auto& rune) { Choose(rune); };  // in OnCreate
///     m_Runes->MakeInvenList();                                              // whenever the runes have
///     changed
class InvenRuneList : public Component {
public:
    /// It shows the player's items whose `Inven` says so; ITEM_DROP: those of the group `nDropRewardGroup`.
    enum class eInvenList {
        NORMAL,
        RUNE,
        HERO_PIECE,
        HERO_AWAKEN_MATERIAL,
        ITEM_DROP,
        PRODUCTION_RUNE,
        PASS = 99
    };
    using stFilter = RuneListFilter;
    using Entry = Ptr<ItemShowData>;
    using CustomItemSortHandler =
        std::function<int(const Entry&, const Entry&)>;  // negative: the first first

    void MakeInvenList();      // with new entries, which bear no marks
    void SortReload();         // only sorts
    int GetTotalItem() const;  // cells, with the empty ones
    Entry Find(int isn) const;

    bool IsSkipFilterData(const InventoryData& item);  // whether it is left out; of any item
    const stFilter& SelectFilter();
    void SetSelectFilter(const stFilter& filter);
    bool HasJsonFilter() const;  // one is stored
    void SaveJsonFilter();
    bool IsAutoSave() const { return autoSave; }
    static bool CheckBitFilter(int index, int nValue);  // whether a mask's button is lit; 0 stands for "all"

    void OnEnable() override;
    void OnDisable() override;

    std::vector<Entry> listHeroShow;  // in their order

    // What it lists. Set them before `MakeInvenList`.
    eInvenList itemListType = eInvenList::RUNE;
    int RuneSetIndex = 0;         // above 0: only runes of that set,
    bool isHideLockRune = false;  // and none that is locked
    int nDropRewardGroup = 0;
    int orderSetIndex = 0, orderRarity = -1, orderStarGrade = 0;  // the least that a recipe takes
    int slotMaxCount = 0;                                         // empty cells fill it up to so many
    int emptySlotCount = 0;                                       // and empty entries to so many
    CustomItemSortHandler customItemSortHandler;                  // goes before the player's order

    SlotItemCard::ItemClickHandler callbackClickHandler;
    SlotItemCard::CheckItemDataHandler checkDisableHandler;
    SlotItemCard::SlotCardCustomHandler updateCardCustomHandler;
    std::function<void()> callbackReload;

    Ref<CardList> tabScroll;

protected:
    void OnClickOrderHandler();
    void OnClickFilterButton();
    void OnButtonDropDownList(int place);

    Ref<DropDownList> dropDownList;
    Ref<Object> orderArrow, filterCheck;
    Ref<Label> runeCount;
    std::string jsonFilterUserPrefs;  // names its stored filter; empty: its path does
    bool autoSave = true;             // when it is hidden; else as soon as the filter popup has set it

private:
    void Gather();
    bool IsProductionRuneSkip(const InventoryData& item) const;
    void Sort();  // RuneListOrder.cpp
    void ShowControls();
    std::string FilterKey() const;

    std::optional<stFilter> selectFilter;
    std::vector<int> m_orders;  // that the drop-down offers
    bool isMakeLists = false;
};
