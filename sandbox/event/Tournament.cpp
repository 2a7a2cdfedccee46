// The tournament: its dates, the votes of all the other players, and the player's own.
#include "util/event/Tournament.h"

#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/event/EventTournamentData.h"
#include "util/event/EventDays.h"

namespace {

constexpr int TOURNEY_TOKEN = 728014, VICTORS_LAUREL = 728015;  // what its shop takes

struct TournamentVotes : Record {
    int startDate = 0;  // of the tournament that they were cast in
    Ptr<EventTournamentDatas> own = New<EventTournamentDatas>();
};
DESCRIBE(TournamentVotes, startDate, own)

Ptr<GMEventData> RunningTournament(const Account& player) {
    return RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_TOURNAMENT);
}

Ptr<EventTournamentData> VotesFor(int match, int heroID, int count) {
    auto votes = New<EventTournamentData>();
    votes->nMatchOrder = match;
    votes->nHeroID = heroID;
    votes->nVoteCount = count;
    return votes;
}

Ptr<EventTournamentDatas> OwnVotes(const Account& player) {
    auto tournament = RunningTournament(player);
    const TournamentVotes& votes = player.Part<TournamentVotes>();
    return tournament && tournament->nStartDate == votes.startDate ? votes.own : New<EventTournamentDatas>();
}

/// Of every hero in every match that he may reach. The others' votes are few enough for the player's to
/// count.
Ptr<EventTournamentDatas> VoteTotals(const Account& player) {
    auto totals = New<EventTournamentDatas>();
    auto tournament = RunningTournament(player);
    if (!tournament) return totals;
    auto own = OwnVotes(player);
    Chance others(tournament->nStartDate);
    for (int seed = 0; int hero : Tournament::SEEDS) {
        for (int match : {1 + seed / 2, 5 + seed / 4, EventDays::TournamentMatch::FINAL})
            totals->Datas.push_back(
                VotesFor(match, hero, others.Between(600, 1100) + own->GetVoteCount(match, hero)));
        ++seed;
    }
    return totals;
}

}  // namespace

/// Seven matches of two days from the first day of its turn on; then the champion is shown while the shop is
/// open still. Out of its turn, for the sample, one tournament follows the other.
IN_CALENDAR(Tournament) {
    constexpr int DAYS = 16;
    GMEventData& event = calendar.RunInTurn(_tagGMEVENT_TYPE::EVENTPAGE_TOURNAMENT);
    if (!calendar.IsResting(event)) return;
    int today = UtilFunction::GetDailyInitTime() - A_DAY;
    event.nStartDate = today - today / A_DAY % DAYS * A_DAY;
    event.nEndDate = event.nStartDate + DAYS * A_DAY - 1;
}

AT_LOGIN(Tournament) {
    login.lEventTournamentDatas = VoteTotals(player);
    login.lEventTournamentCharDatas = OwnVotes(player);
}

ON(ADVANCED_SAMPLE, Ballots) {
    Grant(player, Tournament::BALLOT, 120);
}

ANSWER(CI_EventTournamentGetData, RESULT) {
    Need(RunningTournament(player), Refusal::NOT_NOW);
    reply << VoteTotals(player) << OwnVotes(player);
}

ANSWER(CI_EventTournamentVote, RESULT) {
    constexpr int VOTING_IS_OVER = 21752, TOKENS_EACH = 5, PERCENT_OF_LAURELS = 20;
    int match = request.Decode4(), hero = request.Decode4(), other = request.Decode4();
    int ballots = request.Decode4();
    auto tournament = Need(RunningTournament(player), Refusal::NOT_NOW);
    auto current = EventDays::Tournament(*Events(player), Now());
    Need(match == current.order && Now() < current.end, VOTING_IS_OVER);
    auto pairing = Tournament::CaluelateMatch(*VoteTotals(player), match, match);
    Need(ballots > 0 && std::ranges::is_permutation(pairing, std::array{hero, other}));
    auto cost = Pay(player, Tournament::BALLOT, ballots);

    auto own = OwnVotes(player);
    auto cast = VotesFor(match, hero, own->GetVoteCount(match, hero) + ballots);
    TournamentVotes& votes = player.Part<TournamentVotes>();
    votes.startDate = tournament->nStartDate;
    votes.own = own;
    own->SetData(cast);

    Prize prize = Dice(player).Percent(PERCENT_OF_LAURELS) ? Prize{VICTORS_LAUREL, ballots}
                                                           : Prize{TOURNEY_TOKEN, ballots * TOKENS_EACH};
    reply << VotesFor(match, hero, VoteTotals(player)->GetVoteCount(match, hero)) << cast << cost
          << Grant(player, prize).Item();
}
