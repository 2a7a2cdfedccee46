// The course of a war: an enemy is found, the others attack at even steps, and the scores decide.
#include "sandbox/guild/war/War.h"

#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/guild/GuildRankings.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "util/guild/GuildWarRules.h"

// Plays a guild war without a timer: each look works the phase out from stored times and the
// clock, then makes up for what has happened since. BeginSearch opens a search, the CATCH_UP
// handler turns it into a war once the wait is over, and CatchUpWithWar replays the others'
// attacks, decides the war and pays for it. The player's attacks and the others' both pass through
// BeginAttack and EndAttack, between which the target is held and wounded. The state lies in the
// GuildWar part and in the player's own Combatant part, so both are put away and taken back
// together.
DESCRIBE(GuildWar, search, own, enemy, others, battles, turnsOfOthers, dice, pastOwn, pastEnemies, rewarded,
         visited)

namespace {

using enum _tagGUILDPVPSTATUS;
using Outcome = _tagGAME_RESULT_TYPE;

// In seconds: an enemy is found 120 after the search began, and an attack holds its target for up
// to 900.
constexpr int SECONDS_TO_FIND_ENEMY = 2 * 60, SECONDS_OF_ATTACK = 15 * 60;

// The phase is not stored anywhere. It follows from the start and search times, so whoever changes
// those times changes the phase as well.
_tagGUILDPVPSTATUS StatusOfWar(const GuildWar& war) {
    return GuildWarPhaseAt(*war.own, *war.search, Now()).status;
}

// BeginWar sets the start time and clears the search's, so a search and a war do not overlap.
bool IsSearching(const GuildWar& war) {
    return war.own->tStartTime < 1 && war.search->tCreateTime > 0;
}

/// The nearest in rating, but for the last two.
Ptr<GuildData> ChooseEnemy(const Account& player) {
    // With a rating of 1000, a guild at 980 is chosen before one at 1030, as 20 is less than 30.
    // At least one guild must be left after the exclusions, because the minimum of an empty list
    // is undefined.
    const GuildData& own = OwnGuild(player);
    const GuildPVPMatchData& search = *player.Part<GuildWar>().search;
    auto guilds = AllGuilds(player);
    std::erase_if(guilds, [&](auto& guild) {
        return guild->GuildSN == own.GuildSN || guild->GuildSN == search.nLastMatchGuildSN ||
               guild->GuildSN == search.nLastMatchGuildSN2;
    });
    return std::ranges::min(guilds, {},
                            [&](auto& guild) { return std::abs(guild->GuildPVPScore - own.GuildPVPScore); });
}

// Besides building the side it appends the members to `others`, so BeginWar has to clear that list
// before it calls this for the two guilds.
Ptr<GuildPVPGuildData> Muster(Account& player, const GuildData& guild, const GuildData& against, int start) {
    auto side = New<GuildPVPGuildData>();
    // The start time is also the key of both sides. CombatantsOf matches combatants by it, and
    // `visited` and `rewarded` remember it.
    side->nSN = side->nGuildWarKey = side->nOtherGuildWarKey = side->tStartTime = start;
    side->nGuildSN = guild.GuildSN;
    side->sGuildName = guild.GuildName;
    side->nGuildEmblemType = guild.EmblemType;
    side->sGuildMasterName = guild.GuildMasterName;
    side->nGuildPVPScore = guild.GuildPVPScore;
    side->nGuildPVPRanking = PlaceInRanking(player, _tagRANKINGVIEW::GUILD_PVP_RANKING, guild.GuildSN);
    side->nOtherGuildSN = against.GuildSN;
    side->sOtherGuildName = against.GuildName;
    side->nOtherUserGuildEmblemType = against.EmblemType;
    // A member who has not been accepted, or whom FindOtherPlayer does not know, takes no part.
    // The player is enlisted apart from these, in MusterPlayer.
    for (auto& [csn, member] : guild.dMemberDatas->Datas)
        if (member->Status == _tagFRIENDSTATUS::ACCEPTED && FindOtherPlayer(csn))
            player.Part<GuildWar>().others.push_back(EnlistOther(*member, *side));
    return side;
}

/// Of a guild that is much stronger some stay at home: the strongest enemies, or the weakest of the own. The
/// player, who may not attack at all, does not count.
void MakeEven(GuildWar& war) {
    // For example, enemies of 300, 250 and 200 stand against 500. As 75000 is more than 60000, the
    // 300 stays at home, and 45000 then passes. Were the 750 the own side's, the 200 would stay at
    // home, and 55000 would pass.
    constexpr int PERCENT_AT_MOST = 120;
    std::vector<Ptr<Combatant>> allies, enemies;  // who stays at home first
    for (auto& other : war.others) (other->nGuildSN == war.own->nGuildSN ? allies : enemies).push_back(other);
    std::ranges::stable_sort(allies, std::less(), &Combatant::nTotalPower);
    std::ranges::stable_sort(enemies, std::greater(), &Combatant::nTotalPower);

    auto powerOf = [](auto& side) {
        int power = 0;
        for (auto& one : side) power += one->nTotalPower;
        return power;
    };
    // Settled once, before anybody is sent home, so that the loop takes from one side throughout.
    // With equal powers the loop does not run.
    bool isOwnStronger = powerOf(allies) > powerOf(enemies);
    auto &stronger = isOwnStronger ? allies : enemies, &weaker = isOwnStronger ? enemies : allies;
    // One combatant is left in any case, however strong, so that the side is not emptied.
    while (stronger.size() > 1 && 100 * powerOf(stronger) > PERCENT_AT_MOST * powerOf(weaker)) {
        std::erase(war.others, stronger.front());
        stronger.erase(stronger.begin());
    }
}

void CountEntrants(Account& player, GuildPVPGuildData& side) {
    side.nEnterUserCount = static_cast<int>(CombatantsOf(player, side).size());
}

/// Until the defences are fixed, the player's follows the saved one.
void MusterPlayer(Account& player) {
    GuildPVPGuildData& side = *player.Part<GuildWar>().own;
    EnlistPlayer(player, side);
    // Counted after enlisting, since CombatantsOf finds the player's record by the guild and the
    // war key that it carries at that moment.
    CountEntrants(player, side);
}

// The start may lie in the past. The turns that have already gone by are then made up for by the
// next LetOthersFight.
void BeginWar(Account& player, int start) {
    Ptr<GuildData> enemy = ChooseEnemy(player);
    GuildWar& war = player.Part<GuildWar>();
    war.others.clear();
    war.battles->Datas.clear();
    war.turnsOfOthers = 0;
    // The rolls of a war thus depend on which guild the enemy is.
    war.dice->state += enemy->GuildSN;
    war.own = Muster(player, OwnGuild(player), *enemy, start);
    war.enemy = Muster(player, *enemy, OwnGuild(player), start);
    // Without this IsSearching could hold again later, and the moment of the search would count in
    // the phase.
    war.search->tCreateTime = war.search->nCancelTime = 0;
    // The older of the two drops out: if the last enemies were 7 and then 4, and this one is 9,
    // they become 9 and 7.
    war.search->nLastMatchGuildSN2 = std::exchange(war.search->nLastMatchGuildSN, enemy->GuildSN);
    // Comes before both counts, so that those who stay at home are not counted as entrants.
    MakeEven(war);
    CountEntrants(player, *war.enemy);
    MusterPlayer(player);
}

// The war starts when the enemy was due, not when the player looks. A search begun at 1000 gives a
// start of 1120, even if the next look is at 5000.
void FindEnemyInTime(Account& player) {
    const GuildWar& war = std::as_const(player).Part<GuildWar>();
    int found = war.search->tCreateTime + SECONDS_TO_FIND_ENEMY;
    if (IsSearching(war) && Now() >= found) BeginWar(player, found);
}

// A visit counts while the fighting is on, not during the preparations or after the end.
// BeginNextWar reads the mark to tell whether the player missed the war.
void NoteVisit(Account& player) {
    const GuildWar& war = std::as_const(player).Part<GuildWar>();
    if (war.visited != war.own->nGuildWarKey && StatusOfWar(war) == WAR)
        player.Part<GuildWar>().visited = war.own->nGuildWarKey;
}

/// One of the others picks a target among those who stand, and prefers the wounded.
void LetOneAttack(Account& player, int time) {
    GuildWar& war = player.Part<GuildWar>();
    // A copy, so that those without attacks left are struck from this list and not from the war.
    auto attackers = war.others;
    std::erase_if(attackers, [](auto& other) { return other->nGuildPVPAttackCount < 1; });
    if (attackers.empty()) return;
    Combatant& attacker = *war.dice->OneOf(attackers);
    // The player's record is among the own side's, so the player's defence can be attacked like
    // the others'.
    auto targets = CombatantsOf(player, attacker.nGuildSN == war.own->nGuildSN ? *war.enemy : *war.own);
    std::erase_if(targets,
                  [](Combatant* one) { return one->nAllTotalHPGauge < 1 || one->nLastOtherAttakerCSN != 0; });
    // The turn passes without an attack when nobody can be attacked. LetOthersFight counts it all
    // the same, but the attacker's count is not lowered.
    if (targets.empty()) return;
    auto appeal = [](Combatant* one) { return one->nAllTotalHPGauge < 100 ? 3 : 1; };
    BeginAttack(player, attacker, *war.dice->OneOf(targets, appeal), time);
}

/// Unit after unit falls, from any one on.
void WoundInOthersAttack(Chance& dice, const Combatant& attacker, Combatant& target) {
    // A roll of 100 with powers of 50 against 30 gives 140 blows. Against a power of 130 it would
    // be -60, so the floor of 20 applies, and an attack on a standing target does some harm.
    int blows = std::max(dice.Between(60, 280) + 2 * (attacker.nTotalPower - target.nTotalPower), 20);
    auto units = HealthOf(target);
    // The order goes round from a random slot. With 140 blows, the first unit at 100 percent falls
    // and the next one is left with 60.
    std::ranges::rotate(units, units.begin() + dice.Below(static_cast<int>(units.size())));
    for (int* health : units) {
        // An empty slot takes no blows, so they go on to the next unit undiminished.
        if (!health) continue;
        int taken = std::min(*health, blows);
        *health -= taken;
        blows -= taken;
    }
}

/// One of the player's that was never reported is lost.
void EndAttacksUntil(Account& player, int time) {
    GuildWar& war = player.Part<GuildWar>();
    for (auto& side : {war.own, war.enemy})
        for (Combatant* target : CombatantsOf(player, *side)) {
            // Both are read before EndAttack, which clears them when it releases the target.
            int attacker = target->nLastOtherAttakerCSN, end = target->nLastOtherAttackerBattleTime;
            if (attacker == 0 || end > time) continue;
            // For an attack of the player's this finds nobody, so the target gets no wounds. For
            // the others the wounds are made up here, at the end of the attack.
            if (FindOtherPlayer(attacker))
                WoundInOthersAttack(*war.dice, *FindCombatant(player, attacker), *target);
            // A defeat is only the outcome to begin with: EndAttack makes it a victory if the
            // target's health has come to 0. The attack is recorded at its own end, not at the
            // time of the look.
            EndAttack(player, *target, Outcome::LOSE, end);
        }
}

// Can be called as often as wanted: `turnsOfOthers` keeps how far the war has been played, and the
// next call goes on from there.
void LetOthersFight(Account& player) {
    GuildWar& war = player.Part<GuildWar>();
    int begin = war.own->tStartTime + Tuning("c_guildwar_readytime") + Tuning("c_guildwar_calctime");
    // Asked for the moment at which the fighting begins, so what is left is the length of the
    // whole phase.
    int seconds = GuildWarPhaseAt(*war.own, *war.search, begin).secondsLeft;
    int turns = static_cast<int>(war.others.size()) * Tuning("c_guildwar_attackcount");
    for (; war.turnsOfOthers < turns; ++war.turnsOfOthers) {
        // With 72000 seconds and 9 turns the step is 7200: the first turn comes 7200 after the
        // beginning and the last at 64800, one step before the end.
        int time = begin + seconds / (turns + 1) * (war.turnsOfOthers + 1);
        if (time > Now()) break;
        // Attacks that are over by then must end first, so that their targets are free again and
        // their wounds count in the choice.
        EndAttacksUntil(player, time);
        LetOneAttack(player, time);
    }
    // Also ends what has run out since the last turn, the player's own unreported attack included.
    EndAttacksUntil(player, Now());
}

void Decide(Account& player) {
    constexpr int RATING_AT_STAKE = 25;
    constexpr size_t WARS_REMEMBERED = 3;
    GuildWar& war = player.Part<GuildWar>();
    // No attack may stay open once the scores are compared, so those that would end later are
    // ended as well.
    EndAttacksUntil(player, INT_MAX);
    // Both sides get their bonus before the next loop compares them, or the first lead would be
    // taken from unfinished totals. A side without combatants counts as beaten.
    for (auto [side, other] : {std::pair(war.own, war.enemy), std::pair(war.enemy, war.own)})
        if (std::ranges::all_of(CombatantsOf(player, *other),
                                [](Combatant* one) { return one->nAllTotalHPGauge < 1; }))
            side->nTotalGetScore += EndBonusOf(*side).score;
    for (auto [side, other] : {std::pair(war.own, war.enemy), std::pair(war.enemy, war.own)}) {
        int lead = side->nTotalGetScore - other->nTotalGetScore;
        side->eGuildPVPResult = lead > 0 ? Outcome::WIN : lead < 0 ? Outcome::LOSE : Outcome::DRAW;
        // Only the sign of the lead matters: 40 ahead brings 25. A side that loses with a rating
        // of 10 gives up 10, not 25, so the rating does not fall below 0.
        side->nGetGuildPVPScore = std::max(std::clamp(lead, -1, 1) * RATING_AT_STAKE, -side->nGuildPVPScore);
        // Marks the war as decided, and CatchUpWithWar leaves it alone from then on.
        side->eRewardStatus = _tagGUILDPVPREWARDSTATUS::END_REWARD;
        auto& past = side == war.own ? war.pastOwn : war.pastEnemies;
        // A deep copy, so that the remembered result does not change with the live side.
        past.insert(past.begin(), CopyDeep(side));
        if (past.size() > WARS_REMEMBERED) past.pop_back();
    }
}

/// The guild's rating, and how many wars it has won.
void RecordOutcome(Account& player) {
    // Needs the result and the rating change that Decide has written. CatchUpWithWar sees to it
    // that a war counts once.
    const GuildPVPGuildData& side = *player.Part<GuildWar>().own;
    GuildData& guild = OwnGuild(player);
    guild.GuildPVPScore += side.nGetGuildPVPScore;
    ++(side.eGuildPVPResult == Outcome::WIN    ? guild.GuildPVPWinCount
       : side.eGuildPVPResult == Outcome::LOSE ? guild.GuildPVPLoseCount
                                               : guild.GuildPVPDrawCount);
}

/// The player's share comes by mail: no reply about the war brings items.
void RewardGuild(Account& player) {
    const GuildPVPGuildData& side = *player.Part<GuildWar>().own;
    // A draw pays as much as a defeat.
    bool hasWon = side.eGuildPVPResult == Outcome::WIN;
    Grant(player, _tagITEMID::GUILD_CONQUEST_POINT,
          Tuning(hasWon ? "c_guildwar_reward_guild_win1" : "c_guildwar_reward_guild_lose1"));
    // The guild gets its points in any case, the player only after having been one of the
    // combatants.
    if (FindCombatant(player, Character(player).CSN))
        SendMail(player,
                 Format(Words(player, "For your part in the war against {0}.",
                              "{0} 길드와의 전쟁 참여 보상입니다."),
                        side.sOtherGuildName),
                 _tagITEMID::GUILDPOINT,
                 Tuning(hasWon ? "c_guildwar_reward_guild_win2" : "c_guildwar_reward_guild_lose2"));
}

}  // namespace

