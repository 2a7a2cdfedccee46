// The months of the normal tower, the seasons and ranks of the hard one, and how the others fare in all of
// them.
#include "sandbox/stage/Towers.h"

#include "data/hero/DataHero_HeroBase.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/QuestType.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/DataStage_Tower_Rank.h"
#include "engine/base/Calendar.h"
#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/wire/OutPacket.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/social/FriendData.h"
#include "state/social/RankingData.h"
#include "state/stage/BattleReportData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/HeroReportData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"
#include "util/stage/Seasons.h"
#include "util/stage/TowerSeasons.h"

namespace {

// Handed to Need in NeedOpenTower as the reason of the refusal, in place of the general NOT_NOW.
constexpr int TOWER_IS_COUNTED = 20959, TOWER_IS_OVER = 20960;
// The areas lie in one unbroken run, which the loops below rely on. The last digit is the element:
// 50011 stands for 1, 50015 for 5.
constexpr int FIRST_ELEMENT_TOWER = 50011, LAST_ELEMENT_TOWER = 50015;

struct TowerBook : Record {
    int hardSeason = 0;                                    // that the hard floor belongs to
    int hardTurns = 0;                                     // on the last floor
    int paidFloor = 0;                                     // for which this season's reward has come already
    int untoldFloor = 0, untoldRank = 0, untoldRatio = 0;  // of a season that is over, until the next login
    Ptr<DeckDatas> winners = New<DeckDatas>();             // by stage
};
DESCRIBE(TowerBook, hardSeason, hardTurns, paidFloor, untoldFloor, untoldRank, untoldRatio, winners)

/// How far the player has come until the tower begins anew.
struct Climb : Record {
    // The normal tower puts away only its floor; turns and paid floor are filled for the hard one.
    int floor = 0, turns = 0, paidFloor = 0;
};
DESCRIBE(Climb, floor, turns, paidFloor)

/// How high another player has come in a tower: by the level, and by the luck of that round.
int FloorOfOther(const OtherPlayer& other, int round, int top = 100) {
    constexpr int LEVEL_FOR_THE_TOP = 64;
    // The seed is made of the round and the player's number, so the same question gets the same
    // answer throughout a round without anything being stored.
    Chance dice(int64_t{round} * 1009 + other.CSN);
    // At level 32 with a top of 100 the base is 50, and a roll of 80 makes it floor 40. A high
    // level with a good roll is cut to the top, and a result of 0 is raised to 1. `top` must be at
    // least 1, as std::clamp needs its bounds in order.
    return std::clamp(other.level * top / LEVEL_FOR_THE_TOP * dice.Between(25, 110) / 100, 1, top);
}

int ElementOfTower(int area) {
    return area % 10;
}

int ElementOf(int heroID) {
    return NeedRow<DataHero_HeroBase>(heroID).elenemt;
}

DateTime DateOfRegion() {
    // Shifts the clock by the region's hours, so that the month changes at midnight there.
    return DateTime::FromSeconds(Now() + UtilFunction::GetResionOffSetTime() * AN_HOUR);
}

Ptr<RankingData> HardRankOf(const FriendData& who, int floor, int turns) {
    auto row = RankOf(who, floor);
    // The win count of the row carries the turns here; HardRanking sorts by it.
    row->nWinCount = turns;
    return row;
}

/// Of the account's season: by floors, then by turns. The player has no rank without a floor.
struct HardRanking {
    explicit HardRanking(const Account& player) {
        // The season is the one in the book, not the one on the clock. That way the ranks of a
        // season that has just ended can still be worked out until EndHardSeason moves the book
        // on.
        const TowerBook& book = player.Part<TowerBook>();
        int floor = player.Part<TowerStageData>().nTowerHardFloor;
        own = HardRankOf(*OwnFriendData(player), floor, book.hardTurns);
        // The list and `own` share one row, so the rank given in the last loop shows in both.
        // Without a floor `own` exists but is not ranked or counted.
        if (floor > 0) all.Datas.push_back(own);
        for (auto& other : OtherPlayers())
            all.Datas.push_back(
                HardRankOf(*other.AsFriend(), FloorOfOther(other, book.hardSeason), 20 + other.CSN % 47));
        // The score is negated to put high floors first; among equal floors fewer turns win. The
        // sort is stable and the player was added first, so a full tie goes to the player.
        std::ranges::stable_sort(all.Datas, {},
                                 [](auto& row) { return std::pair(-row->nScore, row->nWinCount); });
        // Ranks run from 1 without shared places, and `count` ends as the number of rows.
        for (auto& row : all.Datas) row->nRanking = ++count;
    }

