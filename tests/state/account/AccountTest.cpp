/*
 * Checks the account side of UserData: which state outlives a change of character, when balances
 * announce themselves, and how tickets, options, item draw steps and mail are decoded. Packets are
 * built with Fields and read by the records' own decoding. UserData is shared by the whole
 * program, so a test sets the balances, clock or tuning it relies on before it looks.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "state/UserData.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/account/MailData.h"
#include "state/account/OptionData.h"
#include "state/account/SessionChoices.h"
#include "state/account/TicketData.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"
#include "tests/state/BelongingsTest.h"

namespace {

struct PointListener : Component {
    int heard = 0;
    void Start() { Listen(UtilEventManager::checkPointUpdate, &PointListener::Hear); }
    void Hear(int, const List&) { ++heard; }
};

TEST_F(BelongingsTest, TheNextCharacterBeginsAnew) {
    auto hero = Own(Hero(1));
    // Held across the reset, because ClearUserKey puts a new dHeroDatas in place instead of
    // emptying the old one. The training heroes, the explore difficulty and CSN outlive it.
    Ptr<HeroDatas> before = UserData::dHeroDatas;
    UserData::dHeroTrainningDatas->Datas.Set(1, hero);
    UserData::m_bSaveNextRoundArrange = false;
    UserData::m_nExplore_Difficulty = 3;
    UserData::ClearUserKey();

    EXPECT_FALSE(UserData::dHeroDatas->GetData(1));
    EXPECT_TRUE(before->GetData(1)) << "who held the old collection keeps it";
    EXPECT_TRUE(UserData::dHeroTrainningDatas->GetData(1));
    EXPECT_TRUE(UserData::m_bSaveNextRoundArrange);
    EXPECT_EQ(UserData::m_nExplore_Difficulty, 3);
    EXPECT_EQ(UserData::CSN, ME);
    EXPECT_TRUE(UserData::dInventoryDatas->m_bUpdateMyPoint);
    EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaidTicket, -1);
}

TEST_F(BelongingsTest, BalancesTellOfRealChangesOnly) {
    auto listener = Object::Make("Bar")->Add<PointListener>();
    listener->Start();
    // Zeroing first makes the count of events exact: the packet takes the arena tickets from 0 to
    // 4, and the whole decoding is heard once.
    UserData::sTicketData->AP = UserData::sTicketData->nArenaTicket = 0;
    InPacket tickets(Fields(0, 7, 4, 8, 0, 9));
    UserData::sTicketData->DecodeData(tickets);
    EXPECT_EQ(UserData::myUserInfo->MyPoint_ArenaTicket, 4);
    EXPECT_EQ(listener->heard, 1);

    // A cash balance of 0 leaves BuyCrystal at 80, while 50 is written through to it.
    UserData::sCharacterData->BuyCrystal = 80;
    UserData::myUserInfo->MyPoint_Cash = 0;
    EXPECT_EQ(UserData::sCharacterData->BuyCrystal, 80);
    UserData::myUserInfo->MyPoint_Cash = 50;
    EXPECT_EQ(UserData::sCharacterData->BuyCrystal, 50);

    Tune({{"c_bossraid_ticket_max", 10}});
    // The number assigned is taken from the maximum: 10 - 7 reads back as 3, and 10 - 11 is held
    // at 0 instead of going negative.
    UserData::myUserInfo->MyPoint_BossRaidTicket = 7;
    EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaidTicket, 3);
    UserData::myUserInfo->MyPoint_BossRaidTicket = 11;
    EXPECT_EQ(UserData::myUserInfo->MyPoint_BossRaidTicket, 0);
}

TEST_F(BelongingsTest, AStoredNumberGoesIntoATextLikeAPlainOne) {
    UserData::CSN = ME;
    ResManagerMessage::Params alone{UserData::CSN};
    EXPECT_EQ(Format("{0:D3}", alone), "042");
}

TEST_F(BelongingsTest, OptionsSendTheTimeZoneAsSignAndAmount) {
    auto switches = Fields(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15);
    // The sign is 1 for a positive offset and 0 otherwise, so 0 and 5 give -5. The fifteen
    // switches follow at once; checking the third and the last shows that none has slipped.
    for (auto [sign, amount, offset] : {std::array{1, 9, 9}, {0, 5, -5}, {0, 0, 0}}) {
        auto options = Decoded<OptionData>(Fields("jp", 22, sign, amount, switches));
        EXPECT_EQ(options->TimeZoneOffset, offset);
        EXPECT_EQ(options->PushAll, 3);
        EXPECT_EQ(options->PushItemGacha, 15);
    }
    for (int language : {SystemLanguage::Korean, 999}) {
        InPacket packet(Fields("kr", language, 0, 0, switches));
        UserData::sOptionData->DecodeData(packet, false);
        EXPECT_EQ(PlayerPrefManager::Setting_Language.Get(), "Korean") << language;
    }
}

TEST_F(BelongingsTest, TheItemDrawWaitsOnItsLastStep) {
    // A count of 3, then two numbers for each step. One step is done, so two remain.
    auto steps = Decoded<ItemDrawDatas>(Fields(3, 3, 1, 3, 0, 3, 0));
    EXPECT_EQ(steps->nRemainCount, 2);
    UserData::sCharacterData->ItemDrawTime = MONDAY + 1;
    // Until ItemDrawTime the step already done stays current; from that very second it is the next
    // open one. With all done the last step stays, and an empty list gives null.
    EXPECT_EQ(steps->GetCurrentData(), steps->Datas[0]);
    SetNow(MONDAY + 1);
    EXPECT_EQ(steps->GetCurrentData(), steps->Datas[1]);
    for (auto& step : steps->Datas) step->nValue = 1;
    EXPECT_EQ(steps->GetCurrentData(), steps->Datas[2]);
    EXPECT_FALSE(ItemDrawDatas().GetCurrentData());
}

TEST_F(BelongingsTest, MessagesOfBlockedPlayersLightNoDot) {
    SetNow(150);  // before they run out
    auto mail = [](int serial, int type) {
        return Fields(serial, type, 0, 77, 5, 6, 7, 1, 0, 100, 200, "Ann", "Hi");
    };
    auto box = Decoded<MailDatas>(Fields(2, mail(1, _tagMAILTYPE::NORMAL), mail(2, _tagMAILTYPE::GIFT)));
    EXPECT_EQ(std::tuple(box->Datas[0]->SendGM, box->Datas[0]->SendDate, box->Datas[0]->ExpireTime),
              std::tuple(1, 100, 200));
    box->SetReadMail(_tagMAILTYPE::GIFT);
    EXPECT_EQ(UserData::sIndicatorData->MailCount, 1);
    // Both mails carry player 77. Blocking that player and then removing serial 99, which matches
    // no mail, brings the count to 0, yet the mail itself stays in the box.
    UserData::dChatUserBlockDatas->SetData(Decoded<ChatUserBlockData>(Fields(77, 1)));
    box->Remove(99);
    EXPECT_EQ(UserData::sIndicatorData->MailCount, 0);
    EXPECT_EQ(box->GetReadMailCount(_tagMAILTYPE::NORMAL), 1);
}

}  // namespace