void BeginSearch(Account& player) {
    const GuildData& guild = OwnGuild(player);
    GuildWar& war = player.Part<GuildWar>();
    // New sides take the place of the finished war's, so that the old start time no longer hides
    // the search. The past wars stay, as they are copies.
    war.own = New<GuildPVPGuildData>();
    war.enemy = New<GuildPVPGuildData>();
    war.others.clear();
    war.battles->Datas.clear();
    war.own->nGuildSN = war.search->nGuildSN = guild.GuildSN;
    war.search->nGuildWarLadderPoint = guild.GuildPVPScore;
    war.search->nGuildWarEnterUsercount = guild.GuildMemberCount;
    war.search->tCreateTime = Now();
}

_tagGUILDPVPSTATUS BeginNextWar(Account& player) {
    constexpr int LONGEST_UNDER_WAY = 12 * AN_HOUR;
    const GuildWar& war = player.Part<GuildWar>();
    // Who took no part has missed nothing, and gets an ordinary search.
    bool hasMissedLast = war.visited != war.own->nGuildWarKey && FindCombatant(player, Character(player).CSN);
    if (!hasMissedLast) {
        BeginSearch(player);
        return FIND;
    }
    int endOfLast = war.own->tStartTime + Tuning("c_guildwar_alltime");
    // If the last war ended 3 hours ago, the new one started then. If it ended 30 hours ago, the
    // start is 12 hours ago. It does not overlap with the last one in either case.
    BeginWar(player, std::max(endOfLast, Now() - LONGEST_UNDER_WAY));
    NoteVisit(player);
    return CatchUpWithWar(player);
}

