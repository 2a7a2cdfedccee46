#pragma once
#include "data/hero/DataHero_Costume.h"
#include "data/item/shop/DataItem_shop.h"

struct HeroData;
struct HeroShowData;

/// The looks of heroes: 0 is the basic one, 1 the awakened one, all others are costumes.
namespace Wardrobe {

using Costume = Ptr<const DataHero_Costume::groupData>;
using Product = Ptr<const DataItem_shop::groupData>;

inline constexpr int BASIC_LOOK = 0, NO_LOOK = -1;

Costume CostumeOf(int look);              // empty for the first two
std::vector<int> CostumesOf(int heroID);  // those that are shown now, in their order
bool HasLook(const HeroData& hero, int look);

Product OfferOf(int look);  // while it is on sale
bool CanBeBought(int look);

/// Whether the hero can be chosen in the wardrobe; `needsOffer`: only with a costume that is on sale now.
bool IsListed(int heroID, bool needsOffer);
/// The kinds that have a costume on sale, as the arrows of the wardrobe go through them.
std::vector<int> Carousel();

/// A hero of that kind in that look, whether or not the player has either.
Ptr<HeroShowData> Model(int heroID, int look);

/// "From Gold upwards" for an offer that asks for a grade of the arena; else empty.
std::string RankCondition(const DataItem_shop::Row& product);

}  // namespace Wardrobe
