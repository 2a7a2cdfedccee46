// Where items go: currencies, tickets and experience travel as items, and their ids say what they are.
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "state/item/InventoryData.h"

static void SetBalance(int nItemID, int amount) {
    if (auto* balance = UserData::myUserInfo->OfPointItem(nItemID)) balance->Set(amount);
}

void InventoryDatas::OnDecoded() {
    if (!m_bUpdateMyPoint) return;
    for (auto& [isn, stack] : Datas) SetBalance(stack->ItemID, stack->Amount);
}
