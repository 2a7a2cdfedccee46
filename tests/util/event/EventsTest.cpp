/*
 * Checks which events run for a player, which of them show a dot and which popups greet the player
 * after login. Schedule, Quests, Table, Tune and SetNow build the situation; the functions of
 * NetworkManager then answer from the shared state in UserData. An event's end time is 0 while it
 * does not run. Many tests change one thing at a time and ask again, so their steps build on each
 * other and cannot be reordered.
 */
#include "menus/shared/Indicators.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/account/PopupData.h"
#include "state/account/SessionChoices.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/SeasonRewardShowData.h"
#include "state/item/ItemStore.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/StageStore.h"
#include "tests/state/PlayerTest.h"
#include "util/event/EventCalendar.h"
#include "util/event/EventDots.h"
#include "util/event/EventPopups.h"

namespace {

using namespace NetworkManager;

class GameEvents : public PlayerTest {
protected:
    using enum _tagEVENT_TYPE;

    static void Buy(int product, int times) {
        UserData::dShopBuyDatas->SetData(Decoded<ShopBuyData>(Fields(product, times, MONDAY + WEEK, 0)));
    }
    // Writes a queue as one line of text, to compare content and order at once. Event notices
    // share one popup name and are therefore told apart by their first parameter; the others lose
    // the 6 letters of "ZiVuri". A space follows each entry, so expected texts end in one, too.
    static std::string Queued(const PopupDatas& queue) {
        std::string names;
        for (auto& popup : queue.Datas) {
            bool isNotice = popup->sPopupName == "ZiVuriPopup_EventNotice";
            names +=
                isNotice ? std::to_string(popup->parms.As<List>()[0].As<int>()) : popup->sPopupName.substr(6);
            names += ' ';
        }
        return names;
    }
};

TEST_F(GameEvents, RunAsScheduledWhenTheirValuesAreGiven) {
    auto machine = Schedule(15, {1, 1, 1, 0});
    EXPECT_FALSE(isEventCondition(EVENT_CAPSULEMACHINE));
    // Schedule returns the row the game itself reads, so this change counts at once. The event was
    // off just because its fourth value was 0.
    machine->nValue4 = 1;
    EXPECT_EQ(GetEventExpireTime(EVENT_CAPSULEMACHINE), machine->nEndDate);
    // That is 999 days of 86,400 seconds.
    EXPECT_EQ(GetEventExpireTime(EVENT_LOGIN), MONDAY + 86'313'600);
    EXPECT_EQ(GetEventExpireTime(EVENT_LIMITED_SALE), 0);
    EXPECT_EQ(GetEventPrefabName(EVENT_GACHA) + GetEventPrefabName(EVENT_NONE), "Event_luck machine");
}

TEST_F(GameEvents, BeginnersHaveThoseOfTheTimeAtWhichTheyBegan) {
    // One second before, exactly at and one second after MONDAY, with the two settings on the
    // latter two. This shows on which side a player falls who began at the very second of a
    // change.
    constexpr int OLD = MONDAY - 1, NEWER = MONDAY, NEWEST = MONDAY + 1;
    Tune({{"c_newbie_quest_2_3_open_time", NEWER}, {"c_newbie_quest_1_2_end_date", NEWEST}});
    struct {
        _tagEVENT_TYPE event;
        // All in seconds from the player's beginning: age is when the question is asked, and lasts
        // is when the event ends, or 0 if it does not run.
        int began, age, lasts;
    } const cases[] = {
        {EVENT_GRADEUP6_2, NEWER, 2'591'999, 2'592'000},
        {EVENT_GRADEUP6_2, NEWER, 2'592'000, 0},
        {EVENT_GRADEUP6_2, NEWEST, 0, 0},
        {EVENT_TOWER, NEWEST, 0, 5'184'000},
        {EVENT_TOWER, OLD, 518'399, 0},
        {EVENT_TOWER, OLD, 518'400, 5'788'800},
        {EVENT_HEROMIXMASTER, NEWEST, 0, 0},
        {EVENT_HEROMIXMASTER, NEWER, 0, 5'184'000},
        {EVENT_HEROMIXMASTER, OLD, 1'123'199, 0},
        {EVENT_HEROMIXMASTER, OLD, 1'123'200, 6'393'600},
    };
    // EVENT_GRADEUP6_2 runs for 30 days, and its end no longer belongs to it: at 2,591,999 it
    // runs, at 2,592,000 it is over. The oldest players get EVENT_TOWER after 6 days and
    // EVENT_HEROMIXMASTER after 13, ending on days 67 and 74; later ones who have them get them at
    // once, for 60 days.
    for (auto& c : cases) {
        UserData::sCharacterData->RegDate = c.began;
        SetNow(c.began + c.age);
        EXPECT_EQ(GetEventExpireTime(c.event), c.lasts ? c.began + c.lasts : 0) << &c - cases;
    }
}

TEST_F(GameEvents, TheLastLoginGiftIsStillShownOnItsDay) {
    Tune({{"c_newbie_quest_1_2_end_date", MONDAY}});
    Schedule(34, {7});
    EXPECT_FALSE(isEventCondition(EVENT_CONSECUTIVE_LOGIN));
    // The player has to be entered for the very event that is scheduled, here 7.
    UserData::sCharacterData->ConsecutiveLoginEventID = 7;
    EXPECT_TRUE(isEventCondition(EVENT_CONSECUTIVE_LOGIN));
    // At 5 the event counts as finished, unless the flag set below keeps it on the screen.
    UserData::dOnceQuestValueDatas->GetData("912|0|0|0|0")->Flow = 5;
    EXPECT_FALSE(isEventCondition(EVENT_CONSECUTIVE_LOGIN));
    UserData::m_isShowConsecutiveLoginEvent = 1;
    EXPECT_TRUE(isEventCondition(EVENT_CONSECUTIVE_LOGIN));
}

TEST_F(GameEvents, AStageClearPackLastsUntilAllIsClaimed) {
    Quests(R"([{"index": 10, "type": 10, "event_check": 91, "category": 830, "require": 1},
               {"index": 16, "type": 10, "event_check": 91, "category": 206, "value0": 5}])");
    UserData::sCharacterData->RegDate = 1;
    Clear(100806);
    // First whether the event runs, then whether it has a dot.
    auto state = [] {
        return std::pair(isEventCondition(EVENT_STAGECLEAR_PACK2), CheckEvent_StageClearPack(2));
    };
    EXPECT_EQ(state(), std::pair(false, 0));
    // The pack's item starts the event, but nothing can be claimed until stage 5 is cleared.
    Give(906341, 1);
    EXPECT_EQ(state(), std::pair(true, 0));
    Clear(5);
    EXPECT_EQ(state(), std::pair(true, 1));
    // Claiming the quest for the stage makes the bonus, quest 10, claimable, so the dot stays.
    // Claiming that too ends the event, though the player still has the item.
    Finish(16);
    EXPECT_EQ(state(), std::pair(true, 1)) << "the bonus";
    Finish(10);
    EXPECT_EQ(state(), std::pair(false, 0));
}

TEST_F(GameEvents, TheTowerPackPaysItsBuyersAndIsNoLongerOffered) {
    Quests(R"([{"index": 1, "type": 11, "category": 2131, "require": 5}])");
    Table("DataStage_AreaBase", R"([{"area_index": 50000}])");
    Table("DataItem_shop", R"([{"ID": 1220, "periodlimit_piece": 1}])");
    Schedule(93);
    UserData::dOnceQuestValueDatas->GetOrAddData("2130|0|0|0|0");
    UserData::dOnceQuestValueDatas->GetData("2130|0|0|0|0")->Count = 5;
    // The second answer, with true, is about the offer and not the event. The two part once the
    // pack is bought.
    auto state = [] {
        return std::tuple(isEventCondition(EVENT_TOWER_PACK), isEventCondition(EVENT_TOWER_PACK, true),
                          CheckEvent_TowerPack());
    };
    EXPECT_EQ(state(), std::tuple(true, true, 0));
    // One purchase reaches the limit of 1: the offer ends while the event goes on. The 5 counted
    // above now earn a dot, which they did not do for someone without the pack.
    Buy(1220, 1);
    EXPECT_EQ(state(), std::tuple(true, false, 1));
}

TEST_F(GameEvents, APageOfQuestsHasADotForWhatCanBeClaimed) {
    struct {
        bool (*dot)();
        int event, quest;
        bool isDaily;
    } const cases[] = {
        {CheckEvent_7DaysLogin, 87, 60317, false},    {CheckEvent_Arena, 13, 80483, true},
        {CheckEvent_Arena, 13, 80484, false},         {CheckEvent_Awakening, 9, 80546, false},
        {CheckEvent_Chuseok, 54, 80330, false},       {CheckEvent_FairyReward, 26, 80436, false},
        {CheckEvent_GetHeroPiece, 31, 80573, false},  {CheckEvent_GuildSubjugation, 20, 80450, false},
        {CheckEvent_HappyNewYear, 23, 79631, false},  {CheckEvent_Jewel, 60, 80397, false},
        {CheckEvent_NewYear, 21, 79570, true},        {CheckEvent_RunArthur, 8, 89492, true},
        {CheckEvent_RunArthur, 8, 89599, false},      {CheckEvent_RuneBonus, 24, 80478, false},
        {CheckEvent_RuneChristmas, 14, 80537, false}, {CheckEvent_SecretShop, 40, 80342, false},
        {CheckEvent_Silver, 10, 80504, false},        {CheckEvent_CapsuleMachine, 15, 79530, true},
    };
    // Each row passes through the same four states: progress without the event, progress with it,
    // claimed, and cleaned up for the next row.
    for (auto& c : cases) {
        SCOPED_TRACE(c.quest);
        std::string type = c.isDaily ? "0" : "10";
        Quests(R"([{"category": 1, "require": 2, "type": )" + type + R"(, "index": )" +
               std::to_string(c.quest) + "}]");
        // Daily quests have a store of their own for counters. Writing to the other one would
        // leave the dot off.
        QuestValueDatas& counters =
            c.isDaily ? *UserData::dDailyQuestValueDatas : *UserData::dOnceQuestValueDatas;
        // Drops the event of the row before, so that the first check really runs without one.
        UserData::lGMEventDatas->Datas.clear();
        counters.SetData("1|0|0|0|0", 2);
        EXPECT_FALSE(c.dot());
        // The values are all set, since some events, such as the capsule machine, do not run while
        // one of theirs is 0.
        Schedule(c.event, {9101, 1, 1, 1});
        EXPECT_TRUE(c.dot());
        (c.isDaily ? UserData::dDailyQuestDatas : UserData::dOnceQuestDatas)->SetIndex(c.quest);
        EXPECT_FALSE(c.dot());
        // The rows share this key. Left in place, the counter would reach into later rows.
        counters.DeleteData("1|0|0|0|0");
    }
}

TEST_F(GameEvents, APageWithoutAKindOfItsOwnHasADotForQuestsAndTickets) {
    Table("DataGameUI_EventTab", R"([{"nEventType": 26}])");
    Quests(R"([{"index": 5, "type": 10, "event_check": 26, "category_special_key": 26, "category": 1,
                "require": 2}])");
    for (int slot = 0; slot < 5; ++slot)  // its dot would be at home, too
        UserData::sCharacterData->dHappyTimeDatas->SetData(Decoded<HappyTimeData>(Fields(slot, 1)));
    // Asks for the dot on the page and the one at home together, as the second has to follow the
    // first.
    auto dots = [] {
        return std::pair(CheckEvent_Page(EVENT_FAIRYREWARD), *Indicators::IsOn(eIndicatorType::Home_Event));
    };
    // The second part of the key is the quest's category_special_key, 26; the count of 2 meets
    // what it requires.
    UserData::dOnceQuestValueDatas->SetData("1|26|0|0|0", 2);
    EXPECT_EQ(dots(), std::pair(false, false));
    auto event = Schedule(26);
    EXPECT_EQ(dots(), std::pair(true, true));
    Finish(5);
    EXPECT_EQ(dots(), std::pair(false, false));
    // With the quest claimed, the dot can now come just from owning the item named in the event's
    // third value.
    event->nValue3 = 900;
    Give(900, 1);
    EXPECT_EQ(dots(), std::pair(true, true));
}

