/*
 * Checks the profile popup, for the player's own profile and for another's, together with the
 * comments on a hero's statistics. Tests change something on screen and compare two sides: what
 * the interface shows and what Stored reads from the server's account. This separates a preview or
 * a refused change from one that was really saved.
 */
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/social/Acquaintance.h"
#include "net/NetworkManager.h"
#include "net/requests/account/Options.h"
#include "net/requests/social/FriendRequests.h"
#include "net/requests/social/ProfileUpdate.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/AccountFile.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfoData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/HeroStore.h"
#include "state/social/SocialStore.h"
#include "tests/menus/social/SocialTest.h"
#include "util/quest/QuestCounts.h"

namespace {

class ProfilePopup : public SocialTest {
protected:
    void OpenOwn() {
        GoHome();
        Push("UserInfoButton");
    }

    UserInfoData Stored() {
        UserInfoData info;
        // Reads the server's copy, not UserData. The result is filled by reference, so OnServer
        // has to have run the callback by the time it returns.
        OnServer([&](Account& player) { info = player.Part<UserInfoData>(); });
        return info;
    }

    void OpenComments() {
        GoHome();
        ShowHeroStatistics(New<HeroShowData>(UserData::dHeroDatas->GetBeginData()));
        AwaitReply();
        Seconds(1);
    }

