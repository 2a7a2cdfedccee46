#pragma once
#include <vector>

#include "engine/objects/Component.h"

class CardList;
struct ItemShowData;

/// All that a grade of the boss raid may give, in a grid.
class RewardItemList : public Component {
public:
    /// What these groups of drops hold, in the order in which it is shown. One rune stands for all of its
    /// stars and set, one gem for all of its kind, with the range of their levels.
    static std::vector<Ptr<ItemShowData>> ItemsOf(const std::vector<int>& rewardGroups);

    void MakeInvenList(const std::vector<int>& rewardGroups);

protected:
    Ref<CardList> tabScroll;
    int emptySlotCount = 0;  // empty cells fill it up to so many
};
