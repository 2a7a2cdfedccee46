/*
 * Reads the package and drop tables into one common form, and tells from an item's effect which
 * table or hero its first parameter points to. Rows whose item is unknown are left out, so callers
 * can look up each itemID they get.
 */
#include "util/item/Boxes.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/DataItem_Itemdrop.h"
#include "data/item/DataItem_package.h"
#include "state/hero/HeroBookData.h"

std::vector<BoxContent> ContentsOfPackage(int package) {
    std::vector<BoxContent> contents;
    for (auto& entry : DataItem_package::Instance()->GetResEnumerator())
        if (auto& row = entry.excelData; row.Type == package && FindRowOf<DataItem_Item>(row.ItemIndex))
            contents.push_back({row.ItemIndex, row.Count, row.ID});
    return contents;
}

// Unlike a package's rows, these carry a weight.
std::vector<BoxContent> ContentsOfDrop(int group) {
    std::vector<BoxContent> contents;
    for (auto& entry : DataItem_Itemdrop::Instance()->GetResources(group))
        if (auto& row = entry->excelData; FindRowOf<DataItem_Item>(row.reward_itemidx))
            contents.push_back({row.reward_itemidx, row.itemcount, row.reward_num, row.probability});
    return contents;
}

// Any effect other than the two package ones has its parameter read as a drop group.
std::vector<BoxContent> ContentsOfBox(const DataItem_Item::Row& box) {
    bool isPackage = box.system_efx == "Cash_package" || box.system_efx == "Cash_select_package";
    return isPackage ? ContentsOfPackage(box.system_efx_param1) : ContentsOfDrop(box.system_efx_param1);
}

// The parameter counts as a hero only under the card effect, and only if that hero has a row.
int HeroOfCard(int itemID) {
    auto card = FindRowOf<DataItem_Item>(itemID);
    int heroID = card && card->excelData.system_efx == "Cash_hero" ? card->excelData.system_efx_param1 : 0;
    return FindRowOf<DataHero_HeroBase>(heroID) ? heroID : 0;
}

bool GivesOnlyKnownHeroes(const DataItem_Item::Row& box) {
    return box.system_efx == "Cash_exist_select_hero" || box.system_efx == "Cash_exist_random_hero";
}

// All must hold: a row, an ID within the players' range, a mark for the book, and an entry in this
// player's book.
bool IsKnownHero(int heroID, const HeroBookDatas& book) {
    auto hero = FindRowOf<DataHero_HeroBase>(heroID);
    return hero && heroID <= LAST_HERO_OF_PLAYERS && hero->excelData.book != 0 && book.Datas.Has(heroID);
}
