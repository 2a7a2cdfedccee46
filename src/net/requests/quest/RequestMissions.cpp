/*
 * Runs the request missions, for which heroes are sent away in slots and come back with rewards.
 * Each request has a reply handler that writes heroes, missions and items into the stores in
 * UserData first and only then tells the screens and the indicator. Start and cancel share
 * TakeChangedSlot; the two reward replies share WelcomeParty, once for a single slot or once for
 * each slot in a collective reply. Starting also schedules a local push for the slot, which a
 * cancel or a single reward takes back.
 */
#include "net/requests/quest/RequestMissions.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Numbers.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/account/OptionData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionResultData.h"
#include "util/account/LocalPush.h"
#include "util/stage/StageDeeds.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

namespace {

// One name serves both to ask whether the board is open and to open it, so the two cannot drift
// apart.
constexpr const char* REQUEST_BOARD = "ZiVuriPopup_Request";

/// The hero screens show a copy, which has to learn that its hero has left or is back.
void UpdateShownHero() {
    Ptr<HeroShowData> shown = CurrentHero::selectHero();
    // Both lookups may come up empty: no hero may be selected, or the selected one may not be in
    // the store. The copy then stays as it is.
    auto hero = shown ? UserData::dHeroDatas->GetData(shown->HSN) : nullptr;
    if (hero) shown->RequestMissionStatus = hero->RequestMissionStatus;
}

/// What the replies to a start and to a cancel share.
Ptr<RequestMissionData> TakeChangedSlot(InPacket& iPacket, PacketProtocol::EINTERCLIENT reply) {
    // The heroes come before the mission in the packet. They must also be stored before
    // UpdateShownHero runs, because it copies their status from the store.
    UserData::dHeroDatas->SetDatas(*Read<HeroDatas>(iPacket), false);
    UpdateShownHero();
    auto mission = Read<RequestMissionData>(iPacket);
    UserData::dRequestMissionDatas->SetData(mission);
    UtilEventManager::hitCheckPacketResponse(reply, 0);
    UtilEventManager::hitCheckIndicator(eIndicatorType::Request_Mission);
    return mission;
}

// Applies one finished mission and fills in mPrevHeroDatas on the way, which the result screen
// needs. It must therefore run before the result is handed to the screens, and once for each
// result, since it adds items and counts quests.
void WelcomeParty(RequestMissionResultData& result) {
    using namespace UserData;
    dInventoryDatas->AddDatas(*result.lResultRewardInventoryDatas);
    dInventoryDatas->AddDatas(*result.lResultBigRewardInventoryDatas);
    dHeroDatas->SetDatas(*result.mAddHeroDatas, true);

    // Keeps the heroes as they were, and has to run before the store takes the new ones. The
    // copies are deep so that later changes do not reach them; a hero not yet in the store gets no
    // earlier state.
    for (auto& [serial, hero] : result.mHeroDatas->Datas)
        if (auto before = dHeroDatas->GetData(hero->HSN))
            result.mPrevHeroDatas->Datas.Set(hero->HSN, CopyDeep(before));
    dHeroDatas->SetDatas(*result.mHeroDatas, true);
    for (auto& [serial, hero] : result.mHeroDatas->Datas)
        if (hero->isLevelUp) CountDeeds(DeedsOfNewLevel(*hero, IsEventHero(serial)));
    UpdateShownHero();

    dRequestMissionDatas->SetData(result.sNewRequestMissionData);
    // The slot comes from the completed mission, while the line above stores the one that follows
    // it.
    sRequestMissionResetData->SetSlotReset(result.sCompleteRequestMissionData->nSlot);

    // The three counters are independent. A mission that paid hero experience and also brought a
    // big reward adds one to each of them.
    AddQuestValueData(_tagQUESTCATEGORY::REQUEST_SUCCESS);
    if (!result.lResultBigRewardInventoryDatas->Datas.empty())
        AddQuestValueData(_tagQUESTCATEGORY::REQUEST_BIG_SUCCESS);
    if (result.sCompleteRequestMissionData->nNormalRewardID == _tagITEMID::HERO_EXP)
        AddQuestValueData(_tagQUESTCATEGORY::REQUEST_SUCCESS_EXP);
}

}  // namespace

// Scores the roster from the average of its five highest levels, the average of the next twenty,
// and the root of the player's level. With 25 heroes of level 10 and a player of level 16 that is
// 10 * 0.4 + 10 * 0.1 + 4 * 2.5, or 15. The list is taken by value because it is sorted and
// resized here.
int PartyLevelScore(std::vector<int> heroLevels, int playerLevel) {
    constexpr size_t BEST = 5, NEXT = 20;
    std::ranges::sort(heroLevels, std::greater());
    // A short roster is filled up with zeros and a long one cut to 25. The divisors stay fixed, so
    // missing heroes pull the averages down: three heroes of level 10 give a best average of 6,
    // not 10.
    heroLevels.resize(BEST + NEXT);
    int best = 0, next = 0;
    for (size_t place = 0; place < heroLevels.size(); ++place)
        (place < BEST ? best : next) += heroLevels[place];
    return ToInt(static_cast<float>(next) / NEXT * 0.4f + static_cast<float>(best) / BEST * 0.1f +
                 static_cast<float>(std::sqrt(playerLevel)) * 2.5f);
}

void SendPacket_RequestMissionRefresh(int nAutoResetRefresh, int nUseCash) {
    std::vector<int> levels;
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
        if (FairyOf(hero->HeroID) == Fairy::NONE) levels.push_back(hero->Level);

    SendRequest(CI_RequestMission_Refresh, nAutoResetRefresh,
                PartyLevelScore(levels, UserData::sCharacterData->GetPlayerLevel()), nUseCash);
}

