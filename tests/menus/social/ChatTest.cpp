/*
 * Drives the chat popup, its ticker and the announcement banner through the interface, while a
 * sandbox chat posts lines in the name of another player. Hear posts such a line and works out the
 * name of its cell from the length of listChatMsg, so the earlier messages must have arrived
 * before the first call. The popup tests then read that cell, the manager's lists or the top
 * scene. The ticker tests post the same lines on the home screen, on other screens or in a battle,
 * and check what is shown when cards, tips and popups want the same place.
 */
#include "battle/field/HudCues.h"
#include "engine/base/Clock.h"
#include "engine/draw/InputEvent.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/Routine.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Cells.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/player/AccountFile.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/item/RuneData.h"
#include "state/social/UserChatData.h"
#include "tests/menus/social/SocialTest.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/RuneText.h"

namespace {

using enum _tagChatType;

class ChatPopup : public SocialTest {
protected:
    void Open(std::string_view sample = "advanced") {
        GoHome(sample);
        // Without this wait, history could still arrive after a test has counted the lines, and
        // the cell names derived from that count would be off.
        Until([] { return Chat().listChatMsg.size() > 1; });  // what was said before
        SSSceneManager::PopUp("ZiVuriPopup_Chatting");
        Seconds(1);
    }

    static NetworkChatManager& Chat() { return *NetworkChatManager::GetInstance(); }

    /// The stranger writes; answers with the name of that line's cell.
    std::string Hear(_tagChatType type, const std::string& text, std::array<int, 3> params = {},
                     int room = 0) {
        // The text fills both sDesc and sStringParam, so one argument serves a spoken line as well
        // as the rune data of an announcement. Room numbers from GUILD_ROOMS upward make the line
        // a guild one.
        auto line = New<UserChatData>();
        line->nSenderCSN = Stranger().CSN;
        line->sSenderName = Stranger().name;
        line->eChatType = type;
        line->eChatRoomType = room >= GUILD_ROOMS ? _tagChatRoomType::Guild : _tagChatRoomType::Normal;
        line->sDesc = line->sStringParam = text;
        std::tie(line->nParam1, line->nParam2, line->nParam3) = std::tie(params[0], params[1], params[2]);
        // Must be read before Post: with 5 lines in the list, the new one gets index 5. The name
        // fits lines that land in listChatMsg, not those for a guild room.
        std::string cell = Cells::Name("ItemCard", static_cast<int>(Chat().listChatMsg.size()));
        sandbox.chat.Post(room, line);
        Seconds(0.5f);
        return cell;
    }

