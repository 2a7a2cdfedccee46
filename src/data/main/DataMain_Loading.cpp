/*
 * Picks a loading speech for a battle mode by weighted chance: GetRandomResource draws the number,
 * and GetRolledResource walks the rows of that mode with it.
 */
#include "data/main/DataMain_Loading.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Random.h"

namespace StructResource {
DESCRIBE(stResData_Loading, mode, index, HeroIndex, Probability, LoadingSpeech, LoadingSkill)
}

TABLE(DataMain_Loading)
    .TwoKeys("mode, index")
    .Texts("LoadingSkill, LoadingSpeech")
    .Refers("HeroIndex", "DataHero_HeroBase");

Ptr<const DataMain_Loading::groupData> DataMain_Loading::GetRandomResource(int nMode) {
    return GetRolledResource(nMode, Random::Range(0, 10000));
}

Ptr<const DataMain_Loading::groupData> DataMain_Loading::GetRolledResource(int nMode, int roll) {
    auto rows = GetResEnumerator(nMode);
    for (auto& row : rows) {
        // With chances of 3000 and 7000, a roll of 2999 stops at the first row, while 3000 leaves
        // 0 there and goes on to the second.
        roll -= row.excelData.Probability;
        if (roll < 0) return &row;
    }
    return rows.Count() > 0 ? &rows[0] : nullptr;
}
