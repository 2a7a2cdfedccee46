/*
 * Tracks how far the player has come in the guild's weekday dungeons and pays for the tries.
 * Progress lives in one DungeonWeek record for one week and guild, which RenewDungeonWeek brings
 * up to date before a new try is allowed. A start only checks and marks the stage; the result uses
 * up that mark, raises the records and grants prizes. The guild's member list holds copies, which
 * ReportDaysToGuild refreshes.
 */
#include "sandbox/guild/GuildDungeon.h"

#include "data/item/ItemID.h"
#include "data/quest/QuestType.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/Record.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/stage/RaidTeams.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/guild/GuildDungeonData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/BestPlayTimeData.h"
#include "util/guild/GuildDungeons.h"
#include "util/stage/RaidDeeds.h"
#include "util/stage/Seasons.h"

// The guild's dungeon of the weekday. The client's word on how far it has come is taken.

namespace {

struct DungeonWeek : Record {
    int week = 0, guildSN = 0;  // for which the days count
    int stageUnderWay = 0;      // a try counts when it is reported: one that is broken off has cost nothing
    Ptr<GuildDungeonDatas> days = New<GuildDungeonDatas>();
    Ptr<BestPlayTimeHeroDeckDatas> bestTeams = New<BestPlayTimeHeroDeckDatas>();
};
DESCRIBE(DungeonWeek, week, guildSN, stageUnderWay, days, bestTeams)

GuildDungeonData& DungeonDay(Account& player, int weekday) {
    Ptr<GuildDungeonData>& day = player.Part<DungeonWeek>().days->Datas[weekday];
    if (!day) day = New<GuildDungeonData>();
    day->nCSN = Character(player).CSN;
    day->nWeekDay = weekday;
    return *day;
}

std::array<int, DeckData::SLOTS>& BestDungeonTeam(Account& player, int stage) {
    auto& team = player.Part<DungeonWeek>().bestTeams->Datas[stage];
    if (!team) team = New<BestPlayTimeHeroDeckData>();
    team->nStageIndex = stage;
    return team->aSlotHeroID;
}

void ReportDaysToGuild(Account& player) {
    // The guild gets a deep copy, so later changes to the days stay unseen there until this runs
    // again.
    if (auto own = OwnGuild(player).GetGuildMemberData(Character(player).CSN))
        own->mGuildDungeonDatas = CopyDeep(player.Part<DungeonWeek>().days);
}

void RenewDungeonWeek(Account& player) {
    DungeonWeek& own = player.Part<DungeonWeek>();
    int week = GuildDungeons::WeekAt(Now()), guildSN = OwnGuild(player).GuildSN;
    auto kind = [](int guild) { return Format("dungeons of guild {0}", guild); };
    // The finished week is put away under the guild it was played for, before the loop below
    // empties the days.
    if (own.week != week) PutRoundAway(player, kind(own.guildSN), own.week, {&*own.days});
    for (auto& [weekday, day] : own.days->Datas) {
        // Two tries and a best of 12 become no tries, a best of 0 and a previous best of 12. A day
        // without tries keeps its older previous best.
        if (own.week != week && day->nEnterCount > 0) {
            day->nPrevShowMyBestRound = std::exchange(day->nShowMyBestRound, 0);
            day->nEnterCount = 0;
        }
        // A change of guild alone clears just the rounds counted for the guild. The player's own
        // best stays, so the same rounds can score for the new guild without paying the player's
        // round prizes again.
        if (own.week != week || own.guildSN != guildSN) day->nShowGuildBestRound = 0;
    }
    // TakeRoundBack may write over own.days, so the records are copied first. The higher
    // all-season best then wins: 25 now and 18 in the stored week leave 25.
    Ptr<GuildDungeonDatas> left = CopyDeep(own.days);
    if (own.week != week && TakeRoundBack(player, kind(guildSN), week, {&*own.days}))
        for (auto& [weekday, day] : left->Datas) {
            int& best = DungeonDay(player, weekday).nAllSeasonBestRound;
            best = std::max(best, day->nAllSeasonBestRound);
        }
    // Week and guild are set last, because the steps above compare against the old ones.
    own.week = week;
    own.guildSN = guildSN;
}

/// What every try pays, and what the rounds add that were not cleared today before.
std::vector<Prize> PrizesOfTry(Account& player, const DataStage_StageBase::Row& stage, int before,
                               int cleared) {
    std::vector<Prize> prizes{{_tagITEMID::GUILDEXP, stage.exp_reward},
                              {_tagITEMID::GUILDPOINT, stage.silver_reward}};
    // Whole steps count: with a step of 5, 12 cleared rounds add the bonus twice. The guild points
    // must still be the last prize here, as back() picks them.
    if (int step = Tuning("c_guild_dungeon_additional_bonus_round"); step > 0)
        prizes.back().amount += cleared / step * Tuning("c_guild_dungeon_additional_bonus_guildpoint");

    int column = Seasons::GuildRaidReward(Character(player).CSN, Now());
    // With 3 rounds before and 5 cleared, rounds 4 and 5 pay; a try no better than before adds
    // none. Amounts of the same item are summed into one prize.
    for (int round = before + 1; round <= cleared; ++round) {
        auto reward = GuildDungeons::RewardOfRound(stage.Index, round, column);
        if (!reward) continue;
        auto& row = reward->excelData;
        auto same = std::ranges::find(prizes, row.itemid, &Prize::itemID);
        (same != prizes.end() ? *same : prizes.emplace_back(row.itemid, 0)).amount +=
            Dice(player).Between(row.amount_min, row.amount_max);
    }
    std::erase_if(prizes, [](Prize prize) { return prize.amount < 1; });
    return prizes;
}

}  // namespace

