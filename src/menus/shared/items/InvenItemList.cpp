/*
 * Fills a scrolling list with items, either those the player owns or those a reward may give, and
 * keeps its filter between visits. MakeInvenList gathers and tests the items, Sort orders them,
 * and Reload hands them to the cards. A change of filter through SetFilter gathers anew, while the
 * order button only sorts and reloads. SelectFilter reads the stored filter at its first use, and
 * SaveJsonFilter writes it back.
 */
#include "menus/shared/items/InvenItemList.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Raid_AddReward.h"
#include "data/guild/DataGuild_Guild_Raid_RewardID.h"
#include "data/item/ItemID.h"
#include "data/raid/DataRaid_RaidBoss_Grade.h"
#include "engine/base/Describe.h"
#include "engine/base/RecordJson.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/CardList.h"
#include "menus/shared/heroes/HeroGates.h"
#include "menus/shared/items/RewardDetails.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/item/ItemStore.h"
#include "ui/choices/DropDownList.h"
#include "ui/choices/DropDownListItem.h"
#include "util/item/Boxes.h"
#include "util/stage/Seasons.h"

using namespace UtilFunction;
using eInvenList = InvenItemList::eInvenList;
using ItemListFilter = InvenItemList::stFilter;

DESCRIBE(ItemListFilter, orderIndex, orderSort, sortIndex, nClass, nRarity)
ENUM_NAMES(eInvenList, NORMAL, RUNE, HERO_PIECE, HERO_AWAKEN_MATERIAL, ITEM_DROP, GUILD_REWARD,
           BOSSRAID_REWARD, INVENTORY, PASS);
COMPONENT(InvenItemList, Component)
FIELDS(tabScroll, itemListType, efxCashRune, RuneWorkType, emptySlotCount, jsonFilterUserPrefs, autoSave,
       dropDownList, sortDropDown, orderCount, orderArrow, filterCheck)
HANDLERS(OnClickOrderHandler, OnClickFilterButton) NEEDS(tabScroll);

static void FillChoices(DropDownList& list, const std::vector<int>& texts, int chosen) {
    for (int text : texts) list.Items.push_back(New<DropDownListItem>(ResManagerMessage::GetMsg(text)));
    list.RebuildPanel();
    list.SetItemIndex(chosen);
}

// Both drop-downs get their stored choice before the listener is added, so that filling them
// cannot come back as a change by the player.
void InvenItemList::OnCreate() {
    constexpr int FIRST_ORDER = 21298, BY_GRADE = 20025, NEWEST_FIRST = 20029;
    if (dropDownList) {
        std::vector<int> orders;
        for (int i = 0; i < orderCount; ++i) orders.push_back(FIRST_ORDER + i);
        FillChoices(*dropDownList, orders, SelectFilter().orderIndex);
        dropDownList->OnSelectionChanged.Add(this, &InvenItemList::SortSelectionChangedDropList);
    }
    if (sortDropDown) {
        FillChoices(*sortDropDown, {BY_GRADE, NEWEST_FIRST}, SelectFilter().sortIndex);
        sortDropDown->OnSelectionChanged.Add(this, &InvenItemList::OnButtonDropDownList);
    }
}

// What it shows

