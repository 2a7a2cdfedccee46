/*
 * Keeps a player's run through the labyrinth: the floor and its tiles, the health of heroes and
 * monsters, and the talismans. BeginRun resets the run and calls EnterFloor, which rolls a tile
 * for each board of the floor's map with RollTileKind and MakeTile and then lets StepOn put the
 * player on the entry. These steps share the LabyrinthRun part of the account and read the floor
 * from it, so they depend on their order. Later requests reach the run through OpenRun or
 * RunOfThisSeason, which check the season first.
 */
#include "sandbox/labyrinth/Labyrinth.h"

#include "data/RowOf.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_Area.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_itemdrop.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_reward.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Chance.h"
#include "sandbox/world/Now.h"
#include "state/Defaults.h"
#include "util/labyrinth/TalismanOffer.h"
#include "util/stage/Seasons.h"

// `isVisited` is left out, as it holds for the present login only.
DESCRIBE(LabyrinthRun, place, tiles, heroes, monsters, talismans, fighting)

namespace {

using TileKind = _tagLABYRINTH_TILE_TYPE;

TileKind RollTileKind(Account& player, const DataLabyrinth_Labyrinth_Area::Row& board) {
    using enum _tagLABYRINTH_TILE_TYPE;
    constexpr int ELITE_PERCENT = 40;
    // The fixed kinds come first: a board that is switched off is hidden even if it is the entry,
    // and one without a next board is the boss.
    if (board.board_activation == 0) return HIDE;
    if (board.board_sequence == LabyrinthRun::ENTRY_TILE) return EMPTY;
    if (board.nextboard1 == 0) return BOSS_WAR;
    Chance& dice = Dice(player);
    // With an event probability of 30, 70 of 100 tiles are battles: 28 HIGH_WAR and 42 NORMAL_WAR.
    if (!dice.Percent(board.boardevent_probability))
        return dice.Percent(ELITE_PERCENT) ? HIGH_WAR : NORMAL_WAR;

    const LabyrinthRun& run = player.Part<LabyrinthRun>();
    bool hasCurses = run.Floor().curse_itemdrop != 0 ||
                     run.talismans->GetCount(_tagLABYRINTH_TALISMAN_BUFF_TYPE::DEBUFF) > 0;
    // Weights, not percentages: they add up to 90, or to 105 when there may be a curse to remove,
    // so a trader comes in 25 of 90 or 25 of 105 events.
    const std::pair<TileKind, int> weights[] = {{TALISMAN_SHOP, 25}, {RECORVERY, 25},
                                                {TREASURE_BOX, 25},  {REVIVAL, 12},
                                                {SECRET_PASSAGE, 3}, {REMOVE_DEBUFF, hasCurses ? 15 : 0}};
    return dice.OneOf(weights, [](auto& kind) { return kind.second; }).first;
}

int RollLabyrinthStage(Account& player, int group) {
    std::vector<int> stages;
    for (auto& stage : DataStage_StageBase::Instance()->GetResEnumerator())
        if (stage.excelData.area == _tagDEFAULT::LABYRINTH_ROOT_INDEX && stage.excelData.stage == group)
            stages.push_back(stage.excelData.Index);
    return Dice(player).OneOf(stages);
}

LabyrinthTileSelectRewardData& AddOffer(LabyrinthTileData& tile, int index) {
    auto offer = New<LabyrinthTileSelectRewardData>();
    offer->nRewardSlot = tile.dLabyrinthTileSelectRewardDatas->Datas.Count() + 1;
    offer->nRewardIndex = index;
    offer->nRewardAmount = 1;
    tile.dLabyrinthTileSelectRewardDatas->SetData(offer);
    return *offer;
}

/// Different ones; the higher the grade, the rarer.
void OfferTalismans(Account& player, LabyrinthTileData& tile, int count) {
    constexpr int ABOVE_ALL_GRADES = 6;
    auto rowOf = [](int index) -> auto& { return NeedRow<DataLabyrinth_Labyrinth_Talisman>(index); };
    std::vector<int> kinds = TalismanKinds(_tagLABYRINTH_TALISMAN_BUFF_TYPE::BUFF);
    // Each drawn kind is struck off the list, so when the kinds run out there are fewer offers
    // than asked for.
    while (count-- > 0 && !kinds.empty()) {
        // Grade 1 weighs 5 and grade 5 weighs 1.
        int index = Dice(player).OneOf(kinds, [&](int kind) { return ABOVE_ALL_GRADES - rowOf(kind).grade; });
        std::erase(kinds, index);
        auto& offer = AddOffer(tile, index);
        // Only a trader's goods get a price; the cost fields of other offers are left as New made
        // them.
        if (tile.nLabyrinthTileType != TileKind::TALISMAN_SHOP) continue;
        offer.nRewardCostResourceID = _tagITEMID::TALISMAN_POINT;
        offer.nRewardCostAmount = rowOf(index).cost;
    }
}

}  // namespace