void CatchUpWithGuildDungeon(Account& player) {
    RenewDungeonWeek(player);
    ReportDaysToGuild(player);
    for (auto& [csn, member] : OwnGuild(player).dMemberDatas->Datas)
        if (const OtherPlayer* other = FindOtherPlayer(csn))
            member->mGuildDungeonDatas = other->DungeonDays();
}

const BestPlayTimeHeroDeckDatas& BestDungeonTeams(const Account& player) {
    return *player.Part<DungeonWeek>().bestTeams;
}

ANSWER(CI_GuildStartDungeon, FLAG) {
    int index = request.Decode4(), run = request.Decode4();
    Ptr<DeckData> deck = ReadFightingDeck(player, request);
    StageOfArea place(index);
    NeedGuild(player);
    Need(place.mode == AreaModeType::GuildDungeon);
    Need(place.area.excelData.area_index == Seasons::GuildDungeonArea(Now()), Refusal::NOT_NOW);

    // The renewal comes before the limit is checked, or the tries of an earlier week would count
    // against this one.
    RenewDungeonWeek(player);
    GuildDungeonData& day = DungeonDay(player, Seasons::Weekday(Now()));
    Need(day.nEnterCount < Tuning("c_guild_dungeon_try_count"), Refusal::LIMIT_REACHED);
    reply << index << run << deck << day << ListInventoryDatas();
    SetDeck(player, deck);
    player.Part<DungeonWeek>().stageUnderWay = index;
}

