/*
 * Declares the requests for heroes and gathers their five bonus columns into one list for each
 * row.
 */
#include "data/quest/DataQuest_Request_List.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_Request_List, request_id, name, elemental, time, emergency_chance, emergency_time, lv,
         deck_slotcount, minimum_condition, minimum_slotcount, slot_correction, bonus_type, bonus_slot1,
         bonus_slot2, bonus_slot3, bonus_slot4, bonus_slot5, reward_switch, reward1_type, reward1_id,
         reward1_vol, reward2_type, reward2_id, reward2_vol, reward2_rune_upgrade)
}

// bonus_slot{1-5} stands for the columns bonus_slot1 to bonus_slot5; what their numbers mean
// depends on bonus_type.
TABLE(DataQuest_Request_List)
    .Key("request_id")
    .Texts("name")
    .List(&groupData::listBonus_slot, "bonus_slot{1-5}")
    .RefersToTexts("minimum_condition");
