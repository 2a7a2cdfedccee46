#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Costume : stResDataClone {
    int id = 0, shop_id = 0, basehero = 0, baseitem = 0, costume_grade = 0, sell_price = 0, costume_sort = 0,
        effect_marker = 0;
    std::string costume_name, costume_desc, heroPrefab, heroIcon, heroSpine;
    float heroscale = 0, hpbar_pos = 0, move_speed = 0;
    int skillVFXID = 0, costume_book = 0, lobby_show = 0, costume_max_level = 0, option_index_1 = 0,
        option_index_2 = 0, option_index_3 = 0, option_index_4 = 0, costume_period_limit = 0,
        costume_event_type = 0;
};

}  // namespace StructResource

/// Costumes of heroes: who wears them, what sells them, how they look, and what they add to the hero.
class DataHero_Costume : public ItemData__BaseRes<StructResource::stResData_Costume, DataHero_Costume, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> lOptionID;  // always four, with zeros
    };

    /// The hero's costume that is on sale now; of several the one that is sorted first.
    Ptr<const groupData> GetResourceByHeroId(int nHeroID);
};
