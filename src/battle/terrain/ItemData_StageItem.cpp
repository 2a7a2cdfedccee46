/*
 * Turns a stage number into the tiles of its map. `FindStageData` settles the stage row, map and
 * theme through `FindStageTable`, then `Read_StageData` collects the tiles and, for a battle,
 * `Make_MapHurdle` hands this item to the hurdle to build. The steps share `stageMapId`: it must
 * be known before the table is read, because the file name is made from it. The battle's choice of
 * round can replace the stage's own.
 */
#include "battle/terrain/ItemData_StageItem.h"

#include "battle/field/GameManager.h"
#include "battle/terrain/InGameMapHurdle.h"
#include "data/ResManager.h"
#include "data/TableClass.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "framework/Logging.h"
#include "state/Defaults.h"
#include "state/stage/PreLocalStatus.h"

TABLE(ItemData_StageItem).Key("posx, posy");

void ItemData_StageItem::OnCreate() {
    SetLive(nullptr);  // unlike other tables, there may be several: a screen keeps its own during a battle
    TableBase::OnCreate();
}

// The number is padded to four digits: map 12 is read from "MapItemData_0012_za".
std::string_view ItemData_StageItem::File() const {
    return ResManager::GetResStageText(Format("MapItemData_{0:D4}_za", stageMapId));
}

bool ItemData_StageItem::FindStageTable(int groupId) {
    if (groupId != stageIndex) {
        UtilFunction::LogWarning(Format(
            "*** Error ItemData_StageItem::FindStageTable(), groupId={0}, stageIndex={1}, choice_RoundId={2}",
            groupId, stageIndex, GameManager::Battle().choice_RoundId));
        stageIndex = groupId;
    }
    // An index of 0 or less means no stage: the row left from an earlier call is dropped, and the
    // theme with it.
    tableStageBase = stageIndex > 0 ? DataStage_StageBase::Instance()->GetResource(stageIndex) : nullptr;
    tableMapTheme = nullptr;
    if (tableStageBase) {
        FindMapOfRound();
        tableMapTheme = DataTheme_MapTheme::Instance()->GetResource(stageMapTheme);
    }
    // Success depends on the map alone: a caller that set `stageMapId` gets true even when there
    // is no stage row.
    if (stageMapId > 0) return true;
    UtilFunction::LogWarning(
        Format("*** Warning name={0}, tableStageBase is null, stageIndex={1}, stageMapId={2}",
               UtilFunction::LogComponentName(this), stageIndex, stageMapId));
    return false;
}

void ItemData_StageItem::FindMapOfRound() {
    const auto& choice = GameManager::Battle();
    int group = tableStageBase->excelData.roundgroup_id, round = tableStageBase->excelData.roundgroup_vol;
    // A chosen round id takes the place of the stage's group. With `choice_RoundId` 7 and
    // `m_nCurrentRoundStage` 3 the row is (7, 3); below 2, or without a GameManager, the round
    // from the stage row stays.
    if (choice.choice_RoundId >= 1) {
        group = choice.choice_RoundId;
        Ref<GameManager> game = GameManager::GetInstance();
        if (game && game->m_nCurrentRoundStage >= 2) round = game->m_nCurrentRoundStage;
    }
    if (auto row = DataStage_Roundgroup::Instance()->FindResource(group, std::max(round, 1))) {
        // Only what the caller left below 1 is filled. Afterwards the values count as set, so a
        // later call for another stage keeps them unless they are put below 1 again.
        if (stageMapId < 1) stageMapId = row->excelData.map_id;
        if (stageMapTheme < 1) stageMapTheme = row->excelData.map_theme;
    }
    // Comes last, because it replaces even a theme that the caller set.
    if (stageIndex == _tagDEFAULT::GUILD_PVP_STAGE_INDEX && choice.nGuildWarMapThemeIndex > 0)
        stageMapTheme = choice.nGuildWarMapThemeIndex;
}

void ItemData_StageItem::FindStageData(bool isMakeStageHurdle) {
    const std::string name = UtilFunction::LogComponentName(this);
    if (!ResManager::Instance())
        return UtilFunction::LogWarning("*** Warning " + name + " FindStageData() resManager is null");
    Guard("FindStageData", [&] {
        // A failure does not stop here: `Read_StageData` tests `stageMapId` again and leaves an
        // empty list.
        if (!FindStageTable(stageIndex))
            UtilFunction::LogWarning(
                Format("*** Warning name={0}, FindMapStage() tableMapStage is null, stageIndex={1}", name,
                       stageIndex));
        // One that is found is used again, so that repeated calls do not pile up hurdles.
        if (!mapStageHurdle) mapStageHurdle = GetObject().FindIn<InGameMapHurdle>();
        if (isMakeStageHurdle && !mapStageHurdle)
            mapStageHurdle =
                Object::Make(Format("MapStage_{0:D4}", stageIndex), &GetObject())->Add<InGameMapHurdle>();
        if (isMakeStageHurdle) mapStageHurdle->GetObject().SetActive(true);
        Read_StageData(isMakeStageHurdle);
    });
}

void ItemData_StageItem::Read_StageData(bool isMakeStageHurdle) {
    // Cleared before the test, so that a stage without a map shows no tiles of the last one.
    listMapItemData.clear();
    if (stageMapId < 1)
        return UtilFunction::LogWarning(Format(
            "*** Warning ItemData_StageItem Read_StageData() stageID is null, mapItemId={0}", stageMapId));
    Init_Dictionary();
    for (auto& tile : GetResEnumerator()) listMapItemData.push_back(&tile);
    if (isMakeStageHurdle) Make_MapHurdle();
}

void ItemData_StageItem::Make_MapHurdle() {
    if (!mapStageHurdle)
        return UtilFunction::LogWarning(
            Format("*** Warning name={0} Make_MapHurdle(), mapStageHurdle is null, mapItemId={1}",
                   UtilFunction::LogComponentName(this), stageMapId));
    // Set before the build, which takes no arguments.
    mapStageHurdle->gameStageItem = this;
    mapStageHurdle->Make_MapHurdle();
}
