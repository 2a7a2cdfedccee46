/*
 * Lets the player browse hero statistics stage by stage, choosing a dungeon card or an entry of
 * the drop-down list. Both choices end in ShowStage, which first tries a server request and
 * otherwise records the stage in g_SelectStageInfo and raises the stats event itself. That event
 * redraws the popup while it is enabled. Draw takes its stage and area from g_SelectStageInfo, so
 * both have to be written there before the event is raised.
 */
#include "menus/adventure/stages/ZiVuriPopup_StageClearHeroDeckStats.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/dungeons/DungeonList.h"
#include "menus/shared/heroes/HeroDeckStatsCardList.h"
#include "net/NetworkManager.h"
#include "net/requests/stage/StageRequests.h"
#include "state/UserData.h"
#include "state/hero/HeroShowData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "ui/choices/DropDownList.h"
#include "ui/choices/DropDownListItem.h"
#include "util/stage/FloorText.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

COMPONENT(ZiVuriPopup_StageClearHeroDeckStats, MenuScene)
FIELDS(m_DungeonStageList, m_DungeonList, dropDownList, m_infoButton)
HANDLERS(OnClickDungeonInfo) NEEDS(m_DungeonStageList, m_DungeonList, dropDownList);

/// This month's; 0 when there is none.
static int StageOnFloor(int floorIndex) {
    auto floor = DataStage_Tower_Floor::Instance()->GetResource(floorIndex);
    // A negative month turns into a huge size_t here, so the one bounds check below covers both
    // ends of the list.
    auto month = static_cast<size_t>(UserData::sTowerStageData->nTowerCurrentMonth);
    return floor && month < floor->listStageMonsterInfo.size() ? floor->listStageMonsterInfo[month] : 0;
}

void ZiVuriPopup_StageClearHeroDeckStats::OnCreate() {
    MenuScene::OnCreate();
    m_DungeonList->callbackClickHandler =
        Safe([this](const Ptr<SelectDungeonCardShowData>& dungeon) { CallbackClickItem(*dungeon); });
    m_DungeonStageList->callbackClickHandler = [](const Ptr<HeroShowData>& hero) {
        // A hero without base data ignores the tap.
        if (hero->heroBaseData) SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Detail", List{hero, true});
    };
}

void ZiVuriPopup_StageClearHeroDeckStats::OnEnable() {
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkStatsList,
           &ZiVuriPopup_StageClearHeroDeckStats::HandleEventManagerCheckHeroReached);
}

void ZiVuriPopup_StageClearHeroDeckStats::Draw() {
    // The mode has to be known before the lists are built, since both MakeStageList and
    // MakeDropList depend on it. If the area has no row, the mode of the previous draw stays,
    // which is AwakenDungeon at first.
    if (auto area = RowOf<DataStage_AreaBase>(g_SelectStageInfo->nStatsAreaIndex))
        m_eAreaMode = area->eAreaModeType;
    m_DungeonList->MakeDungeonList();
    m_DungeonStageList->MakeStageList(m_eAreaMode);
    MakeDropList();
    SetUI_ActiveSelf(m_infoButton, m_eAreaMode == AreaModeType::RiftDungeon);
}

/// The stages of the dungeon; of a tower, every tenth floor.
void ZiVuriPopup_StageClearHeroDeckStats::MakeDropList() {
    auto area = RowOf<DataStage_AreaBase>(g_SelectStageInfo->nStatsAreaIndex);
    if (!area) return;
    bool isTower = m_eAreaMode == AreaModeType::TowerDungeon;
    // With start_stage 500 and start_stage_vol 3, a dungeon lists stages 500, 501 and 502. A tower
    // with start_stage_vol 35 lists floors 10, 20 and 30, and looks each one up as first + number
    // to find its stage.
    int step = isTower ? 10 : 1, first = area->excelData.start_stage, chosen = 0;
    dropDownList->Items.clear();
    for (int number = step; number <= area->excelData.start_stage_vol; number += step) {
        int stage = isTower ? StageOnFloor(first + number) : first + number - 1;
        // A floor without a stage this month gets no entry, so a position in the list need not
        // follow from the floor number.
        if (stage < 1) continue;
        // The size before the append is the index the new entry will get. If no entry matches, the
        // first one stays chosen.
        if (stage == g_SelectStageInfo->nStatsStageIndex)
            chosen = static_cast<int>(dropDownList->Items.size());
        auto& item =
            dropDownList->Items.emplace_back(New<DropDownListItem>(FloorText(number), std::to_string(stage)));
        item->OnSelect = Safe([this, stage] { ShowStage(stage); });
    }
    dropDownList->RebuildPanel();
    dropDownList->SetItemIndex(chosen);
}

void ZiVuriPopup_StageClearHeroDeckStats::CallbackClickItem(const SelectDungeonCardShowData& dungeon) {
    // The card that is already checked does nothing.
    if (dungeon.bCheck) return;
    if (dungeon.sRiftDungeonData) g_SelectStageInfo->nRID = dungeon.sRiftDungeonData->RID;
    ShowStage(m_eAreaMode == AreaModeType::TowerDungeon
                  ? UserData::sTowerStageData->FindNextStatStageIndex(dungeon.nDifficulty)
                  : UserData::dStageClearAreaProgressDatas->FindNextStageIndex(dungeon.nDifficulty));
}

void ZiVuriPopup_StageClearHeroDeckStats::ShowStage(int stage) {
    // When the call returns true, the selection stays as it is here; the lines below serve only
    // the other case.
    if (NetworkManager::SendPacket_StageClear_HeroDeck_Stats(stage,
                                                             UserData::sTowerStageData->nTowerCurrentMonth))
        return;
    // A stage without a row leaves the current selection untouched and raises no event.
    auto row = RowOf<DataStage_StageBase>(stage);
    if (!row) return;
    g_SelectStageInfo->nStatsStageIndex = stage;
    g_SelectStageInfo->nStatsAreaIndex = row->excelData.area;
    UtilEventManager::hitCheckStatsList(stage);
}

void ZiVuriPopup_StageClearHeroDeckStats::OnClickDungeonInfo() {
    auto dungeon = m_DungeonList->GetSelectDungeon();
    // Only a card that carries rift data has a RID to ask with; Draw shows the button in
    // RiftDungeon mode alone.
    if (dungeon && dungeon->sRiftDungeonData)
        NetworkManager::SendPacket_RiftUserList(dungeon->sRiftDungeonData->RID);
}