// Returns the phase as it was on entry. A war that has been decided passes through untouched, and
// so does a search, which the CATCH_UP handler looks after.
_tagGUILDPVPSTATUS CatchUpWithWar(Account& player) {
    using enum _tagGUILDPVPREWARDSTATUS;
    GuildWar& war = player.Part<GuildWar>();
    _tagGUILDPVPSTATUS status = StatusOfWar(war);
    bool isFixed = war.own->eRewardStatus != _tagGUILDPVPREWARDSTATUS::READY;
    if (status == _tagGUILDPVPSTATUS::READY && !isFixed) {
        MusterPlayer(player);
    } else if (war.own->tStartTime > 0 && war.own->eRewardStatus != END_REWARD) {
        int key = war.own->nGuildWarKey;
        bool isOver = status == WAR_CALCULATE_WAIT || status == WAIT;
        // Put away before anything below changes the war, so that ResumeWar can go on from here if
        // the clock turns out to have been ahead.
        if (isOver) PutRoundAway(player, "guild war", key, {&war, &player.Part<Combatant>()});
        // From here on MusterPlayer is no longer called for this war, so changes to the saved
        // defence do not reach it.
        war.own->eRewardStatus = war.enemy->eRewardStatus = HERO_DECK_FIX;
        LetOthersFight(player);
        if (isOver) Decide(player);
        // A war that was taken back is decided a second time. ResumeWar has kept the key in
        // `rewarded`, so the guild and the player are not paid again.
        if (isOver && std::exchange(war.rewarded, key) != key) {
            RecordOutcome(player);
            RewardGuild(player);
        }
    }
    return status;
}

