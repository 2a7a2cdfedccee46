/*
 * Describes the columns of the item table and which tables its ids point into, then finishes each
 * row's description as the row loads. What system_efx_param1 refers to depends on system_efx, so
 * the same number can mean a hero, an item or a gem option. The row hook replaces desc, a text key
 * at first, with the finished text, and for gems it asks the matching option table for the range.
 */
#include "data/item/DataItem_Item.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "data/item/runes/DataItem_Item_Amplify_SubOp.h"
#include "data/item/runes/DataItem_Item_Convert_SubOp.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item, index, name, type, setIndex, equipSlot, icon, icon_size, package_icon, star, rarity,
         refundPrice, system_efx, system_efx_param1, system_efx_param2, limitType, count, function, desc,
         category, collection, checkRuneMax, checkHeroMax, Inven, FX_color, Cumulative, add_icon,
         is_event_drop_item, owned_ui, item_type_warehouse)
}

TABLE(DataItem_Item)
    .Key("index")
    .KeysFromOne()
    .Texts("name")
    .RefersToTexts("desc")
    .Refers("setIndex", "DataItem_Item_SetData")
    .Pictures("icon, package_icon, add_icon")
    .Refers("system_efx_param1", "DataHero_HeroBase", "system_efx=Cash_hero")
    .Refers("system_efx_param1", "DataItem_Item", "system_efx=Cash_craft")
    .Refers("system_efx_param1", "DataItem_Item_Amplify_SubOp", "system_efx=Cash_rune_amplify")
    .Refers("system_efx_param1", "DataItem_Item_Convert_SubOp", "system_efx=Cash_rune_convert")
    .Refers("index", "DataItem_Rune_spec", "system_efx=Cash_rune_spec")
    .Refers("system_efx_param1", "DataItem_ancient_shop", "system_efx=Cash_random_legend_item");

/// How strong the item's gem can be.
template <class Gems>
static std::string GemRange(const StructResource::stDataItem_Item& item) {
    // Without an instance of the gem table the range is an empty text, and the description is
    // still built.
    auto& gems = Gems::Instance();
    return gems ? gems->GetSubOpDesc(item.system_efx_param1, item.system_efx_param2) : "";
}

// Overwrites its own input: a second run on the same row would look up the finished text as if it
// were a key.
void DataItem_Item::groupData::Init_Editor_LoadRow() {
    std::string &desc = excelData.desc, &effect = excelData.system_efx;
    // For these two effects system_efx_param2 goes into the text as a number; for gems it is the
    // level.
    if (effect == "Cash_craft" || effect == "Cash_hero")
        desc = ResManagerMessage::GetMsg(desc, {excelData.name, excelData.system_efx_param2});
    else if (effect == "Cash_rune_amplify")
        desc = ResManagerMessage::GetMsg(desc, {GemRange<DataItem_Item_Amplify_SubOp>(excelData)});
    else if (effect == "Cash_rune_convert")
        desc = ResManagerMessage::GetMsg(desc, {GemRange<DataItem_Item_Convert_SubOp>(excelData)});
    else
        desc = ResManagerMessage::GetMsg(desc);
}
