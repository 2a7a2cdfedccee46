/*
 * Leaves screens and battles by unusual ways, such as the house, the chat, the shop or news from
 * the server, and checks that nothing is lost, left behind or opened late. The helpers wait until
 * the scene they lead to is on top, so a test goes on from a known place. Before a test states
 * that a scene has stayed, it lets some seconds pass, because a late change would otherwise be
 * missed. Shared state such as CurrentHero and ScreenChoices is set before the screen that needs
 * it opens.
 */
#include "battle/end/BattleEnd.h"
#include "battle/field/GameManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/ShopType.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/SSController.h"
#include "menus/shared/Cells.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/PopupData.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventType.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/social/UserChatData.h"
#include "tests/menus/adventure/AdventureTest.h"

namespace {

using ResManagerMessage::GetMsg;

/// The player leaves by a way that the screen's author did not think of.
class WaysOut : public AdventureTest {
protected:
    static constexpr char HOME[] = "ZiVuriScreen02", BATTLE[] = "ZiVuriPlay02", SHOP[] = "ZiVuriScreen_Shop",
                          HEROES[] = "ZiVuriScreen_HeroList";

    void OpenByTaps(std::initializer_list<std::string_view> buttons, const std::string& scene) {
        for (std::string_view button : buttons) TapWhenReady(button);
        AwaitOnTop(scene);
        Seconds(0.6f);
    }
    void GoHomeByTheHouse() {
        TapWhenReady("HomeButton");
        AwaitOnTop(HOME);
    }
    void LookIntoTheShop(const std::string& from) {
        Tap("Items/Crystal");
        AwaitOnTop(SHOP);
        Seconds(1);
        Back();
        AwaitOnTop(from);
        Seconds(0.6f);
    }
    void BeginBattle(int stage) {
        OpenStartOf(stage);
        TapWhenReady("StartButton");
        // There may be no GameManager until the battle is up, so the pointer is asked first. The
        // two seconds after it let the battle get going.
        Until([] { return GameManager::GetInstance() && GameManager::GetInstance()->m_bGameStart; }, 60);
        Seconds(2);
    }
    // Needs the scene to be open. The tests ask for the list anew and do not keep the reference,
    // as a reopened screen may have another list.
    static HeroItemList& HeroesOf(const std::string& scene) {
        return *SSSceneManager::GetController(scene)->GetObject().FindIn<HeroItemList>();
    }
};

TEST_F(WaysOut, TheChatDoesNotLeadOutOfABattle) {
    constexpr int HERO_TO_BE_FOUND = 1304;
    GoHome();
    BeginBattle(100101);
    TapWhenReady("Side/ChatButton");
    Seconds(1);
    auto line = New<UserChatData>();
    line->nSenderCSN = OtherPlayers()[3].CSN;
    line->sSenderName = OtherPlayers()[3].name;
    line->eChatType = _tagChatType::UserMessage;
    line->sDesc = line->sStringParam = "Well met";
    // The size before the post is the index of the line about to come: with 5 lines there, the new
    // one is card 5. Taken after the post it could be one too high.
    std::string cell =
        Cells::Name("ItemCard", static_cast<int>(NetworkChatManager::GetInstance()->listChatMsg.size()));
    sandbox.chat.Post(0, line);
    TapWhenReady(cell + "/SenderButton");
    TapWhenReady("RecordButton");
    AwaitReply();
    SSSceneManager::PopUp("ZiVuriPopup_HeroTake", HeroShowData::OfKind(HERO_TO_BE_FOUND));
    for (const char* button : {"TakeCard_000", "YesButton"}) TapWhenReady(button);
    EXPECT_EQ(Toast(), GetMsg("Battle_NotNow"));
    Seconds(3);
    EXPECT_TRUE(SSSceneManager::IsSceneActive(BATTLE));
}

TEST_F(WaysOut, TheResultOfABattleIsSentThoughTheBattleIsHiddenByThen) {
    GoHome();
    BeginBattle(100101);
    // The shop's request stays without an answer, so the battle ends while the line is still
    // taken. The new screen then hides the battle, and when answers flow again the result's popup
    // must come nonetheless.
    line.toClient.isHeld = true;
    NetworkManager::SendPacket_ShopList(_tagSHOPTYPE::NONE, 0);
    BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, false);
    SSSceneManager::AddScreen("ZiVuriScreen_Gacha");
    Seconds(2);
    EXPECT_FALSE(IsOpen(BATTLE));
    line.toClient.isHeld = false;
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriPopup_BattleResult"); });
}