// The pointers lead into the account's own records, so they must not be kept beyond a change of
// `others`. The player comes first when on that side.
std::vector<Combatant*> CombatantsOf(Account& player, const GuildPVPGuildData& side) {
    std::vector<Combatant*> all = {&player.Part<Combatant>()};
    for (auto& other : player.Part<GuildWar>().others) all.push_back(&*other);
    std::erase_if(all, [&](Combatant* one) {
        // Before a war has begun nobody takes part, even if the guild and the key happen to agree.
        return side.tStartTime < 1 || one->nGuildSN != side.nGuildSN ||
               one->nGuildWarKey != side.nGuildWarKey;
    });
    return all;
}

Combatant* FindCombatant(Account& player, int csn) {
    GuildWar& war = player.Part<GuildWar>();
    for (auto& side : {war.own, war.enemy})
        for (Combatant* one : CombatantsOf(player, *side))
            if (one->nCSN == csn) return one;
    return nullptr;
}

// Whoever is not of the own guild is taken for an enemy, so it must be given a combatant of this
// war.
static GuildPVPGuildData& SideOfCombatant(Account& player, const Combatant& combatant) {
    GuildWar& war = player.Part<GuildWar>();
    return combatant.nGuildSN == war.own->nGuildSN ? *war.own : *war.enemy;
}

