/*
 * Plays server replies about friends into the client state and checks which entries stay, which
 * texts appear and what the red dot counts. The fixture starts each test with one list: 10 is
 * WAIT, 11 and 12 are INVITED, 13 is ACCEPTED. The tests then give further replies in order, so
 * what a later line expects rests on the replies before it.
 */
#include "net/requests/social/FriendRequests.h"

#include "net/wire/PacketProtocol.h"
#include "state/account/IndicatorData.h"
#include "state/account/LobbyStore.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/OtherUserDetailData.h"
#include "state/social/SocialStore.h"
#include "tests/net/requests/RepliesTest.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

class FriendReplies : public RepliesTest {
protected:
    using enum _tagFRIENDSTATUS;

    FriendReplies() {
        // The leading 4 is the number of key and friend pairs that follow, so it must change
        // together with them.
        Reply(IC_FriendList, 4, 10, Other(10, WAIT), 11, Other(11, INVITED), 12, Other(12, INVITED), 13,
              Other(13, ACCEPTED));
    }
    static FriendData Other(int csn, _tagFRIENDSTATUS status) {
        FriendData other;
        other.FriendCSN = csn;
        other.Status = status;
        return other;
    }
    static std::vector<int> Keys(const auto& store) {
        std::vector<int> keys;
        for (auto& [key, data] : store.Datas) keys.push_back(key);
        return keys;
    }
};

TEST_F(FriendReplies, TheRedDotGoesWithTheLastOpenQuestion) {
    // Two INVITED entries stood open. With 11 accepted only 12 is left, hence 1; the WAIT entry 10
    // does not count.
    Reply(IC_FriendAgree, 0, Other(11, ACCEPTED));
    EXPECT_EQ(UserData::sIndicatorData->FriendCount, 1);
    SendPacket_AllCancelReceve();
    EXPECT_EQ(Sent(), Request(CI_FriendAllCancel, 1));
    Reply(IC_FriendAllCancel, 0, 1);
    // Only entries that are still INVITED go. 11 was accepted just before and stays.
    EXPECT_EQ(Keys(*UserData::dFriendDatas), (std::vector{10, 11, 13}));
    EXPECT_EQ(std::tuple(Toast(), UserData::sIndicatorData->FriendCount), std::tuple("20223", 0));
}

TEST_F(FriendReplies, AFarewellSaysWhatHasEnded) {
    Reply(IC_FriendCancel, 20111);
    EXPECT_EQ(Message() + Toast(), "");
    // The text follows the status of the friend who is removed: WAIT gives 20224, INVITED 20223,
    // ACCEPTED 20222. 99 is not on the list and gives no toast.
    for (auto [csn, text] : {std::pair{10, "20224"}, {11, "20223"}, {13, "20222"}, {99, ""}}) {
        Reply(IC_FriendCancel, 0, csn);
        EXPECT_EQ(Toast(), text);
    }
    EXPECT_EQ(Keys(*UserData::dFriendDatas), std::vector{12});
}

TEST_F(FriendReplies, NobodyIsACandidateWhoIsKnownAlready) {
    Reply(IC_RecommendFriend, 0, 3, 10, OtherUserData(), 20, OtherUserData(), 21, OtherUserData());
    Reply(IC_FriendInvite, 20111);
    EXPECT_EQ(std::tuple(Toast(), Message()), std::tuple("20111", ""));
    Reply(IC_FriendInvite, 0, Other(20, WAIT));
    // Of the three candidates, 10 is a friend entry already and 20 has just been invited, so 21
    // alone remains.
    EXPECT_EQ(Keys(*UserData::dRecommendFriends), std::vector{21});
}

TEST_F(FriendReplies, PointsForAllCountAsTheServerSays) {
    Quests(R"([{"index": 1, "type": 10, "category": 1101}])");
    InventoryData points;
    points.ISN = 1;
    // The quest advances by the 7 at the end of the reply, not by the one friend listed in it.
    // That friend replaces entry 13, so the list keeps its four.
    Reply(IC_SendFriendPointAll, 0, 1, 13, Other(13, ACCEPTED), points, 7);
    EXPECT_EQ(std::tuple(CountOf("1101|0|0|0|0"), UserData::dFriendDatas->Datas.Count()), std::tuple(7, 4));
}

TEST_F(FriendReplies, AProfileOpensWithItsOwnersBonuses) {
    EmptyScenes({"ZiVuriPopup_NewUserInfo"});
    Reply(IC_OtherUserDetailInfo, NO);
    EXPECT_EQ(Message(), "20086");
    Close();
    OtherUserDetailData profile;
    // All three numbers must agree, because the bonuses are looked up under the owner's number 8
    // below.
    profile.nCSN = profile.sHeroAccountStat->nCSN = profile.sHeroCostumeListDatas->CSN = 8;
    profile.sHeroAccountStat->nAccountAtk = 6;
    Reply(IC_OtherUserDetailInfo, YES, profile);
    EXPECT_EQ(Given("ZiVuriPopup_NewUserInfo").As<Ptr<OtherUserDetailData>>()->nCSN, 8);
    EXPECT_EQ(std::tuple(UserData::dOtherHeroAccountStat->GetData(8)->nAccountAtk,
                         UserData::dOtherHeroCostumeListDatas->CSN),
              std::tuple(6, 8));
}

}  // namespace