TEST_F(GameEvents, HappyTimeHasAGiftEverySixHoursAndABonusAfterThree) {
    auto take = [](int slot) {
        UserData::sCharacterData->dHappyTimeDatas->SetData(Decoded<HappyTimeData>(Fields(slot, 1)));
    };
    // One second before hour 18 the third gift is not there yet, so having taken two leaves
    // nothing to fetch.
    SetNow(MONDAY + 18 * HOUR - 1);
    take(1), take(2);
    EXPECT_FALSE(CheckEvent_HappyTime());
    SetNow(MONDAY + 18 * HOUR);
    EXPECT_TRUE(CheckEvent_HappyTime());
    // With the third gift taken, the bonus opens and keeps the dot on. It is slot 4 that finally
    // ends it.
    take(3);
    EXPECT_TRUE(CheckEvent_HappyTime());
    take(4);
    EXPECT_FALSE(CheckEvent_HappyTime());
}

TEST_F(GameEvents, MachinesHaveADotWhileATurnAndAPrizeAreLeft) {
    // The machines and the bingo keep what was won in the same form: a slot and how often.
    auto won = [](int slot, int times) { return Decoded<ValueData>(Fields(slot, times)); };
    Table("DataItem_event_gacha", R"([{"turn_index": 2, "item_slot": 6, "reward_itemidx": 900,
                                       "reward_amount": 3}])");
    Table("DataItem_Item", R"([{"index": 900}])");
    Schedule(19, {1, 1, 900});
    UserData::sEventGachaData->nFlow = 9;
    EXPECT_FALSE(CheckEvent_EventGacha(_tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA));
    Give(900, 1);
    // The slot holds 3 prizes: after 2 there is one left to win, after 3 there is none, although
    // the item for a turn is still there.
    for (int times : {2, 3}) {
        UserData::sEventGachaData->dGetItemDatas2->SetData(won(6, times));
        EXPECT_EQ(CheckEvent_EventGacha(_tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA), times < 3);
    }

    Table("DataItem_Itemdrop", R"([{"reward_group": 3, "reward_num": 5, "reward_itemidx": 900}])");
    Schedule(15, {1, 2, 3, 4});
    // A count of 100 is worth a turn only when the settings below say that 100 make one.
    UserData::dOnceQuestValueDatas->SetData("2032|0|0|0|0", 100);
    EXPECT_FALSE(CheckEvent_CapsuleMachine());
    Tune({{"c_event_crystal_gacha_each", 100}, {"c_event_crystal_gacha_turn", 1}});
    EXPECT_TRUE(CheckEvent_CapsuleMachine());
    // The one turn is used up by this prize.
    UserData::sCapsuleMachineData->dItemList2->SetData(won(5, 1));
    EXPECT_FALSE(CheckEvent_CapsuleMachine());

    Quests(
        R"([{"index": 79800, "category": 1, "require": 1}, {"index": 79802, "require": 5}, {"index": 79803, "require": 6}])");
    Schedule(33);
    Tune({{"c_event_bingo_max_piece", 99}});
    UserData::dDailyQuestValueDatas->SetData("1|0|0|0|0", 5);
    // A count of 5 meets the requirements of 1 and 5 but not that of 6, so two pieces are earned.
    // The entries add up over the rounds: after one the other still waits, after two the dot goes.
    for (int pieces : {1, 2}) {
        UserData::sEventBingoData->dPieceDatas->SetData(won(pieces, 1));
        EXPECT_EQ(CheckEvent_Bingo(), pieces < 2);
    }
}