    int OwnRatio() const {
        // In tenths of a percent: 12.3 percent becomes 123. It needs a ranked player, so the
        // callers first make sure that there is a floor above 0.
        return static_cast<int>(std::lround(TowerSeasons::TopPercent(own->nRanking, count) * 10));
    }

    RankingDatas all;
    Ptr<RankingData> own;
    int count = 0;
};

std::vector<Prize> SeasonPrizes(int ratio) {
    // The ratio is in tenths of a percent, as OwnRatio gives it. A reward place without an item is
    // dropped, so there may be fewer than two prizes.
    auto& tier = Need(DataStage_Tower_Rank::Instance()->GetRankRatio(ratio))->excelData;
    std::vector<Prize> prizes{{tier.season_reward1_index, tier.season_reward1_index_count},
                              {tier.season_reward2_index, tier.season_reward2_index_count}};
    std::erase_if(prizes, [](Prize prize) { return prize.itemID < 1; });
    return prizes;
}

bool IsHardSeasonOver(const Account& player) {
    // Tests for a different season, not a later one, so that a clock set back ends the season as
    // well.
    return player.Part<TowerBook>().hardSeason != TowerSeasons::HardSeasonNumber(Now());
}

/// Its rewards come by mail.
void EndHardSeason(Account& player) {
    if (!IsHardSeasonOver(player)) return;
    TowerBook& book = player.Part<TowerBook>();
    TowerStageData& tower = Tower(player);
    // A season can come back when the clock is set back. Returning with floor 21 already paid
    // sends no second mail; climbing on to 22 does.
    if (tower.nTowerHardFloor > book.paidFloor) {
        // Must be built before the book's season and floor change below, since it reads both.
        HardRanking ranking(player);
        // Kept for AT_LOGIN, which tells the client of the season even if it was closed in the
        // middle of a session.
        book.untoldFloor = tower.nTowerHardFloor;
        book.untoldRank = ranking.own->nRanking;
        book.untoldRatio = ranking.OwnRatio();
        for (Prize prize : SeasonPrizes(book.untoldRatio))
            SendMail(player,
                     Words(player, "For your rank in the Tower of Dread.", "공포의 탑 순위 보상입니다."),
                     prize.itemID, prize.amount);
        // A best rank below 1 means that there is none yet; otherwise the smaller number is the
        // better one. The number of ranked players is kept beside it, because a rank says little
        // without it.
        if (tower.nTowerHardBestRanking < 1 || book.untoldRank < tower.nTowerHardBestRanking) {
            tower.nTowerHardBestRanking = book.untoldRank;
            tower.nTowerHardBestRankingCount = ranking.count;
        }
    }
    if (tower.nTowerHardFloor > tower.nTowerHardBestFloor) {
        // Year and month are still those of the month that is ending, because BringTowersUpToDate
        // calls this function before it moves them on.
        tower.nTowerHardBestFloor = tower.nTowerHardFloor;
        tower.nTowerHardBestYear = tower.nTowerCurrentYear;
        tower.nTowerHardBestMonth = tower.nTowerCurrentMonth;
    }
    Climb climb;
    // The floor is stored as paid as well, so a season that is taken back later does not pay for
    // it again.
    climb.floor = climb.paidFloor = tower.nTowerHardFloor;
    climb.turns = book.hardTurns;
    PutRoundAway(player, "hard tower", book.hardSeason, {&climb});
    // Has to be read before TakeRoundBack, which overwrites `climb` with the round of the new
    // season.
    tower.nPrevTowerHardFloor = climb.floor;
    book.hardSeason = TowerSeasons::HardSeasonNumber(Now());
    // A season that was not put away before starts from zero. The reset is needed because `climb`
    // still holds the old season's values.
    if (!TakeRoundBack(player, "hard tower", book.hardSeason, {&climb})) climb = {};
    tower.nTowerHardFloor = climb.floor;
    book.hardTurns = climb.turns;
    book.paidFloor = climb.paidFloor;
}

/// The client asks anew when the month is over, and before each visit of the hard tower: only then does the
/// record change under it.
void BringTowersUpToDate(Account& player) {
    EndHardSeason(player);
    TowerStageData& tower = Tower(player);
    int monthEnd = UtilFunction::GetMonthlyInitTime();
    // Nothing to do while the stored end lies ahead and belongs to this month. An end that lies a
    // day or more behind this month's end means that the clock was set back, so the month is
    // changed then too.
    if (tower.nNextResetTime > Now() && tower.nNextResetTime < monthEnd + A_DAY) return;
    if (tower.nTowerNormalFloor > tower.nTowerNormalBestFloor) {
        tower.nTowerNormalBestFloor = tower.nTowerNormalFloor;
        tower.nTowerNormalBestYear = tower.nTowerCurrentYear;
        tower.nTowerNormalBestMonth = tower.nTowerCurrentMonth;
    }
    DateTime today = DateOfRegion();
    Climb climb;
    climb.floor = tower.nTowerNormalFloor;
    // The end of a month serves as the key of its round. The old month is put away under the
    // stored end, and the new one is looked for under its own; if it is not found, the floor
    // starts at 0.
    PutRoundAway(player, "tower", tower.nNextResetTime, {&climb});
    bool isBack = TakeRoundBack(player, "tower", monthEnd, {&climb});
    tower.nTowerNormalFloor = isBack ? climb.floor : 0;
    tower.nTowerCurrentYear = today.year;
    // Counted from 0, January being 0, because the month is used directly as an index into the
    // reward lists of the floors.
    tower.nTowerCurrentMonth = today.month - 1;
    tower.nNextResetTime = monthEnd;
}

void WriteGuildProgress(Account& player, OutPacket& reply) {
    TowerStageDatas towers;
    MultiUserStageClearAreaProgressDatas elements;
    for (auto& [csn, member] : OwnGuild(player).dMemberDatas->Datas) {
        const OtherPlayer* other = FindOtherPlayer(csn);
        // Members who are not among the other players are left out of both maps.
        if (!other) continue;
        auto& tower = *(towers.Datas[csn] = New<TowerStageData>());
        // The month and its end are copied from the player's own record; only the floor is the
        // member's.
        tower.nTowerCurrentMonth = Tower(player).nTowerCurrentMonth;
        tower.nNextResetTime = Tower(player).nNextResetTime;
        tower.nTowerNormalFloor = NormalFloorOf(*other);
        auto& lines = *(elements.Datas[csn] = New<StageClearAreaProgressDatas>());
        for (int index = FIRST_ELEMENT_TOWER; index <= LAST_ELEMENT_TOWER; index++) {
            int floor = ElementFloorOf(*other, index);
            if (floor < 1) continue;
            auto& line = *(lines.Datas[index] = New<StageClearAreaProgressData>());
            line.nModeAreaIndex = index;
            // Floor 1 is the start stage itself, hence the minus 1: floor 5 is the start stage
            // plus 4. A member without a floor was skipped above and gets no line.
            line.nHighStageIndex = NeedRow<DataStage_AreaBase>(index).start_stage + floor - 1;
        }
    }
    reply << towers << elements;
}

/// In the normal tower or in one of an element.
bool HasPassed(const OtherPlayer& other, const StageOfArea& place) {
    const auto& stage = place.stage.excelData;
    // In an element tower the stage's number within its area is the floor. The normal tower needs
    // a look into this month's floor table; a stage that is not in it counts as not passed.
    if (place.mode == AreaModeType::ElementDungeon) return ElementFloorOf(other, stage.area) >= stage.stage;
    auto floor = DataStage_Tower_Floor::Instance()->GetResourceByStage(place.area, DateOfRegion().month - 1,
                                                                       stage.Index);
    return floor && NormalFloorOf(other) >= floor->excelData.floor;
}

int ElementFloorsOf(Account& player) {
    int sum = 0;
    // The last three digits of a stage index are the floor, so an index ending in 017 adds 17. A
    // tower without a clear adds nothing.
    for (int area = FIRST_ELEMENT_TOWER; area <= LAST_ELEMENT_TOWER; area++)
        if (auto line = player.Part<StageClearAreaProgressDatas>().GetData(area))
            sum += line->nHighStageIndex % 1000;
    return sum;
}

}  // namespace

