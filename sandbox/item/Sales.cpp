/*
 * Answers the requests to sell one stack or many for silver. TakeForSale removes what was offered
 * and adds its refund price to a running sum; the handlers grant that sum once at the end, so the
 * reply has the sold goods first and the silver after them.
 */
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"

/// Takes what the request names, and adds its price. What it returns is the cost as the reply has it.
static Ptr<InventoryData> TakeForSale(Account& player, const InventoryData& offered, int64_t& silver) {
    constexpr int RUNE_IS_LOCKED = 21066;
    Ptr<InventoryData> sold = PayFromStack(player, offered.ISN, offered.Amount);
    Need(sold->sRuneData->RuneLock < 1, RUNE_IS_LOCKED);
    // Widened before multiplying; the sum over all stacks must still fit the int that Grant takes.
    // A refund price of 0 is refused.
    silver += int64_t{Need(NeedRow<DataItem_Item>(sold->ItemID).refundPrice)} * sold->Amount;
    Need(silver <= INT32_MAX, Refusal::LIMIT_REACHED);
    if (sold->sRuneData->ISN > 0) Count(player, _tagQUESTCATEGORY::RUNE_SELL_TOTAL);
    return sold;
}

ANSWER(CI_ItemSell, RESULT) {
    int64_t silver = 0;
    reply << TakeForSale(player, *Read<InventoryData>(request), silver);
    reply << Grant(player, _tagITEMID::SILVER, static_cast<int>(silver)).Item();
}

ANSWER(CI_ItemSellAll, RESULT) {
    int64_t silver = 0;
    auto offered = Read<InventoryDatas>(request);
    InventoryDatas sold;
    for (auto& [serial, stack] : offered->Datas) sold.Datas.Set(serial, TakeForSale(player, *stack, silver));
    reply << sold << Grant(player, _tagITEMID::SILVER, static_cast<int>(silver)).Item();
}
