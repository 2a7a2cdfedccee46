// What every day has: three turns of the wheel, and a gift each six hours.
#include "data/item/events/DataItem_Happytime.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/item/Goods.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "util/event/GameRules.h"

ON(NEW_DAY, Wheel) {
    auto& draws = Character(player).lItemDrawDatas->Datas;
    draws.clear();
    Character(player).ItemDrawTime = 0;
    // An nValue of 0 marks a turn as unused. The draw takes the first such entry, so the wheels
    // are turned in the order 1, 2, 3.
    for (int wheel : {1, 2, 3}) draws.emplace_back(New<ItemDrawData>())->nType = wheel;
}

ANSWER(CI_ItemDraw, RESULT) {
    constexpr int PAUSE = 10 * 60;
    CharacterData& character = Character(player);
    auto draw =
        Need(FirstWith(character.lItemDrawDatas->Datas, &ItemDrawData::nValue, 0), Refusal::LIMIT_REACHED);
    // ItemDrawTime is the earliest time of the next turn: after a draw at 1000, the next is
    // refused before 1600.
    Need(Now() >= character.ItemDrawTime, Refusal::NOT_NOW);
    auto prizes = WheelRules::PrizesOf(draw->nType);
    Need(!prizes.empty());

    auto& prize = Dice(player).OneOf(prizes, [](auto* row) { return row->Probability; });
    // The prize is a reference into the vector, so the difference of addresses is its index. One
    // is added because 0 means unused: the first prize is stored as 1.
    draw->nValue = static_cast<int>(&prize - prizes.data()) + 1;
    character.ItemDrawTime = Now() + PAUSE;
    reply << character.lItemDrawDatas << character.ItemDrawTime << prize->ItemIndex;
    GrantGoods(player, prize->ItemIndex, prize->Count, reply);
}

ANSWER(CI_HappyTime, RESULT) {
    using namespace HappyTimeRules;
    int slot = request.Decode4();
    auto& row = NeedRow<DataItem_Happytime>(slot);
    HappyTimeDatas& gifts = *Character(player).dHappyTimeDatas;
    Need(!IsTaken(gifts, slot), Refusal::ALREADY_DONE);
    // Apart from the bonus, a slot can be taken only while it is the current one, so a missed gift
    // is refused later.
    Need(slot == HappyTimeData::BONUS ? IsBonusDue(gifts) : slot == CurrentSlot(), Refusal::NOT_NOW);

    auto taken = New<HappyTimeData>();
    taken->Num = slot;
    taken->Value = 1;
    gifts.SetData(taken);
    // The goods go out by mail, while the reply carries a stack with the same item and count.
    SendMail(player, Words(player, "Happy time!", "해피 타임!"), row.happytime_reward,
             row.happytime_reward_count);
    reply << StackOf(row.happytime_reward, row.happytime_reward_count) << gifts;
}
