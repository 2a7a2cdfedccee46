/*
 * Binds the computer opponents: four columns hold texts, and the four Hero_Select columns lead to
 * rows of DataStage_Arena_NPC_Base, where the heroes are described.
 */
#include "data/stage/arena/DataStage_Arena_NPC_Deck.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_NPC_Deck, NPC_Deck_ID, NPC_Level, NPC_Name, NPC_Speech, NPC_Speech_Win,
         NPC_Speech_Lose, NPC_Cooltime_Add, Hero_Select_1, Hero_Select_2, Hero_Select_3, Hero_Select_4,
         NPC_Reward_Count)
}

TABLE(DataStage_Arena_NPC_Deck)
    .Key("NPC_Deck_ID")
    .Texts("NPC_Name, NPC_Speech, NPC_Speech_Win, NPC_Speech_Lose")
    .Refers("Hero_Select_{1-4}", "DataStage_Arena_NPC_Base");
