#include "menus/adventure/map/SelectAreaCard.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/settings/UserPrefs.h"
#include "framework/values/TextHelpers.h"
#include "menus/adventure/Progress.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "state/UserData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/quest/QuestCounts.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(SelectAreaCard, Component)
FIELDS(nAreaIndex, StarImg, AreaName, AreaNumber, InfoImg, EffectPanel, lockImg, lockIcon, eventIcon)
FIELDS(Indicate, newImage, newAreaImage, uifx_world_navi, newNaviEffect) HANDLERS(OnClickSlotCard);

namespace {

constexpr int RAID_IS_SHUT = 21909;

/// Whether the player has never been there.
bool IsUnvisited(const DataStage_AreaBase::groupData& area) {
    auto noneOf = [](std::initializer_list<int> stages) {
        return std::ranges::none_of(stages, IsStageCleared);
    };
    switch (area.eAreaModeType) {
        case AreaModeType::Explore:
            return !Adventure::IsPassed(area.excelData.start_stage);
        case AreaModeType::RuneDungeon:
            return noneOf({200101, 200201});
        case AreaModeType::RiftDungeon:
            return noneOf({300401, 300501, 360101, 370101, 900101, 900201});
        case AreaModeType::AwakenDungeon:
            return noneOf({400101, 400201, 400301, 400401, 400501, 400601});
        case AreaModeType::TowerDungeon:
            return UserPrefs::PreGetInt("UserPrefs_Arena_TowerDungeon") == 0;
        case AreaModeType::PVPDungeon:
            return UserPrefs::PreGetInt("UserPrefs_Arena_PVPDungeon") == 0;
        case AreaModeType::BossRaidDungeon:
            return UserPrefs::PreGetInt("UserPrefs_BossRaid_Dungeon") == 0;
        case AreaModeType::LabyrinthDungeon:
            return UserPrefs::PreGetInt("UserPrefs_Labyrinth_Dungeon") == 0;
        default:
            return false;
    }
}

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

void SelectAreaCard::UpdateCardData() {
    auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
    if (area && area->eAreaModeType == AreaModeType::Explore)
        area = RowOf<DataStage_AreaBase>(Adventure::AreaIndex(1, area->excelData.ui_area_id));
    GetObject().SetActive(area != nullptr);
    bAreaLock = true;
    strAreaLockMsg.clear();
    if (!area) return;

    SetUI_Text(AreaName, area->excelData.areaname);
    SetUI_Text(AreaNumber, std::to_string(area->excelData.ui_area_id));
    DrawLock(*area);
    DrawStars(*area);

    bool isUnderWay = !bAreaLock && IsUnderWay(*area);
    SetUI_ActiveSelf(eventIcon,
                     !bAreaLock && UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::AWAKENDUNGEON_2X));
    SetUI_ActiveSelf(newImage, !bAreaLock && IsUnvisited(*area));
    SetUI_ActiveSelf(newAreaImage, isUnderWay);
    isNewAreaNavi = isUnderWay && g_SelectStageInfo->Open_Clear_All_Stage_AreaId < 1 &&
                    g_SelectStageInfo->Open_Area_Mode < 1;
}

void SelectAreaCard::DrawLock(const Area& area) {
    auto& row = area.excelData;
    bAreaLock = !Adventure::IsPassed(row.prev_stage);
    if (bAreaLock) strAreaLockMsg = Adventure::LockText(row.prev_stage, row.areaname);
    if (area.eAreaModeType == AreaModeType::BossRaidDungeon) {
        if (auto stage = RowOf<DataStage_StageBase>(row.start_stage))
            SetUI_Text(AreaName, stage->excelData.stagename);
        bool isShut = Tuning("c_lock_raidboss") == 1;
        bAreaLock |= isShut || (row.start_stage > 0 && row.start_stage_vol < 1);
        if (isShut) strAreaLockMsg = GetMsg(RAID_IS_SHUT);
    }
    for (auto& part : {EffectPanel, InfoImg}) SetUI_ActiveSelf(part, !bAreaLock);
    for (auto& part : {lockImg, lockIcon}) SetUI_ActiveSelf(part, bAreaLock);
    if (AreaName) AreaName->SetColor(HexToColor(bAreaLock ? "#a0b4e1" : "#ffffff"));
}

void SelectAreaCard::DrawStars(const Area& area) {
    int claims = 0;
    for (int grade = 1; auto& star : StarImg) {
        star->SetActive(GetModeAllClear(grade));
        claims +=
            NetworkManager::GetStageQuestClearCount(Adventure::AreaIndex(grade++, area.excelData.ui_area_id));
    }
    SetUI_ActiveSelf(Indicate, area.eAreaModeType == AreaModeType::Explore && claims > 0);
}

bool SelectAreaCard::GetModeAllClear(int nGrade) const {
    auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
    return area && area->eAreaModeType == AreaModeType::Explore &&
           Adventure::HasAllStars(Adventure::AreaIndex(nGrade, area->excelData.ui_area_id));
}

void SelectAreaCard::ShowNewAreaEffect(bool isShowEffect) {
    SetUI_ActiveSelf(uifx_world_navi, isNewAreaNavi);
    SetUI_ActiveSelf(newNaviEffect, isNewAreaNavi && isShowEffect);
}

void SelectAreaCard::OnClickSlotCard() {
    if (!slotClickHandler || TutorialGate::Skip_CheckTutorial(this)) return;
    if (!bAreaLock) return slotClickHandler(nAreaIndex);
    if (!strAreaLockMsg.empty()) return UIToastMsg::ShowToolTip(strAreaLockMsg, 2.5f);
    auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
    if (area && area->eAreaModeType == AreaModeType::BossRaidDungeon) Tell(GetMsg(RAID_IS_SHUT));
}
