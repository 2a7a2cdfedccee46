/*
 * Opens reward, shop, mail and summon screens on sample data, mixed with what the player's stores
 * hold. The helpers build stacks, a reward list and a product, and the samples hand these to the
 * screens in the form that each takes. Several samples pick runes and heroes from the stores, so
 * what they show depends on the account that is loaded.
 */
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "net/requests/account/Mail.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/item/RewardShowData.h"
#include "state/shop/ShopData.h"
#include "util/item/GetItemPopups.h"

static Ptr<InventoryData> SampleStack(int itemID, int amount) {
    auto stack = New<InventoryData>();
    auto held = UserData::dInventoryDatas->GetDataByItemID(itemID);
    // A serial of 0 stands for an item that the player does not hold. ZiVuriPopup_GetItems gives
    // details only to cards with a serial above 0.
    stack->ISN = held ? held->ISN : 0;
    stack->ItemID = itemID;
    stack->Amount = amount;
    stack->FindBaseData();
    return stack;
}

static Ptr<InventoryData> SampleRune() {
    // The first stack in the store's order that has both rarity 4 and star 6 is taken; the result
    // is empty if none has.
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
        if (stack->sRuneData->RuneRarity == 4 && stack->itemBaseData->excelData.star == 6) return stack;
    return {};
}

static Ptr<ListInventoryDatas> SampleRewards() {
    auto rewards = New<ListInventoryDatas>();
    rewards->Datas = {SampleRune(), SampleStack(_tagITEMID::SILVER, 120'000),
                      SampleStack(_tagITEMID::GEM, 50)};
    // These eleven join the three above to make 14 entries, more than the twelve that
    // ZiVuriPopup_GetItems puts on a page.
    for (int item : {600002, 600012, 600022, 31102, 36401, 900010, 30402, 30101, 30103, 3140101, 900900})
        rewards->Datas.push_back(SampleStack(item, item == 31102 ? 1 : 3));
    return rewards;
}

static void OfferSample(const char* scene, int shopID) {
    auto product = New<ShopData>();
    product->ShopID = shopID;
    SSSceneManager::PopUp(scene, List{product, true});
}

SAMPLE(ManyRewards) {
    ShowRewardList(SampleRewards(), ITEMS_RECEIVED);
}

SAMPLE(ListOfRewards) {
    SSSceneManager::PopUp("ZiVuriPopup_GetItemList", SampleRewards());
}

SAMPLE(RewardOfMaterial) {
    ShowReward(SampleStack(600012, 5), nullptr, YOU_HAVE_RECEIVED);
}

SAMPLE(RewardOfHero) {
    auto hero = UserData::dHeroDatas->GetBeginData();
    ShowReward(HeroEntry(*hero, 1), hero, YOU_HAVE_RECEIVED);
}

SAMPLE(BuyingScrolls) {
    OfferSample("ZiVuriPopup_ItemBuy", 50004);
}

SAMPLE(BuyingPackage) {
    OfferSample("ZiVuriPopup_ItemBuyPackage", 50102);
}

SAMPLE(OutOfEnergy) {
    NetworkManager::SendMailList(MailListFor::BUYING_AP);
}

SAMPLE(TenSummoned) {
    constexpr int CRYSTAL_SUMMON = 5;
    auto heroes = New<HeroDatas>();
    // Takes at most ten heroes of level 1, and the first one taken must have grade 5. With grades
    // 3, 5, 4 in the store's order, the 3 is passed over and the 5 and the 4 are kept.
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
        if (heroes->Datas.Count() < 10 && hero->Level == 1 &&
            (heroes->Datas.Count() > 0 || hero->StarGrade == 5))
            heroes->Datas.Set(serial, hero);
    SSSceneManager::AddScreen("ZiVuriScreen_GetHero", List{heroes, CRYSTAL_SUMMON, SampleStack(900010, 1)});
}
