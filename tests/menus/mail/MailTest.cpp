#include <set>

#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Prices.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Runes.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/MailData.h"
#include "state/item/InventoryData.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"
#include "tests/menus/LobbyTest.h"

namespace {

class Mailbox : public LobbyTest {
protected:
    void Open(const OnAccount& fill) {
        GoHome("advanced", [&](Account& player) {
            Mails(player).clear();
            fill(player);
        });
        Push("MailButton");
    }

    const OtherPlayer& Friend() const { return OtherPlayers()[9]; }
};

TEST_F(Mailbox, TakingAllWithAFullInventoryLosesNothing) {
    constexpr int RUNE = RuneItemID(6, 1, 1, 4), HERO = 31103;
    Open([&](Account& player) {
        auto runes = std::ranges::count_if(Stacks(player),
                                           [](auto& stack) { return stack.second->sRuneData->ISN > 0; });
        Character(player).RuneInventorySlotLimitCount = static_cast<int>(runes) + 1;
        for (int item : {RUNE, RUNE, HERO, _tagITEMID::SILVER}) SendMail(player, Friend(), "Yours", item);
        SendMail(player, "From the operators", _tagITEMID::GEM, 5).SendGM = 1;
    });
    int silver = AmountOwned(_tagITEMID::SILVER);
    Push("TakeAllButton");
    EXPECT_TRUE(IsShown("Reward_001") && !IsShown("Reward_002"));
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + 1);
    Push("ZiVuriPopup_GetItems/CloseButton");
    EXPECT_EQ(Text("GiftTab/Count"), "3");

    for (const char* button : {"TakeAllButton", "Gift_000/TakeButton"}) {
        Push(button);
        Push("OpTypedPopup/OkButton");
    }
    OnServer([](Account& player) { EXPECT_EQ(Mails(player).size(), 3u); });
    ExpectFreshLoginAgrees();
}

TEST_F(Mailbox, TakingAllShowsEachItemOnceWithItsSum) {
    constexpr int RUNE = RuneItemID(6, 1, 1, 4), BOOK_FOR_A_DAY = 900600, DAYS = 3;
    Open([&](Account& player) {
        for (int day = 1; day <= DAYS; ++day) {
            SendMail(player, "Your daily gift", _tagITEMID::SILVER, 1000 * day);
            for (int item : {RUNE, _tagITEMID::AP, BOOK_FOR_A_DAY}) SendMail(player, "Yours", item);
        }
    });
    int silver = AmountOwned(_tagITEMID::SILVER);
    Push("TakeAllButton");
    std::multiset<std::string> tiles;
    for (int tile = 0; IsShown(Format("Reward_{0:D3}", tile)); ++tile)
        tiles.insert(Text(Format("Reward_{0:D3}/Count", tile)));
    EXPECT_EQ(tiles, (std::multiset<std::string>{"6,000", "3", "3", "", "", ""}));
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + 6000);
    EXPECT_TRUE(UserData::lMailDatas->Datas.empty());
    ExpectFreshLoginAgrees();
}

TEST_F(Mailbox, AGiftThatRunsOutLeavesTheOpenMailbox) {
    Open([](Account& player) {
        for (int minutes : {3, 90})
            SendMail(player, "Yours", _tagITEMID::GEM, 5).ExpireTime = Now() + minutes * 60;
        SendMail(player, "A traveller", 31103);
    });
    EXPECT_EQ(Text("TakeAllButton"), "Take 2 of 3");
    EXPECT_EQ(Text("Gift_000/Expiry"), "2 min");
    PassTime(180);
    Frames(5);
    EXPECT_EQ(Text("GiftTab/Count"), "2");
    EXPECT_EQ(Text("Gift_000/Expiry"), "1 h");
    EXPECT_EQ(Text("TakeAllButton"), "Take 1 of 2");
}

TEST_F(Mailbox, AGiftArrivesThoughTheMailboxHasClosedMeanwhile) {
    Open([](Account& player) { SendMail(player, "Yours", _tagITEMID::GEM, 5); });
    int crystals = AmountOwned(_tagITEMID::GEM);
    line.toClient.isHeld = true;
    Tap("Gift_000/TakeButton");
    Frames(3);
    SSSceneManager::CloseAllPopUp();
    line.toClient.isHeld = false;
    Seconds(2);
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 5);
    EXPECT_TRUE(UserData::lMailDatas->Datas.empty());
    ExpectFreshLoginAgrees();
}

TEST_F(Mailbox, MessagesAreReadByLookingAndThoseOfBlockedPlayersAreNotShown) {
    Open([&](Account& player) {
        SendMail(player, OtherPlayers()[0], "Buy silver here");
        SendMail(player, Friend(), "Later");
        SendMail(player, Friend(), "<b>Sooner").ExpireTime -= 1000;
    });
    auto block = New<ChatUserBlockData>();
    block->nBlockCSN = OtherPlayers()[0].CSN;
    block->nBlockState = 1;
    UserData::dChatUserBlockDatas->SetData(block);
    Push("MessageTab");
    EXPECT_EQ(Text("MessageTab/Count"), "2");
    EXPECT_TRUE(Text("Message_000/Context").ends_with("Sooner"));
    EXPECT_NE(Text("Message_000/Context"), "<b>Sooner") << "What players write is no mark.";

    Push("ZiVuriScreen_Mail/CloseButton");
    Push("MailButton");
    EXPECT_TRUE(IsShown("WriteButton")) << "It opens where it was left.";
    EXPECT_FALSE(IsShown("MessageTab/Unread"));
}

TEST_F(Mailbox, WhatMovesUpIsNotDeletedByAHurriedHandButByACalmOne) {
    Open([&](Account& player) {
        for (int i = 0; i < 4; ++i) SendMail(player, Friend(), "Hello");
    });
    Push("MessageTab");
    Tap("Message_000/DeleteButton");
    ClickOn(3);
    EXPECT_EQ(Text("MessageTab/Count"), "3");
    ClickOn(2.5f, 0.6f);
    EXPECT_FALSE(IsShown("DeleteButton"));
}

TEST_F(Mailbox, ALetterNeedsSomebodyElseAndSomethingToSay) {
    Open([](Account&) {});
    Push("MessageTab");
    for (auto [recipient, answer] :
         {std::pair{"Rowan", "You cannot write to yourself."}, {"Nobody", "Nobody goes by that name."}}) {
        Push("WriteButton");
        Tap("Recipient");
        Type(recipient);
        Tap("Letter");
        Type("Hello");
        Push("OkButton");
        EXPECT_EQ(Text("OpTypedPopup/Text"), answer);
        Push("OpTypedPopup/OkButton");
        if (IsShown("CancelButton")) Push("CancelButton");
    }
    Push("WriteButton");
    EXPECT_EQ(Text("Letter/Text"), "Hello") << "It need not be written again.";
}

}  // namespace
