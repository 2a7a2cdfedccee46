#pragma once
#include <string>

#include "framework/settings/StoredSetting.h"
#include "state/Stored.h"

/// What the server-status file says about how the client should behave.
namespace UtilFunction {

/// 0: the servers are open. Above: closed, but for the devices of testers.
extern StoredValue<int8_t> retServerStatus;
extern StoredValue<int8_t> retIosVersionCRC;

/// Which connection to the game server: 0 the one on the main thread, else the one in the background.
extern StoredValue<uint16_t> checkNetworkAsyncSocket;

/// The community, the page for reviews, and the address under which the pictures of banners lie.
extern StoredValue<std::string> urlAppCafe, urlAppStore, urlBannerWeb;

/// What is written into reports and mailed.
enum eLogCheckType { Log_Exception = 1, Log_Error = 2 };
extern StoredValue<uint16_t> retCheckAvailable;
/// Who is told of downloads.
enum eLogRecordStep { Log_LumoraELK = 1, Log_Analytics = 2, Log_Server = 4 };
extern StoredSetting<int> checkRecordStep;

/// A download that is no faster than so many bytes a second for so many seconds begins anew, so often.
extern StoredValue<int> checkRecordDelaySpeed;
extern StoredValue<uint16_t> checkRecordDelayTime, checkRecordDelayTryCount;
extern StoredValue<uint16_t> checkWebRequestTimeout;  // seconds; 0: none
extern StoredValue<uint16_t> checkMultiLoading;       // bundles that are opened side by side

// Set by the start-up.
extern StoredValue<bool> IsRegion_VoicePack, IsRegion_AssetBundle;

}  // namespace UtilFunction
