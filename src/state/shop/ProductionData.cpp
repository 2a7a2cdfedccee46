/*
 * Keeps how often each thing was made and renews the count lazily: no timer runs, GetData compares
 * the clock with the stored end and changes the record in place.
 */
#include "state/shop/ProductionData.h"

#include "data/RowOf.h"
#include "data/main/production/DataMain_Production_List.h"
#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "state/Defaults.h"
#include "state/shop/LimitPeriod.h"

DESCRIBE(ProductionMaterialData, aMaterial)
DESCRIBE(ProductionRecordData, nProductionIndex, nAmount, nResetTime)
DESCRIBE(ProductionRecordDatas, Datas)

Ptr<ProductionRecordData> ProductionRecordDatas::GetData(int key) {
    auto made = DataAt(Datas, key);
    // This key skips both the table check and the reset.
    if (!made || key == _tagDEFAULT::PRODUCTION_LATENT_ITEM) return made;
    auto production = RowOf<DataMain_Production_List>(made->nProductionIndex);
    if (!production) return {};
    if (UtilFunction::GetNowGmTimeSecond() <= made->nResetTime) return made;
    // A production without a period keeps its count for good, though its end is long past.
    if (auto reset = NextResetOfPeriod(production->excelData.periodlimit_day)) {
        made->nResetTime = *reset;
        made->nAmount = 0;
    }
    return made;
}

void ProductionRecordDatas::SetData(const Ptr<ProductionRecordData>& sData) {
    if (sData->nProductionIndex != 0) Datas.Set(sData->nProductionIndex, sData);
}
