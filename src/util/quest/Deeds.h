#pragma once
#include "data/item/DataItem_Item.h"
#include "util/quest/QuestRules.h"

struct HeroData;
struct HeroDatas;

// What getting something counts as, for the quests. Both sides count by these.

constexpr bool IsKnightsJewel(int itemID) {
    return itemID >= 909010 && itemID <= 909016;
}

/// Each counts as often as the player has got the item.
std::vector<QuestDeed> DeedsOfNewItem(const StructResource::stDataItem_Item& item);
std::vector<QuestDeed> DeedsOfNewHero(const HeroData& hero);

/// The client counts them.
void CountDeeds(const std::vector<QuestDeed>& deeds, int count = 1);

/// How many of the heroes have reached each level that quests ask about; fairies do not count.
std::vector<std::pair<_tagQUESTCATEGORY, int>> HeroLevelCounts(const HeroDatas& heroes);

/// How many runes the hero wears of so many stars and levels or more, from that slot on.
int CountRunes(const HeroData& hero, int leastStars, int leastLevel = 0, int firstSlot = 0);
/// The quests about all runes of a hero that these fulfil, each with the number of runes that it asks for.
std::vector<std::pair<_tagQUESTCATEGORY, int>> WornRuneCounts(const HeroData& hero);
