/*
 * Hands over goods and writes them into a reply, once HasRoomFor has found room for them. Heroes
 * and runes are measured against the character's slot limits, gems against a tuned maximum, and
 * other items always fit.
 */
#include "sandbox/item/Goods.h"

#include "data/item/DataItem_Item.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/server/Answer.h"

bool HasRoomFor(const Account& player, int itemID, int amount) {
    auto isGem = [](int id) {
        auto row = DataItem_Item::Instance()->FindResource(id);
        return row && (row->excelData.system_efx == "Cash_rune_amplify" ||
                       row->excelData.system_efx == "Cash_rune_convert");
    };
    int runes = 0, gems = 0;
    for (auto& [serial, stack] : Stacks(player)) {
        // A stack with a rune serial is one rune and takes one slot, while gems count by the
        // Amount of their stacks.
        runes += stack->sRuneData->ISN > 0;
        gems += isGem(stack->ItemID) ? stack->Amount : 0;
    }
    auto& item = NeedRow<DataItem_Item>(itemID);
    if (item.system_efx == "Cash_hero")
        return amount <= Character(player).HeroInventorySlotLimitCount - Heroes(player).Count();
    if (item.type == static_cast<int>(_tagITEMTYPE::RUNE))
        return amount <= Character(player).RuneInventorySlotLimitCount - runes;
    return !isGem(itemID) || amount <= Tuning("c_rune_gems_slot_max") - gems;
}

void GrantGoods(Account& player, int itemID, int64_t wanted, OutPacket& reply) {
    // The range is checked before the cast, which would otherwise cut a large amount down to a
    // wrong one.
    Need(wanted > 0 && wanted <= INT32_MAX);
    int amount = static_cast<int>(wanted);
    auto& item = NeedRow<DataItem_Item>(itemID);
    bool isRune = item.type == static_cast<int>(_tagITEMTYPE::RUNE);
    // Only one rune needs room now: of five, one is granted here and four go by mail.
    Need(HasRoomFor(player, itemID, isRune ? 1 : amount), Refusal::NO_ROOM);
    Gains gains = Grant(player, itemID, isRune ? 1 : amount);
    if (isRune && amount > 1)
        SendMail(player, Words(player, "The rest of your runes.", "나머지 룬입니다."), itemID, amount - 1);
    item.system_efx == "Cash_hero" ? reply << gains.heroes : reply << gains.Item();
}
