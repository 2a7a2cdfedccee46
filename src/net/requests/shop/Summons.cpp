/*
 * Sends summons of heroes and items and the player's choice of spirits, and applies the replies. A
 * summon's reply is read strictly in order: what was drawn, what it cost, any limit record and a
 * bonus item. Draw counters are then raised, and a result screen receives the drawn entries with
 * the bonus. The spirit replies replace the stored choice and pass a refusal on to the listeners.
 */
#include "net/requests/shop/Summons.h"

#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/quest/QuestValueKey.h"
#include "engine/base/TimeSpans.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/LimitPeriod.h"
#include "state/shop/ShopStore.h"
#include "util/account/LocalPush.h"
#include "util/hero/SummonRules.h"
#include "util/item/GetItemPopups.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

// The two flags travel as ints of 0 or 1, like the other fields.
void SendPacket_HeroGacha(int nDrawID, int nCount, bool isPassScroll, int nChoiceHeroID, bool isFree) {
    SendRequest(CI_HeroGacha, nDrawID, nCount, int{isPassScroll}, nChoiceHeroID, int{isFree});
}

// Raises the counters that depend on the kind of summon, after the heroes have been read. Ten
// heroes add 10 to the crystal quest and to the shared mileage, but the monthly choice goes up by
// 1 however many were drawn.
static void CountMileage(int drawID, const HeroDatas& heroes) {
    using enum _tagQUESTCATEGORY;
    auto summon = RowOf<DataMain_DrawStructure>(drawID);
    if (!summon) return;
    int count = heroes.Datas.Count();
    if (summon->excelData.resource1 == _tagITEMID::GEM) {
        AddQuestValueData(QUEST_CLEAR_GACHA, 0, 0, 0, count);
        // The milestone check gets the stored counter together with the size of this summon, and
        // is skipped while no counter exists.
        if (auto counter = UserData::dOnceQuestValueDatas->GetData(QuestValueKey(QUEST_CLEAR_GACHA)))
            SummonRules::PassCrystalMilestone(counter->Count, count);
    }
    // A commonID of 0 means that this summon has no shared mileage to raise.
    if (int common = SummonRules::MileageOf(drawID).commonID)
        UserData::dHeroDrawDatas->AddDrawCount(common, count);
    if (SummonRules::UsesUpMonthlyChoice(drawID, heroes))
        UserData::dHeroDrawResetDatas->AddDrawCount(drawID, 1);
}

static void OnResponseHeroGacha(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int drawID = iPacket.Decode4();
    auto heroes = TakeHeroes(iPacket);
    TakeCost(iPacket);
    // The record is in the packet only if this number is above 0. It is stored before
    // CountMileage, which may add to the same store.
    if (iPacket.Decode4() > 0) UserData::dHeroDrawResetDatas->SetData(Read<HeroDrawResetData>(iPacket));
    auto mileageItem = FindRowOf<DataItem_Item>(iPacket.Decode4());
    // Without a mileage item the result screen gets an empty entry instead of null.
    auto mileage = mileageItem ? TakeGoods(iPacket, *mileageItem).entry : New<InventoryData>();
    // One hero can count in several categories, and each drawn hero is counted on its own.
    for (auto& entry : heroes->Datas)
        for (auto& [category, value0] : SummonRules::CountsOf(entry.second->HeroID))
            AddQuestValueData(category, value0);
    CountMileage(drawID, *heroes);

    // Listeners run after heroes, cost and counters are in place. The result screen comes last.
    UtilEventManager::hitCheckGacha(0);
    UtilEventManager::hitCheckHero(0);
    Announce(IC_HeroGacha);
    UtilEventManager::hitCheckHeroSkillUp(0);
    ShowNewHeroes(heroes, drawID, mileage);
}

void ShowNewHeroes(const Ptr<HeroDatas>& heroes, int drawID, const Ptr<InventoryData>& mileage) {
    // When summoning again from the list of results, a waiter is put up for the next screen before
    // the list is closed.
    if (SSSceneManager::IsSceneActive("ZiVuriScreen_GetHeroList")) {
        UILoadScene::ShowWaiter("ZiVuriScreen_GetHero");
        SSSceneManager::CheckSceneClose("ZiVuriScreen_GetHeroList");
    }
    SSSceneManager::AddScreen("ZiVuriScreen_GetHero", List{heroes, drawID, mileage}, true);
}

void SendPacket_ItemGacha(int nSelectID, int nCount, int nItemGachaTicket, int nSelectRuneType,
                          int nItemDrawFree) {
    SendRequest(CI_ItemGacha, nSelectID, nCount, nItemGachaTicket, nSelectRuneType, nItemDrawFree);
}

