/*
 * Sells runes after asking the player. An offer shows the refund first, then a second question
 * follows if a precious rune is among them, and only then does the request go out. The questions
 * are answered later, so the steps are passed on as callbacks that hold their own copies of the
 * pointers.
 */
#include "menus/shared/items/RuneSale.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "menus/shared/Prices.h"
#include "net/requests/item/ItemRequests.h"
#include "state/item/InventoryData.h"
#include "state/item/RuneData.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;

bool IsPrecious(const RuneData& rune) {
    constexpr int PRECIOUS_STARS = 5, PRECIOUS_LEVEL = 9;
    auto row = RowOf<DataItem_Item>(rune.ItemID);
    // One of the two is enough: 5 stars at level 0 is precious, and so are 3 stars at level 9.
    return (row && row->excelData.star >= PRECIOUS_STARS) || rune.RuneLevel >= PRECIOUS_LEVEL;
}

static void WarnOfPreciousRunes(Component* owner, const std::vector<Ptr<InventoryData>>& runes,
                                std::function<void()> sell) {
    constexpr int IT_IS_PRECIOUS = 20174;
    auto isPrecious = [](auto& rune) { return IsPrecious(*rune->sRuneData); };
    // One precious rune is enough to ask for the whole lot; with none, the sale runs at once.
    std::ranges::any_of(runes, isPrecious) ? Ask(owner, GetMsg(IT_IS_PRECIOUS), sell) : sell();
}

void SellRune(Component* owner, const Ptr<InventoryData>& rune, std::function<void()> sent) {
    WarnOfPreciousRunes(owner, {rune}, [=] {
        NetworkManager::SendPacket_ItemSell(rune);
        // Called right after the request is sent, without waiting for its answer.
        if (sent) sent();
    });
}

void OfferRune(Component* owner, const Ptr<InventoryData>& rune) {
    constexpr int IT_IS_LOCKED = 21066, SELL_IT = 20172;
    // SellRune does not look at the lock, so the refusal has to come before it.
    if (rune->sRuneData->RuneLock > 0) return Tell(GetMsg(IT_IS_LOCKED));
    AskSale(owner, GetMsg(SELL_IT), RefundOf({rune}), [=] { SellRune(owner, rune); });
}

void OfferRunes(Component* owner, const std::vector<Ptr<InventoryData>>& runes) {
    constexpr int NONE_IS_CHOSEN = 20202, SELL_THEM = 20173;
    if (runes.empty()) return Tell(GetMsg(NONE_IS_CHOSEN));
    auto sold = New<InventoryDatas>();
    // Cloned before the question, keyed by ISN, so the request carries the runes as they were when
    // offered.
    for (auto& rune : runes) sold->Datas.Set(rune->ISN, rune->Clone());
    AskSale(owner, GetMsg(SELL_THEM, {static_cast<int>(runes.size())}), RefundOf(runes), [=] {
        WarnOfPreciousRunes(owner, runes, [=] { NetworkManager::SendPacket_ItemSellAll(sold); });
    });
}

int RefundOf(const std::vector<Ptr<InventoryData>>& runes) {
    int silver = 0;
    for (auto& rune : runes) silver += rune->itemBaseData->excelData.refundPrice;
    return silver;
}
