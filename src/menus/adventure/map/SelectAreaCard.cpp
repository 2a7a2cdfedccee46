/*
 * Draws one place of the world map and answers a tap on it. UpdateCardData finds the row to show,
 * lets DrawLock settle bAreaLock, and then derives the stars, badges and marker from it.
 * ShowNewAreaEffect displays the marker that the last update worked out, so the update has to come
 * first. A tap goes to slotClickHandler when the place is open and to the explanation of the lock
 * when it is not.
 */
#include "menus/adventure/map/SelectAreaCard.h"

#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/values/TextHelpers.h"
#include "menus/adventure/Modes.h"
#include "menus/adventure/Progress.h"
#include "net/NetworkManager.h"
#include "state/UserData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/quest/QuestCounts.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

COMPONENT(SelectAreaCard, Component)
FIELDS(nAreaIndex, StarImg, AreaName, AreaNumber, InfoImg, EffectPanel, lockImg, lockIcon, eventIcon)
FIELDS(Indicate, newImage, newAreaImage, uifx_world_navi, newNaviEffect) HANDLERS(OnClickSlotCard);

namespace {

// Holds until both the first and the seventh stage are cleared, so an open area that was never
// entered counts too. With a start_stage of 100101 the two are 100101 and 100107.
bool IsUnderWay(const DataStage_AreaBase::groupData& area) {
    constexpr int TO_SEVENTH = 6;
    int first = area.excelData.start_stage;
    return area.eAreaModeType == AreaModeType::Explore && first > 0 &&
           !(IsStageCleared(first) && IsStageCleared(first + TO_SEVENTH));
}

}  // namespace

void SelectAreaCard::OnCreate() {
    SetUI_ActiveSelf(uifx_world_navi, false);
}

/// Whatever the chosen difficulty, an area of the story opens with its first.
Ptr<const SelectAreaCard::Area> SelectAreaCard::ShownArea() const {
    auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
    bool isOfStory = area && area->eAreaModeType == AreaModeType::Explore;
    // A card with index 203 and ui_area_id 3 shows the row of area 103.
    return isOfStory ? RowOf<DataStage_AreaBase>(Adventure::AreaIndex(1, area->excelData.ui_area_id)) : area;
}

void SelectAreaCard::UpdateCardData() {
    auto area = ShownArea();
    GetObject().SetActive(area != nullptr);
    // Locked until proven open, so a card without a row does not keep the state of an earlier
    // update.
    bAreaLock = true;
    if (!area) return;

    SetUI_Text(AreaName, Adventure::NameOf(*area));
    SetUI_Text(AreaNumber, std::to_string(area->excelData.ui_area_id));
    // Must come before the badges below, which read the bAreaLock it sets.
    DrawLock(*area);
    DrawStars(*area);

    bool isUnderWay = !bAreaLock && IsUnderWay(*area);
    SetUI_ActiveSelf(eventIcon,
                     !bAreaLock && UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::AWAKENDUNGEON_2X));
    SetUI_ActiveSelf(newImage, !bAreaLock && Adventure::IsUnvisited(*area));
    SetUI_ActiveSelf(newAreaImage, isUnderWay);
    // The marker waits while news of stars or of a new mode is pending. WorldMapOpening resets
    // those two values and redraws when their turn is over.
    isNewAreaNavi = isUnderWay && g_SelectStageInfo->Open_Clear_All_Stage_AreaId < 1 &&
                    g_SelectStageInfo->Open_Area_Mode < 1;
}

void SelectAreaCard::DrawLock(const Area& area) {
    bAreaLock = Adventure::IsLocked(area);
    for (auto& part : {EffectPanel, InfoImg}) SetUI_ActiveSelf(part, !bAreaLock);
    for (auto& part : {lockImg, lockIcon}) SetUI_ActiveSelf(part, bAreaLock);
    if (AreaName) AreaName->SetColor(HexToColor(bAreaLock ? "#a0b4e1" : "#ffffff"));
}

void SelectAreaCard::DrawStars(const Area& area) {
    int claims = 0;
    // The stars stand in order of difficulty, starting from 1. The grade rises in the last call of
    // the loop, after the star has used it. Unclaimed quest rewards of the difficulties are added
    // up for one shared indicator.
    for (int grade = 1; auto& star : StarImg) {
        star->SetActive(GetModeAllClear(grade));
        claims +=
            NetworkManager::GetStageQuestClearCount(Adventure::AreaIndex(grade++, area.excelData.ui_area_id));
    }
    SetUI_ActiveSelf(Indicate, area.eAreaModeType == AreaModeType::Explore && claims > 0);
}

// Takes just the place from the card's own row and puts the asked grade in front: grade 2 at place
// 3 checks area 203, whatever difficulty the card holds.
bool SelectAreaCard::GetModeAllClear(int nGrade) const {
    auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
    return area && area->eAreaModeType == AreaModeType::Explore &&
           Adventure::HasAllStars(Adventure::AreaIndex(nGrade, area->excelData.ui_area_id));
}

void SelectAreaCard::ShowNewAreaEffect(bool isShowEffect) {
    SetUI_ActiveSelf(uifx_world_navi, isNewAreaNavi);
    SetUI_ActiveSelf(newNaviEffect, isNewAreaNavi && isShowEffect);
}

// Without a handler even a locked card stays silent.
void SelectAreaCard::OnClickSlotCard() {
    if (!slotClickHandler || TutorialGate::Skip_CheckTutorial(this)) return;
    // Hands over the card's own index, not that of the first-difficulty row that ShownArea
    // displays.
    if (!bAreaLock) return slotClickHandler(nAreaIndex);
    if (auto area = ShownArea()) Adventure::TellOfLock(*area);
}
