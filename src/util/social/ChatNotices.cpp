/*
 * Sends chat notices about rare gains and newly won heroes to the normal room and the guild's.
 * Gains from several lists are summed by item before each sum is held against the jackpot table.
 * Heroes are judged by their stars instead. Whatever passes goes out through SendNoticeToAll,
 * which does nothing without a chat manager.
 */
#include "util/social/ChatNotices.h"

#include "data/RowOf.h"
#include "data/main/DataMain_Chat_JackpotNoti.h"
#include "net/Tuning.h"
#include "net/chat/NetworkChatManager.h"
#include "state/hero/Fairy.h"
#include "state/item/InventoryData.h"

void SendNoticeToAll(_tagChatType type, int nParam1, int nParam2, int nParam3, const std::string& text) {
    if (auto chat = NetworkChatManager::GetInstance())
        for (auto room : {_tagChatRoomType::Normal, _tagChatRoomType::Guild})
            chat->SendPacket_NoticeMessage(type, room, nParam1, nParam2, nParam3, text);
}

namespace UtilFunction {

void SendGetRareItem(_tagChatItemGetType _itemGetType, int itemID, int amount) {
    auto jackpot = FindRowOf<DataMain_Chat_JackpotNoti>(itemID);
    // An item without a row in the jackpot table is not announced, whatever the amount.
    if (jackpot && amount >= jackpot->excelData.jackpot_item_count)
        SendNoticeToAll(_tagChatType::ItemGet, static_cast<int>(_itemGetType), itemID, amount);
}

void SendGetRareItem(_tagChatItemGetType _itemGetType,
                     const std::vector<Ptr<ListInventoryDatas>>& lListInventoryDatas) {
    // Summing comes first because the threshold applies to the total: lists with 3 and 2 of an
    // item reach a threshold of 5 together, though neither does alone.
    OrderedMap<int, int> amounts;
    for (auto& list : lListInventoryDatas)
        for (auto& gain : list->Datas) amounts[gain->ItemID] += gain->Amount;
    for (auto [itemID, amount] : amounts) SendGetRareItem(_itemGetType, itemID, amount);
}

void BroadCast_ItemUseGetHero(int UseitemID, int HeroID) {
    constexpr int UNANNOUNCED_BOX = 904045;
    if (UseitemID == UNANNOUNCED_BOX || !RowOf<DataItem_Item>(UseitemID)) return;
    auto hero = RowOf<DataHero_HeroBase>(HeroID);
    int fromStars = Tuning("c_chat_char_draw");
    // A tuning value of 0 or less turns these notices off altogether.
    if (hero && fromStars > 0 && hero->excelData.stargrade >= fromStars && FairyOf(hero) == Fairy::NONE)
        SendNoticeToAll(_tagChatType::ItemUse_GetHero, HeroID, UseitemID, 0);
}

}  // namespace UtilFunction