void InvenItemList::MakeInvenList() {
    // From now on SetFilter rebuilds the list; before this it only remembers the filter.
    isMakeLists = true;
    listHeroShow.clear();
    // This range test relies on the reward kinds lying side by side in eInvenList.
    if (itemListType >= eInvenList::ITEM_DROP && itemListType <= eInvenList::BOSSRAID_REWARD) {
        for (int itemID : ItemsOnOffer())
            if (auto row = FindRowOf<DataItem_Item>(itemID);
                row && !std::ranges::count(listHeroShow, itemID, &ItemShowData::ItemID))
                listHeroShow.push_back(New<ItemShowData>(row));
        if (itemListType == eInvenList::ITEM_DROP) std::ranges::reverse(listHeroShow);
    } else {
        for (auto& [serial, stack] : UserData::dInventoryDatas->Datas) {
            auto item = New<ItemShowData>(stack);
            // The inventory leaves the choice to checkIsSkipFilterData, and stays empty until one
            // is set. Other kinds use the list's own tests.
            bool isSkipped = itemListType == eInvenList::INVENTORY
                                 ? !checkIsSkipFilterData || checkIsSkipFilterData(item)
                                 : IsSkipFilterData(*item);
            if (isSkipped) continue;
            // Set before SortReload, because the inventory's order depends on isPiece.
            item->isPiece = itemListType == eInvenList::INVENTORY && IsPieces(*item);
            item->isDrawPieceGauge = itemListType == eInvenList::HERO_PIECE;
            // Remembers the full amount for rune work, apart from Amount.
            if (!RuneWorkType.empty()) item->nOriginAmount = item->Amount;
            listHeroShow.push_back(item);
        }
    }
    for (auto& item : listHeroShow) item->slotClickHandler = callbackClickHandler;
    SortReload();
}

// Gives item ids, possibly repeated: a guild reward takes one item per round for the player's
// week, the others gather the contents of drop groups. A boss grade that is not found gives an
// empty list.
std::vector<int> InvenItemList::ItemsOnOffer() const {
    std::vector<int> items, groups;
    if (itemListType == eInvenList::GUILD_REWARD) {
        auto week = static_cast<size_t>(GetGuildRaidWeekReward(UserData::sCharacterData->CSN));
        for (auto& round :
             DataGuild_Guild_Raid_AddReward::Instance()->GetMultiKeyEnumerator(nDropRewardGroup))
            if (auto reward = RowOf<DataGuild_Guild_Raid_RewardID>(round.listWeekRewardData.at(week)))
                items.push_back(reward->excelData.itemid);
        std::ranges::sort(items);
    } else if (itemListType == eInvenList::ITEM_DROP) {
        groups = {nDropRewardGroup};
    } else if (auto grade =
                   DataRaid_RaidBoss_Grade::Instance()->FindResource(nBossRewardIdx, nBossRewardType)) {
        groups = grade->excelData.RewardGroups();
    }
    for (int group : groups)
        for (auto& drop : ContentsOfDrop(group)) items.push_back(drop.itemID);
    return items;
}

bool InvenItemList::IsSkipFilterData(const ItemShowData& item) {
    // Ids up to SILVER are never listed here, nor are used-up stacks or items without a row.
    if (item.Amount < 1 || !item.itemBaseData || item.ItemID <= _tagITEMID::SILVER) return true;
    auto& row = item.itemBaseData->excelData;
    bool isPass = itemListType == eInvenList::PASS;
    // The row names its list by number, and for most kinds that is the value of itemListType
    // itself; only PASS has a number of its own.
    if (row.Inven != (isPass ? static_cast<int>(_tagINVENLISTTYPE::PASS) : static_cast<int>(itemListType)))
        return true;
    // A chosen set hides all other sets, and locked runes too if isHideLockRune is on.
    if (RuneSetIndex > 0 &&
        (row.setIndex != RuneSetIndex || (isHideLockRune && item.sRuneData->RuneLock > 0)))
        return true;
    // Everything after this line concerns gems only, so other lists are done here.
    if (efxCashRune < 1) return false;
    if (!RuneWorkType.empty()) {
        const stFilter& filter = SelectFilter();
        // An orderRarity of 3 hides gems whose system_efx_param2 is 3 or less.
        if (row.system_efx != RuneWorkType || (orderRarity > 0 && row.system_efx_param2 <= orderRarity))
            return true;
        if (filter.nClass && !CheckBitFilter(row.setIndex, filter.nClass)) return true;
        if (filter.nRarity && !CheckBitFilter(row.system_efx_param2, filter.nRarity)) return true;
    }
    return row.system_efx_param1 < 1 || !IsRuneGem(item);
}

bool InvenItemList::IsOfNoSortedKind(const ItemShowData& item) const {
    return item.Amount < 1 || !item.itemBaseData ||
           !std::ranges::count(sortSet, item.itemBaseData->excelData.item_type_warehouse);
}

