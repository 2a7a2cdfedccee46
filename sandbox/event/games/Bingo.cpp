/*
 * Gives each player a bingo board for the day, on which earned pieces stamp random free cells. The
 * day's change puts the old board away under its own key and then opens the new one. A request
 * compares the pieces earned, worked out from the daily quest counters, with the cells already
 * stamped, and stamps one or all of the difference. Each stamp pays powder, and each line that is
 * full and not yet paid pays its own reward.
 */
#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/event/games/Games.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/player/Rounds.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "state/event/EventStates.h"
#include "util/event/GameRules.h"

struct BingoDay : Record {
    int end = 0;
};
DESCRIBE(BingoDay, end)

AT_LOGIN(Bingo) {
    login.sEventBingoData = player.Part<EventBingoData>();
}

ON(NEW_DAY, Bingo) {
    auto& board = player.Part<EventBingoData>();
    int today = UtilFunction::GetDailyInitTime();
    // The exchange hands over the key of the day that ends and stores today's in one step. The
    // board must be put away before the next line empties it.
    PutRoundAway(player, "bingo", std::exchange(player.Part<BingoDay>().end, today), {&board});
    board = {};
    TakeRoundBack(player, "bingo", today, {&board});
}

ON(ADVANCED_SAMPLE, GameOfBingo) {
    auto quest = DataQuest_Achievement::Instance()->GetResource(BingoRules::FIRST_QUEST);
    QuestsOf(player)->daily.counters.SetData(quest->sValueKey, 186);
    auto& bingo = player.Part<EventBingoData>();
    for (int cell : {0, 3, 6, 10, 11, 12, 13, 14, 18, 21}) bingo.dPieceDatas->SetData(MakeValue(cell, 1));
    bingo.dRewardDatas->SetData(MakeValue(2, 1));
}

/// They only say when a piece is earned.
CLAIM_RULE(BingoPieces) {
    if (quest.excelData.event_check == static_cast<int>(_tagGMEVENT_TYPE::EVENTPAGE_BINGO)) return false;
    return {};
}

ANSWER(CI_EventBingo, RESULT) {
    using namespace BingoRules;
    constexpr int RUNE_POWDER = 900900;
    bool takesAll = request.Decode4() != 0;
    NeedGame(player, _tagGMEVENT_TYPE::EVENTPAGE_BINGO);
    const Board& board = *Need(BoardAt(Now()));
    auto& bingo = player.Part<EventBingoData>();
    ValueDatas& stamped = *bingo.dPieceDatas;
    // The cut to 0 matters because Need lets a negative number through: with 3 earned and 5
    // stamped, -2 would pass.
    int waiting = Need(std::max(0, PiecesOf(QuestsOf(player)->daily.counters).earned - stamped.Datas.Count()),
                       Refusal::NOT_NOW);

    int powder = 0;
    for (int piece = takesAll ? waiting : 1; piece > 0; --piece) {
        std::vector<int> free;
        for (int cell = 0; cell < CELLS; ++cell)
            if (!stamped.GetData(cell)) free.push_back(cell);
        // The count is read before this piece is stamped, so it is the number of cells filled
        // before it.
        powder += SubRewardAfter(board, stamped.Datas.Count());
        stamped.SetData(MakeValue(Dice(player).OneOf(free), 1));
    }

    Gains gains = Grant(player, RUNE_POWDER, powder);
    for (int line = 0; line < LINES; ++line) {
        // A line marked in dRewardDatas is skipped, so it pays once. One piece can fill several
        // lines, hence the loop over all of them.
        if (bingo.dRewardDatas->GetData(line) || !IsLineStamped(stamped, line)) continue;
        bingo.dRewardDatas->SetData(MakeValue(line, 1));
        auto [itemID, amount] = RewardOf(board, line);
        gains += Grant(player, itemID, amount);
    }
    reply << bingo << WithoutHeroes(gains) << gains.heroes;
}