/// The week's free summon was used before the device reminded the player of it.
static void CancelFreeSummonReminder() {
    int afterSeconds = Tuning("c_mystic_summon_reservation_push_reminder_time");
    int endOfWeek = UserData::sCharacterData->WeeklyInitGMTime;
    // Seven days before the weekly reset is the start of the week, and the reminder is due
    // afterSeconds later. With a reset at 1,000,000, a day of 86,400 seconds and a delay of
    // 172,800, it is due at 395,200 + 172,800 = 568,000. Before that moment it is still pending
    // and gets cancelled; later there is nothing to cancel.
    if (afterSeconds > 0 && endOfWeek > 0 &&
        endOfWeek - 7 * A_DAY + afterSeconds > UtilFunction::GetNowGmTimeSecond())
        UtilFunction::CancelLocalPush(LocalPush::FREE_SUMMON);
}

static void OnResponse_ItemGacha(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // This flag decides the layout: a paid summon has a cost next, a free one has none but carries
    // a limit record after the drawn items and heroes.
    bool isFree = iPacket.Decode1() != 0;
    if (isFree)
        CancelFreeSummonReminder();
    else
        TakeCost(iPacket);
    auto drawn = TakeGains(iPacket);
    // Items and heroes arrive as two lists and are joined, so that the result screen and the draw
    // count below work on one.
    AppendHeroEntries(*drawn, *TakeHeroes(iPacket));
    if (isFree) UserData::dHeroDrawResetDatas->SetData(Read<HeroDrawResetData>(iPacket));
    // The server's value replaces the stored one; it is not counted up here.
    UserData::sCharacterData->ItemGachaCeiling1 = iPacket.Decode4();
    auto bonusItem = RowOf<DataItem_Item>(iPacket.Decode4());
    auto bonus = bonusItem ? TakeGoods(iPacket, *bonusItem).entry : New<InventoryData>();

    // The count is taken from the drawn entries, so the bonus does not raise it.
    UserData::dHeroDrawDatas->AddDrawCount(ITEM_GACHA_DRAW_ID, static_cast<int>(drawn->Datas.size()));
    SSSceneManager::AddScreen("ZiVuriScreen_GetItemGacha", List{drawn, bonus}, true);
    Announce(IC_ItemGacha);
}

// Shared by both spirit replies. It decodes into the existing object, so code that holds that
// pointer sees the new choice, and it saves the hero list in the preferences.
static void TakeSpiritChoice(InPacket& iPacket) {
    Ptr<HeroDrawChoiceSpiritGachaData> choice = UserData::sHeroDrawChoiceSpiritGachaData;
    choice->DecodeData(iPacket);
    // A deep copy keeps the temporary choice separate: changing it leaves the stored one as the
    // server sent it.
    UserData::sTempHeroDrawChoiceSpiritGachaData = CopyDeep(choice);
    UserPrefs::PreSetString(CHOSEN_SPIRITS_KEY, choice->strHeroIDList);
}

void SendPacket_ChoiceSpiritGachaSetHeroList(int nDrawID, const std::string& sHeroList) {
    SendRequest(CI_ChoiceSpiritGachaSetHeroList, nDrawID, sHeroList);
}

static void OnResponseChoiceSpiritGachaSetHeroList(InPacket& iPacket) {
    // The refusal code goes to the listeners in place of 0, and the stored choice stays as it was.
    if (int refusal = iPacket.Decode4())
        return UtilEventManager::hitCheckPacketResponse(IC_ChoiceSpiritGachaSetHeroList, refusal);
    TakeSpiritChoice(iPacket);
    UtilEventManager::hitCheckPacketResponse(IC_ChoiceSpiritGachaSetHeroList, 0);
}

void SendPacket_ChoiceSpiritGachaResetHeroList(int nDrawID) {
    SendRequest(CI_ChoiceSpiritGachaResetHeroList, nDrawID);
}

static void OnResponseChoiceSpiritGachaResetHeroList(InPacket& iPacket) {
    if (int refusal = iPacket.Decode4())
        return UtilEventManager::hitCheckPacketResponse(IC_ChoiceSpiritGachaResetHeroList, refusal);
    // The choice comes before the cost in this packet, so the two reads cannot be swapped.
    TakeSpiritChoice(iPacket);
    UserData::sGuildData->UseGuildMoney(TakeCost(iPacket));  // whichever of the two has that currency
    UtilEventManager::hitCheckPacketResponse(IC_ChoiceSpiritGachaResetHeroList, 0);
}

// The handlers are static, so a new reply must be added to this list to be reached.
static const PacketFamily s_summons([] {
    AddPacketHandler(IC_HeroGacha, OnResponseHeroGacha);
    AddPacketHandler(IC_ItemGacha, OnResponse_ItemGacha);
    AddPacketHandler(IC_ChoiceSpiritGachaSetHeroList, OnResponseChoiceSpiritGachaSetHeroList);
    AddPacketHandler(IC_ChoiceSpiritGachaResetHeroList, OnResponseChoiceSpiritGachaResetHeroList);
});

}  // namespace NetworkManager