const DataLabyrinth_Labyrinth::Row& LabyrinthRun::Floor() const {
    return NeedRow<DataLabyrinth_Labyrinth>(place->nLabyrinthFloor);
}

LabyrinthTileData& LabyrinthRun::Tile() const {
    return *Need(tiles->GetData(place->nCurrentlocationTileIndex));
}

int LabyrinthRun::Hall() const {
    return NeedRow<DataLabyrinth_Labyrinth_Area>(place->nLabyrintMapIndex, place->nCurrentlocationTileIndex)
        .board_group;
}

LabyrinthRun& RunOfThisSeason(Account& player) {
    constexpr int LABYRINTH_IS_NEW = 40369;
    auto& run = player.Part<LabyrinthRun>();
    // Map 0 means that no run has begun.
    Need(run.place->nLabyrintMapIndex > 0, Refusal::NOT_NOW);
    Need(run.place->nSeason == Seasons::Labyrinth(Now()).number, LABYRINTH_IS_NEW);
    return run;
}

LabyrinthRun& OpenRun(Account& player) {
    constexpr int SEASON_IS_ENDING = 40371;
    Need(Seasons::Labyrinth(Now()).end - Now() > Tuning("c_labyrinth_shutdown_time"), SEASON_IS_ENDING);
    return RunOfThisSeason(player);
}

void BeginRun(Account& player, int floor) {
    auto& run = player.Part<LabyrinthRun>();
    run.heroes->Datas.Clear();
    run.talismans->Datas.Clear();
    // Points left from the last run are paid away, not carried over.
    if (int points = AmountOf(player, _tagITEMID::TALISMAN_POINT))
        Pay(player, _tagITEMID::TALISMAN_POINT, points);
    run.place->nCSN = Character(player).CSN;
    run.place->nHeroReviveCount = 0;
    // The present number is stored in any case; the two fields are reset only when it differs from
    // the old one.
    if (int season = Seasons::Labyrinth(Now()).number; std::exchange(run.place->nSeason, season) != season)
        run.place->nBestScore = run.place->nNextResetTime = 0;
    Need(EnterFloor(player, floor));
}

bool EnterFloor(Account& player, int floor) {
    auto row = FindRowOf<DataLabyrinth_Labyrinth>(floor);
    // Looked up before anything changes, so the run is untouched when there is no such floor.
    if (!row) return false;
    auto& run = player.Part<LabyrinthRun>();
    // Set before the tiles are made, because RollTileKind and MakeTile read it through Floor().
    run.place->nLabyrinthFloor = floor;
    run.place->nBestLabyrinthFloor = std::max(run.place->nBestLabyrinthFloor, floor);
    run.place->nLabyrintMapIndex = row->excelData.mapgroup_id;
    run.place->nCurseCount = 0;
    run.tiles = New<LabyrinthTileDatas>();
    for (auto& board : DataLabyrinth_Labyrinth_Area::Instance()->GetResEnumerator(row->excelData.mapgroup_id))
        run.tiles->SetData(
            MakeTile(player, board.excelData.board_sequence, RollTileKind(player, board.excelData)));
    // Comes last, since StepOn looks up the tile and the map that were just set.
    StepOn(run, LabyrinthRun::ENTRY_TILE);
    return true;
}

void StepOn(LabyrinthRun& run, int tile) {
    LabyrinthData& place = *run.place;
    place.nCurrentlocationTileIndex = tile;
    place.nCurrentlocationTileComplete = run.Tile().nLabyrinthTileType == TileKind::EMPTY;
    place.nCurrentlocationTileIngameComplete = 0;
    // Hurt monsters and a begun battle belong to the tile left behind; with an empty deck the
    // result of that battle is refused.
    run.monsters->Datas.Clear();
    run.fighting = New<DeckData>();
    // If a floor counted 100, hall 7 of floor 3 would score 307. A lower score later leaves both
    // bests as they are.
    int score = place.nLabyrinthFloor * _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR + run.Hall();
    place.nBestScore = std::max(place.nBestScore, score);
    place.nBestSeasonScore = std::max(place.nBestSeasonScore, score);
}

