// What has happened in the arena: the attacks of others, rankings and replays.
#include "sandbox/arena/ArenaLog.h"

#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/arena/Opponents.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/arena/RealTimePVPActionData.h"
#include "state/social/FriendData.h"
#include "state/social/RankingData.h"
#include "util/stage/Seasons.h"

DESCRIBE(ArenaAttacks, log, untold, lastTime, revengesToday)

namespace {

// A fight and its moves lie under the same serial, which KeepReplay gives to both.
struct ArenaReplays : Record {
    Ptr<ReplayDatas> fights = New<ReplayDatas>();
    OrderedMap<int, Ptr<ReplayInGameData>> moves;
};

// Works on the log, the fights and the moves alike, as all three are keyed by serial. Serials are
// gathered first, so that nothing is removed from a map while it is being walked.
template <class Map>
void ForgetOldestFights(Map& bySerial) {
    std::vector<int> serials;
    for (auto& [serial, fight] : bySerial) serials.push_back(serial);
    // Highest first, so the newest fights fill the places that are kept. With a limit of 3,
    // serials 5, 9, 7, 8 become 9, 8, 7, 5, and 5 goes.
    std::ranges::sort(serials, std::greater());
    for (auto place = static_cast<size_t>(Tuning("c_arena_battle_record_max_value")); place < serials.size();
         ++place)
        bySerial.Remove(serials[place]);
}

// Deep copies freeze the team as it is now; heroes who grow later must not change a fight already
// recorded.
Ptr<ReplayHeroData> OwnDefence(Account& player) {
    auto side = New<ReplayHeroData>();
    side->nCSN = Character(player).CSN;
    side->mGuardTowerDatas = CopyDeep(player.Part<GuardTowerDatas>()).As<GuardTowerDatas>();
    // Without a saved defence deck the record's own default deck stays, and the loop below runs
    // over its slots.
    if (auto deck = DataAt(Character(player).mStageDeckData->Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX))
        side->sDeckData = CopyDeep(deck);
    // Slots that match no hero are passed over, so the team can come out empty. LetOthersAttack
    // relies on this to see that there is nobody to attack.
    for (auto& slot : side->sDeckData->aSlotHero)
        if (auto hero = DataAt(Heroes(player), slot.nSlotHSN))
            side->mHeroDatas->Datas.Set(hero->HSN, CopyDeep(hero));
    return side;
}

/// No battle is fought here: the stronger team wins, so the same two always end alike, and a revenge on a
/// weak one is as easy as the log lets expect.
bool WinsAgainst(const HeroMap& attackers, const HeroMap& defenders) {
    auto strength = [](const HeroMap& team) {
        int sum = 0;
        for (auto& [serial, hero] : team) sum += StrengthOf(*hero);
        return sum;
    };
    // Equal strength is a win for the defenders.
    return strength(attackers) > strength(defenders);
}

/// The numbers go by the heroes' strength, and the winners have dealt more.
void MakeUpReport(ReplayData& fight, bool isWin, Chance& dice) {
    for (bool isAttacker : {true, false})
        for (auto& [serial, hero] :
             (isAttacker ? fight.sAttackerHeroData : fight.sDefenderHeroData)->mHeroDatas->Datas) {
            // The comparison is true for the winning side: if the attack failed, isWin is false
            // and so is isAttacker for the defenders, who get the higher range.
            int damage =
                StrengthOf(*hero) * (isAttacker == isWin ? dice.Between(120, 240) : dice.Between(40, 119));
            // The critical part is split off the damage, not added to it: 200 with a roll of 25
            // gives 50 critical and 150 normal.
            int critical = damage * dice.Between(0, 50) / 100;
            auto report = New<HeroReportData>();
            // The reports of both teams share one map, so the key is made from the side as well as
            // the hero's serial.
            report->m_nHRSN = BattleReportData::GetHeroReportSN(isAttacker, serial);
            report->AddBattleReport(_tagBattleReportType::Attack_Normal, damage - critical);
            report->AddBattleReport(_tagBattleReportType::Attack_Critical, critical);
            report->AddBattleReport(_tagBattleReportType::Buff, dice.Below(4));
            fight.sBattleReportData->m_heroReportDatas.Set(report->m_nHRSN, report);
        }
}

/// Its moves are known only when the attacker has given up at once.
Ptr<ReplayData> RecordAttack(Account& player, const ArenaMatchUserData& attacker) {
    constexpr int TOO_LONG_TO_KEEP = 2;
    const ArenaData& own = ArenaStanding(player);
    auto fight = New<ReplayData>();
    // ArenaOpponent describes somebody whom the player could attack, hence the field name. Here
    // the roles are reversed and that defender is the attacker.
    fight->nAttackerCSN = fight->sAttackerHeroData->nCSN = attacker.nDefenderCSN;
    fight->sAttackerName = attacker.sUserName;
    fight->nAttackerExp = attacker.nPlayerExp;
    fight->nAttackerPoint = attacker.nArenaPoint;
    fight->nAttackerMasterGradeRatio = attacker.nMasterGradeRatio;
    fight->sAttackerHeroData->mHeroDatas = attacker.mHeroDatas;
    fight->sAttackerHeroData->mGuardTowerDatas = attacker.mGuardTowerData;
    fight->sAttackerHeroData->sDeckData = attacker.sDeckList;
    fight->nDefenderCSN = Character(player).CSN;
    fight->sDefenderName = Character(player).Name;
    fight->nDefenderExp = Character(player).PlayerExp;
    // Both point values are those before the fight, since SufferAttack books the change after this
    // returns.
    fight->nDefenderPoint = own.nArenaPoint;
    fight->nDefenderMasterGradeRatio = own.nMasterGradeRatio;
    fight->sDefenderHeroData = OwnDefence(player);
    bool isWin = WinsAgainst(attacker.mHeroDatas->Datas, fight->sDefenderHeroData->mHeroDatas->Datas);
    fight->nArenaResult = isWin ? _tagARENA_RESULT_TYPE::ATTACK_WIN : _tagARENA_RESULT_TYPE::ATTACK_LOSE;
    // An attack on the player moves half the usual points, in whole numbers: 15 becomes 7.
    fight->nAttackerGetPoint = PointsOfAttack(attacker.nArenaPoint, own.nArenaPoint, isWin) / 2;

    auto moves = New<ReplayInGameData>();
    // The die is rolled only for a failed attack. About half of those are recorded as an escape,
    // which needs a single action; the rest get made-up figures and the mark that no moves can be
    // shown.
    if (!isWin && Dice(player).Percent(50)) {
        moves->InitRecord(1, Seasons::ArenaBuffWeek(Now()));
        moves->AddReplayTurnActionInfo(New<ReplayActionData>());
        moves->lReplayActionDatas.back()->ActionType = ReplayActionData::eActionType::Escape;
    } else {
        fight->nReplayDataError = TOO_LONG_TO_KEEP;
        MakeUpReport(*fight, isWin, Dice(player));
    }
    // This gives the fight its serial, which SufferAttack then reads for the log entry.
    KeepReplay(player, fight, moves);
    return fight;
}

// Plays one attack by another player that took place at the given time, then books it. The order
// matters: the fight and its log entry must be complete before the player's points change.
void SufferAttack(Account& player, int time) {
    constexpr int NEIGHBOURS = 12, MOST_BUFFERED = 5;
    ArenaData& own = ArenaStanding(player);
    // A copy, because sorting must not disturb the order of the shared list.
    std::vector<OtherPlayer> near(OtherPlayers().begin(), OtherPlayers().end());
    std::ranges::stable_sort(near, {},
                             [&](auto& other) { return std::abs(other.arenaPoints - own.nArenaPoint); });
    // One of the twelve closest in points attacks, so there must be at least that many other
    // players.
    const OtherPlayer& other = near[static_cast<size_t>(Dice(player).Below(NEIGHBOURS))];
    ArenaOffer offer;
    offer.csn = other.CSN;
    offer.points = other.arenaPoints;
    Ptr<ArenaMatchUserData> attacker = ArenaOpponent(player, offer, 0);
    Ptr<ReplayData> fight = RecordAttack(player, *attacker);
    bool isWin = fight->nArenaResult == _tagARENA_RESULT_TYPE::ATTACK_WIN;

    auto entry = New<ArenaResultData>();
    entry->nRSN = fight->nRSN;
    // Replaces the present time that KeepReplay has set, so the fight and its log entry agree on
    // when it happened.
    entry->tBattleTime = fight->nRegDate = time;
    entry->eResult = isWin ? _tagGAME_RESULT_TYPE::WIN : _tagGAME_RESULT_TYPE::LOSE;
    entry->nAttackerCSN = other.CSN;
    entry->sAttackerName = other.name;
    entry->nAttackerPlayerExp = fight->nAttackerExp;
    entry->nAttackerArenaPoint = other.arenaPoints;
    entry->nAttackerMasterGradeRatio = fight->nAttackerMasterGradeRatio;
    entry->nAttackerGetPoint = fight->nAttackerGetPoint;
    // The access is checked: a team with more heroes than the entry has places would throw instead
    // of writing past the end.
    for (size_t slot = 0; auto& [serial, hero] : attacker->mHeroDatas->Datas)
        entry->nAttackerHeroID.at(slot++) = hero->HeroID;
    entry->nAttackerHeroIndex = entry->nAttackerHeroID.front();
    entry->nDefenderCSN = fight->nDefenderCSN;
    entry->sDefenderName = fight->sDefenderName;
    entry->nDefenderPlayerExp = fight->nDefenderExp;
    entry->nDefenderArenaPoint = own.nArenaPoint;
    // What the attacker wins the player loses: 7 there is -7 here.
    entry->nDefenderGetPoint = -fight->nAttackerGetPoint;
    // Kept for later, when RevengeOn offers these stars as the prize.
    entry->nRewardArenaStar = ArenaStarsFor(own.nArenaPoint, other.arenaPoints);
    auto& attacks = player.Part<ArenaAttacks>();
    attacks.log->SetData(entry);
    // Waits here until TakeUntoldAttacks tells the client. The trimming that follows may already
    // remove an older entry whose serial is still waiting.
    attacks.untold.push_back(entry->nRSN);
    ForgetOldestFights(attacks.log->Datas);

    // isWin is the attacker's view, so a win counts as a failed defence. Each defence that holds
    // adds one buffered point, up to five.
    ++(isWin ? own.nDefenseFailCount : own.nDefenseSuccessCount);
    if (!isWin) own.nBufferDefenseArenaPoint = std::min(own.nBufferDefenseArenaPoint + 1, MOST_BUFFERED);
    AddArenaPoints(player, entry->nDefenderGetPoint);
}

// Win counts are derived from the level: level 30 shows 30 wins and 10 in defence.
Ptr<RankingData> ArenaRankOf(const OtherPlayer& other) {
    Ptr<RankingData> rank = other.AsRank(other.arenaPoints);
    rank->nWinCount = other.level;
    rank->nDefenseWinCount = other.level / 3;
    return rank;
}

/// Everybody, the best first; the player only once ranked.
std::vector<Ptr<RankingData>> WholeArenaRanking(const Account& player) {
    std::vector<Ptr<RankingData>> all;
    for (const OtherPlayer& other : OtherPlayers()) all.push_back(ArenaRankOf(other));
    // The player goes in at the stored rank, so rank 1 stands before everybody. The rank may
    // exceed the number of others by one at most, or the insertion would lie beyond the end.
    if (const auto& own = player.Part<ArenaData>(); own.nRanking > 0) {
        RankingData& rank =
            **all.insert(all.begin() + own.nRanking - 1, RankOf(*OwnFriendData(player), own.nArenaPoint));
        rank.nWinCount = own.nAttackSuccessCount;
        rank.nDefenseWinCount = own.nDefenseSuccessCount;
    }
    // Numbering comes last, so that everybody behind the player moves down by one.
    for (int place = 0; auto& rank : all) rank->nNum = rank->nRanking = ++place;
    return all;
}

/// The world, the best of the last season, and those around the player.
void WriteArenaRankings(const Account& player, OutPacket& reply) {
    constexpr int PODIUM = 3, AROUND = 10;
    RankingDatas world, previous, around;
    world.Datas = WholeArenaRanking(player);
    const auto& own = player.Part<ArenaData>();
    // The season shifts the choice among the first five players: season 7 takes indices 3, 4 and
    // 0. Their scores are 2355, 2310 and 2265.
    for (int place = 1; place <= PODIUM; ++place) {
        auto rank = previous.Datas.emplace_back(
            ArenaRankOf(OtherPlayers()[static_cast<size_t>((place + own.nSeason) % 5)]));
        rank->nNum = rank->nRanking = place;
        rank->nScore = 2400 - 45 * place;
    }
    // Rank 25 sees ranks 15 to 35. An unranked player gets an empty list.
    for (auto& rank : world.Datas)
        if (own.nRanking > 0 && std::abs(rank->nRanking - own.nRanking) <= AROUND)
            around.Datas.push_back(rank);
    reply << world << previous << around;
}

}  // namespace

