/*
 * Lists the collections as rows, sorted by claimable rewards and then by the key and direction
 * that the player has chosen. `OnEnable` restores that choice and `OnDisable` saves it.
 * `MakeItemList` builds the entries; enabling alone does not. An accepted change of the choice
 * ends in `SortReload`, which sorts the kept entries in place and hands them to the scroll list
 * again.
 */
#include "menus/quests/collection/HeroBookQuestList.h"

#include "data/ResManagerMessage.h"
#include "data/SharedTexts.h"
#include "engine/base/Describe.h"
#include "engine/base/RecordJson.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/StoredValues.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/HeroGates.h"
#include "ui/choices/DropDownList.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A collection in the list: its heroes, and the button to its quests.
class HeroBookQuestRow : public Component {
public:
    void SetCollection(const Ptr<stBookQuestData>& collection) {
        constexpr int RANK_AND_NAME = 22373;
        m_collection = collection;
        auto& row = *collection->dataBookQuest;
        int claimed = collection->CompleteCount();
        // The rank is one above the number of claimed quests: with 2 claimed it is 3, while the
        // text below counts 2.
        SetUI_Text(groupName, GetMsg(RANK_AND_NAME, {claimed + 1, row.excelData.CollectionGroupName}));
        SetUI_Text(rewardText, GetMsg(SharedText::SO_MANY_OF, {claimed, Collections::QUESTS}));
        SetUI_ActiveSelf(m_claimMark, collection->HasClaims());
        // The row has a fixed set of cells. Spare ones are hidden, and heroes beyond the last cell
        // are not shown.
        for (size_t i = 0; i < arrayHeroBook.size(); ++i) {
            SetUI_ActiveSelf(arrayHeroBook[i], i < row.listHeroID.size());
            if (i < row.listHeroID.size()) ShowCollectedHero(*arrayHeroBook[i], row.listHeroID[i]);
        }
    }

protected:
    void OnButton_BookQuest() {
        SSSceneManager::PopUp("ZiVuriPopup_HeroBook_CollectionQuest", List{m_collection});
    }

    Ref<Label> groupName, rewardText;
    Ref<Object> m_claimMark;
    std::vector<Ref<SlotHeroCard>> arrayHeroBook;

private:
    Ptr<stBookQuestData> m_collection;
};

COMPONENT(HeroBookQuestRow, Component)
FIELDS(groupName, rewardText, m_claimMark, arrayHeroBook) HANDLERS(OnButton_BookQuest);

using CollectionFilter = HeroBookQuestList::stFilter;
DESCRIBE(CollectionFilter, orderSort, orderIndex)

COMPONENT(HeroBookQuestList, Component)
FIELDS(tabScroll, dropDownList, orderArrow)
HANDLERS(OnClickOrderHandler) NEEDS(tabScroll, dropDownList, orderArrow);

void HeroBookQuestList::OnCreate() {
    constexpr int BY_GRADE = 20025, BY_PROGRESS = 20722;
    // The position of an item is the `orderIndex` that gets stored and that `SortReload` tests, so
    // a change of order here would change what saved choices mean.
    for (int text : {BY_GRADE, BY_PROGRESS})
        dropDownList->Items.push_back(New<DropDownListItem>(GetMsg(text)));
    dropDownList->RebuildPanel();
    dropDownList->OnSelectionChanged.Add(this, &HeroBookQuestList::SortSelectionChangedDropList);
}

void HeroBookQuestList::OnEnable() {
    // The object's path is part of the key, so moving or renaming the object loses the stored
    // choice and the default applies.
    jsonKeyUserPrefs = "UserPrefs_Filter/" + GetGameObjectPath(&GetObject());
    std::string stored = HeroGates::AreFiltersOpen() ? LoadLocalValue(jsonKeyUserPrefs) : "";
    _selectFilter = {};
    if (!stored.empty() && !FromJson(_selectFilter, stored)) {
        LogWarning("*** Error LoadJsonFilter(), strload=" + stored);
        // Drops whatever a failed read may have filled in.
        _selectFilter = {};
    }
    dropDownList->SetItemIndex(_selectFilter.orderIndex);
}

void HeroBookQuestList::OnDisable() {
    SaveLocalValue(jsonKeyUserPrefs, ToJson(_selectFilter));
}

void HeroBookQuestList::MakeItemList() {
    listShowBookQuest.clear();
    for (auto& row : DataMain_CollectionQuest::Instance()->GetResEnumerator())
        listShowBookQuest.push_back(New<stBookQuestData>(&row));
    SortReload();
}

void HeroBookQuestList::SortReload() {
    int sign = _selectFilter.orderSort == 1 ? 1 : -1;
    std::ranges::stable_sort(listShowBookQuest, {}, [&](auto& one) {
        // `false` sorts before `true`, so collections with claims lead in either direction. The
        // sign turns the rest: when falling, counts of 3 and 1 become -3 and -1, and 3 comes
        // first. With `orderIndex` 0 the middle part is 0 for all and the group ID decides.
        return std::tuple(!one->HasClaims(), _selectFilter.orderIndex == 1 ? one->CompleteCount() * sign : 0,
                          one->dataBookQuest->excelData.CollectionGroupID * sign);
    });
    // Falling order gives the arrow a height of 1, rising order flips it with -1.
    orderArrow->SetScale({1, -sign, 1});
    tabScroll->Show<HeroBookQuestRow>(listShowBookQuest, &HeroBookQuestRow::SetCollection);
}

void HeroBookQuestList::SortSelectionChangedDropList(int index) {
    if (index == _selectFilter.orderIndex) return;
    // The drop-down already shows the new item, so a closed gate has to put the old one back.
    // Should that report a change again, the check above ends it, as the index is then the kept
    // one.
    if (!HeroGates::AreFiltersOpen(true)) return dropDownList->SetItemIndex(_selectFilter.orderIndex);
    _selectFilter.orderIndex = index;
    SortReload();
}

void HeroBookQuestList::OnClickOrderHandler() {
    if (!HeroGates::AreFiltersOpen(true)) return;
    _selectFilter.orderSort = _selectFilter.orderSort == 1 ? -1 : 1;
    SortReload();
}
