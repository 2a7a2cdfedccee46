/*
 * Builds the list of dungeons of one family and marks the chosen one. The family comes from the
 * shared g_SelectStageInfo; AddDungeons or AddRifts collects the cards and, where nothing is
 * chosen, writes a choice back there. MakeDungeonList then sets the marks, shows the cards and may
 * scroll to the chosen one. GetSelectDungeon reads those marks, so it has an answer just after the
 * list has been made.
 */
#include "menus/dungeons/DungeonList.h"

#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "framework/scenes/SSController.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "state/UserData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

ENUM_NAMES(eDungeonList, None, Stats);
COMPONENT(DungeonList, Component) FIELDS(itemListType, tabScroll) NEEDS(tabScroll);

namespace {

/// Some special dungeons are listed only from their announcement until their end.
bool IsListed(const DataStage_Difficulty::groupData& dungeon) {
    // Other modes, and special dungeons with view type 0, are listed without looking at events.
    if (dungeon.eDifficultyModeType != AreaModeType::SpecialDungeon ||
        dungeon.excelData.special_dungeon_list_view_type == 0)
        return true;
    auto event = UserData::lGMEventDatas->GetDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN,
                                                          dungeon.excelData.difficulty_index);
    int now = GetNowGmTimeSecond();
    // nValue2 is the lead in hours: at 24 the dungeon appears a day before its start. Both ends
    // count as listed, so it may be seen before it can be entered.
    return event && now <= event->nEndDate && now >= event->nStartDate - event->nValue2 * AN_HOUR;
}

}  // namespace

void DungeonList::OnEnable() {
    Ref<SSController> scene = GetObject().FindAbove<SSController>();
    // Scrolling to the choice is wanted just while the scene is still opening; later redraws leave
    // the player's scroll position alone.
    m_isOpening = !scene || !scene->IsOpenShow;
}

void DungeonList::MakeDungeonList() {
    listHeroShow.clear();
    bool isStats = itemListType == eDungeonList::Stats;
    auto& choice = *g_SelectStageInfo;
    // The popup of statistics keeps its own index, apart from the choice for play.
    if (auto family = RowOf<DataStage_AreaBase>(isStats ? choice.nStatsAreaIndex : choice.nAreaRootIndex)) {
        if (family->eAreaModeType == AreaModeType::RiftDungeon)
            AddRifts();
        else if (family->eAreaModeType != AreaModeType::Explore)
            AddDungeons(family->eAreaModeType);
    }
    // The marks are set after the cards are collected, because collecting may change the choice
    // through the same shared object. Rifts are compared by RID, other dungeons by their index.
    for (auto& card : listHeroShow)
        card->bCheck = card->sRiftDungeonData
                           ? card->sRiftDungeonData->RID == choice.nRID
                           : card->nDifficulty == (isStats ? choice.nStatsAreaIndex : choice.nAreaIndex);
    tabScroll->Show<SelectDungeonCard>(listHeroShow, &SelectDungeonCard::SetCardData);
    auto chosen = std::ranges::find_if(listHeroShow, &SelectDungeonCardShowData::bCheck);
    // The exchange clears the wish to scroll even if nothing is chosen, so it serves for one
    // making of the list.
    if (std::exchange(m_isOpening, false) && chosen != listHeroShow.end())
        tabScroll->ScrollTo(static_cast<int>(chosen - listHeroShow.begin()));
}

void DungeonList::AddDungeons(AreaModeType mode) {
    // A reference: writing to it changes the shared selection.
    int& chosen = g_SelectStageInfo->nAreaIndex;
    for (auto& row : DataStage_Difficulty::Instance()->GetResEnumerator()) {
        if (row.eDifficultyModeType != mode || !IsListed(row)) continue;
        int dungeon = Add(row.excelData.difficulty_index).nDifficulty;
        // With nothing chosen, the first listed dungeon with an active opening event wins, else
        // the first of the list. From 11, 12 and 13 with an event on 12 it takes 12; without an
        // event, 11.
        if (chosen == 0 &&
            UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN, dungeon))
            chosen = dungeon;
        // Of the tower mode just the first listed row becomes a card.
        if (mode == AreaModeType::TowerDungeon) break;
    }
    if (chosen == 0 && !listHeroShow.empty()) chosen = listHeroShow.front()->nDifficulty;
}

void DungeonList::AddRifts() {
    for (auto& rift : UserData::lRiftDungeonDatas->Datas) {
        // The empty list limits this to the first rift. It becomes the choice if no area is chosen
        // or if its RID is 0; area and RID are set together so that they name the same rift.
        if (listHeroShow.empty() && (g_SelectStageInfo->nAreaIndex == 0 || rift->RID == 0)) {
            g_SelectStageInfo->nAreaIndex = rift->AreaIndex;
            g_SelectStageInfo->nRID = rift->RID;
        }
        Add(rift->AreaIndex).sRiftDungeonData = rift;
    }
}

// The reference is to the object that the list's pointer owns, so it holds even when the vector
// grows. The handlers are handed over here and must be set before the list is made.
SelectDungeonCardShowData& DungeonList::Add(int dungeon) {
    auto& card = *listHeroShow.emplace_back(New<SelectDungeonCardShowData>());
    card.nDifficulty = dungeon;
    card.bStatsPopup = itemListType == eDungeonList::Stats;
    card.slotClickHandler = callbackClickHandler;
    card.redrawStartButtonHandler = redrawStartButtonHandler;
    return card;
}

Ptr<SelectDungeonCardShowData> DungeonList::GetSelectDungeon() const {
    auto chosen = std::ranges::find_if(listHeroShow, [](auto& card) { return card->bCheck; });
    return chosen != listHeroShow.end() ? *chosen : nullptr;
}
