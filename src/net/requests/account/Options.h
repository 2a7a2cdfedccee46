#pragma once
#include <string>

struct OptionData;
struct RiftDungeonAlarmDatas;
struct UserInfoData;

/// Requests about the account and its options.
namespace NetworkManager {

/// The number by which the servers know this kind of device.
constexpr int GetPlatform() {
    return 2;
}

/// Asks the server to keep these. `UserData::sOptionData` stays as it is until the server agrees.
bool SendPacket_Option(const OptionData& wanted);
/// Binds the account to whoever is signed in with a provider. A refusal signs that one out again.
void SendPacket_BindSNS();
/// Of which rifts the player wants to be told: those entries that have changed.
void SendPacket_RiftPushOption(const RiftDungeonAlarmDatas& mRiftDungeonAlarmDatas);
/// Reports a player for cheating. The event of the reply carries its result, also that of a refusal.
void SendPacket_ReportHackUser(int nReportedCSN, const std::string& sComment);

/// Whether this device may play while the servers are closed for tests. The event of the reply has 0 when it
/// may.
void SendPacket_CheckTestDevice();

// The replies to these two are handled with their features.
void SendPacket_MiniGameResult();
void SendPacket_UserInfoDataUpdate(const UserInfoData& sUserInfoData, int nDataType);

}  // namespace NetworkManager
