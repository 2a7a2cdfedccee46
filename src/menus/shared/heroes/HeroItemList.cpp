/*
 * Shows heroes as a scrolling list of cards that can be searched, filtered and sorted.
 * `MakeHeroList` gathers them anew, `SortReload` orders and numbers those already gathered, and
 * `ReloadScroll` only fills the cells, each step ending in the next. A change should enter at the
 * cheapest step that covers it. The filter is loaded on first use by `SelectFilter`, so code that
 * touches `_selectFilter` directly must come after that call.
 */
#include "menus/shared/heroes/HeroItemList.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/CardList.h"
#include "menus/shared/heroes/HeroGates.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroStore.h"
#include "ui/choices/DropDownList.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(HeroItemList, Component)
FIELDS(itemListType, heroDispType, nCustomListValue1, isUseRequestMissionLock, tabScroll, dropDownList,
       orderArrow, m_filterMark, HeroListSlotCountText, inputFieldKeyword, searchButton, cancelButton,
       jsonFilterUserPrefs, m_keepsFilter, m_cell, m_emptyText)
HANDLERS(OnClickOrderHandler, OnClickFilterButton) NEEDS(tabScroll);

void HeroItemList::OnEnable() {
    if (dropDownList) Listen(dropDownList->OnSelectionChanged, &HeroItemList::SortSelectionChangedDropList);
    if (searchButton) Listen(searchButton->click, &HeroItemList::MakeHeroList);
    if (cancelButton) Listen(cancelButton->click, &HeroItemList::OnClickCancelButton);
    if (!inputFieldKeyword) return;
    Listen(inputFieldKeyword->change, &HeroItemList::OnKeywordChanged);
    Listen(inputFieldKeyword->submit, &HeroItemList::OnKeywordSubmitted);
    // The field can already hold text when the list is enabled, and the cancel button has to match
    // it without waiting for a change.
    OnKeywordChanged(inputFieldKeyword->GetText());
}

void HeroItemList::OnDisable() {
    SaveJsonFilter();
}

// Building

void HeroItemList::MakeHeroList() {
    // From here on the list counts as built. Before that, `SortReload` and `ReloadScroll` do
    // nothing, so a filter set early waits for the first build.
    isMakeLists = true;
    strKeyword = inputFieldKeyword ? inputFieldKeyword->GetText() : "";
    listHeroShow.clear();
    m_hidesAll = false;
    Gather();
    // Nobody was found under a filter, so the heroes are gathered once more without it, just to
    // learn whether the filter is the cause. `m_hidesAll` keeps the answer, then the list is
    // emptied and the filter put back. The call of `SelectFilter` here also makes sure that there
    // is a filter to swap out.
    if (listHeroShow.empty() && SelectFilter().HasMasks()) {
        auto filter = std::exchange(*_selectFilter, {});
        Gather();
        m_hidesAll = !listHeroShow.empty();
        listHeroShow.clear();
        _selectFilter = filter;
    }
    KeepChoices();
    tabScroll->SetEmptyText(EmptyText());
    SetUI_Text(
        HeroListSlotCountText,
        Format("<size=23><color=#f9e67d>{0}</color></size><size=23><color=#FFFFFF>/{1}</color></size>",
               UserData::dHeroDatas->Datas.Count(), UserData::sCharacterData->HeroInventorySlotLimitCount));
    SortReload();
}

void HeroItemList::SortReload() {
    if (!isMakeLists) return;
    // Takes out the entry for presets that an earlier call put in front. Otherwise it would be
    // sorted among the heroes and a second one added.
    std::erase_if(listHeroShow, [](const Hero& hero) { return hero->HeroID == 0; });
    Sort();
    bool offersPresets = !listHeroShow.empty() && IsForTeam() &&
                         itemListType != eHeroList::HeroTowerDefense && checkAddDeckHandler;
    if (offersPresets && IsStageCleared(HeroGates::PRESETS_IN_LISTS))
        listHeroShow.insert(listHeroShow.begin(), FromRow(0));
    // Numbers are given last, when order and presets entry are settled, because `slotSeqNo` has to
    // equal the index: scrolling, cell names and swiping between heroes rely on it. Behind a
    // presets entry the first hero has number 1.
    for (int place = 0; const Hero& hero : listHeroShow) hero->slotSeqNo = place++;
    ReloadScroll();
}

void HeroItemList::ReloadScroll() {
    if (!isMakeLists) return;
    tabScroll->UseCell(m_cell);
    tabScroll->Show(GetTotalItem(), [this](Object& cell, int index) { FillCell(cell, index); });
    if (callbackReload) callbackReload();
}

void HeroItemList::UseCell(std::string_view name) {
    m_cell = name;
    ReloadScroll();
}

