/*
 * Handles the arrival of a hero in two steps: its deeds are counted for the quests, then the
 * awakening offer is tried. A popup is stored only when that offer returns an event other than 0.
 */
#include "state/hero/NewHero.h"

#include "framework/time/ServerTime.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/PopupData.h"
#include "state/hero/HeroData.h"
#include "state/shop/AwakenOffers.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "util/quest/Deeds.h"

void WelcomeNewHero(const HeroData& hero) {
    CountDeeds(DeedsOfNewHero(hero));
    if (int event = OfferAwakenPackage(hero, *UserData::dShopBuyDatas, *UserData::sCharacterData,
                                       UtilFunction::GetNowGmTimeSecond()))
        NetworkManager::m_lAfterLoginPopupDatas->SetData(
            New<PopupData>("ZiVuriPopup_EventNotice", List{event, true}));
}
