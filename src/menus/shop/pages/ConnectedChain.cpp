/*
 * Lays out a set of quests as a graph in columns, with the player's state and the points needed
 * for each. One pass in table order places each quest after those that lead to it, and a second
 * centres the columns. FocusOfChain then picks a place in the finished chain.
 */
#include "menus/shop/pages/ConnectedChain.h"

#include <map>

#include "menus/shared/Prices.h"
#include "util/quest/QuestRules.h"

std::vector<ConnectedLine> ConnectedChain() {
    constexpr auto SLOTS = _tagQUESTCATEGORY::CONNECTED_SHOP_POINT;
    QuestPlayer player = ThisPlayer();
    int points = AmountOwned(CONNECTED_SHOP_POINTS);
    std::vector<ConnectedLine> chain;
    std::map<int, int> placeOfQuest, slotsInColumn;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator(static_cast<int>(SLOTS))) {
        // The quests wanted must come first and in one run, as the first of another category ends
        // the pass.
        if (quest.Category() != SLOTS) break;
        auto& row = quest.excelData;
        ConnectedLine line;
        line.quest = &quest;
        for (int before : {row.pre_quest_condition1, row.pre_quest_condition2, row.pre_quest_condition3}) {
            // Only quests already placed are found, so the table must list a quest after those
            // that lead to it. Others are passed over.
            auto known = placeOfQuest.find(before);
            if (known == placeOfQuest.end()) continue;
            const ConnectedLine& earlier = chain[known->second];
            line.column = std::max(line.column, earlier.column + 1);
            line.preTotalAmount = line.before.empty() ? earlier.preTotalAmount
                                                      : std::min(line.preTotalAmount, earlier.preTotalAmount);
            line.before.push_back(known->second);
        }
        line.state = player.HasFinished(quest)                        ? ConnectedLine::COMPLETE
                     : !QuestRules::FollowsAnyFinished(player, quest) ? ConnectedLine::NOTRECHEAD
                     : points >= row.require                          ? ConnectedLine::CLEAR
                                                                      : ConnectedLine::NOTENOUGH;
        // With earlier totals of 30 and 50 and a price of 20 this gives 50. A finished quest adds
        // nothing of its own.
        if (line.state != ConnectedLine::COMPLETE) line.preTotalAmount += row.require;
        line.height = -slotsInColumn[line.column]++;
        placeOfQuest[row.index] = static_cast<int>(chain.size());
        chain.push_back(line);
    }
    // Three slots in a column have 0, -1 and -2 so far, and adding 1 makes them 1, 0 and -1. Two
    // end at 0.5 and -0.5. This has to wait until the columns are fully counted.
    for (auto& line : chain) line.height += (slotsInColumn[line.column] - 1) / 2.f;
    return chain;
}

int FocusOfChain(const std::vector<ConnectedLine>& chain) {
    auto open = std::ranges::find_if(chain, [](auto& line) {
        return line.state == ConnectedLine::CLEAR || line.state == ConnectedLine::NOTENOUGH;
    });
    if (open != chain.end()) return static_cast<int>(open - chain.begin());
    // With nothing open, a chain that still has unreached slots starts at its first. An empty
    // chain gives -1.
    return std::ranges::count(chain, ConnectedLine::NOTRECHEAD, &ConnectedLine::state)
               ? 0
               : static_cast<int>(chain.size()) - 1;
}