// Checks nothing: the caller makes sure that the attacker has an attack left and that the target
// stands and is free. What is stored is the end of the hold, 900 seconds after `time`.
void BeginAttack(Account& player, Combatant& attacker, Combatant& target, int time) {
    --attacker.nGuildPVPAttackCount;
    ++SideOfCombatant(player, attacker).nTotalAttackCount;
    target.nLastOtherAttakerCSN = attacker.nCSN;
    target.sLastOtherUserName = attacker.sUserName;
    target.nLastOtherAttackerBattleTime = time + SECONDS_OF_ATTACK;
}

GuildPVPUserResultData& EndAttack(Account& player, Combatant& target, Outcome outcome, int time) {
    // The target must still be held, by somebody who takes part in this war, as the result is used
    // without a check.
    const Combatant& attacker = *FindCombatant(player, target.nLastOtherAttakerCSN);
    auto& battles = player.Part<GuildWar>().battles->Datas;
    GuildPVPUserResultData& battle = *battles.emplace_back(New<GuildPVPUserResultData>());
    battle.nSN = static_cast<int>(battles.size());
    battle.tBattleTime = time;
    battle.nAttackerCSN = attacker.nCSN;
    battle.nAttackerGuildSN = attacker.nGuildSN;
    battle.nAttackerWarKey = attacker.nGuildWarKey;
    battle.nAttackerMainExp = attacker.nMainExp;
    battle.sAttackerGuildName = attacker.sGuildName;
    battle.sAttackerName = attacker.sUserName;
    battle.nOtherCSN = target.nCSN;
    battle.nOtherGuildSN = target.nGuildSN;
    battle.nOtherGuildWarKey = target.nGuildWarKey;
    battle.nOtherMainExp = target.nMainExp;
    battle.sOtherGuildName = target.sGuildName;
    battle.sOtherUserName = target.sUserName;

    // The wounds are in the units but not yet in the gauge, so this is still the health from
    // before the attack. Summing up any earlier would make the damage 0.
    int before = target.nAllTotalHPGauge;
    SumUpHealth(target);
    int after = target.nAllTotalHPGauge;
    // So the scores of all attacks on one target add up to the same whole, however they are rounded.
    auto worth = [](int health) { return Tuning("c_guildwar_reward_person_max") * health / 100; };
    GuildWarSpoils spoils = SpoilsOfAttack(target.nTotalPower, before - after);
    battle.eResult = after == 0 ? Outcome::WIN : outcome;
    battle.nGetDamagedPecent = before - after;
    // With 50 points at most, health going from 100 to 67 and then to 0 scores 50 - 33 = 17 and 33
    // - 0 = 33, which is 50. Rounding the losses of 33 and 67 themselves would give 16 and 33.
    battle.nGetDamagedScore = worth(before) - worth(after);
    battle.nGetDamagedRewardPoint = spoils.forDamage;
    if (after == 0) {
        battle.nGetBreakScore = Tuning("c_guildwar_attackpoint_elimination");
        battle.nGetBreakRewardPoint = spoils.forBreaking;
    }
    SideOfCombatant(player, attacker).nTotalGetScore += battle.nGetDamagedScore + battle.nGetBreakScore;
    Release(target);
    return battle;
}

