#pragma once

struct CharacterData;
struct HeroData;
struct ShopBuyDatas;

/// A new hero of five stars brings the offer of a package that awakens it: the element's first, and once that
/// was bought up or let pass, its second. Answers with the `_tagEVENT_TYPE` that tells of a new offer, or 0.
/// Both sides note it by this.
int OfferAwakenPackage(const HeroData& hero, ShopBuyDatas& purchases, CharacterData& character, int now);

bool IsFirstAwakenPackage(int shopID);
int ElementOfAwakenEvent(int eventType);

namespace NetworkManager {
int GetAwakenPackageShopID(int element);  // the one that was offered last; 0 for what is no element
}
