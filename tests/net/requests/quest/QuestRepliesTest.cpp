/*
 * Checks what the client does with quest, mission and rune-quest replies: rewards paid into the
 * stores, counters moved, popups stacked in order and listeners told. A typical test loads its
 * tables, sends a request, compares the packet through Sent, plays a reply and then closes popups
 * one at a time, since some announcements and follow-up popups wait for the one above them.
 * Counters are addressed by strings such as "700|0|0|0|0", with the category first, and the tables
 * must be loaded before the reply that needs them.
 */
#include "data/item/ItemID.h"
#include "engine/device/Device.h"
#include "framework/time/ServerTime.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/requests/quest/RequestMissions.h"
#include "net/requests/quest/RuneQuests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/PopupData.h"
#include "state/account/RequestTimes.h"
#include "state/account/UserInfo.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroStore.h"
#include "state/item/RewardShowData.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/net/requests/RepliesTest.h"

namespace {

using namespace NetworkManager;

class QuestReplies : public RepliesTest {
protected:
    // One reward opens the first popup, several the second; a single claim whose pack holds two
    // items counts as several.
    const std::string ONE = "ZiVuriPopup_GetRune", MANY = "ZiVuriPopup_GetItems";

    /// The entry of a claimed quest whose counter stands at 9.
    static Bytes Claimed(int quest, int item, int amount, const Bytes& heroes = Fields(0),
                         const Bytes& more = Fields(0)) {
        // heroes and more are lists, a count followed by keyed entries, so their default Fields(0)
        // is an empty list and still takes its place in the body. The order of the fields must
        // match what the reply handler reads.
        return Fields(quest, quest, MONDAY, 0, "700|0|0|0|0", 9, 0, 0, item, heroes, Stack(item, amount),
                      more);
    }
    // back is the time the party returns; 0 marks an offer nobody is away on, which decides
    // whether it may be refreshed.
    static Ptr<RequestMissionData> Mission(int slot, int back = 0) {
        auto mission = New<RequestMissionData>();
        mission->nSlot = slot;
        mission->nRequestIndex = 1;
        mission->nCompleteTime = back;
        return mission;
    }
    std::vector<int> Listed() {
        std::vector<int> numbers;
        for (auto& stack : Given(MANY).As<Ptr<ListInventoryDatas>>()->Datas)
            numbers.insert(numbers.end(), {stack->ItemID, stack->Amount});
        return numbers;
    }
    Ptr<RewardShowData> Shown() { return Given(ONE).As<Ptr<RewardShowData>>(); }
};

TEST_F(QuestReplies, AClaimedDailyQuestIsPaidFiledAndCounted) {
    Quests(R"([{"index": 7, "type": 0, "category": 700, "reveal": 1}])");
    Give(BARK, 5);
    SendPacket_QuestReward(7);
    EXPECT_EQ(Sent(701), Fields(1, 7, NO));
    Reply(701, 20001);
    EXPECT_EQ(Top(), "OpTypedPopup");
    CloseTop();

    // After the claim come the quests it settles, a count and their indexes, then the items it
    // uses up: 5 bark less 2 leaves 3, while the ore is paid in.
    Reply(701, 0, 1, Claimed(7, ORE, 3), NO, 1, 7, 1, BARK, Stack(BARK, 2));
    EXPECT_EQ(std::tuple(Held(ORE), Held(BARK), Shown()->sGetMessage), std::tuple(3, 3, "20489"));
    EXPECT_TRUE(UserData::dDailyQuestDatas->GetData(7));
    auto& counters = *UserData::dDailyQuestValueDatas;
    // The counter takes the 9 sent with the claim, and the finished daily quest itself adds 1 to
    // category 800.
    EXPECT_EQ(std::pair(counters.GetCount("700|0|0|0|0"), counters.GetCount("800|0|0|0|0")), std::pair(9, 1));
    ASSERT_EQ(m_announced.size(), 1u);
    EXPECT_EQ(m_announced[0].result, 7);
}

TEST_F(QuestReplies, ManyClaimsAreListedEachWithItsOwnAmount) {
    Scene("ZiVuriPopup_DescEx");
    Quests(
        R"([{"index": 1, "type": 0}, {"index": 2, "type": 10, "name": "Second"}, {"index": 3, "type": 80}])");
    // Quest 99 is not in the table, so its 50 ore are neither listed nor held: 3 + 4 = 7. The hero
    // card arrives with amount 0 and is listed as 1.
    Reply(701, 0, 4, Claimed(1, ORE, 3), Claimed(2, ORE, 4),
          Claimed(3, HERO_CARD, 0, Fields(1, 40, Hero(40))), Claimed(99, ORE, 50), YES, 3, 1, 2, 3, 0);
    EXPECT_EQ(Listed(), (std::vector{ORE, 3, ORE, 4, HERO_CARD, 1}));
    EXPECT_EQ(Held(ORE), 7);
    EXPECT_TRUE(UserData::dHeroDatas->GetData(40) && UserData::dOnceQuestDatas->GetData(3));
    CloseTop();
    List names = Given("ZiVuriPopup_DescEx", 1).As<List>();
    ASSERT_EQ(names.size(), 1u);
    EXPECT_EQ(names[0].As<std::string>(), "Second");
}

TEST_F(QuestReplies, AnEventsQuestIsToldOfWhenItsPopupCloses) {
    Quests(
        R"([{"index": 1, "type": 10, "category": 927, "event_check": 9}, {"index": 2, "type": 10, "category": 1900, "value0": 9}])");
    Schedule(9);
    Reply(701, 0, 1, Claimed(1, ORE, 3, Fields(0), Fields(1, BARK, Stack(BARK, 2))), NO, 1, 1, 0);
    EXPECT_EQ(Listed(), (std::vector{ORE, 3, BARK, 2})) << "a pack shows all that is in it";
    EXPECT_TRUE(UserData::dOnceQuestDatas->GetData(1));
    // Quest 2 is not claimed; its counter rises because quest 1 belongs to event 9 and category
    // 1900 names that event in value0.
    EXPECT_EQ(CountOf("1900|0|9|0|0"), 1);
    // The telling is put off until the popup closes, unlike the daily quest above, which is
    // announced while its popup is still up.
    EXPECT_TRUE(m_announced.empty());
    CloseTop();
    EXPECT_EQ(m_announced.size(), 1u);
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
}

TEST_F(QuestReplies, ANewLevelAndWhatItOpensComeBeforeTheReward) {
    Scene("ZiVuriPopup_LevelUp"), Scene("ZiVuriPopup_TutorialStory");
    Quests(R"([{"index": 1, "type": 10}])");
    // Ten points meet the Exp of level 2 and fall short of the 999 for level 3, so one level-up
    // popup is due.
    Table("DataMain_PlayerLv", R"([{"Level": 1}, {"Level": 2, "Exp": 10}, {"Level": 3, "Exp": 999}])");
    Table("DataItem_Item", R"([{"index": 20}])");
    PreLocalStatus::g_SelectStageInfo->Open_Contents_Mode = 3;
    Reply(701, 0, 1, Claimed(1, _tagITEMID::PLAYEREXP, 10), NO, 1, 1, 0);
    for (std::string popup : {"ZiVuriPopup_LevelUp", "ZiVuriPopup_TutorialStory", "ZiVuriPopup_GetRune"}) {
        EXPECT_EQ(Top(), popup);
        CloseTop();
    }
    EXPECT_EQ(Given("ZiVuriPopup_TutorialStory").As<std::string>(), "UIFX_Open_Contents_3");
    // Set back to 0 once shown, so the next reward does not bring up the same story again.
    EXPECT_EQ(PreLocalStatus::g_SelectStageInfo->Open_Contents_Mode, 0);
}

TEST_F(QuestReplies, AChallengeMissionIsExchangedAndClosed) {
    Quests(R"([{"index": 12, "type": 50, "category": 1}, {"index": 34, "type": 50, "category": 700}])");
    UserData::dChallengeMissionDatas->SetData(Decoded<ChallengeMissionData>(Fields(2, 12, 0, 0, 0, 0, 5)));
    // Quest 34 counts in category 700, which already stands at 4; the exchange must clear it so
    // that the new mission starts at 0.
    UserData::dOnceQuestValueDatas->SetData("700|0|0|0|0", 4);
    Give(ORE, 5);
    SendPacket_ChangeChallengeMission(2);
    EXPECT_EQ(Sent(704), Fields(2));
    Reply(704, 0, 1, 2, 34, 0, 0, 0, 0, 5, Stack(ORE, 5));
    List told = m_announced.at(0).values;
    EXPECT_EQ(std::tuple(told[0].As<int>(), told[1].As<int>(), Held(ORE), CountOf("700|0|0|0|0")),
              std::tuple(12, 34, 0, 0));
    EXPECT_TRUE(UserData::dChallengeMissionDatas->IsNewChallengeMission(2));

    // The claim carries a counter of 9 for this same category, yet for a challenge mission neither
    // the counter nor a once-quest entry may stay, or the quest would look finished when dealt
    // again.
    Reply(701, 0, 1, Claimed(34, ORE, 1), NO, 1, 34, 0);
    EXPECT_EQ(UserData::dChallengeMissionDatas->GetDataBySlot(2)->nCompleteDate, MONDAY);
    EXPECT_EQ(UserData::dOnceQuestDatas->Datas.Count() + CountOf("700|0|0|0|0"), 0)
        << "it can be dealt again";
}

TEST_F(QuestReplies, AStepOfTheMainQuestLeadsToTheNext) {
    SendPacket_MainQuestReward(_tagMAINQUEST_SEASON::SEASON_2);
    EXPECT_EQ(Sent(702), Fields(2));
    Reply(702, 0, 2, 3, 4, HERO_CARD, 1, 40, Hero(40));
    const CharacterData& me = *UserData::sCharacterData;
    EXPECT_EQ(std::tuple(me.MainQuestAct, me.MainQuestAct2, me.MainQuestStep2, Shown()->sHeroData->HSN),
              std::tuple(0, 3, 4, 40));
    EXPECT_TRUE(m_announced.empty());
    CloseTop();
    EXPECT_EQ(m_announced.size(), 1u);
}

TEST_F(QuestReplies, ACollectionShowsTwoRewardsAndGivesTheFirst) {
    SendPacket_CollectionReward(8, 1);
    EXPECT_EQ(Sent(703), Fields(8, 1));
    Reply(703, 0, 77, 1, 8, 0, 1, 0, 0, 0, 0, Stack(ORE, 3), Stack(BARK, 1), HeroAccountStat());
    for (int item : {ORE, BARK}) {
        EXPECT_EQ(std::pair(Top(), Shown()->sInventoryData->ItemID), std::pair(ONE, item));
        CloseTop();
    }
    // Both rewards were shown, but the ore alone reaches the inventory. The announcement carries
    // the 77 from the reply.
    EXPECT_EQ(std::tuple(Held(ORE), Held(BARK), SSSceneManager::GetPopUpCount(), m_announced.at(0).result),
              std::tuple(3, 0, 0, 77));
    EXPECT_EQ(UserData::dHeroCollectionQuestDatas->GetData(8)->aComplete[1], 1);
}

TEST_F(QuestReplies, OnlyANewDayOrWeekRenewsAnything) {
    Tune({{"c_bossraid_ticket_max", 5}});
    auto& info = *PreLocalStatus::g_SelectStageInfo;
    info.lDailyQuestAlarmIndex = info.lWeeklyQuestAlarmIndex = {1};
    UserData::dDailyQuestDatas->SetIndex(1);
    UserData::dWeeklyQuestDatas->SetIndex(1);
    // The tickets are worked out anew from the limit and the entries: 5 - 4 = 1 replaces the 4 set
    // here, and a new day gives the full 5.
    UserData::myUserInfo->MyPoint_BossRaidTicket = UserData::sCharacterData->EnterBossRaid = 4;
    UserData::m_SendArenaListUpdateTime = MONDAY;
    IndicatorData waiting;
    waiting.MailCount = waiting.nGuildInvateCount = 3;
    GuildPVPMatchData match;
    match.nCancelTime = 42;
    const Bytes news = Fields(waiting, 0, 0, 0), war = Fields(GuildPVPGuildData(), match);
    auto state = [&] {
        // war ends each reply 5 in this test, so finding 42 shows that the body before it was read
        // to its exact length; putting 0 back makes the next reply prove it again.
        EXPECT_EQ(std::exchange(UserData::sMyGuildPVPMatchData->nCancelTime, 0), 42) << "the last field";
        return std::vector<int>{UserData::dDailyQuestDatas->Datas.Count(),
                                static_cast<int>(info.lDailyQuestAlarmIndex.size()),
                                UserData::myUserInfo->MyPoint_BossRaidTicket,
                                UserData::m_SendArenaListUpdateTime,
                                UserData::dWeeklyQuestDatas->Datas.Count(),
                                static_cast<int>(info.lWeeklyQuestAlarmIndex.size())};
    };

    Reply(5, news, NO, NO, war);
    EXPECT_EQ(state(), (std::vector{1, 1, 1, MONDAY, 1, 1}));
    EXPECT_EQ(std::pair(UserData::sIndicatorData->MailCount, UserData::sIndicatorData->nGuildInvateCount),
              std::pair(3, 0));
    // The day's block sits between the flags and war and holds a counter list, here "once" at 6.
    // The weekly pair must stay as it is.
    Reply(5, news, YES, NO, Fields(0, 0, 0, Fields(1, "once", "once", 6, 0, 0), 0, 0, 0, 1), war);
    EXPECT_EQ(state(), (std::vector{0, 0, 5, 0, 1, 1}));
    EXPECT_EQ(std::pair(CountOf("once"), m_lAfterLoginPopupDatas->Datas.size()), std::pair(6, size_t{2}));
    Reply(5, news, NO, YES, 0, 0, war);
    EXPECT_EQ(state(), (std::vector{0, 0, 5, 0, 0, 0}));
}

TEST_F(QuestReplies, RunesAreCountedAndTheServerIsToldWhatIsReached) {
    Table("DataItem_Item", R"([{"index": 4, "star": 4}, {"index": 5, "star": 5}])");
    Table("DataItem_Item_SetData", R"([{"set_index": 3}])");
    Quests(R"([{"index": 1, "type": 10, "category": 455}, {"index": 2, "type": 10, "category": 456},
               {"index": 3, "type": 10, "category": 461}, {"index": 4, "type": 10, "category": 413, "require": 5},
               {"index": 5, "type": 10, "category": 414, "require": 1},
               {"index": 6, "type": 10, "category": 451, "value0": 3, "require": 3}])");
    auto hero = Hero(40);
    for (int slot = 1; slot <= 6; ++slot) {
        auto rune = New<RuneData>();
        rune->ISN = rune->RuneSlot = slot;
        rune->RuneLevel = 12;
        rune->itemBaseData = DataItem_Item::Instance()->GetResource(slot == 1 ? 4 : 5);
        hero->dRuneDatas->SetData(rune);
    }
    // Two entries of set 3 give category 451 the count 2, sent although its require is 3; the five
    // runes of star 5 give 413 its 5.
    hero->listRuneSet.assign(2, DataItem_Item_SetData::Instance()->GetResource(3));
    UserData::dHeroDatas->Datas.Set(40, hero);