bool InvenItemList::CheckBitFilter(int index, int nValue) {
    // Bit 0 stands for index 1: the value 5 lets 1 and 3 pass but not 2. An index of 0 or less
    // passes only an empty filter, and one above 32 never does, which also keeps the shift within
    // an int.
    return index > 0 ? index <= 32 && (nValue >> (index - 1) & 1) : nValue == 0;
}

// In what order

/// By keys of which the greater comes first. Each is worked out once.
template <class Key>
static void SortItems(std::vector<Ptr<ItemShowData>>& items, const Key& key) {
    std::vector<std::pair<std::array<int, 6>, Ptr<ItemShowData>>> keyed;
    for (auto& item : items) keyed.emplace_back(key(*item, item->itemBaseData->excelData), item);
    // Arrays compare from the first number on, and places a key leaves out are 0. Being stable,
    // the sort keeps the former order among equals, so a second sort refines the first.
    std::ranges::stable_sort(keyed, [](auto& a, auto& b) { return a.first > b.first; });
    for (size_t i = 0; i < items.size(); ++i) items[i] = keyed[i].second;
}

void InvenItemList::Sort() {
    using Key = std::array<int, 6>;
    constexpr int FIRST_LESSER_CRAFT = 988002, LAST_LESSER_CRAFT = 988022;
    // The keys below read the row of each item, so those without one must go first.
    std::erase_if(listHeroShow, [](auto& item) { return !item->itemBaseData; });
    const stFilter& filter = SelectFilter();
    if (!RuneWorkType.empty()) {
        SortItems(listHeroShow, [&](auto& gem, auto& row) {
            // Newest first puts the serial ahead of all else; otherwise this place is 0 for all
            // and system_efx_param2 decides. The minus puts lower slots first.
            return Key{filter.sortIndex == 1 ? gem.ISN : 0,
                       row.system_efx_param2,
                       row.star,
                       -row.equipSlot,
                       row.rarity,
                       gem.sRuneData->RuneLevel};
        });
        // The keys sort downwards, so a rising order turns the whole list round, equals included.
        if (filter.orderSort > 0) std::ranges::reverse(listHeroShow);
    } else if (RuneSetIndex > 0) {
        SortItems(listHeroShow, [](auto& rune, auto& row) {
            return Key{row.star, rune.sRuneData->runeGrade, rune.sRuneData->RuneLevel, row.rarity,
                       -row.equipSlot};
        });
    }
    if (itemListType == eInvenList::INVENTORY) {
        SortItems(listHeroShow, [&](auto& item, auto& row) {
            // A kind missing from sortSet gets the set's size as its place and so comes last.
            int place =
                static_cast<int>(std::ranges::find(sortSet, row.item_type_warehouse) - sortSet.begin());
            bool isLesser = item.isPiece && row.system_efx_param1 >= FIRST_LESSER_CRAFT &&
                            row.system_efx_param1 <= LAST_LESSER_CRAFT;
            // Within a kind, pieces that suffice come first: 50 where 50 are needed go before 49.
            // Lesser crafts follow the rest, and then the higher id leads.
            return Key{-place, item.isPiece && item.Amount >= row.system_efx_param2, !isLesser, item.ItemID};
        });
    } else if (itemListType == eInvenList::HERO_PIECE) {
        SortItems(listHeroShow, [](auto& pieces, auto& row) {
            // Enough pieces count for more than stars: 50 of 50 at 2 stars stand before 40 of 60
            // at 5.
            return Key{pieces.Amount >= row.system_efx_param2, row.star, pieces.Amount};
        });
    }
}

void InvenItemList::SortReload() {
    Sort();
    Reload();
    if (callbackReload) callbackReload();
}

