#pragma once
#include <vector>

#include "data/quest/DataQuest_Achievement.h"

/// The slots of the connected shop: quests that are bought with points, each once one before it is taken.
struct ConnectedLine {
    enum State { COMPLETE, CLEAR, NOTRECHEAD, NOTENOUGH };

    DataQuest_Achievement::Quest quest;
    std::vector<int> before;  // places in the chain of those that lead here
    int column = 0;
    float height = 0;  // in rows above the middle
    State state = NOTRECHEAD;
    int preTotalAmount = 0;  // points for it and the cheapest way there
};

inline constexpr int CONNECTED_SHOP_POINTS = 909035;

/// As it stands for the player now, in the order of the table.
std::vector<ConnectedLine> ConnectedChain();
/// The first slot that is open; the last when all are taken.
int FocusOfChain(const std::vector<ConnectedLine>& chain);