DESCRIBE(ArenaReplays, fights, moves)

void LetOthersAttack(Account& player) {
    constexpr int PAUSE = 3 * AN_HOUR, MOST_AT_ONCE = 6;
    int& last = player.Part<ArenaAttacks>().lastTime;
    // Zero means that no attack has been reckoned yet. A ranked player starts as if a day had
    // passed, which gives eight pauses, cut to six attacks; anybody else starts with none.
    if (last == 0) last = ArenaStanding(player).nRanking > 0 ? Now() - A_DAY : Now();
    // One attack for each full pause: seven hours make two.
    int due = std::min((Now() - last) / PAUSE, MOST_AT_ONCE);
    if (due < 1) return;
    // Set even if no attack follows, so that none pile up while the player has no defence. The
    // rest of an unfinished pause is dropped.
    last = Now();
    if (OwnDefence(player)->mHeroDatas->Datas.Count() == 0) return;
    for (; due > 0; --due) {
        // Counting down puts the oldest first, so serials rise with time. With two due, the first
        // lies three hours and 10 to 60 minutes back, the second only the 10 to 60 minutes.
        int ago = (due - 1) * PAUSE + Dice(player).Between(10 * 60, AN_HOUR);
        SufferAttack(player, Now() - ago);
    }
}

ArenaResultDatas TakeUntoldAttacks(Account& player) {
    auto& attacks = player.Part<ArenaAttacks>();
    ArenaResultDatas untold;
    // The exchange empties the list, so each attack is told once. Those already trimmed from the
    // log are left out.
    for (int serial : std::exchange(attacks.untold, {}))
        if (auto attack = attacks.log->GetData(serial)) untold.SetData(attack);
    return untold;
}