    // Asks for visibility too, so that text left in a hidden ticker does not count.
    bool Ticks(std::string_view part) { return IsShown("Ticker") && Says("Ticker/Text", part); }
};

TEST_F(ChatPopup, ALineGoesToTheRoomOfItsTabAndIsAnswered) {
    Open();
    size_t before = Chat().listChatMsg.size();
    // Blanks alone count as an empty message, so nothing is sent and the list keeps its length.
    TypeInto("MessageInput", "   ");
    Push("SendButton");
    EXPECT_EQ(Chat().listChatMsg.size(), before);
    TypeInto("MessageInput", "Hello");
    Push("SendButton");
    // The sent line takes index `before` and the answer the next one: after 5 old lines they are
    // cells 5 and 6.
    EXPECT_TRUE(Says(Cells::Name("ItemCard", static_cast<int>(before)) + "/Message", "Hello"));
    Until([&] { return IsShown(Cells::Name("ItemCard", static_cast<int>(before) + 1)); });

    Push("GuildTab");
    size_t earlier = Chat().listGuildChatMsg.size();
    EXPECT_GT(earlier, 1u);
    TypeInto("MessageInput", "Evening");
    // Enter sends like the button does, but the input must keep the focus for the next line.
    Press(Key::ENTER);
    Seconds(1);
    EXPECT_TRUE(Find("MessageInput")->Get<InputField>()->IsFocused());
    EXPECT_EQ(Chat().listGuildChatMsg.at(earlier)->sDesc, "Evening");
    Back();  // leaves the input
    Back();
    Seconds(1);
    // The popup was closed on the guild tab and has to open there again.
    Push("ChatButton");
    EXPECT_TRUE(IsShown("GuildPage"));
}

TEST_F(ChatPopup, ChannelsAreChosenOrTyped) {
    Open();
    auto type = [&](const char* number) {
        Push("Channels/MainButton");
        TypeInto("ChannelInput", number);
        Press(Key::ENTER);
        Seconds(1);
    };
    // Valid channels end at 100: "0" and "-2" lie below the range, "101" just above it, and "abc"
    // is no number. Each is answered by a toast naming the limit, and the room stays 0.
    for (const char* nonsense : {"0", "-2", "abc", "101"}) {
        type(nonsense);
        EXPECT_TRUE(Says("UIToastMsg/Text", "100")) << nonsense;
        EXPECT_EQ(Chat().nRoomSrl(), 0);
        // Otherwise the toast of one round could satisfy the check of the next.
        UIToastMsg::HideTooltip();
    }
    type("42");
    EXPECT_EQ(Text("Channels/MainButton/Text"), "Channel 42");
    // Changing the channel starts the list afresh, so its first cell is the notice about channel
    // 42.
    EXPECT_TRUE(Says("ItemCard_000/Message", "42"));
    Push("Channels/MainButton");
    Push("Item 0");
    EXPECT_EQ(Chat().nRoomSrl(), 0);
}

TEST_F(ChatPopup, AnnouncementsOpenWhatTheyTellOfAndNonsenseOpensNothing) {
    Open();
    Ptr<HeroData> hero = Stranger().Heroes()->GetBeginData();
    Ptr<RuneData> rune = hero->dRuneDatas->GetData(1);
    // Each case pairs an announcement with the scene its button must leave on top. Where the ids
    // are unknown (987654) or the rune text can't be parsed ("1|2|x"), that is the chat itself.
    // For HeroGrade the third parameter decides: a real HSN leads to Detail01, 0 to Detail02.
    const struct {
        _tagChatType type;
        std::string text;
        std::array<int, 3> params;
        std::string opens;
    } cases[] = {
        {HeroGrade, "", {hero->HeroID, 6, hero->HSN}, "ZiVuriPopup_HeroInfo_Detail01"},
        {HeroGrade, "", {hero->HeroID, 999, 0}, "ZiVuriPopup_HeroInfo_Detail02"},
        {HeroAwake, "", {987654, 1, 0}, "ZiVuriPopup_Chatting"},
        {RuneGrade,
         UtilFunction::WriteParseRuneData(*rune),
         {rune->ItemID, 12, 0},
         "ZiVuriPopup_Rune_SlotDetail"},
        {RuneGrade, "1|2|x", {rune->ItemID, 12, 0}, "ZiVuriPopup_Chatting"},
        {RiftDungeon, "", {30101, hero->HeroID, 0}, "ZiVuriPopup_OpenRiftDungeon"},
        {RiftDungeon, "", {987654, 1, 1}, "ZiVuriPopup_Chatting"},
        {ItemGet, "", {1, 987654, 1}, "ZiVuriPopup_Chatting"},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        Push(Hear(one.type, one.text, one.params) + "/LineButton");
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), one.opens);
        // The chat counts as one popup, so only something opened above it is closed and the next
        // case finds the chat again.
        if (SSSceneManager::GetPopUpCount() > 1) SSSceneManager::Close(true);
        Seconds(0.5f);
    }
}

TEST_F(ChatPopup, MarksDoNotActAndABlockHidesWhatWasSaid) {
    Open();
    // Holds a closing mark, a size mark and a placeholder; all of them must appear as plain text.
    const std::string trick = "</color><size=200>{0}";
    std::string cell = Hear(UserMessage, trick);
    EXPECT_TRUE(Says(cell + "/Message", EscapeMarks(trick)));
    Push(cell + "/SenderButton");
    Push("BlockButton");
    Push("ZiVuriPopup_NewUserInfo/CloseButton");
    // The block also reaches back to a cell that was already drawn, hiding both name and text.
    EXPECT_EQ(Text(cell + "/Name"), "Blocked player");
    EXPECT_EQ(Text(cell + "/Message"), "This message is hidden.");
}

TEST_F(ChatPopup, TheListFollowsNewLinesUnlessTheReaderHasScrolledUp) {
    Open();
    std::string last;
    // Twenty lines overfill the view, so that its scroll position means something. Position 0 is
    // the newest end and 1 the oldest: at 0 the list follows new lines, at 1 it stays where the
    // reader put it.
    for (int line = 0; line < 20; ++line) last = Hear(UserMessage, "More");
    Ref<ScrollView> view = Find("WorldPage/List")->Get<ScrollView>();
    EXPECT_NEAR(view->Position(1), 0, 0.01);
    view->SetPosition(1, 1);
    Hear(UserMessage, "More");
    EXPECT_NEAR(view->Position(1), 1, 0.01);
}

TEST_F(ChatPopup, WithoutAGuildItsTabSaysSo) {
    Open("new");
    Push("NoGuildButton");
    EXPECT_TRUE(Says("UIToastMsg/Text", "guild"));
    EXPECT_TRUE(IsShown("WorldPage"));
}

