/*
 * Sends the claims for quest, main quest and hero collection rewards, and applies the replies to
 * the player's stores. A quest claim becomes a QuestClaim that TakeRewards fills with what is to
 * be shown, FileQuests marks as finished, and the popup callbacks then share until the last one
 * closes. State is changed before any popup opens; the popups only decide when IC_QuestReward is
 * announced. Collection rewards instead wait in a queue of popups shown one at a time. Changed
 * challenge missions and completed tutorials are handled here too.
 */
#include "net/requests/quest/QuestRewards.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/device/Attribution.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/item/Gains.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/account/PopupData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/item/RewardShowData.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "state/quest/QuestRewardData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/TutorialCompleteData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/item/GetItemPopups.h"
#include "util/quest/QuestRules.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

namespace {

// Both are message ids: the first heads the list of finished achievements, the second goes with a
// collection reward.
constexpr int QUESTS_FINISHED = 25018, COLLECTION_REWARD = 22365;

/// One reply to a claim, from its arrival until its last popup has closed.
struct QuestClaim : Counted {
    Ptr<QuestRewardDatas> rewards;
    // The order matters: the first quest decides whether the claim belongs to an event, and the
    // last one is the result that gets announced.
    std::vector<int> quests;  // in the order asked
    bool isMulti = false;

    // What is shown: the list if it holds anything, or else the one.
    Ptr<ListInventoryDatas> list = New<ListInventoryDatas>();
    // Each reward taken replaces it, so after several it holds the last. That does no harm,
    // because a multiple claim fills the list and the list is what gets shown.
    Ptr<RewardShowData> single = New<RewardShowData>();

