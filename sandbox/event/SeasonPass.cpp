/*
 * Runs the season pass, whose two tracks each remember the last level given. During a season the
 * client claims level by level and gets the goods at once. When the player's next season begins,
 * the change of rounds calls for what is left, which goes out by mail. Both ways raise the same
 * two marks, so a level given by one is not given again by the other.
 */
#include "data/item/events/DataItem_event_Pass.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/event/EventValues.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "util/event/Packs.h"
#include "util/event/SeasonPassRules.h"

IN_CALENDAR(SeasonPass) {
    constexpr int WEEKS = 5;
    calendar.Run(_tagGMEVENT_TYPE::EVENTPAGE_TARROW_PASS, WEEKS);
}

static bool HoldsSeasonPass(Account& player) {
    return std::ranges::any_of(Stacks(player), [](auto& entry) {
        const InventoryData& stack = *entry.second;
        return stack.ItemID == Packs::SEASON_PASS_ITEM && stack.Amount > 0 && Now() < stack.ExpireTime;
    });
}

void MailPassRewards(Account& player, int seasonStart) {
    EventTarrowPassData& pass = SeasonPass(player);
    auto ticket = DataAt(Stacks(player), SerialOfStack(Packs::SEASON_PASS_ITEM));
    // Measured against the season's start and not against now, since the ticket may have run out
    // by the time this is called.
    bool hadTicket = ticket && ticket->ExpireTime > seasonStart;
    std::map<int, int> waiting;  // a letter for each item, not for each level
    // Rows must come in rising order of level, as a lower one after a higher would be passed over.
    // With marks at 4 and 3 and points for level 6, normal levels 5 and 6 and special levels 4 to
    // 6 are sent.
    for (auto& level : DataItem_event_Pass::Instance()->GetResEnumerator()) {
        auto& row = level.excelData;
        if (row.pass_need_exp > pass.nGetTarrowPassExp) continue;
        if (row.pass_level > pass.nGetNormalRewardLevel) {
            pass.nGetNormalRewardLevel = row.pass_level;
            waiting[row.normal_reward] += row.normal_reward_amount;
        }
        if (hadTicket && row.pass_level > pass.nGetSpecialRewardLevel) {
            pass.nGetSpecialRewardLevel = row.pass_level;
            waiting[row.special_reward] += row.special_reward_amount;
        }
    }
    for (auto [item, amount] : waiting)
        SendMail(player,
                 Words(player, "What your season pass still had for you", "시즌 패스에 남아 있던 보상"), item,
                 amount);
}

ANSWER(CI_EventTarrowPassReward, RESULT) {
    using enum SeasonPassRules::Track;
    auto track = static_cast<SeasonPassRules::Track>(request.Decode4());
    Need(track == NORMAL || track == SPECIAL);
    Need(Events(player)->GetTarrowPassAt(Now()), Refusal::NOT_NOW);
    Need(track == NORMAL || HoldsSeasonPass(player), Refusal::NOT_NOW);

    EventTarrowPassData& pass = SeasonPass(player);
    // The client names just the track; the level is the one after the last given, so none can be
    // skipped.
    int level = ++(track == NORMAL ? pass.nGetNormalRewardLevel : pass.nGetSpecialRewardLevel);
    auto& row = NeedRow<DataItem_event_Pass>(level);
    Need(pass.nGetTarrowPassExp >= row.pass_need_exp, Refusal::NOT_NOW);
    Prize prize = track == NORMAL ? Prize{row.normal_reward, row.normal_reward_amount}
                                  : Prize{row.special_reward, row.special_reward_amount};
    reply << pass << prize.itemID;
    GrantGoods(player, prize.itemID, prize.amount, reply);
}
