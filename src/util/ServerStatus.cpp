/*
 * Defines the shared switches and addresses that steer the client; checkNetworkAsyncSocket starts
 * at 1, the background connection, and checkRecordStep has Log_LumoraELK as its default.
 */
#include "util/ServerStatus.h"

namespace UtilFunction {

StoredValue<int8_t> retServerStatus, retIosVersionCRC;
StoredValue<uint16_t> checkNetworkAsyncSocket(1);
StoredValue<std::string> urlAppCafe, urlAppStore, urlBannerWeb;
StoredValue<uint16_t> retCheckAvailable;
StoredSetting<int> checkRecordStep("Setting_checkRecordStep", Log_LumoraELK);
StoredValue<int> checkRecordDelaySpeed;
StoredValue<uint16_t> checkRecordDelayTime, checkRecordDelayTryCount, checkWebRequestTimeout,
    checkMultiLoading;
StoredValue<bool> IsRegion_VoicePack, IsRegion_AssetBundle;

}  // namespace UtilFunction