TEST_F(GameEvents, AShopHasADotUntilItWasVisitedOrIsSoldOut) {
    constexpr auto SUMMER = _tagGMEVENT_TYPE::EVENTPAGE_SUMMER_SHOP;
    Table("DataItem_shop", R"([{"ID": 1, "money_type": 900, "price": 5, "periodlimit_piece": 2}])");
    Schedule(52, {1, 900});
    // One short of the price of 5, so there is nothing the player could buy.
    Give(900, 4);
    EXPECT_FALSE(CheckEvent_Shop(SUMMER));
    Give(900, 5);
    // Marks the shop as visited, which hides the dot even from a player who can pay.
    // ResetEventShop takes the mark back.
    isShowSummerShop = true;
    EXPECT_FALSE(CheckEvent_Shop(SUMMER));
    ResetEventShop();
    EXPECT_TRUE(CheckEvent_Shop(SUMMER));
    // Two purchases reach the limit of 2, and a sold out shop needs no dot.
    Buy(1, 2);
    EXPECT_FALSE(CheckEvent_Shop(SUMMER));
}

TEST_F(GameEvents, GreetThePlayerInARow) {
    Table("DataItem_Special_Pack_Popup", R"([{"popup_id": 1, "popup_code_no": 2, "popup_show_type": 99},
        {"popup_id": 2, "popup_code_no": 3, "popup_show_type": 2}, {"popup_id": 3, "popup_code_no": 12, "popup_show_type": 1}])");
    // One second is left, so the event still runs when the queues are filled.
    UserData::sCharacterData->WelcomBackEventExpireTime = MONDAY + 1;
    UserData::lPromotionMissionData =
        Decoded<PromotionMissionDatas>(Fields(2, 501, 1, 1, 5, MONDAY, 501, 1, 1, 6, MONDAY));
    for (int item : {1, 2, 3, 4}) {
        auto reward = New<InventoryData>();
        reward->ItemID = item;
        UserData::m_mArenaWeekRewardInventoryDatas->Datas.Set(item, reward);
    }
    UserData::nPrevTowerHardFloor = 40;

    SetEventPopup(1);
    EXPECT_EQ(Queued(*m_lAfterLoginPopupDatas),
              "36 Popup_PromotionMission Popup_Arena_WeekReward Popup_TowerStageSeasonReward 0 Screen_Mail ");
    // The row with show type 99 is in both queues and the one with type 2 in that of the world map
    // alone. Code 12 appears in neither.
    EXPECT_EQ(Queued(*m_lHomePopupDatas) + "/ " + Queued(*m_lWorldMapPopupDatas), "2 / 2 3 ");
    // The arena's popup is third in the queue checked above. Its third reward comes from entry 4
    // of the map and not from entry 3.
    auto week = m_lAfterLoginPopupDatas->Datas[2]->parms.As<List>()[0].As<Ptr<ArenaWeekRewardShowData>>();
    EXPECT_EQ(std::pair(week->sInventoryData2->ItemID, week->sInventoryData3->ItemID), std::pair(2, 4));

    Scene("ZiVuriPopup_EventNotice");
    ShowHomeEventPopup();
    EXPECT_TRUE(isExistAfterLoginPopup(EVENT_WELCOMEBACK)) << "a beginner is left in peace";
    // With this stage cleared the player no longer counts as a beginner, and the same call now
    // takes the popup from the queue and opens it.
    Clear(100102);
    ShowHomeEventPopup();
    Run(1);
    EXPECT_FALSE(isExistAfterLoginPopup(EVENT_WELCOMEBACK));
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriPopup_EventNotice");

    // Filling the queues again starts them afresh; what was left over after the first popup must
    // not come back.
    SetEventPopup(0);
    EXPECT_EQ(Queued(*m_lAfterLoginPopupDatas), "") << "the seasons' results are told once";

    Tune({{"c_home_popup_show_cooltime", 3600}});
    // Both rounds start alike, with popups closed and the time of the last one set back by the
    // same cooldown. What stops the second is therefore the rule for the day and not the cooldown.
    for (bool isFirst : {true, false}) {
        SSSceneManager::CloseAllPopUp();
        Run(1);
        m_sShowPopupTime = DateTime::FromSeconds(MONDAY - 3600);
        ShowHomeEventPopup();
        Run(1);
        EXPECT_EQ(SSSceneManager::GetTopSceneName() == "ZiVuriPopup_EventNotice", isFirst) << "once a day";
    }
}

}  // namespace
