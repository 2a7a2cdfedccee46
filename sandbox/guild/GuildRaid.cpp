/*
 * Runs the raid that a guild fights together over a season. CatchUpWithGuildRaid comes first: it
 * swaps the GuildRaid record when season or guild has changed, then opens a new day, on which the
 * other members strike. A start pays with tickets and heroes, and the result turns the reported
 * damage into prizes. Fights of members and player alike end in WoundRaidBoss, which keeps health,
 * log and scores in step and brings stronger bosses once all have fallen.
 */
#include "sandbox/guild/GuildRaid.h"

#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/item/ItemID.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/time/ServerTime.h"
#include "framework/time/UnScaledTime.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Battles.h"
#include "sandbox/stage/RaidTeams.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "state/social/FriendData.h"
#include "state/social/RankingData.h"
#include "state/stage/LastBattleData.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/hero/HeroStat.h"
#include "util/stage/StageQueries.h"

// The guild's raid: its bosses keep their wounds, and when all have fallen stronger ones come.

DESCRIBE(GuildRaid, guildSN, season, dayEnd, stages, entries, usedHeroes, log, fights, scoreOf, fightsOf)
DESCRIBE(GuildRaidHistory, guildOf, scoreOf)

namespace {

using RaidBosses = DataGuildbossraid_Guildbossraid_Boss;
constexpr int WEEKS_OF_RAID = 2;
constexpr int RAID_SEASON_IS_OVER = 22221, RAID_BOSS_HAS_FALLEN = 26030, NO_RAID_TICKET = 26033;

// Health follows from the current boss row, so it changes as soon as RenewFallenBosses moves the
// stage to a higher level. Callers take it before they strike.
int FullHealthOf(const GuildRaidData& stage) {
    const auto& boss = NeedRow<RaidBosses>(stage.nInfoBossIndex);
    return UtilFunction::BasicHealthOf(
        *Need(UtilFunction::GetGuildRaidBossHeroUnitData(stage.nStageIndex, boss.heroid, boss.level)));
}

void BeginRaidSeason(Account& player, const GMEventData& event) {
    GuildRaid& raid = player.Part<GuildRaid>();
    raid.guildSN = OwnGuild(player).GuildSN;
    raid.season = GuildRaidSeason(player);
    raid.log->Datas.Clear();
    raid.scoreOf.Clear();
    raid.fightsOf.Clear();
    raid.stages->Datas.Clear();
    // nAttackCount and usedHeroes are left alone: they belong to the day, so a change of guild or
    // season gives no fresh tickets or heroes.
    for (auto& [index, entry] : raid.entries->Datas) entry->nScore = entry->nEnterCount = 0;

    for (auto& area : DataStage_AreaBase::Instance()->GetResEnumerator())
        for (int place = 0;
             area.eAreaModeType == AreaModeType::Guild_Raid && place < area.excelData.start_stage_vol;
             ++place) {
            auto stage = New<GuildRaidData>();
            stage->nGuildSN = raid.guildSN;
            stage->nStageIndex = area.excelData.start_stage + place;
            // The last digit of the stage number chooses the boss: a stage ending in 3 looks up
            // key 4, one ending in 0 key 1.
            stage->nInfoBossIndex =
                Need(RaidBosses::Instance()->GetResourceFirstData(stage->nStageIndex % 10 + 1))
                    ->excelData.index;
            stage->nSeason = raid.season;
            stage->nStartTime = event.nStartDate;
            stage->nEndTime = event.nEndDate;
            raid.stages->SetData(stage);
        }
}

// Must run before BeginRaidSeason, which drops the stages that the score is summed from. Season 0
// means that no raid has begun yet. There is one entry for a season, so after a change of guild
// within it the later guild's score replaces the earlier.
void KeepScoreOfSeason(Account& player) {
    const GuildRaid& raid = player.Part<GuildRaid>();
    if (raid.season == 0) return;
    auto& history = player.Part<GuildRaidHistory>();
    history.guildOf[raid.season] = raid.guildSN;
    history.scoreOf[raid.season] = ScoreOfRaid(raid);
}

/// Behind the last level of a boss comes the last again.
void RenewFallenBosses(GuildRaid& raid) {
    if (!std::ranges::all_of(raid.stages->Datas, [](auto& stage) { return stage.second->nIsClear > 0; }))
        return;
    for (auto& [index, stage] : raid.stages->Datas) {
        // The next row is a higher level only while its type is the same; otherwise it belongs to
        // another boss, and the index stays. Scores are not reset, so they add up over all the
        // levels.
        auto next = FindRowOf<RaidBosses>(stage->nInfoBossIndex + 1);
        if (next && next->excelData.type == NeedRow<RaidBosses>(stage->nInfoBossIndex).type)
            ++stage->nInfoBossIndex;
        stage->nDamage = stage->nIsClear = 0;
        ++stage->nRefreshCnt;
    }
}

/// Takes the health from the boss, and the fight into the log and the rankings. True for the last blow.
bool WoundRaidBoss(GuildRaid& raid, GuildRaidData& stage, int damage, const GuildRaidResultData& told) {
    constexpr int FIGHTS_IN_LOG = 40;
    int health = FullHealthOf(stage);
    // The wound stops at full health: with 1000 health and 900 damage, a blow of 250 adds 100. The
    // score still counts in full.
    stage.nDamage += std::min(damage, health - stage.nDamage);
    stage.nScore += told.nDungeonScore;
    // Kept in a local, because the renewal below may set nIsClear back to 0 before the caller
    // hears of the last blow.
    bool hasFallen = stage.nDamage >= health;
    stage.nIsClear = hasFallen;

    Ptr<GuildRaidResultData> fight = new GuildRaidResultData(told);
    fight->nRSN = ++raid.fights;
    fight->nSeason = raid.season;
    fight->nGuildSN = raid.guildSN;
    fight->nStageIndex = stage.nStageIndex;
    fight->nInfoBossIndex = stage.nInfoBossIndex;
    // Fight numbers run on without a gap, so one removal is enough: fight 41 drives out fight 1,
    // and 2 to 41 remain.
    raid.log->Datas.Remove(raid.fights - FIGHTS_IN_LOG);
    raid.log->SetData(fight);
    // Both maps get their entry together. The ranking of the members relies on finding a count of
    // fights for each score.
    raid.scoreOf[fight->nCSN] += fight->nDungeonScore;
    ++raid.fightsOf[fight->nCSN];
    // Renewal comes last, so that the log names the boss level that was really fought.
    RenewFallenBosses(raid);
    return hasFallen;
}

void LetMemberRaid(GuildRaid& raid, const OtherPlayer& member, int time, Chance& dice) {
    constexpr int TEAM = 5, DAMAGE_OF_A_LEVEL = 500;  // at most, by each hero
    // This list is not empty as long as the raid has stages, since WoundRaidBoss renews the bosses
    // when the last one falls.
    std::vector<Ptr<GuildRaidData>> standing;
    for (auto& [index, stage] : raid.stages->Datas)
        if (!stage->nIsClear) standing.push_back(stage);
    GuildRaidData& stage = *dice.OneOf(standing);

    GuildRaidResultData fight;
    fight.nBattleTime = time;
    fight.nCSN = member.CSN;
    fight.UserName = member.name;
    int damage = 0;
    std::vector<int> heroIDs = member.HeroIDs();
    // The member must have at least TEAM heroes, as first() does not check the length.
    for (int heroID : std::span(heroIDs).first(TEAM)) {
        // A member of level 60 deals 7,500 to 30,000 with each hero. At a score_ratio of 150, a
        // blow of 10,000 scores 15,000.
        int dealt = member.level * dice.Between(DAMAGE_OF_A_LEVEL / 4, DAMAGE_OF_A_LEVEL);
        damage += dealt;
        fight.nDungeonScore += fight.heroScores[heroID] =
            dealt * NeedRow<RaidBosses>(stage.nInfoBossIndex).score_ratio / 100;
    }
    WoundRaidBoss(raid, stage, damage, fight);
}

/// Most of the others have struck since midnight, one after the other.
void LetMembersRaid(Account& player) {
    constexpr int PERCENT_WHO_RAID = 75;
    GuildRaid& raid = player.Part<GuildRaid>();
    // The caller must have moved dayEnd on already, so that one day back from it is the start of
    // today.
    int time = raid.dayEnd - A_DAY;
    Chance dice(time + raid.guildSN);
    for (auto& [csn, member] : OwnGuild(player).dMemberDatas->Datas) {
        const OtherPlayer* other = FindOtherPlayer(csn);
        if (!other || member->Status != _tagFRIENDSTATUS::ACCEPTED || !dice.Percent(PERCENT_WHO_RAID))
            continue;
        // Each fight falls within the first half of the time still left, so the times never run
        // backwards or pass the present: 8 hours after midnight, the first comes within 4 hours.
        time += dice.Below((Now() - time) / 2);
        LetMemberRaid(raid, *other, time, dice);
    }
}

GuildRaidEnterUserData& OwnRaidEntry(Account& player, int stage) {
    GuildRaid& raid = player.Part<GuildRaid>();
    Ptr<GuildRaidEnterUserData>& entry = raid.entries->Datas[stage];
    if (!entry) entry = New<GuildRaidEnterUserData>();
    // Stamped on each call, because an entry outlives a change of guild or season.
    entry->nCSN = Character(player).CSN;
    entry->nGuildSN = raid.guildSN;
    entry->nStageIndex = stage;
    entry->nSeason = raid.season;
    return *entry;
}

void PayForGuildRaid(Account& player, int stage, const DeckData& deck) {
    GuildRaid& raid = player.Part<GuildRaid>();
    // The count is checked before this attack is added: with 3 free tickets, the fourth attack of
    // the day is the first to cost an item.
    if (raid.entries->GetAttackCount() >= GuildRaidTicketsOfDay())
        Pay(player, _tagITEMID::GUILDRAIDBOSS_TICEKT, 1, NO_RAID_TICKET);
    UseHeroesOnce(*raid.usedHeroes, HeroesOfDeck(player, deck));
    GuildRaidEnterUserData& entry = OwnRaidEntry(player, stage);
    ++entry.nAttackCount;
    ++entry.nEnterCount;
}

void AnswerGuildRaidResult(Account& player, InPacket& request, OutPacket& reply) {
    BattleReport report(request);
    auto fight = Read<GuildRaidResultData>(request);
    int damage = report.result->nMonsterTotalDamaged, index = report.result->nStageIndex;
    // The score is sent twice and must agree. Negative values are refused, as they would heal the
    // boss or lower the score.
    Need(request.Decode4() == fight->nDungeonScore && fight->nDungeonScore >= 0 && damage >= 0);
    HeroDatas team = EndRaidBattle(player, report);

    GuildRaid& raid = player.Part<GuildRaid>();
    GuildRaidData& stage = *Need(raid.stages->GetData(index));
    // The row of the boss the fight was against, which may have been replaced since. It also sets
    // the prizes, so the last blow pays for the fallen boss and not for its successor.
    const auto& boss = NeedRow<RaidBosses>(report.result->nParam1);
    fight->nBattleTime = Now();
    fight->nCSN = Character(player).CSN;
    fight->UserName = Character(player).Name;

    // A fight that outlasts the season, the player's time in the guild or its boss counts for nothing.
    int guildState =
        OwnGuild(player).GuildSN != raid.guildSN ? GuildRefusal::NO_MEMBER
        : Now() > stage.nEndTime || !RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING)
            ? RAID_SEASON_IS_OVER
            : 0;
    // The attack reward is paid even if the fight no longer counts for the raid.
    std::vector<Prize> prizes{{boss.attack_reward, boss.attack_reward_amount}};
    if (guildState == 0 && !stage.nIsClear && stage.nInfoBossIndex == boss.index) {
        int health = FullHealthOf(stage);
        // A win takes all the health that is left, whatever damage was reported, so the boss
        // cannot stay standing.
        if (report.IsWin()) damage = health - stage.nDamage;
        // The share must be worked out before WoundRaidBoss changes the damage. Of a reward of
        // 200, taking 250 from 1000 health earns 50; the product is formed in 64 bits so that it
        // cannot overflow.
        auto share = static_cast<int>(int64_t{boss.damage_reward_amount} *
                                      std::min(damage, health - stage.nDamage) / std::max(health, 1));
        if (damage > 0)
            prizes.push_back({boss.damage_reward, std::max(share, boss.damage_reward_min_amount)});
        if (WoundRaidBoss(raid, stage, damage, *fight))
            prizes.push_back({boss.strike_reward, boss.strike_reward_amount});
        OwnRaidEntry(player, index).nScore += fight->nDungeonScore;
    }
    Gains gains = Grant(player, prizes);
    reply << report.result << team << gains.list << gains.heroes << OwnRaidEntry(player, index) << raid.stages
          << fight << guildState;
}

}  // namespace