    Ptr<QuestRewardData> RewardOf(int quest) const { return DataAt(rewards->Datas, quest); }
};

// Takes null and gives null, so it can be wrapped around RewardOf directly. Callers have to check
// the result, which is also null for a quest the data table does not know.
DataQuest_Achievement::Quest QuestOf(const Ptr<QuestRewardData>& reward) {
    return reward ? DataQuest_Achievement::Instance()->GetResource(reward->questData->QuestIndex) : nullptr;
}

/// The item, or the heroes for which it stands. What is shown is a copy: the inventory may keep the stack and
/// add to it.
Ptr<RewardShowData> TakeMainReward(const QuestRewardData& reward, const DataItem_Item::groupData& item) {
    auto shown = reward.sAddInventoryData->Clone();
    // An item with this effect never enters the inventory itself; the heroes sent along with it
    // are stored in its place.
    if (item.excelData.system_efx != "Cash_hero") {
        UserData::dInventoryDatas->AddData(reward.sAddInventoryData, true);
        return RewardToShow(shown, {}, YOU_HAVE_RECEIVED);
    }
    UserData::dHeroDatas->SetDatas(*reward.dAddHeroDatas, true);
    // With no hero in the reply this is null, and the popup then shows the copied stack as it
    // came.
    auto first = reward.dAddHeroDatas->GetBeginData();
    if (first) {
        shown->ItemID = reward.nAddItemID;
        // The amount becomes the number of heroes: a reward that brought three of them is shown as
        // three of the item. The base data has to be looked up again because the id has just
        // changed.
        shown->Amount = reward.dAddHeroDatas->Datas.Count();
        shown->FindBaseData();
    }
    return RewardToShow(shown, first, YOU_HAVE_RECEIVED);
}

/// False when an item is unknown.
bool TakeRewards(QuestClaim& claim) {
    // Gathered over all rewards, so that a claim of several guild quests raises the guild event
    // once and not for each.
    bool hasGuildGrown = false;
    for (auto& [index, reward] : claim.rewards->Datas) {
        auto quest = QuestOf(reward);
        if (!quest) continue;
        if (quest->Type() == _tagQUESTTYPE::CHALLENGE_MISSION)
            PreLocalStatus::g_SelectStageInfo->dChallengeMissionAlarm.Remove(quest->excelData.index);
        hasGuildGrown |= quest->excelData.sub_reward1 == _tagITEMID::GUILDEXP;

        auto item = DataItem_Item::Instance()->GetResource(reward->nAddItemID);
        if (!item) return false;
        claim.single = TakeMainReward(*reward, *item);
        UserData::dInventoryDatas->AddDatas(*reward->dSubRewardData);

        // This pack is shown as a list even when claimed alone, because its sub rewards are to be
        // seen as well. With a main reward and four sub rewards the list gets five entries; any
        // other single claim leaves it empty and shows the one reward.
        bool isPack =
            !claim.isMulti && quest->Category() == _tagQUESTCATEGORY::FIRST_LOGIN_GLOBAL_RELEASE_PACK;
        if (claim.isMulti || isPack) claim.list->Datas.push_back(claim.single->sInventoryData);
        if (isPack)
            for (auto& [serial, stack] : reward->dSubRewardData->Datas)
                claim.list->Datas.push_back(CopyDeep(stack));
    }
    if (hasGuildGrown) UtilEventManager::hitCheckEventGuild(IC_QuestReward);
    return true;
}

// A quest that no mission currently holds is passed over. The date comes from the server's record
// of the quest, not from the local clock.
void CloseChallengeMission(int quest, int date) {
    auto mission = UserData::dChallengeMissionDatas->GetDataByQuestIndex(quest);
    if (!mission) return;
    mission->nCompleteDate = date;
    UserData::dChallengeMissionDatas->SetData(mission);
}

// Goes through the quests in the order asked, not in the order of the rewards, and skips those for
// which no reward or no quest data is found.
void FileQuests(const QuestClaim& claim) {
    for (int index : claim.quests) {
        auto reward = claim.RewardOf(index);
        auto quest = QuestOf(reward);
        if (!quest) continue;
        if (quest->Type() == _tagQUESTTYPE::CHALLENGE_MISSION)
            CloseChallengeMission(quest->excelData.index, reward->questData->CompleteDate);
        QuestRules::File(ThisPlayer(), *quest, reward->questData, reward->questValueData);
        if (quest->Type() == _tagQUESTTYPE::PLAYER_LEVEL)
            UtilEventManager::hitCheckIndicator(eIndicatorType::MailCount);
    }
}

// The quests are counted anew before the announcement, so that listeners find the new numbers. The
// check for an empty list is needed because back() on an empty vector is undefined; the result is
// then 0.
void TellOfClaim(const QuestClaim& claim) {
    GetQuestCount();
    Announce(IC_QuestReward, claim.quests.empty() ? 0 : claim.quests.back());
}

// Names only the quests that can be finished once. When the claim held none of them, no popup
// opens.
void ListAchievements(const QuestClaim& claim) {
    List names;
    for (int index : claim.quests)
        if (auto quest = QuestOf(claim.RewardOf(index)); quest && quest->Type() == _tagQUESTTYPE::ONCE_QUEST)
            names.push_back(quest->excelData.name);
    if (!names.empty())
        SSSceneManager::PopUp("ZiVuriPopup_DescEx", List{ResManagerMessage::GetMsg(QUESTS_FINISHED), names});
}

void ShowRewardPopup(const Ptr<QuestClaim>& claim) {
    bool isList = !claim->list->Datas.empty();
    auto first = claim->quests.empty() ? nullptr : QuestOf(claim->RewardOf(claim->quests.front()));
    bool isOfEvent = first && first->excelData.event_check > 0;

    // The announcement goes into exactly one of the two callbacks: on closing for an event's
    // quest, on showing for the others. The lambdas hold the claim by its counted pointer, which
    // keeps it alive after the packet handler has returned.
    SSCallBackDelegate onShown, onClosed;
    (isOfEvent ? onClosed : onShown) = [claim](SSController&) { TellOfClaim(*claim); };
    // For an event's quest onClosed already carries the announcement, and assigning here would
    // replace it. That is why the achievements are listed only for the other quests.
    if (isList && !isOfEvent) onClosed = [claim](SSController&) { ListAchievements(*claim); };
    if (isList)
        SSSceneManager::PopUp("ZiVuriPopup_GetItems",
                              List{claim->list, ResManagerMessage::GetMsg(ITEMS_DRAWN)}, onShown, onClosed);
    else
        SSSceneManager::PopUp("ZiVuriPopup_GetRune", claim->single, onShown, onClosed);
}

/// The new level, what it has opened, and then the rewards.
void ShowLevelUpFirst(const Ptr<QuestClaim>& claim) {
    SSSceneManager::PopUp("ZiVuriPopup_LevelUp", {}, {}, [claim](SSController&) {
        // Read when the level popup closes, not when it opens. It is a reference, so that the line
        // below can reset the stored value.
        int& opened = PreLocalStatus::g_SelectStageInfo->Open_Contents_Mode;
        if (opened < 1) return ShowRewardPopup(claim);
        // The exchange takes the number and leaves 0, so each opening is told once. A stored 3
        // gives "UIFX_Open_Contents_3", and the next level goes straight to the rewards.
        List story{Format("UIFX_Open_Contents_{0}", std::exchange(opened, 0)), Value()};
        AudioController::PlayEffect("POPUP_open_area");
        SSSceneManager::PopUp("ZiVuriPopup_TutorialStory", story, {},
                              [claim](SSController&) { ShowRewardPopup(claim); });
    });
}

void QueueCollectionReward(const Ptr<InventoryData>& stack) {
    // A stack without an item means there was no such reward, so nothing is queued for it.
    if (stack->ItemID < 1) return;
    List parameters{RewardToShow(stack, {}, COLLECTION_REWARD), true, Value()};
    m_lCollectionRewardPopupDatas->SetData(New<PopupData>("ZiVuriPopup_GetRune", parameters));
}

}  // namespace