int NormalFloorOf(const OtherPlayer& other) {
    // The month is the round, so the floor stays put during a month as long as the level does.
    return FloorOfOther(other, DateOfRegion().month - 1);
}

int ElementFloorOf(const OtherPlayer& other, int area) {
    constexpr int FLOORS_FOR_A_LEVEL = 4;  // at most: the upper half is for the strongest
    // One hero of the tower's element is enough. At level 10 the top is 40, the base 40 * 10 / 64
    // = 6, and the roll leaves a floor between 1 and 6.
    bool mayEnter = std::ranges::count(other.HeroIDs(), ElementOfTower(area), ElementOf) > 0;
    return mayEnter ? FloorOfOther(other, area, FLOORS_FOR_A_LEVEL * other.level) : 0;
}

Ptr<TowerStageClearDeckUserData> ClearDeckOf(const OtherPlayer& other, const StageOfArea& place) {
    // Stage and player make the seed, so each call shows the same turns and damage for the same
    // heroes. The rolls are taken in order; a new one in between changes all that follow. Only the
    // battle time moves along with the clock.
    Chance dice(int64_t{place.stage.excelData.Index} * 1009 + other.CSN);
    int element = place.mode == AreaModeType::ElementDungeon ? ElementOfTower(place.stage.excelData.area) : 0;
    auto deck = New<TowerStageClearDeckUserData>();
    deck->nCSN = other.CSN;
    deck->nStageIndex = place.stage.excelData.Index;
    deck->nBattleTime = Now() - dice.Below(A_DAY);
    // At least a quarter of the turns seem to have been used: of 40, between 1 and 30 remain.
    deck->nRemainTurn = dice.Between(1, place.stage.excelData.turn * 3 / 4);
    size_t slot = 0;
    Ptr<HeroDatas> heroes = other.Heroes();
    for (auto& [serial, hero] : heroes->Datas) {
        // For an element tower only heroes of that element join, and a full team takes no more.
        // With fewer fitting heroes the last places stay empty.
        if (slot == deck->aHeroData.size() || (element > 0 && ElementOf(hero->HeroID) != element)) continue;
        deck->aHeroData[slot++] = hero;
        auto deeds = New<HeroReportData>();
        // The report's key is derived from the hero's serial number, so the entry can be matched
        // with the hero in the team.
        deeds->m_nHRSN = BattleReportData::GetHeroReportSN(true, hero->HSN);
        deeds->AddBattleReport(_tagBattleReportType::Attack_Normal, hero->Level * dice.Between(40, 300));
        deeds->AddBattleReport(_tagBattleReportType::Attack_Critical, hero->Level * dice.Below(150));
        deck->battleReportData->m_heroReportDatas.Set(deeds->m_nHRSN, deeds);
    }
    return deck;
}