int ScoreOfRaid(const GuildRaid& raid) {
    int score = 0;
    for (auto& [index, stage] : raid.stages->Datas) score += stage->nScore;
    return score;
}

int GuildRaidSeason(const Account& player) {
    auto event = Need(RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID), RAID_SEASON_IS_OVER);
    // An event that starts four weeks after the origin gives 4 / 2 + 1, season 3. One before the
    // origin counts as season 1, so 0 stays free to mean that there is none.
    return std::max(event->nStartDate - Tuning("c_arena_origin_time"), 0) / (WEEKS_OF_RAID * A_WEEK) + 1;
}

void CatchUpWithGuildRaid(Account& player) {
    auto event = RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID);
    if (!event) return;
    GuildRaid& raid = player.Part<GuildRaid>();
    if (raid.season != GuildRaidSeason(player) || raid.guildSN != OwnGuild(player).GuildSN) {
        // The lambda reads guildSN at the time of the call: the old guild when the round is put
        // away, the new one after BeginRaidSeason.
        auto kind = [&] { return Format("raid of guild {0}", raid.guildSN); };
        KeepScoreOfSeason(player);
        PutRoundAway(player, kind(), raid.season, {&raid});
        BeginRaidSeason(player, *event);
        TakeRoundBack(player, kind(), raid.season, {&raid});
    }
    if (Now() < raid.dayEnd) return;

    // Set before the members strike, because LetMembersRaid counts back from it.
    raid.dayEnd = UtilFunction::GetDailyInitTime();
    raid.usedHeroes->Datas.Clear();
    for (auto& [index, entry] : raid.entries->Datas) entry->nAttackCount = 0;
    if (RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING)) LetMembersRaid(player);
}