// The retries are cleared too, so that the next attacker starts with none used up.
void Release(Combatant& target) {
    target.nLastOtherAttakerCSN = target.nLastOtherAttackerBattleTime = target.nLastOtherAttackerReTryCount =
        0;
    target.sLastOtherUserName.clear();
}

/// All its times, so that it stays as it is.
static void MoveWar(Account& player, int seconds) {
    GuildWar& war = player.Part<GuildWar>();
    // The keys are not among them. They keep the old start time, so combatants, `visited` and
    // `rewarded` still match the war after the move.
    std::vector<int*> times = {&war.own->tStartTime, &war.enemy->tStartTime, &war.search->tCreateTime,
                               &war.search->nCancelTime,
                               &player.Part<Combatant>().nLastOtherAttackerBattleTime};
    for (auto& other : war.others) times.push_back(&other->nLastOtherAttackerBattleTime);
    // A time of 0 means that there is none, and has to stay 0.
    for (int* time : times)
        if (*time > 0) *time += seconds;
}

/// It goes on if it was decided too early, and an attack that has begun since then ends soon.
static void ResumeWar(Account& player) {
    GuildWar& war = player.Part<GuildWar>();
    _tagGUILDPVPSTATUS status = StatusOfWar(war);
    // Taking the round back restores the whole part, this key included. Without writing it back,
    // the same war would pay twice.
    int rewarded = war.rewarded;
    if (war.own->eRewardStatus == _tagGUILDPVPREWARDSTATUS::END_REWARD && status >= READY &&
        status < WAR_CALCULATE_WAIT &&
        TakeRoundBack(player, "guild war", war.own->nGuildWarKey, {&war, &player.Part<Combatant>()}))
        war.rewarded = rewarded;
    // Comes after the round is back, so that it reaches the attacks that were open then.
    for (auto& side : {war.own, war.enemy})
        for (Combatant* target : CombatantsOf(player, *side))
            NoLater(target->nLastOtherAttackerBattleTime, Now() + SECONDS_OF_ATTACK);
}

