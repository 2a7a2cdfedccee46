/*
 * Blocks user 77 and unblocks it again, waiting each time until the client's record follows, then
 * expects the same state in the account on the server.
 */
#include "net/requests/Common.h"

#include "state/social/SocialStore.h"
#include "tests/net/ClientTest.h"

namespace {

using CommonRequestsTest = ClientTest;

TEST_F(CommonRequestsTest, WhomThePlayerBlocksIsKnownOnBothSides) {
    for (int state : {1, 0}) {
        NetworkManager::SendPacket_ChatUserBlock(77, state);
        Until([&] {
            auto block = UserData::dChatUserBlockDatas->GetData(77);
            return block && block->nBlockState == state;
        });
        EXPECT_EQ(m_sandbox.account.blockedUsers.GetData(77)->nBlockState, state);
    }
}

}  // namespace