void InvenItemList::Reload() {
    using ResManagerMessage::GetMsg;
    constexpr int HAS_NONE = 21877;
    if (orderArrow) orderArrow->SetScale({1, SelectFilter().orderSort > 0 ? -1 : 1, 1});
    bool isFiltered = !SelectFilter().CheckFilter();
    SetUI_ActiveSelf(filterCheck, isFiltered);
    if (itemListType == eInvenList::PASS)
        tabScroll->SetEmptyText(GetMsg(HAS_NONE) + (isFiltered ? "\n" + GetMsg("List_FilterIsOn") : ""));
    // Numbered after sorting, so slotSeqNo is the place on screen, counted from 0.
    for (int place = 0; auto& item : listHeroShow) item->slotSeqNo = place++;
    // Only this copy is filled up with empty pointers, so listHeroShow keeps real items alone and
    // Sort never meets an empty one.
    auto cells = listHeroShow;
    if (std::ssize(cells) < emptySlotCount) cells.resize(static_cast<size_t>(emptySlotCount));
    tabScroll->Show<SlotItemCard>(cells, [this](SlotItemCard& card, const Ptr<ItemShowData>& item) {
        // The handlers go in before SetCardData, so that they are there when the card is filled.
        card.checkDisableHandler = checkDisableHandler;
        card.updateCardCustomHandler = updateCardCustomHandler;
        card.SetCardData(item, true);
    });
}

// Its filter

const InvenItemList::stFilter& InvenItemList::SelectFilter() {
    if (_selectFilter) return *_selectFilter;
    // Without a name of its own the list stores its filter under its path among the objects, so
    // moving or renaming it loses the stored filter.
    jsonKeyUserPrefs = "UserPrefs_Filter/" +
                       (jsonFilterUserPrefs.empty() ? GetGameObjectPath(&GetObject()) : jsonFilterUserPrefs);
    std::string stored = UserPrefs::PreGetString(jsonKeyUserPrefs);
    _selectFilter = stFilter();
    if (stored.empty()) {
        // Only with nothing stored does rune work begin in rising order.
        if (jsonFilterUserPrefs == "Production_RuneWork") _selectFilter->orderSort = 1;
    } else if (!FromJson(*_selectFilter, stored)) {
        LogWarning("*** Error LoadJsonFilter(), strload=" + stored);
        // Reading may have failed halfway, so whatever it filled in is thrown away.
        _selectFilter = stFilter();
    }
    return *_selectFilter;
}

void InvenItemList::SetFilter(const stFilter& filter) {
    // Compared as JSON, so only the fields named in DESCRIBE count as a change. The call to
    // SelectFilter also sets the key that SaveJsonFilter needs.
    if (ToJson(filter) == ToJson(SelectFilter())) return;
    _selectFilter = filter;
    if (isMakeLists) MakeInvenList();
}

void InvenItemList::SaveJsonFilter() {
    // A filter that was never read cannot have changed, and its key is not known yet.
    if (!_selectFilter) return;
    if (std::string json = ToJson(*_selectFilter); json != UserPrefs::PreGetString(jsonKeyUserPrefs))
        UserPrefs::PreSetString(jsonKeyUserPrefs, json);
}

void InvenItemList::OnClickOrderHandler() {
    if (!HeroGates::AreFiltersOpen(true)) return;
    // SelectFilter has to run before the next line, which uses _selectFilter directly. Any value
    // but 1 becomes 1, so an order not yet chosen turns to rising first.
    bool isRising = SelectFilter().orderSort == 1;
    _selectFilter->orderSort = isRising ? -1 : 1;
    Sort();
    Reload();
    if (callbackReload && RuneWorkType.empty()) callbackReload();  // chosen gems stay chosen
}

void InvenItemList::SortSelectionChangedDropList(int index) {
    // A copy is changed, because SetFilter compares it with the present filter and would find no
    // difference if that one were altered.
    stFilter filter = SelectFilter();
    filter.orderIndex = index;
    SetFilter(filter);
}

void InvenItemList::OnButtonDropDownList(int index) {
    stFilter filter = SelectFilter();
    // Index 1 is the choice of newest first, which Sort heeds for rune work.
    filter.sortIndex = index;
    SetFilter(filter);
}

void InvenItemList::OnClickFilterButton() {
    SSSceneManager::PopUp("ZiVuriPopup_RuneWorkFilter", this);
}