ANSWER(CI_GuildRaid_Enter, RESULT) {
    NeedGuild(player);
    // Called only for its refusal; without an event CatchUpWithGuildRaid would just return.
    GuildRaidSeason(player);
    CatchUpWithGuildRaid(player);
    const GuildRaid& raid = player.Part<GuildRaid>();
    reply << raid.usedHeroes << raid.entries << raid.stages << OwnGuildRaidRank(player);
}

ANSWER(CI_GuildRaid_StartStage, RESULT) {
    constexpr int NO_PRACTICE = 0;
    int index = request.Decode4(), run = request.Decode4();
    Ptr<DeckData> deck = ReadFightingDeck(player, request);
    const GuildRaid& raid = player.Part<GuildRaid>();
    NeedGuild(player, raid.guildSN);
    Need(raid.season == GuildRaidSeason(player) &&
             RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING),
         RAID_SEASON_IS_OVER);
    if (Need(raid.stages->GetData(index))->nIsClear)
        Refuse(RAID_BOSS_HAS_FALLEN, *raid.stages);  // the client sees how they stand

    // A battle that is taken up again costs no second ticket and keeps the deck it began with,
    // whatever the request holds.
    if (!Resumes(player, index, run)) {
        PayForGuildRaid(player, index, *deck);
        BeginBattle(player, index, run, deck);
        SetDeck(player, deck);
    }
    reply << index << run << UnfinishedBattle(player).sLastDeckData << NO_PRACTICE;
}

