// What the other players do for the player's battles: they lend heroes, and show with whom they have won.
#include "sandbox/stage/Helpers.h"

#include <set>

#include "engine/base/Describe.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/social/Friends.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/hero/HeroAccountStat.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/stage/StageClearHeroDeckStatsData.h"

namespace {

struct UsedHelpers : Record {
    std::vector<int> today;
};
DESCRIBE(UsedHelpers, today)

bool HasHelped(Account& player, int csn) {
    return std::ranges::count(player.Part<UsedHelpers>().today, csn) > 0;
}

}  // namespace

void UseHelper(Account& player, int csn) {
    constexpr int HAS_HELPED_TODAY = 20672;
    Need(!HasHelped(player, csn), HAS_HELPED_TODAY);
    player.Part<UsedHelpers>().today.push_back(csn);
}

ON(NEW_DAY, Helpers) {
    player.Part<UsedHelpers>().today.clear();
}

/// The leaders of those who are nearest to the player's level, and of all friends.
ANSWER(CI_FriendHeroList, PLAIN) {
    constexpr size_t OFFERS = 9;
    constexpr int ASK_AGAIN = 1;
    request.Decode4();  // whether the friends are wanted anew, and whether the others are: both always come
    request.Decode4();
    std::vector<OtherPlayer> others(OtherPlayers().begin(), OtherPlayers().end());
    std::ranges::stable_sort(
        others, {}, [level = LevelOf(player)](auto& other) { return std::abs(other.level - level); });
    RequestFriendHeroDatas offers;
    for (size_t place = 0; auto& other : others) {
        if (place++ >= OFFERS && !IsFriend(player, other.CSN)) continue;
        auto& offer = *offers.Datas.emplace_back(New<RequestFriendHeroData>());
        offer.nCSN = other.CSN;
        offer.Name = other.name;
        offer.nUse = HasHelped(player, other.CSN);
        offer.sHeroData = other.Heroes()->GetBeginData();
    }
    reply << ASK_AGAIN << ASK_AGAIN << offers << HeroAccountStats();
}

/// Each of the others has cleared every stage, with five heroes who follow from its key.
ANSWER(CI_StageClear_HeroDeck_Stats, PLAIN) {
    constexpr size_t TEAM = 5;
    int key = request.Decode4();
    StageClearHeroDeckStatsDatas stats;
    stats.nStageIndex = key;
    Chance dice(key);
    std::vector<int> kinds = SummonedHeroIDs();
    std::ranges::rotate(kinds, kinds.begin() + dice.Below(static_cast<int>(kinds.size())));
    for (; stats.nTopRankTotalCount < std::ssize(OtherPlayers()); stats.nTopRankTotalCount++) {
        std::set<int> team;
        while (team.size() < TEAM)  // the first kinds are the favourites
            team.insert(
                kinds[static_cast<size_t>(dice.Below(1 + dice.Below(static_cast<int>(kinds.size()))))]);
        for (int kind : team) {
            auto& use = stats.Datas[kind];
            if (!use) use = New<StageClearHeroDeckStatsData>();
            use->nHeroID = kind;
            use->nCount++;
        }
    }
    reply << key << uint8_t{1} << stats;
}