void SendPacket_QuestReward(int nQuestIndex) {
    // The braces make a vector with this one index as its element. Written with parentheses, as
    // std::vector<int>(nQuestIndex), it would be a list of that many zeros.
    SendPacket_QuestReward({nQuestIndex}, false);
}

void SendPacket_QuestReward(const std::vector<int>& questIndexList, bool isMulti) {
    SendRequest(CI_QuestReward, NumberList(questIndexList), isMulti);
}

static void OnResponseQuestReward(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto claim = New<QuestClaim>();
    claim->rewards = Read<QuestRewardDatas>(iPacket);
    // The reply carries the flag and the quests back, so the handler need not remember what was
    // asked.
    claim->isMulti = iPacket.Decode1() != 0;
    claim->quests = Read<NumberList>(iPacket)->Datas;
    TakeCosts(iPacket);

    // Must be read before the rewards are taken and the quests filed; the comparison further down
    // would otherwise never see a new level.
    int level = UserData::sCharacterData->GetPlayerLevel();
    if (!TakeRewards(*claim)) return;
    FileQuests(*claim);  // now, for the day may turn while the popups are read
    if (UserData::sCharacterData->GetPlayerLevel() == level)
        ShowRewardPopup(claim);
    else
        ShowLevelUpFirst(claim);
}

void SendPacket_MainQuestReward(_tagMAINQUEST_SEASON season) {
    SendRequest(CI_MainQuestReward, season);
}

static void OnResponseMainQuestReward(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto season = static_cast<_tagMAINQUEST_SEASON>(iPacket.Decode4());
    int act = iPacket.Decode4();
    int step = iPacket.Decode4();
    auto item = DataItem_Item::Instance()->GetResource(iPacket.Decode4());
    if (!item) return;
    // Reads on from the packet, and needs the item to know what it is taking.
    Goods prize = TakeGoods(iPacket, *item);

    CharacterData& me = *UserData::sCharacterData;
    // Each season keeps its own act and step. Any other season changes neither pair, though its
    // reward is still shown.
    if (season == _tagMAINQUEST_SEASON::SEASON_1) {
        me.MainQuestAct = act;
        me.MainQuestStep = step;
    } else if (season == _tagMAINQUEST_SEASON::SEASON_2) {
        me.MainQuestAct2 = act;
        me.MainQuestStep2 = step;
    }
    ShowReward(prize.entry, prize.firstHero, YOU_HAVE_RECEIVED,
               [](SSController&) { Announce(IC_MainQuestReward); });
    constexpr int ACTS_WORTH_TELLING = 10;
    // Act 10 with step 0 sends the event; act 10 with step 1, or act 9 with any step, does not.
    if (act == ACTS_WORTH_TELLING && step == 0) SendAttributionEvent("af_MainQuestClear");
}

void SendPacket_CollectionReward(int nCollectionID, int nQuestNumber) {
    SendRequest(CI_HeroCollectionReward, nCollectionID, nQuestNumber);
}

