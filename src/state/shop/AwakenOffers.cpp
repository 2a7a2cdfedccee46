/*
 * Decides which awakening package a new five-star hero brings, and records the offer in the
 * player's purchases. The offer's purchase record is also its memory: its existence, end and count
 * tell OfferAwakenPackage what to offer next, and GetAwakenPackageShopID which product to show.
 * Product ids and notices are a base plus the element, so the small functions below only add or
 * subtract.
 */
#include "state/shop/AwakenOffers.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/TimeSpans.h"
#include "state/ValueData.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroData.h"
#include "state/shop/LimitPeriod.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"

// Each plus the element: two products, and the kind of event whose notice tells of them.
static constexpr int FIRST_AWAKEN_OFFER = 34, SECOND_AWAKEN_OFFER = 39, AWAKEN_OFFER_NOTICE = 39;

static bool IsElement(int element) {
    using enum DataHero_HeroBase::eHeroElement;
    return element >= static_cast<int>(WATER) && element <= static_cast<int>(DARK);
}

/// None while one is still on offer.
static Ptr<const DataItem_shop::groupData> NextAwakenOffer(ShopBuyDatas& purchases, int element, int now) {
    auto first = FindRowOf<DataItem_shop>(FIRST_AWAKEN_OFFER + element);
    auto bought = first ? purchases.GetData(first->excelData.ID) : nullptr;
    // Without a record the first package was never offered; without a table row this returns empty
    // too.
    if (!bought) return first;
    // The second of nExpireTime itself still belongs to the offer.
    if (bought->nExpireTime >= now && bought->nBuyAmount < first->excelData.periodlimit_piece) return {};

    auto second = FindRowOf<DataItem_shop>(SECOND_AWAKEN_OFFER + element);
    bought = second ? purchases.GetData(second->excelData.ID) : nullptr;
    // Once the first is over, the second comes again each time it was bought or has run out.
    return bought && bought->nExpireTime >= now && bought->nBuyAmount < 1 ? nullptr : second;
}

int OfferAwakenPackage(const HeroData& hero, ShopBuyDatas& purchases, CharacterData& character, int now) {
    auto kind = hero.StarGrade == 5 ? FindRowOf<DataHero_HeroBase>(hero.HeroID) : nullptr;
    int element = kind ? kind->excelData.elenemt : 0;
    auto product = IsElement(element) ? NextAwakenOffer(purchases, element, now) : nullptr;
    if (!product) return 0;

    auto offer = purchases.GetData(product->excelData.ID);
    // A repeated offer reuses its record, so the old count has to go back to 0 or the package
    // would look bought.
    if (!offer) offer = New<ShopBuyData>();
    offer->nShopID = product->excelData.ID;
    offer->nBuyAmount = 0;
    // The table counts in days: 3 ends the offer three days after now.
    offer->nExpireTime = now + product->excelData.exposelimit_time * A_DAY;
    purchases.SetData(offer);

    // Pairs the element with the hero who brought the offer.
    auto shown = New<ValueData>();
    shown->nValueID = element;
    shown->nValueNum = hero.HeroID;
    character.dAwakenHeroList->SetData(shown);
    return AWAKEN_OFFER_NOTICE + element;
}

bool IsFirstAwakenPackage(int shopID) {
    // Product 36 gives 2, which then has to be an element.
    return IsElement(shopID - FIRST_AWAKEN_OFFER);
}

int ElementOfAwakenEvent(int eventType) {
    // The result is not checked, so pass only the type of such a notice.
    return eventType - AWAKEN_OFFER_NOTICE;
}

int NetworkManager::GetAwakenPackageShopID(int element) {
    if (!IsElement(element)) return 0;
    // For element 2 this is 41 once that product has a purchase record, even an expired one, and
    // 36 before.
    return element + (UserData::dShopBuyDatas->GetData(SECOND_AWAKEN_OFFER + element) ? SECOND_AWAKEN_OFFER
                                                                                      : FIRST_AWAKEN_OFFER);
}