// Checks and describes a revenge without marking or counting it, so asking for the opponent's data
// uses nothing up.
Ptr<ArenaOffer> RevengeOn(Account& player, int serial) {
    auto& attacks = player.Part<ArenaAttacks>();
    Ptr<ArenaResultData> attack = Need(attacks.log->GetData(serial));
    Need(attack->eRevengeStatus == _tagARENA_REVENGE_STATUS::NONE, Refusal::ALREADY_DONE);
    // The limit holds for each attacker separately, not for the day's revenges together.
    Need(attacks.revengesToday->GetData(attack->nAttackerCSN) < Tuning("c_arena_revenge_daily_limit_count"),
         Refusal::LIMIT_REACHED);
    auto offer = New<ArenaOffer>();
    offer->csn = attack->nAttackerCSN;
    // The attacker's points are those at the time of the attack, not the present ones.
    offer->points = attack->nAttackerArenaPoint;
    offer->stars = attack->nRewardArenaStar;
    return offer;
}

void KeepReplay(Account& player, const Ptr<ReplayData>& fight, const Ptr<ReplayInGameData>& moves) {
    auto& replays = player.Part<ArenaReplays>();
    // One serial for both ties the fight to its moves. Both are stored and trimmed together, so
    // they drop out at the same time.
    fight->nRSN = moves->nRSN = NewSerial(player);
    fight->nRegDate = Now();
    replays.fights->SetData(fight);
    replays.moves.Set(fight->nRSN, moves);
    ForgetOldestFights(replays.fights->Datas);
    ForgetOldestFights(replays.moves);
}

