#pragma once
#include <optional>

#include "menus/shared/cells/SlotItemCard.h"

class CardList;
class DropDownList;

/// A grid of items: the player's, or those that a place may give. The kit's `InvenItemList`; controls that
/// stand inside it and name their field here work by themselves. Its order and filter are remembered.
///
///     m_Items->callbackClickHandler = Safe([this](const Ptr<ItemShowData>& item) { Choose(item); });
///     m_Items->MakeInvenList();   // whenever the items have changed
class InvenItemList : public Component {
public:
    /// The first four and PASS show the player's items whose `Inven` says so.
    enum class eInvenList {
        NORMAL,
        RUNE,
        HERO_PIECE,
        HERO_AWAKEN_MATERIAL,
        ITEM_DROP,        // of the group nDropRewardGroup
        GUILD_REWARD,     // of this week, in the stage nDropRewardGroup
        BOSSRAID_REWARD,  // of the grade nBossRewardIdx against the boss nBossRewardType
        INVENTORY,        // all that checkIsSkipFilterData leaves
        PASS,
    };
    struct stFilter : Record {
        int orderIndex = 0;
        int orderSort = -1;           // 1: gems from the lowest on
        int sortIndex = 0;            // of gems. 0: by grade; 1: the newest first
        int nClass = 0, nRarity = 0;  // a bit for each set of runes, each level of gems; 0: all

        bool CheckFilter() const { return nClass == 0 && nRarity == 0; }  // nothing is filtered
    };

    void MakeInvenList();
    void SortReload();
    const stFilter& SelectFilter();
    void SetFilter(const stFilter& filter);
    void SaveJsonFilter();
    bool IsAutoSave() const { return autoSave; }
    bool IsSkipFilterData(const ItemShowData& item);
    bool IsOfNoSortedKind(
        const ItemShowData& item) const;  // for a list that shows the kinds of its `sortSet`
    /// Whether the bit of that number, from 1, is set; for 0, whether none is.
    static bool CheckBitFilter(int index, int nValue);

    void OnCreate() override;
    void OnDisable() override { SaveJsonFilter(); }

    eInvenList itemListType = eInvenList::NORMAL;
    int RuneSetIndex = 0;  // above 0: only runes of that set
    bool isHideLockRune = false;
    int efxCashRune = 0;       // above 0: only gems
    std::string RuneWorkType;  // and only those with this effect,
    int orderRarity = 0;       // above this level
    std::vector<int> sortSet;  // kinds of `item_type_warehouse` in the order in which INVENTORY shows them
    int nDropRewardGroup = 0, nBossRewardIdx = 0, nBossRewardType = 0;
    int emptySlotCount = 0;     // empty cells fill it up to so many
    bool IsMultiCheck = false;  // kept for its screen

    SlotItemCard::ItemClickHandler callbackClickHandler;
    SlotItemCard::CheckItemDataHandler checkDisableHandler, checkIsSkipFilterData;
    SlotItemCard::SlotCardCustomHandler updateCardCustomHandler;
    std::function<void()> callbackReload;

    std::vector<Ptr<ItemShowData>> listHeroShow;  // what it shows, without the empty cells
    Ref<CardList> tabScroll;

protected:
    void OnClickOrderHandler();
    void OnClickFilterButton();
    void SortSelectionChangedDropList(int index);
    void OnButtonDropDownList(int index);

    std::string jsonFilterUserPrefs;  // under which its filter is kept; without one, its path
    bool autoSave = true;
    Ref<DropDownList> dropDownList, sortDropDown;  // orderIndex, sortIndex
    int orderCount = 0;                            // entries of the first
    Ref<Object> orderArrow, filterCheck;

private:
    std::vector<int> ItemsOnOffer() const;
    void Sort();
    void Reload();

    std::string jsonKeyUserPrefs;
    std::optional<stFilter> _selectFilter;
    bool isMakeLists = false;
};
