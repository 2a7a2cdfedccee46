/*
 * Answers where the player stands on a labyrinth floor and where he can go next. Current picks the
 * run's own records or makes some up, and the queries then combine the run's progress on its
 * present tile with the rows of the map. Two fields drive them: one says that the battle on the
 * tile is done, the other that the whole tile is.
 */
#include "menus/labyrinth/floor/FloorPlan.h"

#include "engine/base/Random.h"
#include "state/labyrinth/LabyrinthStore.h"

namespace {

using PlanTile = _tagLABYRINTH_TILE_TYPE;

Ptr<LabyrinthTileData> MadeUpTile(int index) {
    constexpr int FIRST_STAGE = 1400001, STAGES = 20;
    auto tile = New<LabyrinthTileData>();
    tile->nLabyrinthTileIndex = index;
    // The entry gets neither a type nor a stage.
    if (index == FloorPlan::ENTRY_TILE) return tile;
    tile->nLabyrinthTileType =
        index == FloorPlan::BOSS_TILE
            ? PlanTile::BOSS_WAR
            : static_cast<PlanTile>(Random::Range(1, static_cast<int>(PlanTile::TREASURE_BOX) + 1));
    // This relies on the order of the enum: types up to BOSS_WAR are battles and need a stage.
    if (tile->nLabyrinthTileType <= PlanTile::BOSS_WAR)
        tile->nStageIndex = FIRST_STAGE + Random::Range(0, STAGES);
    return tile;
}

}  // namespace

FloorPlan FloorPlan::Current() {
    constexpr int FIRST_MAP = 10001;
    FloorPlan plan;
    if (UserData::sLabyrinthData->nLabyrintMapIndex > 0) {
        // The plan points at the stored run, so later changes to that are seen here too.
        plan.run = &*UserData::sLabyrinthData;
    } else {
        // The made-up run stands on a finished entry tile, so Reachable gives the tiles after it.
        plan.run->nLabyrinthFloor = plan.run->nCurrentlocationTileComplete = 1;
        plan.run->nLabyrintMapIndex = FIRST_MAP;
        plan.run->nCurrentlocationTileIndex = ENTRY_TILE;
    }
    if (UserData::dLabyrinthTileDatas->Datas.Count() > 1)
        plan.tiles = &*UserData::dLabyrinthTileDatas;
    else
        for (const Row& row : plan.Rows()) plan.tiles->SetData(MadeUpTile(row.board_sequence));
    return plan;
}

std::vector<FloorPlan::Row> FloorPlan::Rows() const {
    std::vector<Row> rows;
    for (auto& row : DataLabyrinth_Labyrinth_Area::Instance()->GetResEnumerator(run->nLabyrintMapIndex))
        if (row.excelData.board_activation != 0) rows.push_back(row.excelData);
    return rows;
}

int FloorPlan::GroupOf(int tile) const {
    auto row = DataLabyrinth_Labyrinth_Area::Instance()->FindResource(run->nLabyrintMapIndex, tile);
    return row ? row->excelData.board_group : 0;
}

bool FloorPlan::IsBossLocked() const {
    // The boss's battle is won, but the tile is not complete yet.
    auto tile = tiles->GetData(Here());
    return tile && tile->nLabyrinthTileType == PlanTile::BOSS_WAR && run->nCurrentlocationTileComplete < 1 &&
           run->nCurrentlocationTileIngameComplete > 0;
}

std::vector<int> FloorPlan::Reachable() const {
    auto row = DataLabyrinth_Labyrinth_Area::Instance()->FindResource(run->nLabyrintMapIndex, Here());
    if (!row || IsBossLocked()) return {};
    if (run->nCurrentlocationTileComplete < 1) return {Here()};
    // With nextboard1 at 5 and nextboard2 at 0, only tile 5 remains.
    std::vector<int> next{row->excelData.nextboard1, row->excelData.nextboard2};
    std::erase_if(next, [](int tile) { return tile < 1; });
    return next;
}

bool FloorPlan::IsAhead(int tile) const {
    // A later group is ahead even when no path leads there yet; within the same group only
    // reachable tiles are. An unknown tile has group 0 and so is not ahead by its group.
    return GroupOf(tile) > GroupOf(Here()) || std::ranges::count(Reachable(), tile) > 0;
}

bool FloorPlan::IsConquered() const {
    auto tile = tiles->GetData(Here());
    return tile && tile->nLabyrinthTileType == PlanTile::BOSS_WAR && run->nCurrentlocationTileComplete > 0;
}

bool FloorPlan::AwaitsRewardChoice() const {
    auto tile = tiles->GetData(Here());
    // All of this must hold: battle done, tile not complete, rewards on offer, and a tile of type
    // HIGH_WAR or BOSS_WAR.
    return run->nCurrentlocationTileIngameComplete == 1 && run->nCurrentlocationTileComplete == 0 && tile &&
           tile->dLabyrinthTileSelectRewardDatas->Datas.Count() > 0 &&
           (tile->nLabyrinthTileType == PlanTile::HIGH_WAR || tile->nLabyrinthTileType == PlanTile::BOSS_WAR);
}
