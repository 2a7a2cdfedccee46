// What a stage, a dungeon or a tower gives. The client's word on who has won is taken.
#include "data/stage/DataStage_Tower_Floor.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/event/MatchingGame.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Perks.h"
#include "sandbox/player/Chance.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/stage/Towers.h"
#include "sandbox/world/EventCalendar.h"
#include "state/hero/DeckData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BestPlayTimeData.h"
#include "state/stage/LastBattleData.h"
#include "util/arena/FirstDefence.h"
#include "util/stage/StageDeeds.h"

namespace {

/// The result screen makes the entries of heroes itself.
ListInventoryDatas WithoutHeroes(const Gains& gains) {
    // An item that is a hero stands in both `list` and `heroes` under the same ISN. Its entry is
    // dropped here because WriteWin sends the heroes right behind the list.
    ListInventoryDatas items = gains.list;
    std::erase_if(items.Datas, [&](auto& entry) { return gains.heroes.Datas.Has(entry->ISN); });
    return items;
}

// Multiplied by the stage's cost, which counts as at least 1: a stage that costs 6 gives 60, a
// free one 10.
constexpr int PLAYER_EXP_FOR_AP = 10;

// Only two kinds of star are tested, the turns left and the heroes fallen. A star of another kind
// counts as met.
bool MeetsStar(const DataStage_StageBase::StageStarRank& star, const BattleResultData& result) {
    using enum DataStage_StageBase::StageStarRankType;
    // An entry whose unit index is 0 is not counted as fallen, though its HP is 0 too.
    auto hasFallen = [](auto& unit) { return unit->nUnitIndex > 0 && unit->nEndHP < 1; };
    if (star.eStageStarRankType == CHECK_REMAIN_TURN) return result.nTurn >= star.nStageStarRankParam;
    // The number of fallen must stay below the parameter, so 2 allows one loss. A parameter of 0
    // is raised to 1, since no count could be below 0; both then mean that nobody may fall.
    return star.eStageStarRankType != Check_DEAD_COUNT ||
           std::ranges::count_if(result.aMyHeroData->aUnitDatas, hasFallen) <
               std::max(star.nStageStarRankParam, 1);
}

/// The best that one clear has ever reached stays.
Ptr<StageClearGrade> GradeOf(const Account& player, const StageOfArea& place,
                             const BattleResultData& result) {
    auto grade = New<StageClearGrade>();
    grade->nStageIndex = result.nStageIndex;
    // Each star is stored and added in one step: met, missed, met gives a total of 2. The table
    // must have a star rank for each entry of `aLastClearStar`.
    for (size_t i = 0; i < grade->aLastClearStar.size(); i++)
        grade->nTotalStar += grade->aLastClearStar[i] = MeetsStar(place.stage.lStageStarRank[i], result);
    // Only the total is carried over, the single stars are those of this clear. Two clears with
    // two different stars each still make 2, not 3 or 4. The earlier grade is read here, so this
    // has to run before NoteClear.
    if (auto before = ClearedStages(player).GetData(result.nStageIndex))
        grade->nTotalStar = std::max(grade->nTotalStar, before->nTotalStar);
    return grade;
}

/// `AreaClear` is the area that the player has reached. The third opens the arena.
void MoveOnInAdventure(Account& player, const StageOfArea& place, const DeckData& deck) {
    constexpr int OPENS_ARENA = 103;
    if (place.stage.excelData.difficulty > 1) return;  // the harder areas lie beside the way
    CharacterData& character = Character(player);
    // The maximum keeps a replay of an early stage from moving the player back. The old value is
    // kept to notice the one clear that reaches the arena's area: from 102 to 103 sets the
    // defence, a later replay finds 103 before and leaves the deck alone.
    int before =
        std::exchange(character.AreaClear, std::max(character.AreaClear, place.stage.excelData.next_area));
    if (character.AreaClear == OPENS_ARENA && before < OPENS_ARENA)
        SetDeck(player, FirstArenaDefence(deck, Heroes(player)));
}

void NoteTime(Account& player, const BattleResultData& result) {
    // A run with a borrowed hero leaves no time, as it does not show what the player's own team
    // can do.
    if (std::ranges::any_of(result.aMyHeroData->aUnitDatas, [](auto& unit) { return unit->nFriendCSN > 0; }))
        return;
    auto time = New<BestPlayTimeData>();
    time->nStageIndex = result.nStageIndex;
    time->nBestPlayTime = result.nRecordEndTime - result.nRecordStartTime;
    player.Part<BestPlayTimeDatas>().SetData(time);
}

/// From its group of drops; a stage without one gives one of the things that it shows.
Gains GrantStageReward(Account& player, const StageOfArea& place) {
    const auto& stage = place.stage.excelData;
    // The doubling touches only the amount, after the draw: 3 of an item become 6 while the event
    // runs, and only in the awaken dungeon.
    if (stage.reward_id > 0) {
        Prize prize = Draw(player, stage.reward_id);
        bool isDoubled = place.mode == AreaModeType::AwakenDungeon &&
                         RunningEvent(player, _tagGMEVENT_TYPE::AWAKENDUNGEON_2X);
        return Grant(player, prize.itemID, isDoubled ? 2 * prize.amount : prize.amount);
    }
    // Works on a copy, because the zeros that mark unused places are erased and the table must
    // keep them. If nothing is left the stage gives nothing, and the dice are not asked to choose
    // from an empty list.
    std::vector<int> shown = place.stage.lStageRewardID;
    std::erase(shown, 0);
    if (shown.empty()) return {};
    int item = Dice(player).OneOf(shown);
    // Silver takes its amount from the table, but at least 1; anything else comes as a single
    // piece.
    return Grant(player, item, item == _tagITEMID::SILVER ? std::max(stage.silver_reward, 1) : 1);
}

Gains GrantFloorReward(Account& player, const StageOfArea& place) {
    // The month counts from 0, as BringTowersUpToDate stores it, so March reads entry 2 of both
    // lists. `at` throws if a list is too short for the month.
    auto month = static_cast<size_t>(Tower(player).nTowerCurrentMonth);
    auto floor = Need(DataStage_Tower_Floor::Instance()->GetResourceByStage(place.area, int(month),
                                                                            place.stage.excelData.Index));
    return Grant(player, floor->listStageRewardDrawInfo.at(month),
                 floor->listStageRewardDrawCountInfo.at(month));
}

/// Answers with the stage's reward.
ListInventoryDatas WriteWin(Account& player, const StageOfArea& place, const BattleResultData& result,
                            const LastBattleData& battle, OutPacket& reply) {
    const auto& stage = place.stage.excelData;
    bool isTower = place.mode == AreaModeType::TowerDungeon;
    // Has to be asked before NoteClear below records this very clear, or no clear would ever be
    // the first. Floors of a tower never count as first clears.
    bool isFirst = !isTower && !IsCleared(player, stage.Index);
    Ptr<StageClearGrade> grade = GradeOf(player, place, result);
    if (isTower) NoteTowerWin(player, place, result, *battle.sLastDeckData);
    if (!isTower) NoteClear(player, grade);
    if (place.mode == AreaModeType::Explore) MoveOnInAdventure(player, place, *battle.sLastDeckData);
    if (stage.time_record_on_off > 0) NoteTime(player, result);
    // Written only after MoveOnInAdventure and NoteClear, so that the client gets the progress
    // with this win included.
    reply << Character(player).AreaClear << Character(player).StageClear << grade;

    // The silver is what the client reports, with the player's boosts. The gems and AP are those
    // drawn when the stage began, so the result cannot change them.
    std::vector<Prize> carried{{_tagITEMID::SILVER, BoostedSilver(player, result.nGetMonsterRewardSilver)},
                               {_tagITEMID::GEM, battle.RewardCrystal},
                               {_tagITEMID::AP, battle.RewardAP}};
    std::erase_if(carried, [](Prize prize) { return prize.amount < 1; });
    reply << Grant(player, carried).list;
    Gains reward = isTower ? GrantFloorReward(player, place) : GrantStageReward(player, place);
    // The byte tells the client whether a second pair of list and heroes follows. Its condition
    // must stay the same as that of the block below, or the rest of the answer is read out of
    // step.
    reply << WithoutHeroes(reward) << reward.heroes << uint8_t{isFirst && stage.first_reward_id > 0};
    if (isFirst && stage.first_reward_id > 0) {
        Gains first = Grant(player, stage.first_reward_id, stage.first_reward_count);
        reply << WithoutHeroes(first) << first.heroes;
    }
    reply << Tickets(player);

    // An optional record goes out as an int of 1 or 0, followed by the record only after a 1.
    auto writeIfThere = [&](const auto& record) {
        reply << int{record != nullptr};
        if (record) reply << record;
    };
    constexpr int NO_FURTHER_HEROES = 0;
    constexpr uint8_t NO_NEW_MISSIONS = 0;
    writeIfThere(FindRift(player, place));
    CountWinForMatchingGame(player);
    reply << NO_FURTHER_HEROES << Character(player).sMinGameData->nMiniGameRewardID;
    writeIfThere(WinDungeon(player, place, battle.DungeonSN));
    reply << NO_NEW_MISSIONS;
    // Only the stage's own reward, heroes included, goes back for the quests; the carried prizes
    // and the first-clear reward are not part of it.
    return reward.list;
}

}  // namespace

