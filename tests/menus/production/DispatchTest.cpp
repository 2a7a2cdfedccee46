/*
 * Tests requests, to which parties of heroes are sent out and from which they come home with a
 * reward. Two tests work out chances and conditions with RequestRules on requests and heroes made
 * up on the spot. The others prepare the server's account, press the buttons of the board or send
 * packets directly, and compare the screen with the request and hero stores in UserData. Time
 * moves only by PassTime and the short waits, so a party's return can be brought about at will.
 * Several tests end by holding the result against a fresh login.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/quest/RequestMissions.h"
#include "sandbox/account/Character.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/quest/Dispatch.h"
#include "sandbox/world/Now.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestStore.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/quest/RequestRules.h"

namespace {

constexpr int WATER_HERO = 1101, FIRE_HERO = 1201, NATURE_HERO = 1301;
constexpr int FOR_A_RUNE = 61001, FOR_NAMED_HEROES = 61002, FOR_A_GROUP = 61006, FOR_CLASSES = 61007,
              URGENT_FIRE = 61101, DRILL = 61202;

class Dispatch : public AdventureTest {
protected:
    void OpenBoard(const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        Push("RequestButton");
    }
    static Ptr<RequestMissionData> Slot(int slot) { return UserData::dRequestMissionDatas->GetData(slot); }
    static Ptr<HeroData> Hero(int serial) { return UserData::dHeroDatas->GetData(serial); }

    // Makes a request that lies in no slot and no store, for rules that need nothing but its row,
    // level and bonus. The bonus goes into entry 1 and not entry 0, so a rule that looked at the
    // first entry alone would miss it; 0 stands for no bonus.
    static Ptr<RequestMissionData> Offer(int requestID, int level, int bonus = 0) {
        auto request = New<RequestMissionData>();
        request->nRequestIndex = requestID;
        request->nRequestLv = level;
        request->aBonusDeckID[1] = bonus;
        return request;
    }
    static Ptr<HeroData> Somebody(int heroID, int level, int stars = 6, int awaken = 0) {
        auto hero = MakeHero(heroID, stars);
        hero->Level = level;
        hero->Awaken = awaken;
        return hero;
    }
};

TEST_F(Dispatch, EachHeroHasItsChance) {
    LogIn();
    // Read from the hero's row, so that the case of the named class still fits when the hero's
    // class changes in the data.
    int itsClass = RowOf<DataHero_HeroBase>(FIRE_HERO)->excelData.classtype;
    // The request is of level 30 in all of these cases, and the first one, 25 for a hero of the
    // same level, is the measure for the rest. Awakening and a named class together bring 35, ten
    // more, and a named hero at level 30 brings 39. In the drill the order turns round: level 22
    // gives 28, level 40 gives 15 and level 70 nothing.
    const struct {
        const char* why;
        int request, bonus, hero, level, awaken, chance;
    } CASES[] = {
        {"of the request's level", FOR_CLASSES, 0, FIRE_HERO, 30, 0, 25},
        {"higher, and water beats fire", FOR_CLASSES, 0, WATER_HERO, 42, 0, 31},
        {"lower, and fire beats nature", FOR_CLASSES, 0, NATURE_HERO, 22, 0, 9},
        {"only so many levels count against it", FOR_CLASSES, 0, FIRE_HERO, 1, 0, 5},
        {"awakened, and of a named class", FOR_CLASSES, itsClass, FIRE_HERO, 30, 1, 35},
        {"a named hero has the advantage anyway", FOR_NAMED_HEROES, NATURE_HERO, NATURE_HERO, 30, 0, 39},
        {"urgent", URGENT_FIRE, 0, FIRE_HERO, 32, 0, 15},
        {"the low learn better", DRILL, 0, FIRE_HERO, 22, 0, 28},
        {"the high worse", DRILL, 0, FIRE_HERO, 40, 0, 15},
        {"the highest not at all", DRILL, 0, FIRE_HERO, 70, 0, 0},
    };
    for (auto& one : CASES)
        EXPECT_EQ(RequestRules::ChanceOf(*Offer(one.request, 30, one.bonus),
                                         *Somebody(one.hero, one.level, 6, one.awaken)),
                  one.chance)
            << one.why;
    // A whole party is rated by another overload. Three heroes of level 60 against a request of
    // level 1 must come to exactly 100.
    EXPECT_EQ(
        RequestRules::ChanceOf(*Offer(FOR_CLASSES, 1), RequestRules::Party(3, Somebody(WATER_HERO, 60))),
        100);
}

TEST_F(Dispatch, APartyMustMeetTheCondition) {
    LogIn();
    auto& row = Edit<DataQuest_Request_List>(FOR_CLASSES).excelData;  // of fire
    // The row is changed in place for each condition, so a copy is kept and put back at the end.
    // The checks in between are EXPECTs, which do not leave the test early and skip that step.
    auto before = row;
    // The three differ in level and stars, and one in element, so that the conditions can tell
    // them apart.
    RequestRules::Party party{Somebody(WATER_HERO, 1, 3), Somebody(WATER_HERO, 18, 4),
                              Somebody(FIRE_HERO, 21, 5)};
    // Each condition stands with the number of the three heroes who meet it. That number as the
    // minimum must pass and one more must fail: for 40101, two are enough and three are too many.
    const std::pair<int, int> FITTING[] = {{40101, 2}, {40102, 2}, {40103, 1}, {40114, 2},
                                           {40116, 0}, {40123, 1}, {40132, 2}, {40141, 1}};
    for (auto [condition, fitting] : FITTING) {
        row.minimum_condition = condition;
        row.minimum_slotcount = fitting;
        EXPECT_TRUE(RequestRules::IsSatisfied(*Offer(FOR_CLASSES, 12), party)) << condition;
        // An empty party is refused even for 40116, where the minimum is 0 and no member would be
        // missing.
        EXPECT_FALSE(RequestRules::IsSatisfied(*Offer(FOR_CLASSES, 12), {})) << condition;
        ++row.minimum_slotcount;
        EXPECT_FALSE(RequestRules::IsSatisfied(*Offer(FOR_CLASSES, 12), party)) << condition;
    }
    row = before;
}

TEST_F(Dispatch, APartyGoesOutIsRecalledAndComesHomeAfterARestart) {
    OpenBoard([](Account& player) { PostRequest(player, 4, FOR_A_RUNE); });
    // Sends a party to slot 4 and returns the serial of its first hero. It needs the board open
    // and the slot free, and leaves the party away.
    auto sendOut = [&] {
        Push("Request_4/Button");
        // The first press comes with nobody chosen and must bring only a message.
        Push("StartButton");
        EXPECT_EQ(Toast(), ResManagerMessage::GetMsg(21477));
        auto& list = *Get<HeroItemList>("HeroList");
        // Cells are tapped from the top until three heroes are chosen. A hero who cannot be chosen
        // leaves the count as it was, and the loop goes on to the next.
        for (int place = 0; list.listHeroChoice.size() < 3; ++place) Tap(Cells::Name("HeroItem", place));
        Tap("Member_1/Hero");
        Seconds(1);
        // The chance has to be read before the start, for it is compared with the rate that the
        // slot holds once the party has left.
        std::string promised = Text("TotalChance");
        Push("StartButton");
        EXPECT_EQ(promised, ResManagerMessage::GetMsg(21474, {Slot(4)->nGetBigRaewardRate}));
        EXPECT_EQ(std::ranges::count(Slot(4)->aSlotHero, 0), 4);
        return Slot(4)->aSlotHero[0];
    };
    int first = sendOut();
    EXPECT_GT(Hero(first)->RequestMissionStatus, 0);
    EXPECT_EQ(Text("FreeParties"), "1/5");

    // On a request whose party is away, the same button calls the party back once the question is
    // answered with yes. The hero is free again and the count of free parties rises from 1 to 2.
    Push("Request_4/Button");
    Push("StartButton");
    Push("YesButton");
    EXPECT_EQ(Hero(first)->RequestMissionStatus, 0);
    EXPECT_EQ(Text("FreeParties"), "2/5");

    first = sendOut();
    ExpectFreshLoginAgrees();
    PassTime(AN_HOUR);
    // The pay is read while the slot still holds the finished request, because collecting it
    // clears the slot.
    int silver = AmountOwned(_tagITEMID::SILVER), pay = Slot(4)->nNormalRewardAmount;
    Push("CloseButton");
    Push("RequestButton");
    // Click is called twice with no wait between, so the second tap comes before the first is
    // answered. The pay must still arrive once, and no popup may complain.
    for (int tap = 0; tap < 2; ++tap) Get<Button>("Request_4/Button")->Click();
    Seconds(3);
    EXPECT_FALSE(IsOpen("OpTypedPopup"));
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + pay);
    EXPECT_EQ(Hero(first)->RequestMissionStatus, 0);
    EXPECT_EQ(Slot(4)->nCompleteTime, 0);
    ExpectFreshLoginAgrees();
}

TEST_F(Dispatch, TheHelpNamesThoseWhoDoBetterAndNobodyElse) {
    OpenBoard([](Account& player) { PostRequest(player, 4, FOR_A_GROUP); });
    Push("Request_4/Button");
    Push("BonusHelpButton");
    std::set<int> named;
    // Cells without a hero have no heroShowData and are passed over. As both sides become sets,
    // neither order nor repetition matters.
    for (auto& card : Find("ZiVuriPopup_HeroList")->FindAllIn<SlotHeroCard>())
        if (card->heroShowData) named.insert(card->heroShowData->HeroID);
    EXPECT_EQ(named, std::set<int>(Slot(4)->aBonusDeckID.begin(), Slot(4)->aBonusDeckID.end()));
}

TEST_F(Dispatch, AllWhoAreBackAreWelcomedAtOnce) {
    // Only slot 3 gets a new time of return, half a minute ahead, so its end can be watched while
    // the board is open.
    OpenBoard([](Account& player) { RequestAt(player, 3).nCompleteTime = Now() + 30; });
    // Noted before the rewards are collected, as the slot and the hero both change then.
    int pupil = Slot(2)->aSlotHero[0], exp = Hero(pupil)->Exp, lesson = Slot(2)->nNormalRewardAmount;
    EXPECT_FALSE(IsShown("Request_3/End"));
    PassTime(30);
    Frames(2);
    EXPECT_TRUE(IsShown("Request_3/End"));
    Push("GetAllButton");
    // Results are numbered from 0, so the third being shown and the fourth not means that three
    // requests were paid out.
    EXPECT_TRUE(IsShown("Result_002") && !IsShown("Result_003"));
    EXPECT_GE(Hero(pupil)->Exp, exp + lesson);

    Push("Result_000/BigReward");
    Push("SellButton");
    while (IsOpen("OpTypedPopup")) Push("YesButton");
    EXPECT_TRUE(IsShown("Result_000/BigReward/Sell"));
    Push("Result_001/Name");  // a touch anywhere goes on
    EXPECT_EQ(Text("FreeParties"), "5/5");
    ExpectFreshLoginAgrees();
}

TEST_F(Dispatch, NewRequestsAreFreeOnceAnHourAndSpareWhatIsTakenOrUrgent) {
    OpenBoard();
    // Taken once before the loop, so the prices are totals: nothing after the first refresh, ten
    // crystals after both.
    int crystals = AmountOwned(_tagITEMID::GEM);
    for (int price : {0, 10}) {
        // Slot 4 gets a known request again in each round; otherwise the second round could not
        // tell that it was replaced.
        OnServer([](Account& player) { PostRequest(player, 4, FOR_NAMED_HEROES); });
        NetworkManager::SendPacket_RequestMissionRefresh(1, 0);  // only to hear of it
        Seconds(2);
        Push("RefreshButton");
        Push("YesButton");
        EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - price);
        EXPECT_NE(Slot(4)->nRequestIndex, FOR_NAMED_HEROES);
        EXPECT_EQ(Slot(3)->nRequestIndex, FOR_CLASSES);
        EXPECT_EQ(Slot(5)->nRequestIndex, 61102);
    }
    ExpectFreshLoginAgrees();
}

TEST_F(Dispatch, AnUrgentRequestThatNobodyTookGivesWay) {
    OpenBoard([](Account& player) { RequestAt(player, 5).nAutoResetTime = Now() + 60; });
    int other = Slot(4)->nRequestIndex;
    EXPECT_FALSE(IsShown("ReplaceButton"));
    PassTime(60);
    Frames(2);
    Push("ReplaceButton");
    EXPECT_NE(Slot(5)->nRequestIndex, 61102);
    EXPECT_EQ(Slot(4)->nRequestIndex, other);
    EXPECT_FALSE(IsShown("ReplaceButton"));
}

TEST_F(Dispatch, TheServerKeepsTheRules) {
    LogIn();
    // Fills the deck from its first place onwards and leaves the remaining places as a new
    // DeckData has them.
    auto party = [](std::initializer_list<int> serials) {
        DeckData deck;
        for (size_t place = 0; int serial : serials) deck.aSlotHero[place++].nSlotHSN = serial;
        return deck;
    };
    int veteran = UserData::dHeroDatas->GetBeginData()->HSN, away = Slot(3)->aSlotHero[0];
    // Each packet breaks one rule and is sent past the screen, whose buttons might not allow it.
    // The names say which rule: slot 3 is taken, its hero is away, one hero is too few for slot 5,
    // and slot 1 is back and may be paid only once.
    const std::pair<const char*, std::function<void()>> WRONG[] = {
        {"taken", [&] { NetworkManager::SendPacket_RequestMissionStart(3, party({veteran})); }},
        {"away", [&] { NetworkManager::SendPacket_RequestMissionStart(4, party({veteran, away})); }},
        {"too few", [&] { NetworkManager::SendPacket_RequestMissionStart(5, party({veteran})); }},
        {"not back", [] { NetworkManager::SendPacket_RequestMissionGetReward(3); }},
        {"twice", [] { NetworkManager::SendPacket_RequestMissionGetRewardAll({1, 1}); }},
        {"back already", [] { NetworkManager::SendPacket_RequestMissionCancel(1); }},
    };
    for (auto& [why, send] : WRONG) {
        send();
        EXPECT_FALSE(AwaitReply()) << why;
        // A refusal may leave a popup open, which is cleared so that the next packet starts from
        // the same state.
        SSSceneManager::CloseAllPopUp();
        Seconds(1.5f);
    }
    ExpectFreshLoginAgrees();
}

}  // namespace
