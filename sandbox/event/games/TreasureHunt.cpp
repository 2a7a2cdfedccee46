// The stake is paid at the start, and all that was found is given at the end.
#include "engine/base/Describe.h"
#include "net/Tuning.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/event/games/Games.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/event/EventStates.h"

namespace {

constexpr int HUNT_LANES = 5;

struct OpenHunt : Record {
    Ptr<EventTreasureHuntData> hunt = New<EventTreasureHuntData>();
    int began = 0;
};
DESCRIBE(OpenHunt, hunt, began)

/// Of the group that the item under this tuning key names.
Prize DrawTreasure(Account& player, std::string_view key, int amplification) {
    Prize prize = Draw(player, NeedRow<DataItem_Item>(Tuning(key)).system_efx_param1);
    return {prize.itemID, prize.amount * amplification};
}

/// What the heroes have picked up, and what the chests at the end of those lanes hold.
std::vector<Prize> EndHunt(Account& player, std::array<int, 2> lanes) {
    auto hunt = std::exchange(player.Part<OpenHunt>().hunt, New<EventTreasureHuntData>());
    std::vector<Prize> prizes;
    for (int lane : lanes) {
        bool isGold = Need(hunt->dFinalRewardInfo->GetData(lane))->nValueNum != 0;
        prizes.push_back(DrawTreasure(player,
                                      isGold ? "c_treasure_reward_gold_box" : "c_treasure_reward_bronze_box",
                                      hunt->nAmplification));
    }
    for (auto& found : {hunt->dMidtermRewardDatas_1, hunt->dMidtermRewardDatas_2})
        for (auto& find : found->Datas) prizes.push_back({find->nValueID, find->nValueNum});
    return prizes;
}

}  // namespace

AT_LOGIN(TreasureHunt) {
    login.sEventTreasureHuntData = player.Part<OpenHunt>().hunt;
}

ON(CLOCK_SET_BACK, TreasureHunt) {
    NoLater(player.Part<OpenHunt>().began);
}

/// A hunt can be ended for a day after it began, though its event is over. Then the heroes come home alone.
ON(NEW_DAY, TreasureHunt) {
    const OpenHunt& open = player.Part<OpenHunt>();
    if (open.hunt->nAmplification == 0 || Now() < open.began + A_DAY ||
        RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_TREASURE_HUNT))
        return;
    for (auto [itemID, amount] : EndHunt(player, {0, 1}))
        SendMail(player, Words(player, "From your last treasure hunt", "지난 보물 사냥에서 얻은 보상입니다"),
                 itemID, amount);
}

ANSWER(CI_EventTreasureHunt_1st, RESULT) {
    constexpr int FINDS = 3, ROWS_TOLD = 3;
    OpenHunt& open = player.Part<OpenHunt>();
    EventTreasureHuntData& hunt = *open.hunt;
    Need(hunt.nAmplification == 0, Refusal::ALREADY_DONE);
    hunt.nAmplification = request.Decode4();
    hunt.dBridgeInfo = Read<ValueDatas>(request);
    Need(hunt.nAmplification >= 1 && hunt.nAmplification <= Tuning("c_treasure_reward_amplification_max"));
    Need(hunt.dBridgeInfo->Datas.Count() <= ROWS_TOLD);
    PayTickets(player, _tagGMEVENT_TYPE::EVENTPAGE_TREASURE_HUNT,
               int64_t{hunt.nAmplification} * Tuning("c_treasure_start_item_amount"));

    open.began = Now();
    for (auto& found : {hunt.dMidtermRewardDatas_1, hunt.dMidtermRewardDatas_2})
        for (int find = 0; find < FINDS; ++find) {
            Prize prize = DrawTreasure(player, "c_treasure_reward_normal_drop", hunt.nAmplification);
            found->Datas.push_back(MakeValue(prize.itemID, prize.amount));
        }
    int gold = Dice(player).Below(HUNT_LANES), moreGold = Dice(player).Below(HUNT_LANES);
    for (int lane = 0; lane < HUNT_LANES; ++lane)
        hunt.dFinalRewardInfo->SetData(MakeValue(lane, lane == gold || lane == moreGold));
    reply << hunt;
}

ANSWER(CI_EventTreasureHunt_2nd, RESULT) {
    std::array lanes{request.Decode4(), request.Decode4()};
    Need(player.Part<OpenHunt>().hunt->nAmplification > 0, Refusal::ALREADY_DONE);
    Need(lanes[0] != lanes[1]);  // no two ways up a ladder end alike
    Gains gains = Grant(player, EndHunt(player, lanes));
    reply << gains.list << gains.heroes;
}
