/*
 * Sends the player's own choices to the sandbox server: options, alarms, blocked users, account
 * bindings and reports. Each request is awaited before the client's records are read. Where the
 * server refuses, AwaitReply gives false, and the tests look at what the client then does with its
 * own notes.
 */
#include "net/requests/account/Options.h"

#include "framework/device/SignIns.h"
#include "framework/settings/PlayerPrefManager.h"
#include "net/requests/Common.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "tests/GameTest.h"

namespace {

using OptionsTest = GameTest;

TEST_F(OptionsTest, WhatThePlayerChoosesLastsBeyondTheLogin) {
    LogIn("new");
    // A copy is changed, so the held record does not already carry the values that the test looks
    // for.
    OptionData wanted = *UserData::sOptionData;
    wanted.PushNight = 0;
    wanted.TimeZoneOffset = -18000;
    NetworkManager::SendPacket_Option(wanted);
    EXPECT_TRUE(AwaitReply());
    RiftDungeonAlarmDatas alarms;
    alarms.SetData(30101, 1);
    NetworkManager::SendPacket_RiftPushOption(alarms);
    EXPECT_TRUE(AwaitReply());
    NetworkManager::SendPacket_ChatUserBlock(77, 1);
    EXPECT_TRUE(AwaitReply());

    ExpectFreshLoginAgrees();
    EXPECT_EQ(UserData::sOptionData->PushNight, 0);
    EXPECT_EQ(UserData::sOptionData->TimeZoneOffset, -18000);
    EXPECT_TRUE(UserData::dRiftDungeonAlarmDatas->Datas.Has(30101));
    EXPECT_EQ(UserData::dChatUserBlockDatas->GetData(77)->nBlockState, 1);
}

TEST_F(OptionsTest, ARefusedBindingSignsThatProviderOut) {
    LogIn("new");
    SignIns::Now().facebookUser = "friendly";
    PlayerPrefManager::Setting_AppleID = "first";
    NetworkManager::SendPacket_BindSNS();
    EXPECT_TRUE(AwaitReply());
    EXPECT_EQ(UserData::sCharacterData->AppleID, "first");

    // The character is bound to the first ID already, so the second is refused. Only the Apple ID
    // is then emptied; the Facebook user stays signed in.
    PlayerPrefManager::Setting_AppleID = "second";
    NetworkManager::SendPacket_BindSNS();
    EXPECT_FALSE(AwaitReply());
    EXPECT_EQ(PlayerPrefManager::Setting_AppleID.Get(), "");
    EXPECT_EQ(SignIns::Now().facebookUser, "friendly");
    ExpectFreshLoginAgrees();
}

TEST_F(OptionsTest, AReportIsRememberedAlsoWhenItIsTheSecond) {
    LogIn("new");
    int cheat = OtherPlayers()[3].CSN;
    auto& local = *PreLocalStatus::g_SelectStageInfo;
    for (bool isFirst : {true, false}) {
        // Emptied in both rounds, so the second one shows that a refused report is noted anew.
        local.lReportHackUser.clear();
        NetworkManager::SendPacket_ReportHackUser(cheat, "too fast");
        EXPECT_EQ(AwaitReply(), isFirst);
        EXPECT_TRUE(local.checkReportHackUser(cheat));
    }
}

}  // namespace
