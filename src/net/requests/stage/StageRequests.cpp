/*
 * Requests around stages, the help of friends and the rifts, and what their replies change. The
 * reply that starts a stage is the centre: it books the price and gains, builds a `BattleChoice`
 * from the packet, starts the battle and then counts towards quests. Its helpers read from the
 * same packet, so the order in which they are called is part of the format. The rifts share
 * `s_riftsCameAt`, which says how old their list is and is reset when the player enters one.
 */
#include "net/requests/stage/StageRequests.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/StageRows.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/IndicatorType.h"
#include "state/account/RequestTimes.h"
#include "state/account/TicketData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/HeroUnitData.h"
#include "state/social/FriendData.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/social/SocialStore.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageClearHeroDeckStatsData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "state/stage/VisitedModes.h"
#include "util/account/LocalPush.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;

namespace NetworkManager {

bool SendPacket_StartExploreStage(int nStageIndex, int nRID, const DeckData& deck) {
    return SendRequest(CI_StartExploreStage, nStageIndex, nRID, deck);
}

// Answers true when it has asked. False means that the stage has no row in the tables or that its
// statistics are already in the store.
bool SendPacket_StageClear_HeroDeck_Stats(int nStageIndex, int nMonth) {
    auto stage = RowOf<DataStage_StageBase>(nStageIndex);
    if (!stage) return false;
    auto area = RowOf<DataStage_AreaBase>(stage->excelData.area);
    bool isTower = area && area->eAreaModeType == AreaModeType::TowerDungeon;
    // Tower statistics differ by month, so the month goes into the key. Stage 7 with month 0
    // becomes `MONTH_STEP` + 7, in another mode it stays 7. The + 1 keeps month 0 apart from a key
    // without a month. The reply gets the stage back with a remainder, which works only while
    // stage indices are below `MONTH_STEP`.
    int key = nStageIndex + (isTower ? (nMonth + 1) * StageClearHeroDeckStatsDatas::MONTH_STEP : 0);
    if (UserData::dStageClearStatStageDatas->GetData(key)) return false;
    SendRequest(CI_StageClear_HeroDeck_Stats, key);
    return true;
}

void SendPacket_CancelCrashStartExplore() {
    SendRequest(CI_CancelCrashStartExplore);
}

void SendPacket_FriendHeroList() {
    // Both values came with the last reply to this request and are handed back to the server. The
    // braces turn the stored values into plain numbers for the packet.
    SendRequest(CI_FriendHeroList, int{UserData::m_RefreshFriendHero}, int{UserData::m_RefreshNoramUserHero});
}

void SendPacket_RiftUserList(int nRID) {
    SendRequest(CI_RiftUserList, nRID);
}

void SendPacket_RiftList() {
    SendRequest(CI_RiftList);
}

// When the list of rifts last arrived. Setting it to 0 makes the list count as old, whatever its
// real age.
static UserValue<int> s_riftsCameAt;

bool AreRiftsFresh() {
    constexpr int FRESH_SECONDS = 60;
    return IsRecent(s_riftsCameAt, FRESH_SECONDS);
}

namespace {

constexpr int TOWER_IS_COUNTED = 20959, TOWER_MONTH_HAS_ENDED = 20960, NO_RIFT_IS_OPEN = 20399;

// The two results about the tower lead back to the area screen. Any other is shown in a popup, and
// the noted battle is dropped.
void RefuseStageStart(int nResult) {
    if (nResult == TOWER_IS_COUNTED || nResult == TOWER_MONTH_HAS_ENDED)
        return ShowResultAndLeave(nResult, "ZiVuriScreen_Area");
    ShowResultPopup(nResult);
    UserData::sLastBattleData->ClearData();
}

/// Answers with the action points that were spent.
int ReadPriceOfStage(InPacket& iPacket) {
    // Must be taken before `DecodeData` overwrites it, as the packet brings the new balance and
    // not the price. From 50 down to 44 gives 6 spent; if the balance has risen the answer is
    // negative, which `CountSpentAP` ignores.
    int before = UserData::sTicketData->AP;
    UserData::sTicketData->DecodeData(iPacket);
    int spent = before - UserData::sTicketData->AP;
    UtilFunction::SetFullAPPush();
    // A negative number adds nothing: -1 counts as 0, while 1 adds one entry. The field is read in
    // either case, to keep the position in the packet.
    UserData::sTowerStageData->nTowerHardEnterCount += std::max(iPacket.Decode4(), 0);
    // The ticket follows only when this number is above 0. Reading it regardless would swallow the
    // fields behind it.
    if (iPacket.Decode4() > 0)
        UserData::dSpecialDungeonTicketDatas->SetData(Read<SpecialDungeonTicketData>(iPacket));
    return spent;
}

// Called only when the reply says that a helper comes along; friend, hero and costumes then follow
// in this order.
void ReadHelpingFriend(InPacket& iPacket, BattleEntry::BattleChoice& battle) {
    auto helper = battle.sFriendData = Read<FriendData>(iPacket);
    auto hero = battle.sFriendHeroData = Read<HeroData>(iPacket);
    battle.bUseFriend = true;

    HeroCostumeListDatas& costumes = *UserData::dHelpFriendHeroCostumeListDatas;
    // The store holds one helper's costumes, with `CSN` saying whose. Without the clearing, those
    // of the helper before would mix with the new ones.
    costumes.Datas.Clear();
    costumes.CSN = helper->FriendCSN;
    costumes.SetDatas(*Read<HeroCostumeDatas>(iPacket));

    // Brings the list of offered heroes up to date without asking for it again: the offer gets the
    // new help time and costume and is marked as used. A helper who is not on the list is passed
    // over.
    if (auto offer = UserData::lRequestFriendHeroDatas->GetData(helper->FriendCSN)) {
        offer->FriendHelpTime = helper->FriendHelpTime;
        offer->sHeroData->HeroCostume = hero->HeroCostume;
        offer->nUse = 1;
    }
    UserData::dFriendDatas->SetData(helper);
}

void CountStageEntry(AreaModeType mode, int key) {
    // What `key` means depends on the mode: here it finds a rift, below it is kept as the tower's
    // floor. The look-up is therefore made for rifts alone.
    auto rift = mode == AreaModeType::RiftDungeon ? UserData::lRiftDungeonDatas->GetData(key) : nullptr;
    if (rift && key > 0) {
        ++rift->MyEnterCount;
        s_riftsCameAt = 0;  // the visits of all are the server's to count
    }

    // A tower entry counts only with a key above 0: key 12 is remembered and counted, key 0 is
    // neither. The element dungeon advances the same quest with any key, but leaves the remembered
    // floor alone.
    bool isTowerFloor = mode == AreaModeType::TowerDungeon && key > 0;
    if (isTowerFloor) VisitedModes::tower = key;
    if (isTowerFloor || mode == AreaModeType::ElementDungeon)
        AddQuestValueData(_tagQUESTCATEGORY::TOWER_ENTER_TOTAL);
}

// Spending 6 points in Explore adds 6 to three counters: the two totals and the one of that mode.
// A mode without a counter of its own adds to the totals only.
void CountSpentAP(AreaModeType mode, int spent) {
    if (spent <= 0) return;
    auto count = [=](_tagQUESTCATEGORY category) { AddQuestValueData(category, 0, 0, 0, spent); };
    count(_tagQUESTCATEGORY::SPEND_AP_TOTAL);
    count(_tagQUESTCATEGORY::SPEND_AP_TOTAL_HNY);
    if (mode == AreaModeType::Explore) count(_tagQUESTCATEGORY::SPEND_AP_EXPLORE);
    if (mode == AreaModeType::AwakenDungeon) count(_tagQUESTCATEGORY::SPEND_AP_AWAKENDUNGEON);
    if (mode == AreaModeType::RuneDungeon) count(_tagQUESTCATEGORY::SPEND_AP_RUNEDUNGEON);
}

bool HasFriendsHero(const DeckData& deck) {
    constexpr size_t SLOTS_FOR_HELPERS = 5;
    // `first` requires that the team has at least this many slots; a shorter array would be
    // undefined behaviour.
    return std::ranges::any_of(std::span(deck.aSlotHero).first(SLOTS_FOR_HELPERS),
                               [](auto& slot) { return slot.nFriendCSN > 0; });
}

void OnResponseStartExplore(InPacket& iPacket) {
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    // A flag of 0 is followed by the number of the result, a flag of 1 by the whole start.
    if (!iPacket.Decode1()) return RefuseStageStart(iPacket.Decode4());

    int stageIndex = iPacket.Decode4();
    int key = iPacket.Decode4();
    // The price is worked out before the gains are taken, so points gained with this entry cannot
    // distort it.
    int spentAP = ReadPriceOfStage(iPacket);
    TakeGains(iPacket);
    auto deck = BattleEntry::ReadDeck(iPacket);
    int rewardCrystal = iPacket.Decode4();
    int rewardAP = iPacket.Decode4();
    BattleEntry::NoteForResume(stageIndex, deck, key, rewardCrystal, rewardAP);
    BattleEntry::RememberOnWorldMap(stageIndex);
    BattleEntry::BattleChoice battle(stageIndex);
    battle.nRID = key;
    battle.sHeroUnitDatas = Read<HeroUnitDatas>(iPacket);
    // The choice has to be complete before `Start`, which hands it on: units and helper are filled
    // in first.
    if (iPacket.Decode1()) ReadHelpingFriend(iPacket, battle);
    BattleEntry::Start(battle);

    // Quests are counted only once the battle has been started, and a stage whose area is not
    // found counts for no mode.
    if (auto area = AreaOfStage(battle.tableStageBase)) {
        CountStageEntry(area->eAreaModeType, key);
        CountSpentAP(area->eAreaModeType, spentAP);
    }
    if (HasFriendsHero(*deck)) AddQuestValueData(_tagQUESTCATEGORY::USE_FRIEND_HERO);
}

void OnResponseStageClear_HeroDeck_Stats(InPacket& iPacket) {
    constexpr int MONTH_STEP = StageClearHeroDeckStatsDatas::MONTH_STEP;
    int key = iPacket.Decode4();
    // A flag of 0 means that no statistics follow. The popup is still shown or refreshed, only
    // nothing new goes into the store.
    auto stats = iPacket.Decode1() ? Read<StageClearHeroDeckStatsDatas>(iPacket) : nullptr;
    int stageIndex = key > MONTH_STEP ? key % MONTH_STEP : key;
    g_SelectStageInfo->nStatsStageIndex = stageIndex;
    auto stage = RowOf<DataStage_StageBase>(stageIndex);
    if (!stage) return;
    g_SelectStageInfo->nStatsAreaIndex = stage->excelData.area;
    if (stats) UserData::dStageClearStatStageDatas->SetData(stats);

    const std::string popup = "ZiVuriPopup_StageClearHeroDeckStats";
    // A popup that is already open is told to show this stage instead of being opened a second
    // time. The statistics are stored by now, so either way finds them.
    if (SSSceneManager::IsSceneActive(popup))
        UtilEventManager::hitCheckStatsList(stageIndex);
    else
        SSSceneManager::PopUp(popup, List{stageIndex, Value()});
    AddQuestValueData(_tagQUESTCATEGORY::VIEW_DUNGEON_INFO, stage->excelData.area);
}

// The noted battle is forgotten only here, on the server's answer, and not when the request is
// sent.
void OnResponseCancelCrashStartExplore(InPacket&) {
    UserData::sLastBattleData->ClearData();
}

void OnResponseFriendHeroList(InPacket& iPacket) {
    UserData::m_RefreshFriendHero = iPacket.Decode4();
    UserData::m_RefreshNoramUserHero = iPacket.Decode4();
    // The offers are replaced as a whole, so helpers who are missing from this reply disappear.
    UserData::lRequestFriendHeroDatas->Datas = Read<RequestFriendHeroDatas>(iPacket)->Datas;
    UserData::dOtherHeroAccountStat->SetDatas(*Read<HeroAccountStats>(iPacket));
    Announce(IC_FriendHeroList);
}

void OnResponseRiftUserList(InPacket& iPacket) {
    constexpr int COULD_NOT_BE_DONE = 20086;
    if (!iPacket.Decode1()) return ShowResultPopup(COULD_NOT_BE_DONE);
    UserData::SelectRiftDungeonData->DecodeData(iPacket);
    UserData::dRiftUserDungeonDatas->Datas = Read<RiftUserDungeonDatas>(iPacket)->Datas;
    const RiftDungeonData& counted = *UserData::SelectRiftDungeonData;
    // The totals of the chosen rift are newer than those in the list, so they are copied over. A
    // rift that is no longer listed is skipped.
    if (auto listed = UserData::lRiftDungeonDatas->GetData(counted.RID)) {
        listed->TotalUserCount = counted.TotalUserCount;
        listed->TotalEnterCount = counted.TotalEnterCount;
    }
    SSSceneManager::PopUp("ZiVuriPopup_RiftDungeonUserList");
    Announce(IC_RiftUserList);
}

void OnResponseRiftList(InPacket& iPacket) {
    static constexpr const char* LIST = "ZiVuriScreen_DungeonList";
    UserData::lRiftDungeonDatas->DecodeData(iPacket);
    // Noted for an empty list as well: that no rift is open is also an answer, and stays fresh for
    // the same 60 seconds.
    s_riftsCameAt = UtilFunction::GetNowGmTimeSecond();
    if (SSSceneManager::IsSceneActive(LIST)) {  // it has asked by itself
        Announce(IC_RiftList);
    } else {
        // Set before the screen is added, so that it opens with the root of the rifts already
        // chosen.
        g_SelectStageInfo->nAreaRootIndex = _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX;
        // With nothing to list the screen is not opened: the waiting display for it is taken away
        // and a message shown instead.
        if (UserData::lRiftDungeonDatas->Datas.empty()) {
            UILoadScene::SceneHideWaiter(LIST);
            ShowResultPopup(NO_RIFT_IS_OPEN);
        } else {
            SSSceneManager::AddScreen(LIST);
        }
    }
    UtilEventManager::hitCheckIndicator(eIndicatorType::MailCount);
}

const PacketFamily s_stage([] {
    AddPacketHandler(IC_StartExploreStage, OnResponseStartExplore);
    AddPacketHandler(IC_StageClear_HeroDeck_Stats, OnResponseStageClear_HeroDeck_Stats);
    AddPacketHandler(IC_CancelCrashStartExplore, OnResponseCancelCrashStartExplore);
    AddPacketHandler(IC_FriendHeroList, OnResponseFriendHeroList);
    AddPacketHandler(IC_RiftUserList, OnResponseRiftUserList);
    AddPacketHandler(IC_RiftList, OnResponseRiftList);
});

}  // namespace
}  // namespace NetworkManager
