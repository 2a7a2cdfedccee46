#pragma once
#include "data/Table.h"
#include "data/item/ItemTypes.h"

namespace StructResource {

struct stDataItem_Item : stResDataClone {
    int index = 0;
    std::string name;
    int type = 0;       // _tagITEMTYPE
    int setIndex = 0;   // of a rune or gem
    int equipSlot = 0;  // of a rune: 1 to 6
    std::string icon;
    float icon_size = 0;
    std::string package_icon;
    int star = 0, rarity = 0;
    int refundPrice = 0;     // silver that a merchant gives for it
    std::string system_efx;  // what using it does: "Cash_hero", "Cash_craft" ...
    int system_efx_param1 = 0, system_efx_param2 = 0;
    int limitType = 0;  // _tagITEMLIMITTYPE
    int count = 0;      // shown where a view has no amount of its own
    int function = 0;
    std::string desc;
    int category = 0, collection = 0;
    int checkRuneMax = 0, checkHeroMax = 0;  // runes and heroes that one use adds: there must be room
    int Inven = 0;                           // _tagINVENLISTTYPE
    int FX_color = 0;                        // of its glow when it is shown as a reward
    int Cumulative = 0;                      // above 0: lists of rewards add up how many there are
    std::string add_icon;                    // drawn over it
    int is_event_drop_item = 0;
    int owned_ui = 0;             // above 0: rewards show how many the player has
    int item_type_warehouse = 0;  // _tagInventoryItemType
};

}  // namespace StructResource

/// All that a player can own: currencies, tickets, materials, runes, gems, pieces of heroes, boxes.
///
/// Screens compute some ids, so they follow a rule:
/// - a rune: 500000 + stars * 10000 + slot * 1000 + set * 10 + rarity; slot 0 stands for any
/// - a gem that strengthens: 3100000 + level * 10000 + set * 100 + number of the option, 0 for any
/// - a gem that replaces: the same from 3200000
class DataItem_Item : public ItemData__BaseRes<StructResource::stDataItem_Item, DataItem_Item, int> {
public:
    struct groupData : TableRowOf<Row> {
        void Init_Editor_LoadRow() override;
    };
};
