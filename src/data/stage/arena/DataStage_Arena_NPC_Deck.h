/*
 * Declares the row of a computer opponent and its table, found by one int key.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_NPC_Deck : stResDataClone {
    int NPC_Deck_ID = 0, NPC_Level = 0;
    std::string NPC_Name, NPC_Speech, NPC_Speech_Win, NPC_Speech_Lose;
    // The Hero_Select fields hold a Hero_Select_ID of DataStage_Arena_NPC_Base, not the HeroID of
    // a hero.
    int NPC_Cooltime_Add = 0, Hero_Select_1 = 0, Hero_Select_2 = 0, Hero_Select_3 = 0, Hero_Select_4 = 0,
        NPC_Reward_Count = 0;
};

}  // namespace StructResource

/// The arena's computer opponents, and what they say.
class DataStage_Arena_NPC_Deck
    : public ItemData__BaseRes<StructResource::stResData_Arena_NPC_Deck, DataStage_Arena_NPC_Deck, int> {};
