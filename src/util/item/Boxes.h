#pragma once
#include <vector>

#include "data/item/DataItem_Item.h"

// What is in packages and boxes. Both sides read the tables by these.

inline constexpr int LAST_HERO_OF_PLAYERS = 9999;  // the kinds after it are monsters

struct BoxContent {
    int itemID = 0, amount = 0;
    int selectID = 0;  // what a choice answers with
    int weight = 0;    // where chance chooses
};

/// In the order of their tables, without items that have no row.
std::vector<BoxContent> ContentsOfPackage(int package);
std::vector<BoxContent> ContentsOfDrop(int group);
/// The one or the other, as its effect says.
std::vector<BoxContent> ContentsOfBox(const DataItem_Item::Row& box);

/// The kind of hero that the item stands for; 0 when it is no hero's card.
int HeroOfCard(int itemID);

/// A box that gives only heroes of the book which the player has had, and whether that hero is one of them.
bool GivesOnlyKnownHeroes(const DataItem_Item::Row& box);
bool IsKnownHero(int heroID, const struct HeroBookDatas& book);
