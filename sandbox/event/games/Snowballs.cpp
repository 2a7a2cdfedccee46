/*
 * Runs a snowball fight in seasons. Paid throws add their damage to two scores: nScore climbs a
 * ladder of rewards and starts again when the ladder is done, while nTotalScore grows through the
 * season and decides the rank. One ranking serves both the lists shown and the rewards mailed. A
 * finished season is paid at a day's change or when the player resets, whichever comes first, and
 * throws are refused until that reset has moved the player to the new season.
 */
#include "data/item/events/DataItem_Event_Throw_Rank_Reward.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/event/games/Games.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/social/Friends.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/event/EventSnowData.h"
#include "state/social/FriendData.h"
#include "util/event/GameRules.h"
#include "util/stage/Seasons.h"

namespace {

// Kept apart from EventSnowData because a reset empties that. Without it, a season paid at the
// day's change would be paid again by the reset.
struct PaidSnowSeason : Record {
    int last = 0;
};
DESCRIBE(PaidSnowSeason, last)

int SnowSeason() {
    return Seasons::ThrowEvent(Now()).number;
}

Ptr<EventSnowRankingData> Thrower(int csn, const std::string& name, int heroID, int exp, int score) {
    auto row = New<EventSnowRankingData>();
    row->nCSN = csn;
    row->sName = name;
    row->nHeroIndex = heroID;
    row->nPlayerExp = exp;
    row->nScore = score;
    return row;
}

/// Of that season, the best first. The player is in it once something was scored.
std::vector<Ptr<EventSnowRankingData>> SnowRanking(Account& player, int season) {
    constexpr int BEST_SCORE = 60'000;
    std::vector<Ptr<EventSnowRankingData>> rows;
    // The season is the seed, so the others get the same scores each time it is asked for, as long
    // as their list and its order stay the same.
    Chance chance(season);
    for (auto& other : OtherPlayers())
        rows.push_back(Thrower(other.CSN, other.name, other.Heroes()->GetBeginData()->HeroID,
                               other.AsFriend()->PlayerExp, chance.Between(100, BEST_SCORE)));
    // The score counts only for the season in which it was made; in the ranking of another season
    // the player is absent.
    if (auto& snow = player.Part<EventSnowData>(); snow.nSeason == season && snow.nTotalScore > 0) {
        CharacterData& me = Character(player);
        auto face = DataAt(Heroes(player), me.DefenderHero);
        rows.push_back(Thrower(me.CSN, me.Name, face ? face->HeroID : 0, me.PlayerExp, snow.nTotalScore));
    }
    // The sort is stable and the player was added last, so at an equal score the player stands
    // behind the others. Equal scores still get different ranks.
    std::ranges::stable_sort(rows, std::greater(), &EventSnowRankingData::nScore);
    for (int rank = 0; auto& row : rows) row->nNum = row->nRanking = ++rank;
    return rows;
}

/// Once for each season.
void MailSnowRankReward(Account& player, int season) {
    constexpr int FIRST_BY_PERCENT = 100;
    int& lastPaid = player.Part<PaidSnowSeason>().last;
    // An account that has not thrown yet has season 0, which equals the initial value of last, so
    // it leaves here too.
    if (lastPaid == season) return;
    auto ranking = SnowRanking(player, season);
    auto own = FirstWith(ranking, &EventSnowRankingData::nCSN, Character(player).CSN);
    if (!own) return;
    lastPaid = season;
    // Tenths of a percent become hundredths to match the table's ranges: the top 2.5 percent is 25
    // tenths, so 250.
    int hundredths = 10 * SnowRules::TopTenthsOfPercent(own->nRanking, static_cast<int>(ranking.size()));
    for (auto& bracket : DataItem_Event_Throw_Rank_Reward::Instance()->GetResEnumerator()) {
        auto& row = bracket.excelData;
        // Rows with an index from 100 up compare the percentage, the others the rank itself. The
        // first row that fits pays and ends the search, so the narrower ranges must come first in
        // the table.
        if ((row.Rank_index >= FIRST_BY_PERCENT ? hundredths : own->nRanking) > row.Rank_Max_Range) continue;
        for (int n = 1; n <= 4; ++n)
            if (int item = *FieldOf<int>(row, Format("Rank_Reward_item{0}", n)))
                SendMail(
                    player,
                    Format(Words(player, "Rank {0} in the snowball fight", "눈싸움 {0}위"), own->nRanking),
                    item, *FieldOf<int>(row, Format("Rank_Reward_count{0}", n)));
        return;
    }
}

}  // namespace

AT_LOGIN(Snowballs) {
    login.sEventSnowData = player.Part<EventSnowData>();
}