ANSWER(CI_GuildDungeonResult, FLAG) {
    constexpr int FLAGS_AND_WEEK = 4;  // left, continued, automatic; the client's turn of the rewards
    auto result = Read<BattleResultData>(request);
    for (int i = 0; i < FLAGS_AND_WEEK; ++i) request.Decode4();
    StageOfArea place(result->nStageIndex);
    const auto& stage = place.stage.excelData;
    NeedGuild(player);
    // The exchange clears the mark while it is compared, so one start allows one result; a
    // repeated report finds 0.
    Need(std::exchange(player.Part<DungeonWeek>().stageUnderWay, 0) == stage.Index, Refusal::NOT_NOW);
    Need(result->nRound >= 1 && result->nRound <= stage.roundgroup_vol);

    // The weekday comes from the stage's area and not from the clock, so a try that runs past
    // midnight counts for its own day.
    GuildDungeonData& day = DungeonDay(player, place.area.excelData.prev_stage);
    int cleared = GuildDungeons::RoundsCleared(*result), before = day.nShowMyBestRound;
    bool hasClosed = place.area.excelData.area_index != Seasons::GuildDungeonArea(Now());
    // The guild gains only rounds beyond those already counted for it: 8 before and 10 now add 2.
    // Once the dungeon has closed it gains nothing, while the player's records and prizes still
    // count.
    int gainOfGuild = hasClosed ? 0 : std::max(cleared - day.nShowGuildBestRound, 0);
    ++day.nEnterCount;
    day.nShowGuildBestRound += gainOfGuild;
    day.nShowMyBestRound = std::max(before, cleared);
    // On a tie the earlier team stays.
    if (cleared > day.nAllSeasonBestRound) {
        day.nAllSeasonBestRound = cleared;
        std::ranges::transform(result->aMyHeroData->aUnitDatas, BestDungeonTeam(player, stage.Index).begin(),
                               &EndGameHeroUnitData::nUnitIndex);
    }
    ReportDaysToGuild(player);

    Gains first, score;
    // The old best was read ahead of its update, so this is paid once a week, with the first try
    // that clears a round.
    if (before == 0 && cleared > 0) first = Grant(player, stage.first_reward_id, stage.first_reward_count);
    if (gainOfGuild > 0) score = Grant(player, _tagITEMID::GUILD_DUNGEON_SCORE, gainOfGuild);
    reply << result << day << HeroDatas() << first.list
          << Grant(player, PrizesOfTry(player, stage, before, cleared)).list << score.list
          << uint8_t{hasClosed};
    Count(player, DeedsOfGuildDungeon(stage.Index));
}

CLAIM_RULE(GuildDungeonRounds) {
    if (quest.Type() != _tagQUESTTYPE::GUILDDUNGEON_QUEST) return {};
    // The quest names an area, and taking off ROOT_AREA leaves the weekday. The all-season best
    // decides, so the weekly reset takes no reached quest away.
    auto day = player.Part<DungeonWeek>().days->GetData(quest.excelData.value0 - GuildDungeons::ROOT_AREA);
    return day && day->nAllSeasonBestRound >= quest.excelData.require;
}

ON(CATCH_UP, GuildDungeon) {
    // Only a new week is looked for here; a change of guild alone waits for the next visit or
    // start.
    const auto& own = std::as_const(player).Part<DungeonWeek>();
    if (own.week != GuildDungeons::WeekAt(Now())) RenewDungeonWeek(player);
}

AT_LOGIN(GuildDungeon) {
    login.mMyGuildDungeonDatas = player.Part<DungeonWeek>().days;
}

/// The earlier days of this week are played, and the lowest rewards of each dungeon taken.
ON(ADVANCED_SAMPLE, GuildDungeon) {
    constexpr int ROUND_OF_LAST_CLAIM = 20, TEAM = 5;
    RenewDungeonWeek(player);
    int today = Seasons::Weekday(Now());
    for (int weekday = GuildDungeons::MONDAY; weekday <= GuildDungeons::FRIDAY; ++weekday) {
        GuildDungeonData& day = DungeonDay(player, weekday);
        // These rounds lie above ROUND_OF_LAST_CLAIM, so the quests finished below are ones the
        // claim rule would grant.
        day.nAllSeasonBestRound = day.nPrevShowMyBestRound = 30 + weekday;
        int stage = NeedRow<DataStage_AreaBase>(GuildDungeons::ROOT_AREA + weekday).start_stage;
        std::ranges::copy(FirstHeroKinds(player, TEAM), BestDungeonTeam(player, stage).begin());
        // If today has no dungeon, all the days count as played; otherwise today and the days
        // after it stay open.
        if (weekday < today || !GuildDungeons::HasDungeon(today)) {
            day.nEnterCount = Tuning("c_guild_dungeon_try_count");
            day.nShowGuildBestRound = day.nShowMyBestRound = day.nAllSeasonBestRound;
        }
        for (auto& quest : GuildDungeons::RoundQuests(weekday))
            if (quest->excelData.require <= ROUND_OF_LAST_CLAIM) QuestClaims::Finish(player, *quest);
    }
    CatchUpWithGuildDungeon(player);
}
