/*
 * Counts won battles, and every fiftieth sets a prize table that the client's result then draws
 * from.
 */
#include "sandbox/event/MatchingGame.h"

#include "engine/base/Describe.h"
#include "sandbox/account/Character.h"
#include "sandbox/item/Goods.h"
#include "sandbox/server/Answer.h"

namespace {

struct MatchingGame : Record {
    int wins = 0;
};
DESCRIBE(MatchingGame, wins)

}  // namespace

void CountWinForMatchingGame(Account& player) {
    constexpr int WINS_FOR_A_GAME = 50, PRIZES = 13003;
    // Games do not pile up: one still unplayed at win 100 is set again, not added.
    if (++player.Part<MatchingGame>().wins % WINS_FOR_A_GAME == 0)
        Character(player).sMinGameData->nMiniGameRewardID = PRIZES;
}

ANSWER(CI_MiniGame_Result, RESULT) {
    // Taken and cleared in one step, so a repeated result finds 0 and is refused.
    int prizes =
        Need(std::exchange(Character(player).sMinGameData->nMiniGameRewardID, 0), Refusal::ALREADY_DONE);
    Prize prize = Draw(player, prizes);
    reply << prize.itemID;
    GrantGoods(player, prize.itemID, prize.amount, reply);
}