Ptr<LabyrinthTileData> MakeTile(Account& player, int index, TileKind kind) {
    using enum _tagLABYRINTH_TILE_TYPE;
    constexpr int TALISMANS_OF_A_BATTLE = 3, GOODS_OF_A_TRADER = 4, LEVELS_OF_A_RANK = 2;
    constexpr int WAYS_TO_RECOVER[] = {1, 2, 3}, WAYS_TO_REVIVE[] = {11, 12};
    const auto& floor = player.Part<LabyrinthRun>().Floor();
    auto tile = New<LabyrinthTileData>();
    tile->nLabyrinthTileIndex = index;
    tile->nLabyrinthTileType = kind;
    // The battle kinds follow each other in the enum, so the distance from NORMAL_WAR serves as
    // rank 0 to 2: it picks the stage group and turns a monster level of 40 into 40, 42 or 44.
    if (kind >= NORMAL_WAR && kind <= BOSS_WAR) {
        int rank = static_cast<int>(kind) - static_cast<int>(NORMAL_WAR);
        const int groups[] = {floor.stagerandom_group_normal, floor.stagerandom_group_advance,
                              floor.stagerandom_group_boss};
        tile->nStageIndex = RollLabyrinthStage(player, groups[rank]);
        tile->nStageMonsterLevel = floor.stagerandom_group_level + rank * LEVELS_OF_A_RANK;
        if (kind != NORMAL_WAR) OfferTalismans(player, *tile, TALISMANS_OF_A_BATTLE);
    }
    if (kind == TALISMAN_SHOP) OfferTalismans(player, *tile, GOODS_OF_A_TRADER);
    if (kind == RECORVERY)
        for (int way : WAYS_TO_RECOVER) AddOffer(*tile, way);
    // A recovery offers all its ways, a revival a single one by chance.
    if (kind == REVIVAL) AddOffer(*tile, Dice(player).OneOf(WAYS_TO_REVIVE));
    if (kind == SECRET_PASSAGE) tile->nLabyrinthParam = Dice(player).Between(1, 2);
    return tile;
}

std::vector<int> TalismanKinds(_tagLABYRINTH_TALISMAN_BUFF_TYPE type) {
    std::vector<int> kinds;
    // Rows of level 1 only, so that higher levels are not listed as kinds of their own.
    for (auto& row : DataLabyrinth_Labyrinth_Talisman::Instance()->GetTalismanDataByItemLv(1))
        if (row->excelData.buff_type == static_cast<int>(type)) kinds.push_back(row->excelData.index);
    return kinds;
}

Ptr<LabyrinthTalismanData> TakeTalisman(Account& player, int baseIndex) {
    auto& held = *player.Part<LabyrinthRun>().talismans;
    TalismanOffer offer(baseIndex, held, Heroes(std::as_const(player)));
    // Asked first, so that the highest level gets its own refusal rather than the general one.
    Need(!offer.isMaxLevel, Refusal::LIMIT_REACHED);
    Need(offer.CanBeTaken());
    auto talisman = New<LabyrinthTalismanData>();
    talisman->nTalismanBaseIndex = baseIndex;
    talisman->nTalismanUpgradeIndex = offer.row->excelData.index;
    held.SetData(talisman);
    return talisman;
}

Gains GrantTileReward(Account& player) {
    const LabyrinthRun& run = player.Part<LabyrinthRun>();
    auto& row = NeedRow<DataLabyrinth_Labyrinth_reward>(run.Floor().rewardgroup_id,
                                                        static_cast<int>(run.Tile().nLabyrinthTileType));
    Chance& dice = Dice(player);
    // Each amount is rolled within its own range, in the order written, as the braces guarantee.
    std::vector<Prize> prizes = {
        {row.Labyrinthreward1_id,
         dice.Between(row.Labyrinthreward_Point1_min, row.Labyrinthreward_Point1_max)},
        {row.Labyrinthreward2_id,
         dice.Between(row.Labyrinthreward_Point2_min, row.Labyrinthreward_Point2_max)},
        {row.Labyrinthreward3_id,
         dice.Between(row.Labyrinthreward_Point3_min, row.Labyrinthreward_Point3_max)}};
    std::vector<const DataLabyrinth_Labyrinth_itemdrop::Row*> finds;
    for (auto& find : DataLabyrinth_Labyrinth_itemdrop::Instance()->GetResEnumerator(row.rewarditem_group))
        finds.push_back(&find.excelData);
    // At most one find is added, weighted by probability; an empty group adds none.
    if (!finds.empty()) {
        auto* find = dice.OneOf(finds, [](auto* one) { return one->probability; });
        prizes.push_back({find->reward_itemidx, find->itemcount});
    }
    return Grant(player, prizes);
}

// Heroes are noted by kind with their serial, monsters by slot with 0. The record is both stored
// and returned, so that a caller can put it into a list of its own.
Ptr<LabyrinthUseHeroData> NoteHealth(LabyrinthUseHeroDatas& units, int key, int hsn, int percent) {
    auto unit = New<LabyrinthUseHeroData>();
    unit->nHeroIndex = key;
    unit->nHSN = hsn;
    unit->nRemainHP = std::clamp(percent, 0, LabyrinthRun::UNHURT);
    units.SetData(unit);
    return unit;
}
