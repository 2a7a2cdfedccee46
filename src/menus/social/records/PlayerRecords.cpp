/*
 * Computes a player's records from the profile without changing it. RecordOfPlayer gives a total
 * for a mode and, where the mode has areas, an entry for each area row that exists. DungeonRecord
 * handles two modes apart, since their total is the minimum over the areas; guild dungeon, boss
 * raid and element tower share one loop and add up their totals through a fill function. The
 * remaining modes yield a total alone. The smaller functions below supply the single values and
 * can be called on their own.
 */
#include "menus/social/records/PlayerRecords.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "framework/values/TextHelpers.h"
#include "menus/social/records/RecordGrades.h"
#include "state/Datas.h"
#include "state/Defaults.h"
#include "state/arena/ArenaData.h"
#include "state/social/OtherUserDetailData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"
#include "util/stage/BossRaids.h"
#include "util/stage/FloorText.h"

using ResManagerMessage::GetMsg;

namespace {

using RecordType = _tagUserInfoRecordType;
using AreaRow = DataStage_AreaBase::Row;

/// Scores come from outside, and five of them may be more than a number holds.
void AddToRecord(ModeRecord& total, int value) {
    // The sum is taken in 64 bits: 2,000,000,000 plus 500,000,000 would overflow an int but ends
    // here at 2,147,483,647. A negative sum becomes 0.
    total.value = static_cast<int>(std::clamp<int64_t>(int64_t{total.value} + value, 0, INT32_MAX));
}

void FillGuildDungeon(const OtherUserDetailData& profile, const AreaRow& area, BestRecord& best,
                      ModeRecord& total) {
    AddToRecord(total, FillRounds(best, profile, area));
    if (auto stage = FindRowOf<DataStage_StageBase>(area.start_stage))
        best.title = stage->excelData.stagename;
    if (auto deck = profile.sBestPlayTimeDatas->GetData(area.start_stage); deck && deck->nStageIndex > 0)
        best.heroIDs = deck->aSlotHeroID;
}

void FillBossRaid(const OtherUserDetailData& profile, const AreaRow& area, BestRecord& best,
                  ModeRecord& total) {
    auto stage = FindRowOf<DataStage_StageBase>(area.start_stage);
    auto fight = stage ? profile.mBossRaidDungeonDatas->GetData(stage->excelData.stage) : nullptr;
    // A default fight takes the place of a missing one, so the record text and the grade are
    // filled in either way.
    if (!fight) fight = New<BossRaidDungeonData>();
    if (stage) best.title = stage->excelData.stagename;
    AddToRecord(total, fight->nDungeonBestScore);
    best.record = UtilFunction::GetNumberComma(fight->nDungeonBestScore);
    best.grade = GetBossRaidGradeImage(fight->nDungeonBestScore, fight->nDungeonElement);
    for (size_t slot = 0; auto& [heroID, score] : fight->heroScores) {
        // Entries beyond the six slots are passed over, which keeps the writes inside both arrays.
        if (slot == best.heroIDs.size()) break;
        best.heroIDs[slot] = heroID;
        best.scores[slot++] = score;
    }
}

void FillElementTower(const OtherUserDetailData& profile, const AreaRow& area, BestRecord& best,
                      ModeRecord& total) {
    auto* stage = HighestStageOf(profile, area.area_index);
    best.grade = FloorText(stage ? stage->stage : 0);
    if (!stage) return;
    // The total adds up the highest stage of each tower, so 10, 20 and 5 give 35. A tower without
    // a stage has left already, with the text for floor 0 as its grade.
    AddToRecord(total, stage->stage);
    auto clear = FirstWith(profile.mElementTowerStageClearDeckUserDatas->Datas,
                           &TowerStageClearDeckUserData::nStageIndex, stage->Index);
    if (!clear) return;
    for (size_t slot = 0; auto& hero : clear->aHeroData) best.heroIDs[slot++] = hero->HeroID;
}

PlayerRecord DungeonRecord(const OtherUserDetailData& profile, RecordType type) {
    constexpr int ABOVE_ALL_STAGES = 100;
    PlayerRecord record{{.type = type, .value = ABOVE_ALL_STAGES}, {}};
    ModeRecord& total = record.total;
    bool hasAllTimes = true;
    for (auto* area : AreaRowsOfRecord(type)) {
        BestRecord& best = record.areas.emplace_back();
        auto* stage = HighestStageOf(profile, area->area_index);
        best.type = type;
        best.title = area->areaname;
        best.picture = area->area_bg_img_prefab;
        best.grade = stage ? stage->stagename : FloorText(0);
        best.record = "--:--:--";
        // The weakest area decides: highest stages of 7, 10 and 9 give 7, and a single area that
        // was not reached gives 0.
        total.value = std::min(total.value, stage ? stage->stage : 0);
        if (!stage) continue;
        ++total.areasReached;
        auto quickest = profile.sBestPlayTimeDatas->GetData(stage->Index);
        // A reached area without a time keeps the placeholder text and turns the total time into
        // -1 at the end. An area that was not reached has been skipped before this and does not
        // affect the time.
        if (!quickest || quickest->nBestPlayTime < 1) {
            hasAllTimes = false;
            continue;
        }
        total.slowestTime = std::max(total.slowestTime, quickest->nBestPlayTime);
        best.record = GetBestPlayTime(quickest->nBestPlayTime);
        best.heroIDs = quickest->aSlotHeroID;
    }
    if (!hasAllTimes) total.slowestTime = -1;
    return record;
}

}  // namespace

