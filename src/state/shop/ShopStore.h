/*
 * Gives access to the player's offers, purchases, productions and summons through shared globals.
 * The record types are only declared, so a file that looks inside one must include that type's own
 * header.
 */
#pragma once
#include "state/Stored.h"

struct AncientShopGroupDatas;
struct HeroDrawChoiceSpiritGachaData;
struct HeroDrawDatas;
struct HeroDrawResetDatas;
struct ProductionRecordDatas;
struct ShopBuyDatas;
struct ShopDatas;
struct SilverStoreDatas;

namespace UserData {

extern UserRecord<ShopDatas> lShopDatas;
// Its GetData may clear a count whose period is over, so even a read can change it.
extern UserRecord<ShopBuyDatas> dShopBuyDatas;
extern UserRecord<SilverStoreDatas> lSilverStoreDatas;
extern UserRecord<AncientShopGroupDatas> dAncientShopGroupDatas;
extern StoredRecord<ProductionRecordDatas> dProductionRecordDatas;

extern UserRecord<HeroDrawDatas> dHeroDrawDatas;
extern UserRecord<HeroDrawResetDatas> dHeroDrawResetDatas;
extern UserRecord<HeroDrawChoiceSpiritGachaData> sHeroDrawChoiceSpiritGachaData;  // as the server has it
extern StoredRecord<HeroDrawChoiceSpiritGachaData> sTempHeroDrawChoiceSpiritGachaData;  // the copy to edit

}  // namespace UserData