/// Its refusal has the text behind the code.
ANSWER(CI_GuildRaid_ResultStage, RESULT) {
    try {
        AnswerGuildRaidResult(player, request, reply);
    } catch (const Refusal& refusal) {
        Refuse(refusal.code, {refusal.code});
    }
}

ANSWER(CI_GuildRaid_GetBattleLog, RESULT) {
    NeedGuild(player, request.Decode4());
    reply << player.Part<GuildRaid>().log;
}

/// The last hours of a season are for its rankings alone.
IN_CALENDAR(GuildRaid) {
    constexpr int HOURS_WITHOUT_FIGHTS = 2;
    calendar.Run(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID, WEEKS_OF_RAID);
    // Fights depend on the ranking event and visits on the other one, so in these hours the guild
    // can look but not strike.
    calendar.Run(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING, WEEKS_OF_RAID).nEndDate -=
        HOURS_WITHOUT_FIGHTS * AN_HOUR;
}

AT_LOGIN(GuildRaid) {
    const GuildRaid& raid = player.Part<GuildRaid>();
    login.dMyGuildRaidDatas = raid.stages;
    login.dMyGuildRaidEnterUserDatas = raid.entries;
    login.dMyGuildRaidDeckUseDatas = raid.usedHeroes;
}

ON(CLOCK_SET_BACK, GuildRaid) {
    // A dayEnd left over from the later clock would hold back the next day's tickets and heroes
    // until that time came round again.
    NoLater(player.Part<GuildRaid>().dayEnd, UtilFunction::GetDailyInitTime());
}

/// The player has felled the first boss.
ON(ADVANCED_SAMPLE, GuildRaid) {
    constexpr int TEAM = 5, SHARES = 1 + 2 + 3 + 4 + 5;
    CatchUpWithGuildRaid(player);
    GuildRaid& raid = player.Part<GuildRaid>();
    GuildRaidData& stage = *raid.stages->Datas.begin()->second;
    if (stage.nIsClear) return;
    int damage = FullHealthOf(stage) - stage.nDamage;
    GuildRaidResultData fight;
    fight.nBattleTime = Now();
    fight.nCSN = Character(player).CSN;
    fight.UserName = Character(player).Name;
    // The heroes take 1 to 5 fifteenths: 15,000 damage scores 1,000, 2,000 and so on up to 5,000.
    // What the division drops is missing from the score only, so the boss still falls.
    for (int share = 0; int heroID : FirstHeroKinds(player, TEAM))
        fight.nDungeonScore += fight.heroScores[heroID] = damage / SHARES * ++share;
    WoundRaidBoss(raid, stage, damage, fight);
}
