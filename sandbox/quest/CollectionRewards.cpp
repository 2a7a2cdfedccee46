// The rewards of the collections of the hero book.
#include "data/item/DataItem_Item.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Account.h"
#include "sandbox/server/Answer.h"
#include "state/hero/HeroBookData.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "util/hero/Collections.h"

/// Adds it to the account's stats; the record is only shown.
static Ptr<InventoryData> GrantCollectionBonus(Account& player, int itemID, int amount) {
    auto shown = New<InventoryData>();
    // A quest without a bonus still yields an empty record, because the reply has a place for one.
    if (itemID < 1) return shown;
    shown->ItemID = itemID;
    shown->Amount = amount;
    // Each entry pairs an item effect with a member of the stats; an item whose effect matches
    // none changes nothing.
    for (auto& bonus : Collections::BONUSES)
        if (NeedRow<DataItem_Item>(itemID).system_efx == bonus.effect)
            player.Part<HeroAccountStat>().*bonus.stat += amount;
    return shown;
}

ANSWER(CI_HeroCollectionReward, RESULT) {
    int id = request.Decode4(), quest = request.Decode4();
    auto collection = Need(DataMain_CollectionQuest::Instance()->FindResource(id));
    auto& claims = player.Part<HeroCollectionQuestDatas>();
    // Checked before the number is used as an index into the claims and the reward lists.
    Need(quest >= 0 && quest < Collections::QUESTS);
    Need(!Collections::IsClaimed(*collection, quest, claims), Refusal::ALREADY_DONE);
    Need(Collections::IsReached(*collection, quest, player.Part<HeroBookDatas>()), Refusal::NOT_NOW);

    auto place = static_cast<size_t>(quest);
    // One record serves all quests of a collection: the first claim creates it, later ones mark
    // further places in it.
    if (!claims.Datas.Has(id)) claims.Datas.Set(id, New<HeroCollectionQuestData>());
    Ptr<HeroCollectionQuestData> claimed = DataAt(claims.Datas, id);
    claimed->nCollectionID = id;
    claimed->aComplete[place] = 1;
    reply << id << quest << claimed;
    reply
        << Grant(player, collection->listRewardItemID[place], collection->listRewardItemValue[place]).Item();
    // Must come before the stats are written below, so that the client receives them with this
    // bonus included.
    reply << GrantCollectionBonus(player, collection->listSkillSystemEfxItemID[place],
                                  collection->listSkillSystemValue[place]);
    reply << player.Part<HeroAccountStat>();
}

AT_LOGIN(Collections) {
    login.dHeroCollectionQuestDatas = player.Part<HeroCollectionQuestDatas>();
}