ANSWER(CI_Arena_RankingAndRecord, RESULT) {
    const Account& account = player;
    // Zero asks for the rankings. The reply opens with the opposite flag, which must agree with
    // the parts that follow, as both rankings and masters are left out without it.
    bool hasRankings = request.Decode1() == 0;
    reply << uint8_t{!hasRankings};
    if (hasRankings) WriteArenaRankings(account, reply);
    reply << account.Part<ArenaAttacks>().log << account.Part<ArenaAttacks>().revengesToday;
    if (const auto& own = account.Part<ArenaData>(); hasRankings)
        reply << MastersOfArena(own.nArenaPoint) << MastersOfArena(own.nPrevArenaPoint);
    reply << account.Part<ArenaReplays>().fights;
}

ANSWER(CI_Arena_Revenge_Data, RESULT) {
    int serial = request.Decode4();
    reply << serial << ArenaOpponent(player, *RevengeOn(player, serial), 1);
}

ANSWER(CI_Arena_GetBattleLogList, RESULT) {
    reply << std::as_const(player).Part<ArenaReplays>().fights;
}

static constexpr int NO_SUCH_REPLAY = 22717;

ANSWER(CI_Arena_GetReplayData, RESULT) {
    // Here the moves themselves are required and their absence is refused.
    reply << Need(DataAt(std::as_const(player).Part<ArenaReplays>().moves, request.Decode4()),
                  NO_SUCH_REPLAY);
}

ANSWER(CI_Arena_GetReplayDataAll, RESULT) {
    const auto& replays = std::as_const(player).Part<ArenaReplays>();
    int serial = request.Decode4();
    // Only the fight is required; its moves are sent as they are found.
    reply << Need(replays.fights->GetData(serial), NO_SUCH_REPLAY) << DataAt(replays.moves, serial);
}

ANSWER(CI_Arena_SetReplayDataError, RESULT) {
    int serial = request.Decode4();
    // Marks the kept fight with 1, apart from the 2 that RecordAttack uses for moves it does not
    // have.
    Need(player.Part<ArenaReplays>().fights->GetData(serial), NO_SUCH_REPLAY)->nReplayDataError = 1;
    reply << serial;
}

/// Beside the arena's own server: an action counts when it comes back.
ANSWER(CI_PVPAction, PLAIN) {
    reply << Read<RealTimePVPActionData>(request);
}

// Without this, an attacker who had reached the daily limit in RevengeOn would stay barred from
// further revenge.
ON(NEW_DAY, ArenaRevenges) {
    player.Part<ArenaAttacks>().revengesToday->Datas.Clear();
}