/// The event may be away by the end of its last season, and nobody opens it then.
ON(NEW_DAY, Snowballs) {
    int season = player.Part<EventSnowData>().nSeason;
    if (season < SnowSeason()) MailSnowRankReward(player, season);
}

ON(ADVANCED_SAMPLE, Snowballs) {
    auto& snow = player.Part<EventSnowData>();
    snow.nSeason = SnowSeason();
    snow.nReward = 2;
    snow.nScore = 4'360;
    snow.nTotalScore = 44'360;
}

/// The damage that the client has counted is not believed: the throws are read from the table again.
ANSWER(CI_EventSnow, RESULT) {
    constexpr int SILVER_FOR_A_TICKET = 100, ELEMENTS = 5;
    SnowRules::Batch batch{.seed = request.Decode4()};
    // The reads must keep this order, and the values not used are still read to reach the next.
    // The sum is 64 bits wide, so neither two large counts nor their cost can overflow an int.
    int64_t throws = request.Decode4();
    request.Decode4();  // their damage
    throws += request.Decode4();
    request.Decode4();  // that of the critical ones
    request.Decode4();  // the end of the ladder
    batch.isPower = request.Decode4() > 0;
    Need(batch.seed >= 0 && batch.seed < SnowRules::TABLE_ROWS && throws > 0);

    auto& snow = player.Part<EventSnowData>();
    // The first throw of an account enters it into the running season. An older season is refused
    // below until it is reset.
    if (snow.nSeason == 0) snow.nSeason = SnowSeason();
    Need(snow.nSeason == SnowSeason() && UtilFunction::checkThrowEventRewardCalulate() == 0,
         Refusal::NOT_NOW);
    int tickets =
        PayTickets(player, _tagGMEVENT_TYPE::EVENTPAGE_SNOW, throws * SnowRules::CostOf(batch.isPower))
            ->Amount;
    while (throws-- > 0) batch.Throw();
    // The loop leaves throws at -1, so the reply takes the number from the batch.
    snow.nScore += batch.Damage();
    snow.nTotalScore += batch.Damage();

    auto silver = Grant(player, _tagITEMID::SILVER, tickets * SILVER_FOR_A_TICKET).Item();
    auto ladder = SnowRules::LadderOf(snow.nElement);
    Gains gains;
    // nReward is both the number of steps paid and the index of the next one, so one batch can
    // climb several steps and none is paid twice.
    for (; snow.nReward < std::ssize(ladder) && snow.nScore >= ladder[snow.nReward]->Boss_HP; ++snow.nReward)
        gains += Grant(player, ladder[snow.nReward]->Reward_item, ladder[snow.nReward]->Reward_amount);
    // After the last step the next element begins, and after element 4 comes 0 again. Damage
    // beyond the last step is lost to the new ladder but stays in nTotalScore.
    if (snow.nReward == std::ssize(ladder)) {
        snow.nElement = (snow.nElement + 1) % ELEMENTS;
        snow.nScore = snow.nReward = 0;
    }
    reply << batch.damage << batch.criticalDamage << batch.Throws() << int{batch.isPower};
    reply << snow << silver << gains.heroes << WithoutHeroes(gains);
}

ANSWER(CI_EventSnowReset, RESULT) {
    auto& snow = player.Part<EventSnowData>();
    Need(snow.nSeason < SnowSeason(), Refusal::ALREADY_DONE);
    // The mail must go before the data is emptied, because the ranking reads the season and the
    // total score from it.
    MailSnowRankReward(player, snow.nSeason);
    snow = {};
    snow.nSeason = SnowSeason();
    reply << snow << InventoryData();  // no stack changes: snowballs keep
}

ANSWER(CI_EventSnowRanking, RESULT) {
    using enum EventSnowRankingDataCollection::eCategory;
    request.Decode4();  // the guild, which the account knows better
    const CharacterData& me = Character(player);
    EventSnowRankingDataCollection lists;
    for (auto& row : SnowRanking(player, SnowSeason())) {
        // Null means that the row is the player's own, which is why it also goes into the lists of
        // the guild and of friends. The rows are shared, so each list shows the rank in the whole
        // world.
        auto* other = FindOtherPlayer(row->nCSN);
        ++lists.totalCount;
        lists.Datas[WorldRanking]->Datas.push_back(row);
        if (me.GuildSN > 0 && (!other || other->guildSN == me.GuildSN))
            lists.Datas[GuildRanking]->Datas.push_back(row);
        if (!other || IsFriend(player, row->nCSN)) lists.Datas[FriendRanking]->Datas.push_back(row);
    }
    reply << lists;
}
