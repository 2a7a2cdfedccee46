// The reply to the home screen's question for news. It also brings a new day or week when one has begun: the
// client resets nothing by its own clock.
#include "framework/UtilEventManager.h"
#include "net/requests/Reply.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/BannerData.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/NoticeData.h"
#include "state/account/RequestTimes.h"
#include "state/account/SessionChoices.h"
#include "state/account/UserInfo.h"
#include "state/arena/ArenaStore.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildStore.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/social/SocialStore.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/account/LocalPush.h"
#include "util/event/EventDots.h"
#include "util/event/EventPopups.h"
#include "util/event/EventRounds.h"
#include "util/item/HeldItems.h"
#include "util/quest/QuestCounts.h"

using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

// Refreshes the player's stores from one IC_UpdateValue packet and, when its flags say so, turns
// the day or the week over. OnResponseUpdateValue reads the packet in a single pass, so its
// decodes must keep the order in which the fields were written. For a new day ReadNewDay takes the
// lists that come with it, BeginNewRounds compares the events with a copy of the earlier schedule,
// and BeginNewDay resets what is counted locally. All of them work on the shared stores in
// UserData, and the screens are told last, when those stores agree with each other.
static void ReadNewDay(InPacket& iPacket) {
    using namespace UserData;
    lBannerDatas->DecodeData(iPacket);
    dDailyQuestDatas->DecodeData(iPacket);
    dDailyQuestValueDatas->DecodeData(iPacket);
    dOnceQuestValueDatas->DecodeData(iPacket);
    dChallengeMissionDatas->DecodeData(iPacket);
    lPromotionMissionData->DecodeData(iPacket);
    sCharacterData->lItemDrawDatas->DecodeData(iPacket);
    m_isShowConsecutiveLoginEvent = iPacket.Decode4();
}

// Reads nothing from the packet and only resets local state, so it must run solely on a new day:
// on an ordinary reply it would wipe what the player has used and collected since the day began.
static void RenewDailyEvents() {
    using namespace UserData;
    sCharacterData->ItemDrawTime = 0;
    sCharacterData->dHappyTimeDatas->Datas.Clear();
    sCapsuleMachineData->nDailyUseCount = 0;
    sEventBingoData->dPieceDatas->Datas.Clear();
    sEventBingoData->dRewardDatas->Datas.Clear();
    ResetEventShop();
}

/// Of the events that yesterday's schedule did not have.
static void BeginNewRounds(const std::vector<Ptr<GMEventData>>& known) {
    using namespace UserData;
    EventRounds::Progress progress{*dOnceQuestDatas, *sCharacterData,      *sEventTarrowPassData,
                                   *sEventGachaData, *sCapsuleMachineData, *sEventMarbleData};
    for (auto& event : lGMEventDatas->Datas) {
        // A round is known by its type together with its start date. An event of a known type that
        // returns with a later start therefore counts as new, and its progress begins afresh,
        // while the same round sent again tomorrow is left alone.
        auto isSameRound = [&](auto& old) {
            return old->nType == event->nType && old->nStartDate == event->nStartDate;
        };
        if (event->isStarted() && std::ranges::none_of(known, isSameRound))
            EventRounds::Begin(progress, event->Type());
    }
}

static void RenewDailyAllowances() {
    using namespace UserData;
    // The entry and use counts in this method tally what has been spent, so zero means the full
    // allowance is there again.
    dFriendDatas->ResetFrinedPointTime();
    dArenaRevengeCountDatas->Datas.Clear();
    sTowerStageData->nTowerHardEnterCount = 0;
    dSpecialDungeonTicketDatas->ResetEnterCount();
    sCharacterData->EnterBossRaid = 0;
    myUserInfo->MyPoint_BossRaidTicket = 0;  // none used
    dBossRaidDeckUseDatas->Datas.Clear();
    sCharacterData->ChallengeMissionChangeCount = 0;
}