void NeedOpenTower(Account& player, const StageOfArea& place, const DeckData& deck) {
    const auto& area = place.area.excelData;
    const TowerStageData& tower = Tower(player);
    if (area.area_index >= FIRST_ELEMENT_TOWER && area.area_index <= LAST_ELEMENT_TOWER) {
        // A stage number below 1 in the tuning turns this condition off.
        int gate = Tuning("c_tower_elemental_open_stage");
        Need(TowerSeasons::NextOpening(area.prev_stage, Now()) <= Now() &&
                 (gate < 1 || IsCleared(player, gate)),
             Refusal::NOT_NOW);
        // Only the player's own heroes are tested; borrowed and empty slots are passed over.
        for (auto& slot : deck.aSlotHero)
            if (auto hero = slot.nFriendCSN < 1 ? DataAt(Heroes(player), slot.nSlotHSN) : nullptr)
                Need(ElementOf(hero->HeroID) == ElementOfTower(area.area_index));
    }
    if (place.mode != AreaModeType::TowerDungeon) return;
    // The settlement is tested before the end of the month, so that a player who comes during it
    // is told of the counting and not that the month is over.
    Need(!UtilFunction::checkTowerStageCalculate(tower.nNextResetTime), TOWER_IS_COUNTED);
    Need(Now() < tower.nNextResetTime, TOWER_IS_OVER);
    // Difficulty 0 is the normal tower, which is open to all from here on. What follows concerns
    // the hard one.
    if (area.difficulty == 0) return;
    // The record still belongs to an earlier season until BringTowersUpToDate has run. A win now
    // would be booked to the wrong one.
    Need(!IsHardSeasonOver(player), TOWER_IS_OVER);
    Need(TowerSeasons::HardSeasonAt(Now(), Tuning("c_towerhard_begin_time")).IsOpenAt(Now()),
         Refusal::NOT_NOW);
    // Both values are needed: the best floor is only brought up to date when a month ends, and the
    // current one falls back to 0 then. With a best of 20 and 30 reached this month, 30 counts.
    Need(std::max(tower.nTowerNormalBestFloor, tower.nTowerNormalFloor) >= Tuning("c_towerhard_open_floor"),
         Refusal::NOT_NOW);
}

