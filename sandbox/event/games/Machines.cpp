// The capsule machines and the luck machine: both give from a stock that runs out.
#include "sandbox/account/LoginState.h"
#include "sandbox/event/games/Games.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "state/event/EventStates.h"
#include "util/event/GameRules.h"

AT_LOGIN(Machines) {
    login.sCapsuleMachineData = player.Part<CapsuleMachineData>();
    login.sEventGachaData = player.Part<EventGachaData>();
}

ON(NEW_DAY, Machines) {
    // Only the count of the day starts again; nTotalUseCount and the prizes already won are left
    // alone.
    player.Part<CapsuleMachineData>().nDailyUseCount = 0;
}

ON(ADVANCED_SAMPLE, Machines) {
    OnceCounter(player, _tagQUESTCATEGORY::CRYSTAL_USE_TOTAL).Count = 260;
    CountAtLeast(player, QuestDeed{_tagQUESTCATEGORY::FIRST_LOGIN_CAPSULEMACHINE}, 1);
}

ANSWER(CI_CapsuleMachine, RESULT) {
    int machine = request.Decode4();
    auto& record = player.Part<CapsuleMachineData>();
    // This also refuses when the event does not run. An empty result means that the machine has
    // nothing left to give.
    auto left = CapsuleRules::PrizesLeft(*NeedGame(player, _tagGMEVENT_TYPE::EVENTPAGE_CAPSULEMACHINE),
                                         record, machine);
    Need(!left.empty());
    // A capsule costs no ticket: whether there is a draw depends on the record and on the total of
    // crystals used.
    Need(CapsuleRules::HasDraw(record, OnceCounter(player, _tagQUESTCATEGORY::CRYSTAL_USE_TOTAL).Count),
         Refusal::LIMIT_REACHED);

    auto* prize = Dice(player).OneOf(left, [](auto* row) { return row->probability; });
    // The prize is noted in the record before the reply is written, so the client receives it as
    // already won.
    CapsuleRules::WonOf(record, machine).SetData(MakeValue(prize->reward_num, 1));
    ++record.nDailyUseCount;
    ++record.nTotalUseCount;
    reply << record << prize->reward_itemidx;
    GrantGoods(player, prize->reward_itemidx, prize->itemcount, reply);
}

// Reads one number from the request, so it must be called at the place where the game stands:
// after the count in a draw, first in a change of turn.
static _tagGMEVENT_TYPE ReadLuckMachine(InPacket& request) {
    using enum _tagGMEVENT_TYPE;
    auto game = static_cast<_tagGMEVENT_TYPE>(request.Decode4());
    Need(game == EVENTPAGE_EVENTGACHA || game == EVENTPAGE_EVENTGACHA_STORY);
    return game;
}

ANSWER(CI_EventGacha, RESULT) {
    int count = request.Decode4();
    _tagGMEVENT_TYPE game = ReadLuckMachine(request);
    auto& record = player.Part<EventGachaData>();
    // Checked before the tickets are paid, so a draw is never cut short: with 5 left, a request
    // for 6 is refused whole.
    Need(count >= 1 && count <= std::min(LuckPool::MOST_AT_ONCE, LuckPool::Of(record).left));
    auto cost = PayTickets(player, game, count);

    record.nFlow = std::max(record.nFlow, 1);
    Gains gains;
    for (int draw = 0; draw < count; ++draw) {
        // The pool is built anew for each draw, because the draw before it has changed the record.
        LuckPool pool = LuckPool::Of(record);
        // The weight is the number left, so a slot with 3 left comes up three times as often as
        // one with 1.
        auto [prize, left] = Dice(player).OneOf(pool.slots, [](auto& slot) { return slot.left; });
        // Stores how many of this slot are now won: of 10 with 7 left, 3 were won before, and 10 -
        // 7 + 1 gives 4.
        record.WonIn(pool.turn)->SetData(MakeValue(prize->item_slot, prize->reward_amount - left + 1));
        gains += Grant(player, prize->reward_itemidx, prize->reward_count);
    }
    reply << record << cost << gains.list << gains.heroes;
}

ANSWER(CI_EventGachaNext, RESULT) {
    NeedGame(player, ReadLuckMachine(request));
    auto& record = player.Part<EventGachaData>();
    Need(record.nFlow == 0 || LuckPool::Of(record).AllowsNextTurn(record.nFlow), Refusal::NOT_NOW);
    ++record.nFlow;
    // The turn is worked out from the nFlow just raised, so this clears the turn that begins and
    // not the one that ends.
    record.WonIn(LuckPool::Of(record).turn)->Datas.Clear();  // the last turn is filled again and again
    reply << record;
}