    // Stops after OkButton. When a comment of the player's already exists a question follows,
    // which the caller must answer.
    void Comment(std::string_view text) {
        Push("WriteButton");
        TypeInto("ZiVuriPopup_HeroStatsMessageWrite/Words", text);
        Push("OkButton");
    }
};

TEST_F(ProfilePopup, AnIntroductionIsCheckedAndShownAsItWasTyped) {
    OpenOwn();
    Push("IntroductionButton");
    Ref<InputField> words = Find("Words")->Get<InputField>();
    // The word check ignores case, and a refusal leaves the input open for another try.
    words->SetText("I am no IDIOT");
    Push("OkButton");
    EXPECT_TRUE(SSSceneManager::IsSceneActive("OpTypedPopup"));
    Push("OpTypedPopup/OkButton");

    const std::string typed = "<size=90>{0}</size>";
    words->SetText(typed);
    Push("OkButton");
    // The marks are stored exactly as typed and escaped only for display, so the text can be
    // edited again unchanged.
    EXPECT_EQ(Stored().sUserMessage, typed);
    EXPECT_EQ(Text("Introduction/Text"), EscapeMarks(typed));
}

TEST_F(ProfilePopup, AnIntroductionThatWasRefusedIsNotShown) {
    constexpr int MORE_THAN_THE_SERVER_TAKES = 60;
    OpenOwn();
    std::string before = Text("Introduction/Text");
    Push("IntroductionButton");
    Ref<InputField> words = Find("Words")->Get<InputField>();
    // Widens the input's own limit so that a text too long for the server gets as far as being
    // refused there.
    words->SetLimit(MORE_THAN_THE_SERVER_TAKES);
    words->SetText(std::string(MORE_THAN_THE_SERVER_TAKES, 'a'));
    Push("OkButton");
    Push("OpTypedPopup/OkButton");
    Push("BackgroundButton");  // has all of it drawn anew
    Push("Backgrounds/CancelButton");
    EXPECT_EQ(Text("Introduction/Text"), before);
}

TEST_F(ProfilePopup, TheRecordsCountAchievementsAsTheirListDoes) {
    OpenOwn();
    Push("RecordButton");
    int done = NetworkManager::GetQuestFinishCount(_tagQUESTTYPE::ONCE_QUEST);
    EXPECT_GT(done, 0);
    // The mark's end and the slash enclose the number: for 2 it looks for ">2</color>/", which a
    // shown 12 would not match.
    EXPECT_TRUE(Says("ZiVuriPopup_UserInfo_Record/Quests/Value", Format(">{0}</color>/", done)));
}

TEST_F(ProfilePopup, WhatIsOnlyTriedOnIsNotSaved) {
    OpenOwn();
    int defender = UserData::sCharacterData->DefenderHero;
    std::string name = Text("DefenderButton/HeroName");
    // Cancelling comes first, while everything still has its original value; the second round
    // makes the same choices and saves them.
    for (bool saves : {false, true}) {
        Push("BackgroundButton");
        Push("Background_001");
        Push(saves ? "Backgrounds/OkButton" : "Backgrounds/CancelButton");
        // Background_001 is the second in the list and has id 2; the account starts with 1.
        EXPECT_EQ(Stored().nUserBGID, saves ? 2 : 1);

        Push("LeaderButton");
        Push("HeroItem_007");
        // The preview already shows the new hero before anything is saved, so cancelling has to
        // put the old name back.
        EXPECT_NE(Text("DefenderButton/HeroName"), name);
        Push(saves ? "Leaders/OkButton" : "Leaders/CancelButton");
        // Saving a leader asks for confirmation; cancelling does not.
        if (saves) Push("YesButton");
        EXPECT_EQ(UserData::sCharacterData->DefenderHero != defender, saves);
        EXPECT_EQ(Text("DefenderButton/HeroName") != name, saves);
    }
    ExpectFreshLoginAgrees();
}

TEST_F(ProfilePopup, TheBackKeyLeavesAChoiceBeforeTheProfile) {
    OpenOwn();
    for (auto [button, list] : {std::pair{"BackgroundButton", "Backgrounds"}, {"LeaderButton", "Leaders"}}) {
        Push(button);
        ASSERT_TRUE(IsShown(list));
        // The first Back closes just the list and brings the details back; it takes another to
        // close the profile.
        Back();
        Seconds(1);
        EXPECT_FALSE(IsShown(list));
        EXPECT_TRUE(IsShown("Details"));
    }
    Back();
    Seconds(1);
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
}

TEST_F(ProfilePopup, AnotherProfileShowsNothingOfTheOwn) {
    OpenOwn();
    // Leaves a list of the own profile open, to prove that the arriving profile clears it away.
    Push("BackgroundButton");
    NetworkManager::SendPacket_OtherUserDetailInfo(Stranger().CSN, "");
    Seconds(2);
    EXPECT_TRUE(Says("PlayerName", Stranger().name));
    EXPECT_FALSE(IsShown("Backgrounds"));

    UserInfoData own;
    own.sUserMessage = "Mine";
    // The own introduction is saved while the stranger's profile is on screen. The reply must not
    // write "Mine" over the stranger's text.
    NetworkManager::SendPacket_UserInfoDataUpdate(own, ProfileUpdate::INTRODUCTION);
    AwaitReply();
    EXPECT_EQ(Stored().sUserMessage, own.sUserMessage);
    OnServer(
        [this](Account& player) { EXPECT_EQ(Text("Introduction/Text"), Stranger().Introduction(player)); });
}

TEST_F(ProfilePopup, TheShowcaseFillsItsFirstFreePlace) {
    OpenOwn();
    auto before = Stored().aUserBestHeroList;
    Push("ShowcaseButton");
    // Nothing has changed yet, so there is nothing to save.
    EXPECT_FALSE(Find("SaveButton")->Get<Button>()->IsInteractable());
    // Touching a placed hero takes it out, which makes index 2 the first free place.
    Push("Place_02/Hero");
    Ref<HeroItemList> list = Find("ZiVuriPopup_UserInfo_HeroSelect/List")->Get<HeroItemList>();
    // Skips heroes already placed and the one just removed, since putting that one back would
    // leave the list unchanged. The result is used without a check, so the sample account must own
    // a further hero.
    auto other = *std::ranges::find_if(list->listHeroShow, [&](auto& hero) {
        return !list->ListSlotIncludeDeckHandler(hero) && hero->HSN != before[2];
    });
    Push(Cells::Name("HeroItem", other->slotSeqNo));
    Push("SaveButton");
    before[2] = other->HSN;
    EXPECT_EQ(Stored().aUserBestHeroList, before);
    EXPECT_EQ(Find("BestHero_002")->Get<SlotHeroCard>()->heroShowData->HSN, other->HSN);
}

TEST_F(ProfilePopup, AnotherPlayerIsReportedOnceBlockedAndAsked) {
    GoHome();
    NetworkManager::SendPacket_OtherUserDetailInfo(Stranger().CSN, "");
    Seconds(2);
    EXPECT_FALSE(IsShown("BackgroundButton") || IsShown("IntroductionButton"));
    Push("ReportButton");
    TypeInto("Reason", "Too quick");
    Push("OkButton");
    EXPECT_FALSE(Find("ReportButton")->Get<Button>()->IsInteractable());
    // The same button switches both ways: the first push blocks, the second lifts the block, and
    // its label names the next action.
    for (bool blocks : {true, false}) {
        Push("BlockButton");
        EXPECT_EQ(IsChatBlocked(Stranger().CSN), blocks);
        EXPECT_EQ(Text("BlockButton/Text"), blocks ? "Unblock" : "Block");
    }
    Push("InviteButton");
    Push("YesButton");
    // Sending the request closes the profile as well.
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
    EXPECT_TRUE(UserData::dFriendDatas->GetData(Stranger().CSN));
}

TEST_F(ProfilePopup, ACommentIsLikedOnceAndTheOwnOneReplaced) {
    OpenComments();
    int likes = std::stoi(Text("Comment_000/Count"));
    Push("Comment_000/LikeButton");
    Push("YesButton");
    EXPECT_EQ(std::stoi(Text("Comment_000/Count")), likes + 1);
    EXPECT_FALSE(IsShown("Comment_000/LikeButton") || IsShown("Comment_000/ReportButton"));

    int others = Find("Comment_000")->Parent()->ChildCount();
    Comment("Good");
    // The input opens with the existing comment, so typing " indeed" gives "Good indeed". After
    // the confirmation it replaces the old one, which is why the count grows by one and not two.
    Comment(" indeed");
    Push("YesButton");
    EXPECT_EQ(Find("Comment_000")->Parent()->ChildCount(), others + 1);
    EXPECT_EQ(Text("Comment_002/Words"), "Good indeed");  // behind the operators' choice and the best
    EXPECT_FALSE(IsShown("Comment_002/LikeButton"));
}

}  // namespace