TEST_F(WaysOut, TheListOfHeroesForgetsItsModeWhenItIsLeftAndOnlyThen) {
    GoHome();
    for (const char* mode : {"LockButton", "SellButton"}) {
        OpenByTaps({"HeroButton", "HeroListButton"}, HEROES);
        Tap(mode);
        GoHomeByTheHouse();
        OpenByTaps({"HeroButton", "HeroListButton"}, HEROES);
        // Lock is read before the tap: had the list stayed in its lock mode, the tap would change
        // it instead of opening the hero.
        int hsn = HeroesOf(HEROES).listHeroShow.at(8)->HSN, lock = UserData::dHeroDatas->GetData(hsn)->Lock;
        Tap("HeroItem_008");
        EXPECT_TRUE(IsOpen("ZiVuriScreen_HeroInfo")) << mode;
        AwaitReply();
        EXPECT_EQ(UserData::dHeroDatas->GetData(hsn)->Lock, lock) << mode;
        GoHomeByTheHouse();
    }
    OpenByTaps({"HeroButton", "HeroListButton"}, HEROES);
    Tap("SellButton");
    Tap("HeroItem_016");
    Tap("HeroItem_017");
    // The count is taken as found; it only has to be above 0, or keeping it would prove nothing.
    size_t chosen = HeroesOf(HEROES).listHeroChoice.size();
    EXPECT_GT(chosen, 0u);
    LookIntoTheShop(HEROES);
    EXPECT_EQ(HeroesOf(HEROES).listHeroChoice.size(), chosen);
}

TEST_F(WaysOut, ALookIntoTheShopKeepsWhatIsChosenAndTheNextVisitBeginsAfresh) {
    struct {
        const char *scene, *choose, *sign;  // the label that tells of the choice
    } const CHOICES[] = {{"ZiVuriScreen_HeroLevel", "HeroItem_002", "LevelHeroButton/Amount"},
                         {"ZiVuriScreen_HeroSkill", "HeroItem_001", "LevelHeroButton/Amount"},
                         {"ZiVuriScreen_HeroLatent", "Ability_2/Button", "SubInfo/Name"},
                         {"ZiVuriScreen_InvenList", "InvenItem_002", "Info/Name"},
                         {"ZiVuriPopup_Select_ExploreStage", "Stage_003", "Chosen/StageName"}};
    constexpr int HERO_WHO_CAN_LEARN = 1405;
    GoHome();
    // The hero screens are opened directly below, without a list in which a hero is picked, so the
    // choice is made for them.
    CurrentHero::Choose(UserData::dHeroDatas->GetDataByHeroID(HERO_WHO_CAN_LEARN));
    for (auto& [scene, choose, sign] : CHOICES) {
        SCOPED_TRACE(scene);
        // A hidden label reads as empty, so a sign that first appears with the choice differs from
        // the fresh state as well.
        auto read = [&, sign = sign] { return IsShown(sign) ? Text(sign) : ""; };
        SSSceneManager::AddScreen(scene);
        AwaitOnTop(scene);
        std::string fresh = read();
        Tap(choose);
        Seconds(1);
        std::string chosen = read();
        EXPECT_NE(chosen, fresh);
        LookIntoTheShop(scene);
        EXPECT_EQ(read(), chosen);
        GoHomeByTheHouse();
        SSSceneManager::AddScreen(scene);
        AwaitOnTop(scene);
        EXPECT_EQ(read(), fresh);
        GoHomeByTheHouse();
    }
}

TEST_F(WaysOut, TheEndOfTheLabyrinthsSeasonLeavesAnotherBattleAlone) {
    constexpr int SEASON_IS_COUNTED = 40370;
    GoHome();
    // The labyrinth is entered first, so that the end of its season concerns this player, though
    // he fights elsewhere by then.
    NetworkManager::SendPacket_LabylinthEnter();
    AwaitOnTop("ZiVuriScreen_Labyrinth_Lobby");
    GoHomeByTheHouse();
    BeginBattle(100101);
    OnServer([](Account& player) {
        OutPacket news(PacketProtocol::EINTERCLIENT::IC_Labyrinth_SeasonEnd_Message);
        news.Encode4(SEASON_IS_COUNTED);
        news.Encode4(1);
        player.pushes.push_back(news);
    });
    AwaitOnTop("OpTypedPopup", 40);
    EXPECT_TRUE(IsTold(SEASON_IS_COUNTED));
    TapWhenReady("OpTypedPopup/OkButton");
    Seconds(3);
    EXPECT_TRUE(SSSceneManager::IsSceneActive(BATTLE));
    // One screen means the battle alone, with nothing of the lobby laid over or under it.
    EXPECT_EQ(SSSceneManager::GetScreenCount(), 1);
}

