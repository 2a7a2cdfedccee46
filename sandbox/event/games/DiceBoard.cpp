/*
 * Moves a piece along a board at one ticket a roll, with the slots read from a table for the
 * current lap. The player may ask for an even or an odd roll, a limited number of times in each
 * lap. Some slots send the piece on to another, and the reward is that of the slot where it ends.
 * Reaching the finish begins the next lap.
 */
#include "data/item/events/DataItem_event_Marble.h"
#include "net/Tuning.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/event/games/Games.h"
#include "sandbox/item/Goods.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "state/event/EventStates.h"
#include "util/event/GameRules.h"

AT_LOGIN(DiceBoard) {
    login.sEventMarbleData = player.Part<EventMarbleData>();
}

ON(ADVANCED_SAMPLE, GameOfDice) {
    player.Part<EventMarbleData>().nNowSlot = 13;
}

ANSWER(CI_EventMarble, RESULT) {
    using enum DataItem_event_Marble::eMarbleSlotType;
    int isAuto = request.Decode4();
    bool isEven = request.Decode4() != 0, isOdd = request.Decode4() != 0;
    Need(!isEven || !isOdd);
    PayTickets(player, _tagGMEVENT_TYPE::EVENTPAGE_MARBLE, 1);
    auto& piece = player.Part<EventMarbleData>();
    // The lap is copied here, so the count raised at the finish does not change which board this
    // roll reads.
    auto slotAt = [lap = piece.nCompleteCount + 1](int number) {
        return &Need(DataItem_event_Marble::Instance()->GetResource(lap, number))->excelData;
    };

    int face = Dice(player).Between(1, DiceRules::FACES);
    if (isEven || isOdd) {
        Need(piece.nUseEvenOddCount++ < Tuning("c_event_marble_even_odd"), Refusal::LIMIT_REACHED);
        // Rounds up to the even number of the pair, then takes one off for odd: a 3 or a 4 becomes
        // 4, or 3 when odd is asked.
        face = (face + 1) / 2 * 2 - isOdd;
    }
    int landing = std::min(piece.nNowSlot + face, DiceRules::FINISH);
    auto* slot = slotAt(landing);
    auto type = static_cast<DataItem_event_Marble::eMarbleSlotType>(slot->Slot_type);
    // The piece is sent on once; the type of the slot it reaches is not looked at again.
    if (type == BackSlot || type == JumpStartSlot || type == RestartSlot) slot = slotAt(slot->Move_slot);
    piece.nNowSlot = slot->Slot_number;
    if (piece.nNowSlot == DiceRules::FINISH) {
        ++piece.nCompleteCount;
        piece.nNowSlot = piece.nUseEvenOddCount = 0;
    }

    reply << isAuto << face << landing << piece << slot->Reward_item;
    if (slot->Reward_item > 0) GrantGoods(player, slot->Reward_item, slot->Reward_amount, reply);
}
