/*
 * Feeds replies of the event requests into the client and checks what the player is left with:
 * items, stored event state, popups, planned notices and announcements. A typical test sends a
 * request, compares its fields through Sent, hands in an answer through Reply and then looks at
 * the top scene. The shortcut tests go through Go, which starts from a bare home screen and lets
 * scene changes settle before it reads the top one. A scene that was not registered with Scene
 * does not open, and the test of an unknown target relies on that.
 */
#include "engine/device/Device.h"
#include "framework/settings/StoredValues.h"
#include "net/requests/event/EventGames.h"
#include "net/requests/event/Shortcuts.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/PopupData.h"
#include "state/account/ScreenChoices.h"
#include "state/account/SessionChoices.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/net/requests/RepliesTest.h"

namespace {

using namespace NetworkManager;

class EventReplies : public RepliesTest {
protected:
    /// Where a shortcut from the home screen leads.
    std::string Go(const std::string& target, int value) {
        // A popup left by an earlier target would still lie on top and be mistaken for the new
        // one's result.
        SSSceneManager::CloseAllPopUp();
        SSSceneManager::Screen("ZiVuriScreen02");
        // Scene changes need time to run; without this wait the shortcut would start before the
        // home screen is in place.
        Run(0.5f);
        MoveShortcut(target, value);
        Run(0.5f);
        return Top();
    }
};

TEST_F(EventReplies, TheMiniGameClosesAfterItsPrizeOrWithoutOne) {
    const std::string game = "ZiVuriPopup_MiniGame_ElementalMatching";
    Scene(game);
    // The replies are a refusal, a success that brings no ore, and a success with two ore.
    for (auto& reply : {Fields(20001), Fields(0, 12345), Fields(0, ORE, Stack(ORE, 2))}) {
        // Set again in each round, because all three replies have to bring it back to 0.
        UserData::sCharacterData->sMinGameData->nMiniGameRewardID = 1;
        SSSceneManager::PopUp(game);
        Run(0.5f);
        Reply(980, reply);
        // Ore is held after the third reply alone, and then a prize popup has to be closed before
        // the popup count can reach 0.
        if (Held(ORE) > 0) CloseTop();
        EXPECT_EQ(std::pair(SSSceneManager::GetPopUpCount(),
                            UserData::sCharacterData->sMinGameData->nMiniGameRewardID),
                  std::pair(0, 0));
    }
    EXPECT_EQ(Held(ORE), 2);
}

TEST_F(EventReplies, MachinesKeepTheirStateAndShowTheirPrizes) {
    SendPacket_CapsuleMachine(2);
    EXPECT_EQ(Sent(990), Fields(2));
    // The third counter, 3, is read back as nTotalUseCount. The announcement is already there
    // while the prize popup is open, unlike that of the event gacha below.
    Reply(990, 0, Fields(1, 2, 3, 4, 5, 6, 0, 0, 0), HERO_CARD, 1, 40, Hero(40));
    EXPECT_EQ(std::pair(UserData::sCapsuleMachineData->nTotalUseCount, m_announced.size()),
              std::pair(3, size_t{1}));
    EXPECT_TRUE(UserData::dHeroDatas->GetData(40));
    CloseTop();

    SendPacket_EventGacha(10, _tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA_STORY);
    EXPECT_EQ(Sent(991), Fields(10, 61));
    Give(BARK, 10);
    // The leading number counts the stacks: one prize is shown by ZiVuriPopup_GetRune, two by
    // ZiVuriPopup_GetItems.
    const std::pair<Bytes, std::string> draws[] = {
        {Fields(1, Stack(ORE, 1)), "ZiVuriPopup_GetRune"},
        {Fields(2, Stack(ORE, 2), Stack(ORE, 4)), "ZiVuriPopup_GetItems"}};
    for (auto& [drawn, popup] : draws) {
        m_announced.clear();
        Reply(991, 0, Fields(1, 2, 0, 0, 0, 0, 0), Stack(BARK, 3), drawn, 0);
        // The draw is announced when its popup closes, so a listener that acts on it does not
        // cover the prize.
        EXPECT_EQ(std::pair(Top(), m_announced.size()), std::pair(popup, size_t{0}));
        CloseTop();
        EXPECT_EQ(m_announced.size(), 1u);
    }
    // The draws add 1 + 2 + 4 = 7 ore, and each costs 3 bark: 10 - 3 - 3 = 4.
    EXPECT_EQ(std::tuple(Held(ORE), Held(BARK), UserData::sEventGachaData->nFlow), std::tuple(7, 4, 2));
}

TEST_F(EventReplies, TheLuckyDrawRemindsOfItsNextStepWhileThereIsOne) {
    // The time in the reply is the moment of the next step, so the notice is planned for the two
    // hours that are left until then.
    Reply(102, 0, Fields(2, 1, 3, 1, 0), MONDAY + 2 * HOUR, ORE, Stack(ORE, 1));
    ASSERT_TRUE(Device::PlannedNotice(600));
    EXPECT_NEAR(Device::PlannedNotice(600)->seconds, 2 * HOUR, 1);
    // The last field of the state is now 2 instead of 0. The planned notice has to go even though
    // this reply names a later time.
    Reply(102, 0, Fields(2, 1, 3, 1, 2), MONDAY + 4 * HOUR, ORE, Stack(ORE, 1));
    EXPECT_FALSE(Device::PlannedNotice(600));
    EXPECT_EQ(std::pair(Held(ORE), SSSceneManager::GetPopUpCount()), std::pair(2, 0));
}

TEST_F(EventReplies, AHappyTimeGiftGoesToTheMail) {
    SendPacket_EventHappyTime(4);
    EXPECT_EQ(Sent(103), Fields(4));
    // The popup shows the gift, but the nine ore stay out of the inventory; the mail count rises
    // by one instead.
    Reply(103, 0, Stack(ORE, 9), 1, 4, 4, 1);
    EXPECT_EQ(std::tuple(Held(ORE), UserData::sIndicatorData->MailCount, Top()),
              std::tuple(0, 1, "ZiVuriPopup_GetRune"));
    EXPECT_TRUE(UserData::sCharacterData->dHappyTimeDatas->GetData(4));
}

TEST_F(EventReplies, TheEventsHeroIsLockedAndItsValuesAreKept) {
    UserData::dHeroDatas->Datas.Set(40, Hero(40));
    Reply(993, 0, 40);
    // Hero 41 is not in the hero list, so this reply leaves hero 40 as the event's hero.
    Reply(993, 0, 41);
    EXPECT_EQ(std::pair(UserData::sCharacterData->EventHeroSN, UserData::dHeroDatas->GetData(40)->Lock),
              std::pair(40, 1));

    SendPacket_EventValue(*Decoded<EventValueData>(Fields(86, 1, 2, 3)));
    EXPECT_EQ(Sent(1005), Fields(86, 1, 2, 3));
    // The reply replaces the stored values as a whole: 4, 5, 6 follow the index 86, which makes
    // nParam2 5.
    Reply(1005, 0, 86, 4, 5, 6);
    EXPECT_EQ(UserData::mEventValueDatas->GetData(86)->nParam2, 5);
}

TEST_F(EventReplies, ShortcutsFindTheirAreaOrTab) {
    const std::string stages = "ZiVuriPopup_Select_ExploreStage";
    for (auto* scene : {"ZiVuriScreen_Area", "ZiVuriPopup_Select_ExploreStage", "ZiVuriScreen_Gacha",
                        "ZiVuriScreen_DungeonList", "ZiVuriScreen_HeroList", "ZiVuriScreen_HeroInfo",
                        "ZiVuriScreen_Other", "ZiVuriPopup_Other"})
        Scene(scene);
    Table("DataStage_AreaBase", R"([{"area_index": 302, "difficulty": 3}])");
    Table("DataStage_StageBase", R"([{"Index": 200501, "area": 205, "difficulty": 2}])");
    // Bound once for the whole test, so the checks hold as long as shortcuts change this object's
    // fields and do not replace the object.
    auto& info = *PreLocalStatus::g_SelectStageInfo;
    auto expectArea = [&](const std::string& target, int value, int area, int difficulty) {
        EXPECT_EQ(Go(target, value), stages);
        EXPECT_EQ((std::vector<int>{info.nAreaIndex, UserData::m_nExplore_Difficulty}),
                  (std::vector{area, difficulty}));
    };
    // Without a value and without a saved stage the shortcut falls back to area 101 at difficulty
    // 1; a given area takes its difficulty from the area table.
    expectArea(stages, 0, 101, 1);
    expectArea(stages, 302, 302, 3);
    // With no value given, the last cleared stage now decides: 200501 is listed under area 205
    // with difficulty 2. Shortcut_GetHero ignores it and still leads to 101.
    UtilFunction::SaveLocalInt("LastClearExploreStage", 200501);
    expectArea(stages, 0, 205, 2);
    expectArea("Shortcut_GetHero", 0, 101, 1);
    // Holding this item turns the same shortcut from the stage list to the gacha screen.
    Give(900013, 1);
    EXPECT_EQ(Go("Shortcut_GetHero", 0), "ZiVuriScreen_Gacha");
    EXPECT_EQ(ScreenChoices::m_selectGachaTab, 0);

    EXPECT_EQ(Go("ZiVuriScreen_DungeonList", 90006), "ZiVuriScreen_DungeonList");
    EXPECT_EQ(std::pair(info.nAreaRootIndex, info.nWorldMapSoundBGMSkip), std::pair(90006, 1));
    EXPECT_EQ(Go("ZiVuriScreen_HeroInfo", 3), "ZiVuriScreen02") << "without a hero";
    // The assignment inside the call makes 40 both the defender and the key of the new hero; the
    // hero screen then selects the defender.
    UserData::dHeroDatas->Datas.Set(UserData::sCharacterData->DefenderHero = 40, Hero(40));
    EXPECT_EQ(Go("ZiVuriScreen_HeroInfo", 3), "ZiVuriScreen_HeroInfo");
    EXPECT_EQ(CurrentHero::selectHero()->HSN, 40);
    for (std::string other : {"ZiVuriScreen_Other", "ZiVuriPopup_Other"}) EXPECT_EQ(Go(other, 0), other);

    // Go is not used for the inventory, as it would return home first. From another screen the
    // shortcut goes home and leaves the popup waiting in the after-login list.
    Go("ZiVuriScreen_Other", 0);
    MoveShortcut("ZiVuriPopup_Inventory", 2);
    Run(0.5f);
    EXPECT_EQ(Top() + m_lAfterLoginPopupDatas->GetNextData()->sPopupName,
              "ZiVuriScreen02ZiVuriPopup_Inventory");
}

TEST_F(EventReplies, ShortcutsAskForWhatTheirScreenNeeds) {
    for (auto [target, request] : {std::pair("ZiVuriPopup_Package", 109),
                                   {"ZiVuriScreen_TowerStageList", 970},
                                   {"ZiVuriScreen_Arena_DefenseLobby", 951}}) {
        // No reply is handed in, so the home screen stays on top and the request is what shows
        // that the shortcut worked.
        EXPECT_EQ(Go(target, 1), "ZiVuriScreen02");
        EXPECT_TRUE(Sent(request)) << target;
    }
}

TEST_F(EventReplies, AShortcutOpensNothingButWebAddressesAndScenes) {
    Go("https://tarrowind.example/news?key=secret", 0);
    // The address is logged without its query, so what a link carries there does not reach the
    // log.
    EXPECT_TRUE(Logged("opens https://tarrowind.example/news") && !Logged("secret"));
    Go("file:///etc/passwd#http://", 0);
    EXPECT_TRUE(Logged("will not open file:"));
    EXPECT_EQ(Go("ZiVuriScreen_Unknown", 0), "ZiVuriScreen02");
    EXPECT_EQ(SSSceneManager::GetScreenCount(), 1);
}

}  // namespace
