/*
 * Turns reward rows into cards whose click sends the claim for the row's quest; nothing is marked
 * as received here, since the popups of the element and hard towers refresh on the IC_QuestReward
 * reply.
 */
#include "menus/tower/rewards/RewardRows.h"

#include "engine/screen/Image.h"
#include "menus/shared/CardList.h"
#include "menus/shared/items/SlotTowerRewardCard.h"
#include "net/requests/quest/QuestRewards.h"

void ShowTowerRewardRows(CardList& list, const std::vector<TowerRewardRow>& rows) {
    list.Show<SlotTowerRewardCard>(rows, [](SlotTowerRewardCard& card, const TowerRewardRow& row) {
        card.GetObject().Get<Image>()->SetSprite(row.isGrand ? "ListRowOn" : "ListRow");
        card.SetCardData(row.title, row.prize.item, row.prize.amount, row.isReceived, row.quest, row.floor);
        card.slotClickHandler = [](int quest, SlotTowerRewardCard&) {
            NetworkManager::SendPacket_QuestReward(quest);
        };
    });
}