void HeroItemList::FillCell(Object& cell, int index) {
    // There can be more cells than heroes, see `GetTotalItem`. Such a cell gets a null hero and
    // stays an empty place.
    Hero hero = index < std::ssize(listHeroShow) ? listHeroShow[index] : nullptr;
    // Only for those in view: each has to look through all that the player owns.
    if (hero && itemListType == eHeroList::HeroList && !listMakeHeroDatas)
        hero->isRedDot = hero->GetUpgradeEvent(true);

    cell.SetName(Cells::Name("HeroItem", index));
    // Cells are filled again for other entries, so the mark is set both ways. A `HeroID` of 0 is
    // the presets entry.
    SetUI_ActiveSelf(cell.FindPath("Empty/Presets"), hero && hero->HeroID == 0);
    SlotHeroCard& card = *cell.FindIn<SlotHeroCard>();
    card.heroDispType = heroDispType;
    card.ItemListType = itemListType;
    card.isUseRequestMissionLock = isUseRequestMissionLock;
    card.slotClickHandler = [this](const Hero& tapped) { ListSlotClickHandler(tapped); };
    // A handler set by the screen goes before the list's own. The choice is made at each call, so
    // one that is set later still counts.
    card.slotChoiceHandler = [this](const Hero& shown) {
        return slotChoiceHandler ? slotChoiceHandler(shown) : ListSlotChoiceHandler(shown);
    };
    card.slotIncludeDeckHandler = [this](const Hero& shown) {
        return slotIncludeDeckHandle ? slotIncludeDeckHandle(shown) : ListSlotIncludeDeckHandler(shown);
    };
    card.slotAlarmHandler = slotAlarmHandler;
    card.checkDisableHandler = checkDisableHandler;
    card.updateCardCustomHandler = updateCardCustomHandler;
    card.updateCardAfterHandler = updateCardAfterHandler;
    card.slotHeroEventHandler = slotHeroEventHandler;
    card.SetCardData(hero, true);
}

// Refreshes cards without gathering, sorting or scrolling. Heroes out of view have no card to
// mark, so the flag on the hero itself is set for them too.
void HeroItemList::updateHeroList() {
    for (const Hero& hero : listHeroShow) hero->isUpdateSlot = true;
    for (auto& card : tabScroll->GetObject().FindAllIn<SlotHeroCard>()) card->MarkDue();
}

int HeroItemList::GetTotalItem() const {
    using enum eHeroList;
    bool showsRoom = itemListType == HeroList || itemListType == HeroListNoDot || itemListType == HeroStorage;
    // Lists of what the player owns are filled up with empty places: 12 heroes and a
    // `SlotMaxCount` of 50 give 50 cells, 38 of them empty. When the filter hides everybody there
    // are no cells at all.
    return std::max(static_cast<int>(listHeroShow.size()), showsRoom && !m_hidesAll ? SlotMaxCount : 0);
}

HeroItemList::Hero HeroItemList::Find(int hsn) const {
    auto found = std::ranges::find(listHeroShow, hsn, [](const Hero& hero) { return hero->HSN; });
    // An `hsn` of 0 or less is never matched, even if an entry carries that number.
    return hsn > 0 && found != listHeroShow.end() ? *found : nullptr;
}

void HeroItemList::TutorialMoveScroll(int slotSeqNo) {
    if (slotSeqNo >= 0) tabScroll->ScrollTo(slotSeqNo);
}

int HeroItemList::FindTutorialHeroSeqNo(int heroID) {
    Hero found;
    // Of several heroes of one kind the one with the highest `CSN` is taken. The list is scrolled
    // to it and its place returned, or -1 with no scrolling when there is none.
    for (const Hero& hero : listHeroShow)
        if (hero->HeroID == heroID && (!found || hero->CSN > found->CSN)) found = hero;
    if (!found) return -1;
    TutorialMoveScroll(found->slotSeqNo);
    return found->slotSeqNo;
}

bool HeroItemList::IsPassedOverByTutorial(const Hero& hero) {
    // True while a tutorial step points at a cell of a hero list and this hero's cell is not the
    // one. Without a tutorial the target is empty, so nobody is passed over.
    std::string target = TutorialGate::IsShowTutorial() ? TutorialGate::TargetOfStep() : "";
    return target.find("HeroItem_") != target.npos &&
           target.find(Cells::Name("HeroItem", hero->slotSeqNo)) == target.npos;
}

// The filter and its controls

/// Empty for a list that begins unfiltered each time.
std::string HeroItemList::FilterKey() const {
    if (!m_keepsFilter || eAreaModeType == AreaModeType::ElementDungeon ||
        itemListType == eHeroList::HeroGrade || itemListType == eHeroList::HeroRune)
        return {};
    // Lists given the same `jsonFilterUserPrefs` share one saved filter. Without that name the
    // object's path is the key, so moving or renaming the object loses what was saved.
    return "UserPrefs_Filter/" +
           (jsonFilterUserPrefs.empty() ? GetGameObjectPath(this) : jsonFilterUserPrefs);
}