void NoteTowerWin(Account& player, const StageOfArea& place, const BattleResultData& result,
                  const DeckData& deck) {
    TowerBook& book = player.Part<TowerBook>();
    // A copy, because its key is set to the stage. A later win on the same stage replaces the
    // team.
    auto team = New<DeckData>(deck);
    team->nKey = result.nStageIndex;
    book.winners->Datas.Set(team->nKey, team);
    // The result holds the turns left, so 12 left of 40 are stored as 28 used. Each win in the
    // hard tower overwrites the number, as only the last floor counts for the rank.
    if (place.area.excelData.difficulty != 0) book.hardTurns = place.stage.excelData.turn - result.nTurn;
}

ON(CLOCK_SET_BACK, Towers) {
    BringTowersUpToDate(player);
}

ANSWER(CI_TowerMode_Info, RESULT) {
    // Sent back in the answer, where it also tells the client whether the winning teams follow.
    int wantsDecks = request.Decode4() > 0;
    // Has to come before the record is written, or the client would get the floors of a month that
    // is over.
    BringTowersUpToDate(player);
    reply << Tower(player);
    WriteGuildProgress(player, reply);
    reply << OwnGuild(player) << wantsDecks;
    if (wantsDecks) reply << player.Part<TowerBook>().winners;
}

ANSWER(CI_TowerMode_Hard_Info, RESULT) {
    BringTowersUpToDate(player);
    reply << Tower(player);
}

// Both are told whether the season is settled; its ranks stand here until the next one begins.
ANSWER(CI_TowerMode_Hard_Ranking, RESULT) {
    // The number is read and dropped; the ranking is that of the season in the player's own book.
    request.Decode4();
    HardRanking ranking(player);
    reply << ranking.all << ranking.own << ranking.count;
}

ANSWER(CI_TowerMode_Hard_MyRanking, RESULT) {
    request.Decode4();
    HardRanking ranking(player);
    reply << ranking.own << ranking.count;
}

ANSWER(CI_TowerMode_Normal_Clear_Deck, PLAIN) {
    constexpr size_t TEAMS = 8;
    int month = request.Decode4(), stage = request.Decode4();
    StageOfArea place(stage);
    // The same stage and month give the same rolls, so the teams do not change each time the list
    // is opened.
    Chance dice(int64_t{stage} * 100 + month);
    TowerStageClearDeckUserDatas decks;
    for (auto& other : OtherPlayers()) {
        // The order matters: dice are rolled only for players who have passed the floor, while
        // there is still room. About 6 in 10 of them are shown, up to eight teams.
        if (decks.Datas.size() == TEAMS || !HasPassed(other, place) || !dice.Percent(60)) continue;
        decks.Datas.push_back(ClearDeckOf(other, place));
        decks.Datas.back()->nMonth = month;
    }
    reply << decks << stage;
}