/// What the clock says now does not matter to a war, unless it was found before the clock went ahead. One
/// that was found under way may have begun before that, and still be to come.
ON(CLOCK_SET_BACK, GuildWar) {
    const GuildWar& war = std::as_const(player).Part<GuildWar>();
    // BeginWar clears both times of the search, so during a war this is its start. Otherwise it is
    // when the search began or was called off.
    int begun = std::max({war.own->tStartTime, war.search->tCreateTime, war.search->nCancelTime});
    if (WasClockRightAt(player, begun) && begun <= Now() + SECONDS_TO_FIND_ENEMY)
        ResumeWar(player);
    else
        MoveWar(player, -ClockWasSetBackBy(player));
}

ON(CATCH_UP, GuildWar) {
    // Goes first, so that a war which is found in this very look can also count as visited.
    FindEnemyInTime(player);
    NoteVisit(player);
}

AT_LOGIN(GuildWar) {
    Ptr<Combatant> own = PlayerInFull(player);
    login.sMyGuildPVPUserData = own;
    login.mGuildPVPDeckData = own->mGuildPVPDeckData;
    login.sMyGuildPVPGuildData = player.Part<GuildWar>().own;
    login.sMyGuildPVPMatchData = player.Part<GuildWar>().search;
}

/// Two wars lie behind the guild, and it is in the middle of the third. The first veterans attack.
ON(ADVANCED_SAMPLE, GuildWar) {
    // The attackers are the first heroes and the defenders begin with the seventh, so there must
    // be six heroes more than a deck has slots.
    constexpr int DEFENDERS_FROM = 6, HOURS_AT_WAR = 10;
    std::vector<int> serials;
    for (auto& [serial, hero] : Heroes(player)) serials.push_back(serial);
    auto& decks = player.Part<GuildPVPDeckDatas>();
    GuildPVPDeckData& defence = *decks.GetData(_tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX);
    GuildPVPDeckData& attack = *decks.GetData(_tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX);
    defence.nCSN = attack.nCSN = Character(player).CSN;
    for (size_t slot = 0; slot < defence.aSlotHeroHSN.size(); ++slot) {
        attack.aSlotHeroHSN[slot] = serials[slot];
        defence.aSlotHeroHSN[slot] = serials[DEFENDERS_FROM + slot];
    }
    defence.aSlotTowerID = {3, 4};
    attack.aSlotTowerID = {1, 0};
    // The decks and the tower come before the wars, because BeginWar enlists the player with the
    // defence as it is then.
    player.Part<Combatant>().nTowerLevel1 = 2;

    // The older war first, as Decide puts each result at the front. RewardGuild is not called, so
    // these two wars send no mail.
    for (int daysAgo : {5, 3}) {
        BeginWar(player, Now() - daysAgo * A_DAY);
        LetOthersFight(player);
        Decide(player);
        RecordOutcome(player);
    }
    BeginWar(player, Now() - HOURS_AT_WAR * AN_HOUR);
    CatchUpWithWar(player);
}