ANSWER(CI_ExploreStageResult, FLAG) {
    BattleReport report(request);
    const BattleResultData& result = *report.result;
    StageOfArea place(result.nStageIndex);
    if (place.mode == AreaModeType::TowerDungeon || place.mode == AreaModeType::ElementDungeon)
        Read<BattleReportData>(request);
    Ptr<LastBattleData> battle = EndBattle(player, result.nStageIndex);
    // Both sums come from the client and are added to what the player has; a negative one would
    // take away instead. The check stands before the first grant.
    Need(result.nGetMonsterRewardExp >= 0 && result.nGetMonsterRewardSilver >= 0);

    CountBattleQuests(player, *report.questCounters);
    // The new slot order goes into a copy. WriteWin still reads the battle's own deck for the
    // arena defence and the tower's winning team.
    Ptr<DeckData> deck = new DeckData(*battle->sLastDeckData);
    deck->SetSlotOrders(report.slotOrder);
    SetDeck(player, deck);

    // The heroes are trained after a defeat as well; the player's own experience below comes only
    // with a win. Both happen before the answer is written, so it shows the new values.
    HeroDatas heroes = TrainDeck(player, *deck, BoostedExp(player, result.nGetMonsterRewardExp));
    if (report.IsWin())
        Grant(player, _tagITEMID::PLAYEREXP, std::max(place.stage.excelData.cost, 1) * PLAYER_EXP_FOR_AP);
    reply << result << heroes << Character(player).PlayerExp;

    ListInventoryDatas reward;
    if (report.IsWin()) {
        reward = WriteWin(player, place, result, *battle, reply);
    } else {
        Character(player).sMinGameData->nMiniGameRewardID = 0;
        reply << Tickets(player);
    }
    // After a defeat `reward` is still empty, so the deeds are counted without any item gained.
    Count(player,
          DeedsOfStageResult(result, report.isAuto, Tower(player).GetCurrentFloor(&place.area), reward));
}

AT_LOGIN(BestTimes) {
    login.dBestPlayTimeDatas = player.Part<BestPlayTimeDatas>();
}