CLAIM_RULE(Towers) {
    // The hard quests look at the best floor kept for rewards, the element quests at the sum over
    // all five towers. Other quests get an empty answer.
    if (quest.Type() == _tagQUESTTYPE::TOWER_HARD_QUEST)
        return Tower(player).nTowerHardRewardBestFloor >= quest.excelData.require;
    if (quest.Type() == _tagQUESTTYPE::TOWER_ELEMENT_QUEST)
        return ElementFloorsOf(player) >= quest.excelData.require;
    return {};
}

ON(NEW_CHARACTER, Towers) {
    // Sets the month, its end and the hard season right away, because NeedOpenTower refuses a
    // record whose month is over.
    BringTowersUpToDate(player);
}

/// Some of the rewards that it has earned are left to be claimed.
ON(ADVANCED_SAMPLE, Towers) {
    // The floors add up to 66, while element quests are finished only up to 40, so those that ask
    // for 41 to 66 can still be claimed. In the hard tower those for floors 16 to 21 are left.
    constexpr int ELEMENT_FLOORS[] = {23, 17, 12, 6, 8}, HARD_FLOORS_CLAIMED = 15,
                  ELEMENT_FLOORS_CLAIMED = 40;
    TowerStageData& tower = Tower(player);
    tower.nTowerNormalFloor = 37;
    tower.nTowerNormalBestFloor = 64;
    tower.nTowerHardFloor = tower.nTowerHardRewardBestFloor = tower.nTowerHardBestFloor = 21;
    player.Part<TowerBook>().hardTurns = 34;
    // `area` moves on inside the inner loop's header, once for each entry, so the five numbers
    // belong to the five towers in order.
    for (int area = FIRST_ELEMENT_TOWER; int floors : ELEMENT_FLOORS)
        for (int floor = 0, first = NeedRow<DataStage_AreaBase>(area++).start_stage; floor < floors; floor++)
            ClearStage(player, first + floor);
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if ((quest.Type() == _tagQUESTTYPE::TOWER_HARD_QUEST &&
             quest.excelData.require <= HARD_FLOORS_CLAIMED) ||
            (quest.Type() == _tagQUESTTYPE::TOWER_ELEMENT_QUEST &&
             quest.excelData.require <= ELEMENT_FLOORS_CLAIMED))
            QuestClaims::Finish(player, quest);
}

/// A season that has ended since the last request is told of now, and closed right afterwards.
AT_LOGIN(TowerSeason) {
    const TowerBook& book = player.Part<TowerBook>();
    // Starts with a season that was closed during an earlier session. If the current one is over
    // but not yet closed, the block below replaces these values with fresh ones.
    int floor = book.untoldFloor, rank = book.untoldRank, ratio = book.untoldRatio;
    if (IsHardSeasonOver(player) && player.Part<TowerStageData>().nTowerHardFloor > 0) {
        // Only reads: the season is closed in AFTER_LOGIN. Closing it first would empty the floor
        // that the ranking needs.
        HardRanking ranking(player);
        floor = ranking.own->nScore;
        rank = ranking.own->nRanking;
        ratio = ranking.OwnRatio();
    }
    if (floor < 1) return;
    login.nPrevTowerHardFloor = floor;
    login.nPrevTowerHardRanking = rank;
    login.nPrewTowerHardRankingRatio = ratio;
    // These entries are for show, numbered from 1; EndHardSeason sends the real rewards by mail.
    for (int serial = 0; Prize prize : SeasonPrizes(ratio)) {
        auto& shown = *(login.m_mTowerStageRewardInventoryDatas->Datas[++serial] = New<InventoryData>());
        shown.ISN = serial;
        shown.ItemID = prize.itemID;
        shown.Amount = prize.amount;
    }
}

ON(AFTER_LOGIN, TowerSeason) {
    // EndHardSeason fills the untold values again, although the login has just shown them. They
    // are therefore cleared after it, not before. The floor alone is enough, since AT_LOGIN stops
    // at a floor below 1.
    if (Tower(player).nTowerHardFloor > 0) EndHardSeason(player);
    player.Part<TowerBook>().untoldFloor = 0;
}