    AddRuneQuestValueData(*hero);
    EXPECT_EQ(std::tuple(CountOf("455|0|0|0|0"), CountOf("456|0|0|0|0"), CountOf("461|0|0|0|0")),
              std::tuple(6, 0, 3));

    const char *sets = "451|0|3|0|0", *grade = "413|0|0|0|0";
    UpdateRuneEquipQuest(*hero);
    EXPECT_EQ(Sent(700), Fields(2, sets, sets, 2, 0, 0, grade, grade, 5, 0, 0));
    EXPECT_EQ(CountOf(grade), 0);
    Reply(700, 0, 1, grade, grade, 5, 0, 0);
    EXPECT_EQ(CountOf(grade), 5);

    Finish(4);
    UpdateRuneEquipQuest_HeroList(*UserData::dHeroDatas);
    EXPECT_EQ(Sent(700), std::nullopt);
}

TEST_F(QuestReplies, TheBoardIsRefreshedWhenAnIdleOfferIsOver) {
    EXPECT_EQ(PartyLevelScore(std::vector(40, 30), 36), 30);
    Scene("ZiVuriPopup_Request");
    for (int level : {20, 40, 30}) UserData::dHeroDatas->Datas.Set(level, Hero(level, level));
    auto mission = Mission(1, MONDAY + 5);
    mission->nAutoResetTime = MONDAY;
    UserData::dRequestMissionDatas->SetData(mission);
    EXPECT_FALSE(SendPacket_CheckRequestAutoResetMissionRefresh()) << "a party is away on it";
    // The store holds this same object, so the change takes effect without another SetData.
    mission->nCompleteTime = 0;
    EXPECT_TRUE(SendPacket_CheckRequestAutoResetMissionRefresh());
    EXPECT_EQ(Sent(860), Fields(1, 4, 0));

    Give(ORE, 5);
    Reply(860, 0, 1, 2, Mission(2), 60, 0, 1, 0, 0, 0, 0);
    EXPECT_EQ(std::pair(Top(), m_announced.size()), std::pair(std::string("ZiVuriPopup_Request"), size_t{0}));
    EXPECT_TRUE(UserData::sRequestMissionResetData->GetSlotReset(2) &&
                !UserData::dRequestMissionDatas->GetData(1));
    // A paid refresh: 2 of the 5 ore go, the popup already open is not stacked twice, and
    // listeners are told, which the reply before did not do.
    Reply(860, 0, 0, 60, 0, 0, 0, 0, 0, 1, Stack(ORE, 2));
    EXPECT_EQ(std::tuple(Held(ORE), m_announced.size(), SSSceneManager::GetPopUpCount()),
              std::tuple(3, 1u, 1));
}