// Asks for a refresh if some slot is due, and returns whether it did. One request is enough,
// because the reply brings the missions of all slots, so the loop ends at the first match.
bool SendPacket_CheckRequestAutoResetMissionRefresh() {
    int now = UtilFunction::GetNowGmTimeSecond();
    for (auto& [slot, mission] : UserData::dRequestMissionDatas->Datas) {
        // Due means that a reset time is set, has been reached, and no completion time is running.
        // At time 1000 a reset time of 900 qualifies, while 0 or 1100 does not.
        if (mission->nAutoResetTime < 1 || mission->nAutoResetTime > now || mission->nCompleteTime != 0)
            continue;
        SendPacket_RequestMissionRefresh(1, 0);
        return true;
    }
    return false;
}

static void OnRequestMissionRefresh(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::dRequestMissionDatas->DecodeData(iPacket);
    UserData::sCharacterData->RequestRefreshCoolTime = iPacket.Decode4();
    UserData::sRequestMissionResetData->DecodeData(iPacket);
    // The flag is in every reply, but a cost follows only when it is above zero. Reading one
    // regardless would run past the data.
    if (bool wasPaid = iPacket.Decode4() > 0; wasPaid) TakeCost(iPacket);

    // An open board only has to redraw. Otherwise the refresh came without it, and the board is
    // brought up at the home screen.
    if (SSSceneManager::IsSceneActive(REQUEST_BOARD))
        UtilEventManager::hitCheckPacketResponse(IC_RequestMission_Refresh, 0);
    else
        PopUpAtHome(REQUEST_BOARD);
    UtilEventManager::hitCheckIndicator(eIndicatorType::Request_Mission);
}

void SendPacket_RequestMissionStart(int nSlot, const DeckData& sDeckData) {
    SendRequest(CI_RequestMission_Start, nSlot, sDeckData);
}

static void OnRequestMissionStart(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto mission = TakeChangedSlot(iPacket, IC_RequestMission_Start);

    int now = UtilFunction::GetNowGmTimeSecond();
    // A push makes sense only for a mission with known data whose end still lies ahead.
    if (!mission->sRequestBaseData || mission->nCompleteTime <= now) return;
    if (UserData::sOptionData->PushTrainingCenter > 0) UserData::sOptionData->PushTrainingLastAddTime = now;
    UtilFunction::SetRequestMissionPush(*mission);
}

void SendPacket_RequestMissionCancel(int nSlot) {
    SendRequest(CI_RequestMission_Cancel, nSlot);
}

static void OnRequestMissionCancel(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto mission = TakeChangedSlot(iPacket, IC_RequestMission_Cancel);
    // The push is found by its slot, so the one set at the start can be withdrawn without having
    // kept anything about it.
    UtilFunction::CancelLocalPush(LocalPush::OfRequestSlot(mission->nSlot));
}

void SendPacket_RequestMissionGetReward(int nSlot) {
    SendRequest(CI_RequestMission_GetReward, nSlot);
}

static void OnRequestMissionGetReward(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    RequestMissionResultData result;  // here its parts come in an order of their own
    result.lResultRewardInventoryDatas->DecodeData(iPacket);
    result.lResultBigRewardInventoryDatas->DecodeData(iPacket);
    result.mAddHeroDatas->DecodeData(iPacket);
    result.mHeroDatas->DecodeData(iPacket);
    result.sNewRequestMissionData->DecodeData(iPacket);
    result.sCompleteRequestMissionData->DecodeData(iPacket);
    WelcomeParty(result);

    // Sent after WelcomeParty, which has by then filled the earlier heroes that the screen
    // compares with the new ones.
    UtilEventManager::hitCheckPacketResponse(
        IC_RequestMission_GetReward, 0,
        {result.mPrevHeroDatas, result.sCompleteRequestMissionData, result.lResultRewardInventoryDatas,
         result.lResultBigRewardInventoryDatas});
    SetHeroLevelQuest();
    UtilEventManager::hitCheckIndicator(eIndicatorType::Request_Mission);
    UtilFunction::CancelLocalPush(LocalPush::OfRequestSlot(result.sCompleteRequestMissionData->nSlot));
}

void SendPacket_RequestMissionGetRewardAll(const std::vector<int>& nSlotList) {
    SendRequest(CI_RequestMission_GetRewardAll, NumberList(nSlotList));
}

static void OnRequestMissionGetRewardAll(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto results = Read<RequestMissionResultDatas>(iPacket);
    // Slots are numbered from 1 up to and including SLOTS. Those without a result are skipped, and
    // the rest are applied in slot order.
    for (int slot = 1; slot <= RequestMissionData::SLOTS; ++slot)
        if (auto result = results->GetData(slot)) WelcomeParty(*result);

    UtilEventManager::hitCheckPacketResponse(IC_RequestMission_GetRewardAll, 0, List{results});
    // Once after the loop is enough, since it follows the last change to the heroes.
    SetHeroLevelQuest();
    UtilEventManager::hitCheckIndicator(eIndicatorType::Request_Mission);
}

static const PacketFamily s_requestMissions([] {
    AddPacketHandler(IC_RequestMission_Refresh, OnRequestMissionRefresh);
    AddPacketHandler(IC_RequestMission_Start, OnRequestMissionStart);
    AddPacketHandler(IC_RequestMission_Cancel, OnRequestMissionCancel);
    AddPacketHandler(IC_RequestMission_GetReward, OnRequestMissionGetReward);
    AddPacketHandler(IC_RequestMission_GetRewardAll, OnRequestMissionGetRewardAll);
});

}  // namespace NetworkManager
