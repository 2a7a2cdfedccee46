/*
 * Registers the costumes with their links to shop, hero, item and options, and finds the costume
 * to offer for a hero. That search joins two tables: the costume gives the hero and the sorting
 * number, its shop product the dates of sale.
 */
#include "data/hero/DataHero_Costume.h"

#include "data/TableClass.h"
#include "data/item/shop/DataItem_shop.h"
#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"

namespace StructResource {
DESCRIBE(stResData_Costume, id, shop_id, basehero, baseitem, costume_grade, sell_price, costume_sort,
         effect_marker, costume_name, costume_desc, heroPrefab, heroIcon, heroSpine, heroscale, hpbar_pos,
         move_speed, skillVFXID, costume_book, lobby_show, costume_max_level, option_index_1, option_index_2,
         option_index_3, option_index_4, costume_period_limit, costume_event_type)
}

TABLE(DataHero_Costume)
    .Key("id")
    .KeysFromOne()
    .Texts("costume_name")
    .List(&groupData::lOptionID, "option_index_{1-4}")
    .Refers("shop_id", "DataItem_shop")
    .Refers("basehero", "DataHero_HeroBase")
    .Refers("baseitem", "DataItem_Item")
    .Refers("option_index_{1-4}", "DataHero_Costume_Option")
    .RefersToTexts("costume_desc")
    .Templates("heroPrefab, heroSpine")
    .Pictures("heroIcon");

// A start of 0 or less means no time limit, and the end is then not looked at. Otherwise both ends
// count: from 1000 to 2000, second 2000 is still on sale and 2001 is not.
static bool IsOnSale(const StructResource::stDataItem_shop& product) {
    int now = UtilFunction::GetNowGmTimeSecond();
    return product.sale_start_date <= 0 || (now >= product.sale_start_date && now <= product.sale_end_date);
}

Ptr<const DataHero_Costume::groupData> DataHero_Costume::GetResourceByHeroId(int nHeroID) {
    if (nHeroID < 1) return {};
    Ptr<const groupData> first;
    for (auto& costume : GetResEnumerator()) {
        const Row& row = costume.excelData;
        // The highest costume_sort wins, and of equal ones the earlier row. Comparing first spares
        // the shop lookup for rows that could not win.
        if (row.basehero != nHeroID || (first && first->excelData.costume_sort >= row.costume_sort)) continue;
        auto product = DataItem_shop::Instance()->GetResource(row.shop_id);
        // Only a costume on sale becomes the one to beat, so one that is not cannot block others.
        // With sorting numbers 5, 9 and 7, where 9 is no longer sold, the result is 7.
        if (product && IsOnSale(product->excelData)) first = &costume;
    }
    return first;
}