TEST_F(QuestReplies, APartyLeavesWithAReminderAndComesBackGrown) {
    Table("DataQuest_Request_List", R"([{"request_id": 1}])");
    Table("DataMain_Grade", R"([{"Grade": 5, "MaxLv": 32}])");
    Quests(
        R"([{"index": 1, "type": 10, "category": 141, "value0": 5}, {"index": 2, "type": 10, "category": 2040},
               {"index": 3, "type": 10, "category": 1010}, {"index": 4, "type": 10, "category": 1011}])");
    Schedule(21);
    UserData::sCharacterData->EventHeroSN = 40;
    auto hero = Hero(40, 30);
    CurrentHero::Choose(hero);
    hero->StarGrade = 5;
    hero->RequestMissionStatus = 1;

    SendPacket_RequestMissionStart(3, DeckData());
    EXPECT_EQ(Sent(861), Fields(3, DeckData()));
    Reply(861, 0, 1, 40, hero, Mission(3, UtilFunction::GetNowGmTimeSecond() + HOUR));
    ASSERT_TRUE(Device::PlannedNotice(698));
    EXPECT_NEAR(Device::PlannedNotice(698)->seconds, HOUR, 1);
    EXPECT_EQ(CurrentHero::selectHero()->RequestMissionStatus, 1);

    // hero is the test's own object; the store keeps what reply 861 carried. Raising the level
    // here changes the next reply alone, so the announcement can still show the level before, 30.
    hero->Level = 32;
    hero->RequestMissionStatus = 0;
    Reply(863, 0, 1, Stack(ORE, 3), 0, 1, 41, Hero(41), 1, 40, hero, Mission(3), Mission(3, MONDAY));
    EXPECT_EQ(m_announced.back().values[0].As<Ptr<HeroDatas>>()->Datas[40]->Level, 30);
    // Level 32 is MaxLv for grade 5, which moves 141. 1010 counts this single claim, while 1011
    // waits for the claim of several below.
    EXPECT_EQ((std::vector{Held(ORE), CountOf("141|0|5|0|0"), CountOf("2040|0|0|0|0"),
                           CountOf("1010|0|0|0|0"), CountOf("1011|0|0|0|0")}),
              (std::vector{3, 1, 50, 1, 0}));
    EXPECT_EQ(UserData::dRequestMissionDatas->GetData(3)->nCompleteTime, 0);
    EXPECT_FALSE(Device::PlannedNotice(698));

    SendPacket_RequestMissionGetRewardAll({4, 2});
    EXPECT_EQ(Sent(864), Fields(2, 4, 2));
    hero->Level = 33;
    // Old and new mission come in the opposite order to reply 863: there the idle one is first,
    // here last. Both must leave nCompleteTime at 0.
    Reply(864, 0, 1, 4, 4, 0, 1, Stack(ORE, 1), 1, 40, hero, 0, Mission(4, MONDAY), Mission(4));
    // Results are keyed by slot and keep the heroes as they were: 32, stored by reply 863, not the
    // 33 just sent.
    EXPECT_EQ(m_announced.back()
                  .values[0]
                  .As<Ptr<RequestMissionResultDatas>>()
                  ->GetData(4)
                  ->mPrevHeroDatas->Datas[40]
                  ->Level,
              32);
    EXPECT_EQ(std::tuple(Held(ORE), CountOf("1011|0|0|0|0"),
                         UserData::dRequestMissionDatas->GetData(4)->nCompleteTime),
              std::tuple(4, 1, 0));
}

}  // namespace