TEST_F(ChatPopup, WhoCannotOpenTheChatYetIsNotDisturbedByIt) {
    for (auto [sample, ticks] : {std::pair("new", false), std::pair("advanced", true)}) {
        GoHome(sample);
        Until([] { return Chat().listChatMsg.size() > 1; });
        Overlay::Hide("UIQuestAlarm");  // its cards take the same place
        Hear(UserMessage, "Evening");
        EXPECT_EQ(Ticks("Evening"), ticks) << sample;
    }
}

TEST_F(ChatPopup, TheTickerDoesNotWaitForACardThatHasNoRoom) {
    GoHome();
    Until([&] { return IsShown("AlarmCard") && Chat().listChatMsg.size() > 1; }, 30);
    Hear(UserMessage, "At home");
    // At home the card keeps the ticker away; after the change of screen both are visible
    // together.
    EXPECT_FALSE(IsShown("Ticker"));
    Push("AdventureButton");
    Hear(UserMessage, "On the way");
    EXPECT_TRUE(IsShown("AlarmCard") && Ticks("On the way"));
}

TEST_F(ChatPopup, TheTickerGivesWayToABattlesTip) {
    constexpr int MEADOW = 100101;
    GoHome();
    Until([] { return Chat().listChatMsg.size() > 1; });
    Overlay::Hide("UIQuestAlarm");
    // Starts the battle by request, without going through the stage screens.
    NetworkManager::SendPacket_StartExploreStage(
        MEADOW, 0, *UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(MEADOW));
    Until([&] { return IsShown("PassButton"); }, 60);
    Hear(UserMessage, "Before");
    EXPECT_TRUE(Ticks("Before"));
    g_Hud->DrawIngameTip("Mind his tail.", Color());
    Hear(UserMessage, "Behind");
    // The tip holds the line back but doesn't discard it: it runs once the tip has gone.
    EXPECT_FALSE(IsShown("Ticker"));
    Until([&] { return Ticks("Behind"); });
    EXPECT_FALSE(IsShown("TipText"));
}

TEST_F(ChatPopup, TheTickerWaitsForThePopupAndPrefersTheGuild) {
    Open();
    Overlay::Hide("UIQuestAlarm");  // its cards take the same place
    Seconds(5);                     // the guild's earlier lines have come
    Hear(UserMessage, "Waiting");
    EXPECT_FALSE(IsShown("Ticker"));
    Push("CloseButton");
    EXPECT_TRUE(Ticks("Waiting"));

    // The guild's room number is its GuildSN raised by GUILD_ROOMS. This line is still the one
    // shown after a world line has come in behind it.
    Hear(UserMessage, "Ours", {}, UserData::sCharacterData->GuildSN + GUILD_ROOMS);
    Hear(UserMessage, "Theirs");
    EXPECT_TRUE(Ticks("Ours"));
    Seconds(5);
    Hear(UserMessage, "Later");
    EXPECT_TRUE(Ticks("Later"));
    Push("Ticker");
    EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriPopup_Chatting"));

    // Sends a backslash and an n as two characters, which the banner has to turn into a real line
    // break. While a popup is open the announcement is kept, then shown after closing.
    sandbox.chat.Announce("One\\nTwo");
    Seconds(1);
    EXPECT_FALSE(IsShown("UIGMMsg/Text")) << "over the heading of a popup";
    SSSceneManager::CloseAllPopUp();
    Seconds(1);
    EXPECT_EQ(Text("UIGMMsg/Text"), "One\nTwo");

    constexpr int AFTER_THE_MILL = 10250;
    SSSceneManager::PopUp("ZiVuriPopup_Story", List{AFTER_THE_MILL, false, Value(), 0});
    AwaitScene("ZiVuriPopup_Story");
    EXPECT_FALSE(IsShown("UIGMMsg/Text")) << "over a face";
    SSSceneManager::CloseAllPopUp();
    Until([&] { return IsShown("UIGMMsg/Text"); });
    // With game time stopped the banner must still run its course: fully opaque after 3 seconds,
    // gone after 6.
    Clock::SetTimeScale(0);  // as over a battle that waits
    sandbox.chat.Announce("Three");
    Seconds(3);
    EXPECT_EQ(Text("UIGMMsg/Text"), "Three");
    EXPECT_EQ(Get<CanvasGroup>("UIGMMsg/Banner")->Alpha(), 1);
    Seconds(3);
    EXPECT_FALSE(IsShown("UIGMMsg/Text"));
}

}  // namespace
