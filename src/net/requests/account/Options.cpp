/*
 * Sends the account's options, sign-in bindings, rift alarms, reports and a few small messages,
 * and takes over what the server answers. The player's state changes in the replies, not in the
 * senders. Handlers differ in how they treat a refusal: some stop without an event, others pass
 * the result on so that a waiting screen can react.
 */
#include "net/requests/account/Options.h"

#include "engine/device/Device.h"
#include "framework/UtilEventManager.h"
#include "framework/device/SignIns.h"
#include "framework/settings/PlayerPrefManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/account/UserInfoData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

bool SendPacket_Option(const OptionData& wanted) {
    return SendRequest(CI_Option, wanted);
}

static void OnResponseOption(InPacket& iPacket) {
    // `ReadResult` is used here because the event must go out after a refusal too. The options
    // follow only a result of 0.
    int nResult = ReadResult(iPacket);
    if (nResult == 0) UserData::sOptionData->DecodeData(iPacket, false);
    Announce(IC_Option, nResult);
}

void SendPacket_BindSNS() {
    // All the known ids go along, whichever of them is new; the reply says which provider was
    // tried.
    SendRequest(CI_BindSNS, GetPlatform(), Device::Now().id, SignIns::Now().facebookUser,
                SignIns::Now().gameServiceUser, PlayerPrefManager::Setting_AppleID.Get());
}

static void OnResponseBindSNS(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    // Read before the result is judged, because it is needed when the binding has failed.
    auto tried = static_cast<LoginType>(iPacket.Decode4());
    if (nResult != 0) {
        // Clears just the id that was tried, so the other sign-ins survive. Another login type
        // clears nothing. No event follows a refusal, only the popup.
        if (tried == LoginType::APPLE) PlayerPrefManager::Setting_AppleID = "";
        if (tried == LoginType::GOOGLE_PLAY) SignIns::Now().gameServiceUser.clear();
        if (tried == LoginType::FACEBOOK) SignIns::Now().facebookUser.clear();
        return ShowResultPopup(nResult);
    }
    CharacterData& character = *UserData::sCharacterData;
    // The order of this list is the order of the four strings in the packet. The server's values
    // replace all four ids, including those that were not being bound.
    for (auto* id :
         {&character.FacebookID, &character.GameCenterID, &character.GooglePlayID, &character.AppleID})
        *id = iPacket.DecodeStr();
    Announce(IC_BindSNS);
}

void SendPacket_RiftPushOption(const RiftDungeonAlarmDatas& mRiftDungeonAlarmDatas) {
    SendRequest(CI_Rift_Push_Option, mRiftDungeonAlarmDatas);
}

static void OnResponseRiftPushOption(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // What is stored are the entries in the reply, not those that were sent.
    UserData::dRiftDungeonAlarmDatas->SetDatas(*Read<RiftDungeonAlarmDatas>(iPacket));
    Announce(IC_Rift_Push_Option);
}

void SendPacket_ReportHackUser(int nReportedCSN, const std::string& sComment) {
    SendRequest(CI_ReportHackUser, nReportedCSN, sComment);
}

static void OnResponseReportHackUser(InPacket& iPacket) {
    constexpr int REPORTED = 20748, REPORTED_BEFORE = 21922;
    int nResult = iPacket.Decode4();
    int nReportedCSN = iPacket.Decode4();
    // A player reported earlier is remembered just like a new one. With 21922 the number is saved,
    // the popup appears and the event carries 21922; with 0 it is saved and a toast appears.
    if (nResult == 0 || nResult == REPORTED_BEFORE)
        PreLocalStatus::g_SelectStageInfo->SaveReportHackUser(nReportedCSN);
    if (nResult == 0)
        ShowResultToast(REPORTED);
    else
        ShowResultPopup(nResult);
    UtilEventManager::hitCheckPacketResponse(IC_ReportHackUser, nResult);
}

void SendPacket_CheckTestDevice() {
    SendRequest(CI_CheckTestDevice, Device::Now().id, Device::Now().model);
}

static void OnResponseCheckTestDevice(InPacket& iPacket) {
    // The sense turns round here: the server's 1 means allowed and becomes 0 in the event, while
    // its 0 becomes 1.
    bool isAllowed = iPacket.Decode4() > 0;
    Announce(IC_CheckTestDevice, isAllowed ? 0 : 1);
}

void SendPacket_MiniGameResult() {
    SendRequest(CI_MiniGame_Result);
}

void SendPacket_UserInfoDataUpdate(const UserInfoData& sUserInfoData, int nDataType) {
    SendRequest(CI_UserInfoDataUpdate, nDataType, sUserInfoData);
}

/// The server's own tests send it; the client never asks.
static void OnResponseEsUnitTest(InPacket& iPacket) {
    if (!Refused(iPacket)) Announce(IC_EsUnitTest);
}

static const PacketFamily s_optionsFamily([] {
    AddPacketHandler(IC_Option, OnResponseOption);
    AddPacketHandler(IC_BindSNS, OnResponseBindSNS);
    AddPacketHandler(IC_Rift_Push_Option, OnResponseRiftPushOption);
    AddPacketHandler(IC_ReportHackUser, OnResponseReportHackUser);
    AddPacketHandler(IC_CheckTestDevice, OnResponseCheckTestDevice);
    AddPacketHandler(IC_EsUnitTest, OnResponseEsUnitTest);
});

}  // namespace NetworkManager
