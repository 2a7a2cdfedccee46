/*
 * Keeps what a player reached in a round as JSON inside the account, so that the same round can be
 * resumed if it begins again. Putting away adds an entry at the front of one list that all kinds
 * share; taking back fills the caller's records from the matching entry and removes it. Both calls
 * must pass the records in the same order, as only their place tells them apart.
 */
#include "sandbox/player/Rounds.h"

#include "engine/base/Describe.h"
#include "engine/base/RecordJson.h"
#include "sandbox/player/Account.h"

namespace {

struct PastRound : Record {
    std::string kind;
    int round = 0;
    std::vector<std::string> reached;  // each record as JSON
};
DESCRIBE(PastRound, kind, round, reached)

struct PastRounds : Record {
    std::vector<Ptr<PastRound>> all;  // the latest first
};
DESCRIBE(PastRounds, all)

}  // namespace

void PutRoundAway(Account& player, const std::string& kind, int round, const std::vector<Record*>& reached) {
    constexpr int KEPT = 2;
    if (round == 0) return;
    auto& all = player.Part<PastRounds>().all;
    auto past = New<PastRound>();
    past->kind = kind;
    past->round = round;
    for (Record* record : reached) past->reached.push_back(ToJson(*record));
    // Putting the same round away twice replaces the earlier entry, so it uses up just one of the
    // places kept for its kind.
    std::erase_if(all, [&](auto& one) { return one->kind == kind && one->round == round; });
    all.insert(all.begin(), past);
    std::erase_if(all, [&, count = 0](auto& one) mutable { return one->kind == kind && ++count > KEPT; });
}

bool TakeRoundBack(Account& player, const std::string& kind, int round, const std::vector<Record*>& reached) {
    auto& all = player.Part<PastRounds>().all;
    auto past =
        std::ranges::find_if(all, [&](auto& one) { return one->kind == kind && one->round == round; });
    if (past == all.end()) return false;
    for (size_t place = 0; Record * record : reached) FromJson(*record, (*past)->reached.at(place++));
    all.erase(past);
    return true;
}
