#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_Request_List : stResDataClone {
    int request_id = 0;
    std::string name;
    int elemental = 0;  // heroes of this element do better
    int time = 0;       // seconds
    int emergency_chance = 0;
    int emergency_time = 0;  // above 0: it is urgent
    int lv = 0;
    int deck_slotcount = 0;     // heroes in a party
    int minimum_condition = 0;  // a code, and the number of its text
    int minimum_slotcount = 0;  // how many heroes must meet it
    float slot_correction = 0;  // times the chance of each hero
    int bonus_type = 0;         // 1: classes, 2: a group of the hero book, 3: heroes, 99: the heroes learn
    int bonus_slot1 = 0, bonus_slot2 = 0, bonus_slot3 = 0, bonus_slot4 = 0, bonus_slot5 = 0;
    int reward_switch = 0;
    int reward1_type = 0, reward1_id = 0;
    float reward1_vol = 0;
    int reward2_type = 0, reward2_id = 0;
    float reward2_vol = 0;
    int reward2_rune_upgrade = 0;
};

}  // namespace StructResource

/// The requests on which the player sends heroes.
class DataQuest_Request_List
    : public ItemData__BaseRes<StructResource::stDataQuest_Request_List, DataQuest_Request_List, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listBonus_slot;  // always five, with zeros
    };
};