const HeroListFilter& HeroItemList::SelectFilter() {
    if (_selectFilter) return *_selectFilter;
    std::string key = FilterKey();
    // While filters are still locked a saved one is not loaded, as the player could not change it.
    _selectFilter = !key.empty() && HeroGates::AreFiltersOpen() ? stFilter::Load(key) : stFilter{};
    // Here only the direction survives: masks are dropped and the order is by chance.
    if (eAreaModeType == AreaModeType::RequestDeck)
        _selectFilter = stFilter{.orderSort = _selectFilter->orderSort, .orderIndex = HeroOrder::CHANCE};
    ShowOrder();
    return *_selectFilter;
}

// An equal filter returns at once, so it costs neither a rebuild nor the scroll position.
void HeroItemList::SetSelectFilter(const stFilter& filter) {
    if (SelectFilter() == filter) return;
    auto masks = [](const stFilter& of) {
        return std::tuple(of.nAttr, of.nStar, of.nClass, of.nOriginalStar);
    };
    // Has to be worked out before the old filter is overwritten. With equal masks the same heroes
    // stay and sorting is enough; otherwise they are gathered again.
    bool keepsItsHeroes = masks(filter) == masks(*_selectFilter);
    _selectFilter = filter;
    ShowOrder();
    if (!isMakeLists) return;
    keepsItsHeroes ? SortReload() : MakeHeroList();
    tabScroll->ScrollToTop();
}

void HeroItemList::SaveJsonFilter() {
    // A list whose filter was never asked for saves nothing and so cannot overwrite the stored one
    // with defaults.
    if (std::string key = FilterKey(); _selectFilter && !key.empty()) _selectFilter->Save(key);
}

// Index 0 stands for "all" and is true for an empty mask. Others test bit index - 1: for a mask of
// 5, index 3 gives 5 >> 2 = 1, true, and index 2 gives 5 >> 1 = 2, whose lowest bit is 0.
bool HeroItemList::CheckBitFilter(int index, int nValue) {
    return index < 1 ? nValue == 0 : nValue >> (index - 1) & 1;
}

void HeroItemList::ShowOrder() {
    constexpr int FIRST_CAPTION = 20025, BY_CHANCE = 21730;
    if (orderArrow) orderArrow->SetScale({1, _selectFilter->orderSort == 1 ? -1 : 1, 1});
    SetUI_ActiveSelf(m_filterMark, _selectFilter->HasMasks());
    if (!dropDownList) return;
    // The entries are made once. Their index has to equal the order's value, since it is stored as
    // `orderIndex`. For requests the loop stops before `CHANCE`, so the entry added after it lands
    // on just that index.
    if (dropDownList->Items.empty()) {
        bool isForRequest = eAreaModeType == AreaModeType::RequestDeck;
        for (int order = 0; order < (isForRequest ? HeroOrder::CHANCE : HeroOrder::COUNT); ++order)
            dropDownList->Items.push_back(New<DropDownListItem>(GetMsg(FIRST_CAPTION + order)));
        if (isForRequest) dropDownList->Items.push_back(New<DropDownListItem>(GetMsg(BY_CHANCE)));
        dropDownList->ItemsToDisplay = HeroOrder::COUNT;
        dropDownList->RebuildPanel();
    }
    dropDownList->SetItemIndex(_selectFilter->orderIndex);
}

void HeroItemList::OnClickOrderHandler() {
    if (!HeroGates::AreFiltersOpen(true)) return;
    // The right side of an assignment is evaluated first, so `SelectFilter` has loaded the filter
    // before `_selectFilter` is written through.
    _selectFilter->orderSort = SelectFilter().orderSort == 1 ? -1 : 1;
    ShowOrder();
    SortReload();
    tabScroll->ScrollToTop();
}

void HeroItemList::SortSelectionChangedDropList(int index) {
    // The order already in force is ignored, so setting the index from `ShowOrder` cannot start
    // another sort.
    if (index == SelectFilter().orderIndex || !HeroGates::AreFiltersOpen()) return;
    _selectFilter->orderIndex = index;
    SortReload();
    tabScroll->ScrollToTop();
}

void HeroItemList::OnClickFilterButton() {
    if (HeroGates::AreFiltersOpen(true)) SSSceneManager::PopUp("ZiVuriPopup_HeroFilter", this);
}

void HeroItemList::OnKeywordChanged(std::string keyword) {
    SetUI_ActiveSelf(cancelButton, !keyword.empty());
}

void HeroItemList::OnClickCancelButton() {
    if (inputFieldKeyword) inputFieldKeyword->SetText("");
    // `strKeyword` is the word of the last build. Text that was typed but never searched for is
    // only cleared, as the list does not depend on it.
    if (!strKeyword.empty()) MakeHeroList();
}