TEST_F(WaysOut, NoFurtherGreetingOpensOverThePreviewThatOneHasLedTo) {
    constexpr bool IS_GREETING = true;
    constexpr int HERO_TO_BE_SEEN = 1304;
    const std::string HUB = "ZiVuriPopup_Event";
    GoHome();
    ScreenChoices::m_SelectEventTabMenu = static_cast<int>(_tagEVENT_TYPE::EVENT_GROWUP);
    for (const std::string& greeting : {HUB, std::string("ZiVuriPopup_Request")}) {
        SCOPED_TRACE(greeting);
        // One more greeting stands in the queue. It is what would open over the preview if the
        // queue went on, and the six seconds below give it time to do so.
        NetworkManager::m_lAfterLoginPopupDatas->SetData(New<PopupData>("ZiVuriPopup_Review", List{false}));
        PopUp(greeting, List{IS_GREETING});
        if (greeting == HUB)
            Tap("PreviewButton");
        else  // as every preview does
            BattleEntry::StartTrial(HERO_TO_BE_SEEN, 0, {});
        Until([&] { return IsShown("SettingButton"); }, 30);
        Seconds(6);
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), BATTLE);
        TapWhenReady("Exit_Button");
        Seconds(3);
    }
}

TEST_F(WaysOut, ATeamForABattleIsKeptAlsoByTheHouse) {
    constexpr int STAGE = 100101;
    GoHome();
    OpenStartOf(STAGE);
    // Looks the slot up afresh at each call, so the second one sees what was stored after the hero
    // was taken out. 0 is an empty slot.
    auto first = [] {
        return UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(STAGE)->aSlotHero[0].nSlotHSN;
    };
    // An empty slot at the start would let the last check pass without any change.
    ASSERT_GT(first(), 0);
    Tap("Leader/SlotHeroSmall_0");
    GoHomeByTheHouse();
    EXPECT_EQ(first(), 0);
}

TEST_F(WaysOut, ChangesOfATeamPresetAreNotDroppedUnasked) {
    constexpr char PRESETS[] = "ZiVuriScreen_HeroTeamDeck";
    GoHome();
    OpenByTaps({"HeroButton", "TeamButton"}, PRESETS);
    Tap("Place_1/Hero");
    // Another preset and the house both lead away from the change. No must keep the player here
    // with his change, so that the next door asks again.
    for (const char* door : {"TeamDeck_2", "HomeButton"}) {
        TapWhenReady(door);
        EXPECT_TRUE(IsOpen("OpTypedPopup")) << door;
        TapWhenReady("NoButton");
        Seconds(1);
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), PRESETS) << door;
    }
    TapWhenReady("HomeButton");
    TapWhenReady("YesButton");
    AwaitOnTop(HOME);
    // The change is settled by the Yes, so a visit without a tap on a hero must end without a
    // question. One would keep home from the top and fail the wait.
    OpenByTaps({"HeroButton", "TeamButton"}, PRESETS);
    GoHomeByTheHouse();  // nothing was changed
}

TEST_F(WaysOut, WhoKeepsHisChangesSeesTheQuestionAndFindsNothingOpenedAtHome) {
    GoHome();
    OpenByTaps({"HeroButton", "TeamButton"}, "ZiVuriScreen_HeroTeamDeck");
    Tap("Place_1/Hero");
    auto choose = [&](const std::string& entry) {
        TapWhenReady("NaviButton");
        TapWhenReady("ZiVuriPopup_NaviMenu/" + entry);
        AwaitReply();
        Seconds(1.5f);
    };
    for (const char* entry :
         {"RuneButton", "ItemwarehouseButton", "MailButton", "LabyrinthButton", "TowerButton"}) {
        choose(entry);
        // An entry could raise a cover for the scene it leads to; it would hide the very question
        // that the player has to answer.
        EXPECT_FALSE(UILoadScene::IsShowWaiter()) << entry;
        Tap("NoButton");
    }
    TapWhenReady("HomeButton");
    TapWhenReady("YesButton");
    AwaitOnTop(HOME);
    // Five entries were chosen and declined. The wait shows that none of them was merely put off
    // until home is reached.
    Seconds(2);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), HOME);

    OpenByTaps({"HeroButton", "TeamButton"}, "ZiVuriScreen_HeroTeamDeck");
    Tap("Place_1/Hero");
    choose("RuneButton");
    Tap("YesButton");
    AwaitOnTop("ZiVuriPopup_HeroRune");
}

}  // namespace
