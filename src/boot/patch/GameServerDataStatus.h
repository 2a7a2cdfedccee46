#pragma once
#include <string>
#include <vector>

#include "engine/base/Record.h"

/// What `serverStatus` says. From 3 to 8 the servers are closed without a word.
namespace ServerState {
inline constexpr int8_t MUST_UPGRADE = -1, OPEN = 0, MAINTENANCE = 1, BUILD_TOO_NEW = 2;
inline constexpr int8_t KEYED_NOTICE = 9,
                        FREE_NOTICE = 10;  // `noticeString` is a text's key; the text itself
}  // namespace ServerState

/// An entry of the status file for one build. What is -1 or empty changes nothing, and a field with the
/// player's region behind its name goes before the plain one.
struct ServerAddress : Record {
    int buildCount = -1, serverStatus = -1, checkAvailable = -1, checkDebugCode = -1, noticeTime = -1;
    int iosVersionCRC = -1, checkSRDebugger = -1;
    std::string upgradeUrl, bundlesType, assetVersion;
    std::string bundlesBaseWeb_gl, bundlesBaseWeb_jp, bundlesBaseWeb_tw, bundlesBaseWeb_kr;
    std::string gameServerIp, gameServerIp_kr, gameServerIp_gl, gameServerIp_jp, gameServerIp_tw;
    int gameServerPort = -1, gameServerPort_kr = -1, gameServerPort_gl = -1, gameServerPort_jp = -1,
        gameServerPort_tw = -1;
    std::string chatServerIp, chatServerIp_kr, chatServerIp_gl, chatServerIp_jp, chatServerIp_tw;
    int chatServerPort = -1, chatServerPort_kr = -1, chatServerPort_gl = -1, chatServerPort_jp = -1,
        chatServerPort_tw = -1;
    std::string pvpServerIp, pvpServerIp_kr, pvpServerIp_gl, pvpServerIp_jp, pvpServerIp_tw;
    int pvpServerPort = -1, pvpServerPort_kr = -1, pvpServerPort_gl = -1, pvpServerPort_jp = -1,
        pvpServerPort_tw = -1;
};

/// The file "gameserver_android.txt", which the operators publish and every start reads first.
/// `util/ServerStatus.h` tells what its switches mean.
struct GameServerDataStatus : Record {
    int minVersion = 0, maxVersion = 0;  // build counts
    int serverStatus = 0;
    std::string checkVersion;                // in the store
    std::string checktimeFrom, checktimeTo;  // of the maintenance or the notice
    std::string noticeString;
    int noticeTime = 0;  // so many seconds before a maintenance players are told of it
    int checkAvailable = 0, checkDebugCode = 0, iosVersionCRC = 0;
    std::string urlAppCafe, urlAppCafe_kr, urlAppCafe_jp, urlAppCafe_tw, urlAppCafe_gl, urlAppStore,
        urlBannerWeb;
    int checkRecordStep = 0, checkRecordDelayTime = 0, checkRecordDelaySpeed = 0,
        checkRecordDelayTryCount = 0;
    int checkWebRequestTimeout = 0, checkMultiLoading = 0, checkNetworkAsyncSocket = 0;
    std::string bundlesBaseWeb_gl, bundlesBaseWeb_jp, bundlesBaseWeb_tw, bundlesBaseWeb_kr;
    std::string logmsg_From, logmsg_To, logmsg_Server, logmsg_ID, logmsg_PW;  // enciphered
    std::vector<Ptr<ServerAddress>> listServer_DQ, listServer_Live;

    bool IsBuildTooNew() const;  // than the servers know
    bool IsBuildAllowed() const;
    /// Hands all its values to those who need them.
    void Apply();
};