PlayerRecord RecordOfPlayer(const OtherUserDetailData& profile, RecordType type) {
    using enum _tagUserInfoRecordType;
    if (type == RUNE_DUNGEON || type == AWAKEN_DUNGEON) return DungeonRecord(profile, type);
    PlayerRecord record{{.type = type}, {}};
    ModeRecord& total = record.total;
    if (type == COLLECTION) {
        for (int steps : CollectionStepsOf(profile)) total.value += steps;
    } else if (type == ARENA) {
        ArenaStanding best = StandingIn(*profile.sArenaData, ArenaSeason::BEST);
        total.value = best.point;
        total.masterRatio = best.masterRatio;
    } else if (type == LABYRINTH) {
        total.value =
            std::max(0, profile.sLabyrinthData->nBestSeasonScore) / _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR;
    } else if (type == TOWER) {
        const TowerStageData& tower = *profile.sTowerStageData;
        // The current floor counts when it is above the stored best.
        total.value = std::max(tower.nTowerNormalBestFloor, tower.nTowerNormalFloor);
        // A result of 0 is raised to 1, so the best player is shown at 0.1 percent; 125 gives
        // 12.5. Without a rank the answer is -1 and the percentage keeps its default.
        if (int ahead = HardTowerPerMille(tower); ahead >= 0)
            total.topPercentage = static_cast<float>(std::max(ahead, 1)) / 10;
    }
    // Modes without areas also end up with the last function, but AreasOfRecord gives them a count
    // of 0, so the loop never calls it.
    auto fill = type == GUILD_DUNGEON      ? FillGuildDungeon
                : type == BOSSRAID_DUNGEON ? FillBossRaid
                                           : FillElementTower;
    for (auto* area : AreaRowsOfRecord(type)) {
        BestRecord& best = record.areas.emplace_back();
        best.type = type;
        best.title = area->areaname;
        best.picture = area->area_bg_img_prefab;
        fill(profile, *area, best, total);
    }
    return record;
}

RecordAreas AreasOfRecord(RecordType type) {
    switch (type) {
        case RecordType::GUILD_DUNGEON:
            return {80001, 5};
        case RecordType::BOSSRAID_DUNGEON:
            return {120001, 5};
        case RecordType::ELEMENT_TOWER:
            return {50011, 5};
        case RecordType::RUNE_DUNGEON:
            return {20001, 3};
        case RecordType::AWAKEN_DUNGEON:
            return {40001, 6};
        default:
            return {};
    }
}

