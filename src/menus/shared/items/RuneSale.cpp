#include "menus/shared/items/RuneSale.h"

#include "data/ResManagerMessage.h"
#include "net/requests/item/ItemRequests.h"
#include "state/item/InventoryData.h"
#include "ui/popups/Ask.h"

void SellRune(Component* owner, const Ptr<InventoryData>& rune, std::function<void()> sent) {
    constexpr int IT_IS_PRECIOUS = 20174, PRECIOUS_STARS = 5, PRECIOUS_LEVEL = 9;
    auto sell = [=] {
        NetworkManager::SendPacket_ItemSell(rune);
        if (sent) sent();
    };
    bool isPrecious =
        rune->itemBaseData->excelData.star >= PRECIOUS_STARS || rune->sRuneData->RuneLevel >= PRECIOUS_LEVEL;
    isPrecious ? Ask(owner, ResManagerMessage::GetMsg(IT_IS_PRECIOUS), sell) : sell();
}
