/*
 * Defines the shop's records as globals, one copy for the whole program, with their full types
 * included here.
 */
#include "state/shop/ShopStore.h"

#include "state/shop/AncientShopData.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ProductionData.h"
#include "state/shop/ShopData.h"
#include "state/shop/SilverStoreData.h"

namespace UserData {

UserRecord<ShopDatas> lShopDatas;
UserRecord<ShopBuyDatas> dShopBuyDatas;
UserRecord<SilverStoreDatas> lSilverStoreDatas;
UserRecord<AncientShopGroupDatas> dAncientShopGroupDatas;
StoredRecord<ProductionRecordDatas> dProductionRecordDatas;

UserRecord<HeroDrawDatas> dHeroDrawDatas;
UserRecord<HeroDrawResetDatas> dHeroDrawResetDatas;
UserRecord<HeroDrawChoiceSpiritGachaData> sHeroDrawChoiceSpiritGachaData;
// Has the same type as the record above but is a separate one, so editing it leaves the other as
// it is.
StoredRecord<HeroDrawChoiceSpiritGachaData> sTempHeroDrawChoiceSpiritGachaData;

}  // namespace UserData