std::vector<const DataStage_AreaBase::Row*> AreaRowsOfRecord(RecordType type) {
    auto [first, count] = AreasOfRecord(type);
    std::vector<const AreaRow*> rows;
    // For {20001, 3} the keys 20001, 20002 and 20003 are tried. A key without a row is left out,
    // so the result can be shorter than the count.
    for (int key = first; key < first + count; ++key)
        if (auto area = FindRowOf<DataStage_AreaBase>(key)) rows.push_back(&area->excelData);
    return rows;
}

const DataStage_StageBase::Row* HighestStageOf(const OtherUserDetailData& profile, int line,
                                               bool isWithoutFriends) {
    auto progress = profile.mStageClearAreaProgressDatas->GetData(line);
    if (!progress) return nullptr;
    auto stage = FindRowOf<DataStage_StageBase>(isWithoutFriends ? progress->nNotUsedFriendHighStageIndex
                                                                 : progress->nHighStageIndex);
    // Null also comes back when there is progress but its stage has no row, so callers need just
    // one check.
    return stage ? &stage->excelData : nullptr;
}

int FillRounds(BestRecord& best, const OtherUserDetailData& profile, const AreaRow& guildDungeon) {
    // The visits are looked up by the area's prev_stage, not by its start stage. Without an entry
    // the rounds are 0 and the text is still written.
    auto visits = profile.dGuildDungeonDatas->GetData(guildDungeon.prev_stage);
    int rounds = visits ? visits->nAllSeasonBestRound : 0;
    best.grade = Format("<color=#FFE682>{0}</color>", GetMsg("GuildDungeon_Round", {rounds}));
    return rounds;
}

ArenaStanding StandingIn(const ArenaData& arena, ArenaSeason season) {
    if (season == ArenaSeason::CURRENT) return {arena.nArenaPoint, arena.nMasterGradeRatio, arena.nRanking};
    // The stored best can be behind the last season: with a best of 1500 and a previous 1600, BEST
    // answers with the previous season. Points, ratio and rank are taken from the same season, so
    // they belong together.
    if (season == ArenaSeason::LAST || arena.nBestArenaPoint < arena.nPrevArenaPoint)
        return {arena.nPrevArenaPoint, arena.nPrevMasterGradeRatio, arena.nPrevArenaRanking};
    return {arena.nBestArenaPoint, arena.nBestMasterGradeRatio, arena.nBestArenaRanking};
}

std::array<int, 4> CollectionStepsOf(const OtherUserDetailData& profile) {
    // Six steps fall into four groups, the third and fourth sharing one and the last two another.
    // A collection with all six finished adds 1, 1, 2 and 2.
    constexpr size_t GROUP_OF_STEP[] = {0, 1, 2, 2, 3, 3};
    std::array<int, 4> steps{};
    for (auto& [id, collection] : profile.sHeroCollectionQuestDatas->Datas)
        for (size_t step = 0; int isComplete : collection->aComplete)
            steps[GROUP_OF_STEP[step++]] += isComplete > 0;
    return steps;
}

int HardTowerPerMille(const TowerStageData& tower) {
    int rank = tower.nTowerHardBestRanking, ranked = tower.nTowerHardBestRankingCount;
    // The answer -1 is kept apart from 0, which is a real result: rank 1 has nobody ahead, while
    // rank 26 of 200 has 25 ahead and gives 125.
    if (rank < 1 || ranked < 1) return -1;
    return ToInt(static_cast<float>(rank - 1) / static_cast<float>(ranked) * 1000);
}

std::string GetBestPlayTime(int milliseconds) {
    constexpr int MINUTES_SECONDS_HUNDREDTHS = 22117;
    // For 83,456 the parts are 1, 23 and 45; the last digit is cut off and not rounded.
    return GetMsg(MINUTES_SECONDS_HUNDREDTHS,
                  {milliseconds / 60'000, milliseconds % 60'000 / 1000, milliseconds % 1000 / 10});
}

std::string GetBossRaidGradeImage(int score, int element) {
    // A score of 0 or less is not looked up as a grade; PictureOf gets null instead.
    return BossRaids::PictureOf(score > 0 ? BossRaids::GradeOfScore(element, score) : nullptr);
}
