/*
 * Finds the row of a talisman's first level, moves on to the next level if the player holds the
 * talisman, and then looks for the hero whom the resulting row may require.
 */
#include "util/labyrinth/TalismanOffer.h"

#include "data/RowOf.h"
#include "state/hero/HeroData.h"
#include "state/labyrinth/LabyrinthTalismanData.h"

TalismanOffer::TalismanOffer(int baseIndex, const LabyrinthTalismanDatas& held,
                             const OrderedMap<int, Ptr<HeroData>>& heroes) {
    using Talismans = DataLabyrinth_Labyrinth_Talisman;
    constexpr int RAREST = 4, BOUND_TO_A_HERO = 2;
    row = FindRowOf<Talismans>(baseIndex);
    if (!row) return;
    auto own = held.GetData(baseIndex);
    if (TalismanRow level = own ? FindRowOf<Talismans>(own->nTalismanUpgradeIndex) : nullptr) {
        auto& now = level->excelData;
        // Levels follow each other by index: with level 3 of 5 held in row 203, row 204 is
        // offered.
        TalismanRow next = now.item_lv < now.max_item_lv ? FindRowOf<Talismans>(now.index + 1) : nullptr;
        isMaxLevel = !next;
        row = next ? next : level;
    }
    if (auto& shown = row->excelData; shown.grade == RAREST && shown.talisman_type == BOUND_TO_A_HERO)
        isExistHero = FirstWith(heroes, &HeroData::HeroID, shown.sub_act1_system_efx_param1) != nullptr;
}
