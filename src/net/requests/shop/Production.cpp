/*
 * Sends workshop orders and applies their results: costs, the product, heroes used as material,
 * the count against a period limit and the craft quests. The reply repeats the production index
 * and the chosen material, so nothing has to be remembered from the request. A second request
 * renews the record by which CheckShow_Production decides whether the player still has something
 * to see.
 */
#include "net/requests/shop/Production.h"

#include "data/RowOf.h"
#include "data/main/production/DataMain_Production_List.h"
#include "data/main/production/DataMain_Production_Material.h"
#include "framework/UtilEventManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/IndicatorType.h"
#include "state/hero/HeroStore.h"
#include "state/shop/LimitPeriod.h"
#include "state/shop/ProductionData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "util/item/GetItemPopups.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

// Looks the index up by exact match: 11000 gives CRAFT_RUNE_RARE, while 11001 gives NONE. A new
// production that quests should count needs its own pair in the table.
_tagQUESTCATEGORY GetCraftQuestCategory(int nProductionIndex) {
    using enum _tagQUESTCATEGORY;
    constexpr std::pair<int, _tagQUESTCATEGORY> COUNTED[] = {
        {11000, CRAFT_RUNE_RARE},
        {12000, CRAFT_RUNE_HERO},
        {13000, CRAFT_RUNE_LEGEND},
        {21000, CRAFT_AMPLIFYING_GEM_MAGIC},
        {22000, CRAFT_AMPLIFYING_GEM_RARE},
        {23000, CRAFT_AMPLIFYING_GEM_HERO},
        {31000, CRAFT_TRANSMUTING_GEM_MAGIC},
        {32000, CRAFT_TRANSMUTING_GEM_RARE},
        {33000, CRAFT_TRANSMUTING_GEM_HERO},
        {45000, CRAFT_GOLD_REFORGE_DUST},
    };
    for (auto [production, category] : COUNTED)
        if (production == nProductionIndex) return category;
    return NONE;
}

bool CheckShow_Production() {
    // Until the stage that opens the workshop has a clear grade, there is nothing to point out.
    if (!UserData::dStageClearGrades->GetData(_tagDEFAULT::OPEN_PRODUCTION)) return false;
    auto seen = UserData::dProductionRecordDatas->GetData(_tagDEFAULT::PRODUCTION_LATENT_ITEM);
    // No record means not yet seen. A record with reset time 1000 keeps this false up to second
    // 1000 and makes it true from 1001 on.
    return !seen || seen->nResetTime < UtilFunction::GetNowGmTimeSecond();
}

void SendPacket_ItemProduction(int nProductionIndex,
                               const Ptr<ProductionMaterialData>& sProductionMaterialData, int nSetIndex,
                               int nSlotIndex, int nOptionID) {
    SendRequest(CI_ItemProduction, nProductionIndex, *sProductionMaterialData, nSetIndex, nSlotIndex,
                nOptionID);
}

// For productions made of heroes, aMaterial holds hero serials, and those heroes are deleted from
// the store. For other material types it must not be read that way, hence the check of
// material_type first.
static void UseUpHeroes(int nProductionIndex, const ProductionMaterialData& chosen) {
    constexpr int MADE_OF_HEROES = 4;
    auto needs = RowOf<DataMain_Production_Material>(nProductionIndex);
    if (!needs || needs->excelData.material_type != MADE_OF_HEROES) return;
    for (int hsn : chosen.aMaterial) UserData::dHeroDatas->DeleteData(hsn);
}

static void CountAgainstLimit(int nProductionIndex) {
    auto production = RowOf<DataMain_Production_List>(nProductionIndex);
    // A production without a period of at least one day has no limit to count against, so no
    // record is made for it.
    if (!production || production->excelData.periodlimit_day < 1) return;
    auto made = UserData::dProductionRecordDatas->GetData(nProductionIndex);
    // The first production creates the record, with the end of the current period as its reset
    // time, or 0 if NextResetOfPeriod gives none. New and existing records then share the
    // increment below.
    if (!made) {
        made = New<ProductionRecordData>();
        made->nProductionIndex = nProductionIndex;
        made->nResetTime = NextResetOfPeriod(production->excelData.periodlimit_day).value_or(0);
        UserData::dProductionRecordDatas->SetData(made);
    }
    ++made->nAmount;
}

static void OnResponse_ItemProduction(InPacket& iPacket) {
    constexpr int PRODUCED = 22499;
    if (Refused(iPacket)) return;
    int nProductionIndex = iPacket.Decode4();
    auto chosen = Read<ProductionMaterialData>(iPacket);
    TakeCosts(iPacket);
    auto made = TakeGain(iPacket);
    // Heroes and limits are brought up to date before the announcement, so that screens which
    // redraw on it read the new state.
    UseUpHeroes(nProductionIndex, *chosen);
    CountAgainstLimit(nProductionIndex);
    // A product without a serial number is not shown as a reward; the announcement and the quest
    // count still follow.
    if (made->ISN > 0) ShowReward(made, nullptr, PRODUCED);
    Announce(IC_ItemProduction);
    if (auto category = GetCraftQuestCategory(nProductionIndex); category != _tagQUESTCATEGORY::NONE)
        AddQuestValueData(category);
}

void SendPacket_ItemProductionResetDate() {
    SendRequest(CI_ItemProductionResetDate, _tagDEFAULT::PRODUCTION_LATENT_ITEM);
}

static void OnResponse_ItemProductionResetDate(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Not used, but it must be read to reach the record behind it.
    [[maybe_unused]] int nProductionIndex = iPacket.Decode4();
    // The new record has to be stored before the indicator is checked below, since
    // CheckShow_Production reads its reset time.
    UserData::dProductionRecordDatas->SetData(Read<ProductionRecordData>(iPacket));
    Announce(IC_ItemProductionResetDate);
    UtilEventManager::hitCheckIndicator(eIndicatorType::Production);
}

static const PacketFamily s_production([] {
    AddPacketHandler(IC_ItemProduction, OnResponse_ItemProduction);
    AddPacketHandler(IC_ItemProductionResetDate, OnResponse_ItemProductionResetDate);
});

}  // namespace NetworkManager