static void OnRequestHeroCollectionReward(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int forTheScreen = iPacket.Decode4();
    // Not used, but it has to be read to bring the packet to the quest data behind it.
    [[maybe_unused]] int questNumber = iPacket.Decode4();
    UserData::dHeroCollectionQuestDatas->SetData(Read<HeroCollectionQuestData>(iPacket));
    auto item = Read<InventoryData>(iPacket);
    auto bonus = Read<InventoryData>(iPacket);  // only shown: it stands for what the account's stats gain
    QueueCollectionReward(item);
    QueueCollectionReward(bonus);
    if (item->ItemID > 0) UserData::dInventoryDatas->AddData(item, true);
    // Brings the account's stats as they are after the claim, which is why the bonus is not added
    // anywhere by hand.
    UserData::sMyHeroAccountStat->DecodeData(iPacket);

    CollectionRewardPopupPopupList();
    Announce(IC_HeroCollectionReward, forTheScreen);
    UtilEventManager::hitCheckIndicator(eIndicatorType::Hero_CollectionQuest);
}

// Shows the front of the queue and calls itself when that popup closes, until the queue is empty.
// The entry stays queued while it is on screen.
void CollectionRewardPopupPopupList() {
    if (m_lCollectionRewardPopupDatas->Datas.empty()) return;
    Ptr<PopupData> popup = m_lCollectionRewardPopupDatas->Datas.front();
    SSSceneManager::PopUp(popup->sPopupName, popup->parms, {}, [popup](SSController&) {
        // Erases by the captured pointer and not by position, so entries added in the meantime
        // stay. Passing front() itself would be wrong, since std::erase moves the elements while
        // it compares them with its argument.
        std::erase(m_lCollectionRewardPopupDatas->Datas, popup);
        CollectionRewardPopupPopupList();
    });
}

void SendPacket_ChangeChallengeMission(int nSlot) {
    SendRequest(CI_ChangeChallengeMission, nSlot);
}

static void OnResponseChangeChallengeMission(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sCharacterData->ChallengeMissionChangeCount = iPacket.Decode4();
    auto mission = Read<ChallengeMissionData>(iPacket);
    mission->nRefreshDate = UtilFunction::GetNowGmTimeSecond();
    // Fetched before SetData, which puts the new mission into the same slot; afterwards the old
    // quest could no longer be found.
    auto before = UserData::dChallengeMissionDatas->GetDataBySlot(mission->nSlot);
    UserData::dChallengeMissionDatas->SetData(mission);
    TakeCost(iPacket);
    // Old quest first, then the new one. A slot that held quest 12 and now gets 15 reports 12 and
    // 15; a slot that was empty reports 0 and 15.
    UtilEventManager::hitCheckPacketResponse(IC_ChangeChallengeMission, 0,
                                             {before ? before->nQuestIndex : 0, mission->nQuestIndex});
}

void SendPacket_TutorialCompleteDatas(const std::vector<int>& listDatas) {
    SendRequest(CI_TutorialComplete, NumberList(listDatas));
}

/// The tutorial files them itself.
static void OnResponseTutorialComplete(InPacket& iPacket) {
    constexpr int LAST_OF_THE_FIRST_WALK = 50718;
    auto finished = Read<TutorialCompleteDatas>(iPacket);
    if (finished->GetData(LAST_OF_THE_FIRST_WALK))
        SendAttributionEvent("af_Tutorial",
                             {{"Status", "Complete"}, {"Index", std::to_string(LAST_OF_THE_FIRST_WALK)}});
    if (finished->Datas.empty()) return;
    // Nothing in this handler adds to the stored list, so the size is the number of tutorials
    // known before this reply.
    int known = static_cast<int>(UserData::lTutorialCompleteDatas->Datas.size());
    UtilEventManager::hitCheckResponseTutorial(known, List{finished});
}

// Ties each reply to its handler. The handlers are static and reached only through this table, so
// a new one needs its line here.
static const PacketFamily s_questRewards([] {
    AddPacketHandler(IC_QuestReward, OnResponseQuestReward);
    AddPacketHandler(IC_MainQuestReward, OnResponseMainQuestReward);
    AddPacketHandler(IC_HeroCollectionReward, OnRequestHeroCollectionReward);
    AddPacketHandler(IC_ChangeChallengeMission, OnResponseChangeChallengeMission);
    AddPacketHandler(IC_TutorialComplete, OnResponseTutorialComplete);
});

}  // namespace NetworkManager
