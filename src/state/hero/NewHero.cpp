#include "state/hero/NewHero.h"

#include "data/RowOf.h"
#include "framework/time/ServerTime.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/PopupData.h"
#include "state/hero/HeroData.h"
#include "state/shop/LimitPeriod.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "util/quest/Deeds.h"

namespace {

// Each plus the element: two products, and the kind of event whose notice tells of them.
constexpr int FIRST_AWAKEN_OFFER = 34, SECOND_AWAKEN_OFFER = 39, AWAKEN_OFFER_NOTICE = 39;

/// The first package; once that was bought up or let pass, the second. None while one is still on offer.
Ptr<const DataItem_shop::groupData> NextAwakenOffer(int element, int now) {
    auto first = FindRowOf<DataItem_shop>(FIRST_AWAKEN_OFFER + element);
    auto bought = first ? UserData::dShopBuyDatas->GetData(first->excelData.ID) : nullptr;
    if (!bought) return first;
    if (bought->nExpireTime >= now && bought->nBuyAmount < first->excelData.periodlimit_piece) return {};

    auto second = FindRowOf<DataItem_shop>(SECOND_AWAKEN_OFFER + element);
    bought = second ? UserData::dShopBuyDatas->GetData(second->excelData.ID) : nullptr;
    return bought && bought->nExpireTime >= now && bought->nBuyAmount < 1 ? nullptr : second;
}

void OfferAwakenPackage(int nHeroID, int element) {
    using enum DataHero_HeroBase::eHeroElement;
    if (element < static_cast<int>(WATER) || element > static_cast<int>(DARK)) return;
    int now = UtilFunction::GetNowGmTimeSecond();
    auto product = NextAwakenOffer(element, now);
    if (!product) return;

    auto offer = UserData::dShopBuyDatas->GetData(product->excelData.ID);
    if (!offer) offer = New<ShopBuyData>();
    offer->nShopID = product->excelData.ID;
    offer->nBuyAmount = 0;
    offer->nExpireTime = now + product->excelData.exposelimit_time * SECONDS_OF_A_DAY;
    UserData::dShopBuyDatas->SetData(offer);

    auto shown = New<ValueData>();
    shown->nValueID = element;
    shown->nValueNum = nHeroID;
    UserData::sCharacterData->dAwakenHeroList->SetData(shown);
    NetworkManager::m_lAfterLoginPopupDatas->SetData(
        New<PopupData>("ZiVuriPopup_EventNotice", List{AWAKEN_OFFER_NOTICE + element, true}));
}

}  // namespace

void WelcomeNewHero(const HeroData& hero) {
    CountDeeds(DeedsOfNewHero(hero));
    if (hero.heroBaseData && hero.StarGrade == 5)
        OfferAwakenPackage(hero.HeroID, hero.heroBaseData->excelData.elenemt);
}