/// So that they are asked for anew.
static void ForgetYesterdaysLists() {
    using namespace UserData;
    m_RefreshFriendHero = 1;
    m_RefreshNoramUserHero = 1;
    lRequestFriendHeroDatas->Datas.clear();
    // The loop runs over addresses because the variables themselves must change. The braced list
    // has to deduce one element type, so a request time added here must have the same type as the
    // others.
    for (auto* asked :
         {&m_SendDFriendListUpdateTime, &m_SendTowerStageInfoUpdateTime, &m_SendTowerHardStageInfoUpdateTime,
          &m_SendArenaListUpdateTime, &m_SendMyGuildUpdateTime})
        *asked = 0;
}

static void BeginNewDay() {
    RenewDailyEvents();
    RenewDailyAllowances();
    ForgetYesterdaysLists();
    PreLocalStatus::g_SelectStageInfo->ForgetDailyQuestAlarms();
    UtilFunction::SetConsecutiveLoginPush();
    UtilFunction::SetWelcomeBackPush();
    SetEventPopup(1);
    CheckSplitItemCount();
}

static void OnResponseUpdateValue(InPacket& iPacket) {
    using namespace UserData;
    auto waiting = Read<IndicatorData>(iPacket);  // its counts of the guild are not kept up
    // The fields are copied one by one because replacing the whole record would overwrite the
    // guild counts held in sIndicatorData. The temporary still has to be read in full, or the
    // decodes after it would start at the wrong place.
    sIndicatorData->MailCount = waiting->MailCount;
    sIndicatorData->FriendCount = waiting->FriendCount;
    sIndicatorData->LongRemainTimeRiftDungeonData = waiting->LongRemainTimeRiftDungeonData;
    lRiftDungeonDatas->DecodeData(iPacket);
    // The copy must be deep and taken before the decode below, since BeginNewRounds needs the
    // schedule as it stood. Compared with the list just read, each event would find itself and no
    // round would ever begin.
    auto knownEvents = CopyDeep(*lGMEventDatas).As<GMEventDatas>();
    lGMEventDatas->DecodeData(iPacket);
    if (!lShopDatas->Datas.empty()) lShopDatas->MakeLimitedPeriod();
    lNoticeDatas->DecodeData(iPacket);

    bool isNewDay = iPacket.Decode1() != 0;
    // Both flags stand ahead of both blocks, so the week's flag has to be read before the day's
    // data is touched.
    bool isNewWeek = iPacket.Decode1() != 0;
    if (isNewDay) {
        ReadNewDay(iPacket);
        BeginNewRounds(knownEvents->Datas);
        BeginNewDay();
    }
    if (isNewWeek) {
        dWeeklyQuestDatas->DecodeData(iPacket);
        dWeeklyQuestValueDatas->DecodeData(iPacket);
        PreLocalStatus::g_SelectStageInfo->ForgetWeeklyQuestAlarms();
    }
    // These two follow in every reply, whether or not a day or week has turned. A field left
    // unread in either optional block would shift them.
    sMyGuildPVPGuildData->DecodeData(iPacket);
    sMyGuildPVPMatchData->DecodeData(iPacket);

    // Waits until both blocks are done, so that a day and a week turning together clear the
    // finished quests and count once, over the renewed lists.
    if (isNewDay || isNewWeek) {
        dCompleteQuestDatas->Datas.Clear();
        GetQuestCount();
    }
    UtilEventManager::hitCheckIndicator(eIndicatorType::MailCount);
    UtilEventManager::hitCheckIndicator(eIndicatorType::FriendCount);
    ShowHomeEventPopup();
    // Comes after all changes, so that whoever hears it finds the new state complete.
    Announce(IC_UpdateValue);
}

static const PacketFamily s_dailyUpdate([] { AddPacketHandler(IC_UpdateValue, OnResponseUpdateValue); });

}  // namespace NetworkManager
