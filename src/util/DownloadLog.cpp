/*
 * Turns downloads into JSON records and hands them to LPPlugController while checkRecordStep has
 * the bit Log_LumoraELK. A single file goes out at once through Vask_SendDownloadLog and leaves
 * the batch alone. A batch takes three steps that share s_downloadBatch: Start empties it and
 * announces the planned count and size, Add gathers one file at a time, and Finish sends the sums.
 */
#include "framework/DownloadLog.h"

#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/device/Device.h"
#include "framework/Logging.h"
#include "framework/device/Attribution.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/sdk/LumoraPlusSettings.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "util/ServerStatus.h"

namespace UtilFunction {

namespace {

/// What one record tells of.
struct Downloads {
    std::string names, failedNames;  // with commas between
    int count = 0, failedCount = 0;
    int64_t size = 0;
    float seconds = 0;
};
Static<Downloads> s_downloadBatch;

void AppendFileName(std::string& names, std::string_view name) {
    // The comma goes before each name but the first: "a", then "b", gives "a,b".
    names.append(names.empty() ? "" : ",").append(name);
}

void SendDownloads(const char* operation, VaskDownloadType downType, const Downloads& of) {
    if (!(checkRecordStep & Log_LumoraELK)) return;
    try {
        int status = static_cast<int>(downType);
        std::string time = Format("{0,7:F2}", of.seconds), none;
        // Keeps the division below from a time of zero or nearly zero. 1,000,000 bytes in 4
        // seconds give a speed of 250000.00; the same in 0.005 seconds gives "0".
        bool hasSpeed = of.size >= 1 && of.seconds >= 0.01f;
        std::string record = JSON::ToJson({
            {"edge_host", none},
            {"cache_hit_count", none},
            {"cache_miss_count", none},
            {"time", time},
            {"failed_file", of.failedNames},
            {"failed_count", std::to_string(of.failedCount)},
            {"type", std::string("downloadtime")},
            {"app_id", LumoraPlusSettings::Instance().EditionAppId()},
            {"network", std::to_string(static_cast<int>(Device::Now().network))},
            {"file_name", of.names},
            {"file_size", Format("{0,14:N0}", of.size)},
            {"speed", hasSpeed ? Format("{0,14:F2}", static_cast<double>(of.size) / of.seconds) : "0"},
            {"status", std::to_string(status)},
            {"down_time", time},
            {"down_server", Region_Server()},
            {"down_type", Lower(ServerType())},
            {"down_country", Region_CountryCode()},
            {"down_platform", std::string(PLATFORM_NAME)},
            {"down_usn", std::to_string(PlayerPrefManager::Setting_LastLoginUSN.Get())},
            {"deviceuniqueid", Device::Now().id},
        });
        LPPlugController::Instance()->SendDownloadLog(BuildText(), status, of.count,
                                                      static_cast<int>(of.size), record);
    } catch (const std::exception& error) {
        // A std::exception from building or sending the record ends here in the log, so the
        // caller's download goes on.
        LogError(Format("*** Error {0}(), Exception={1}", operation, error.what()));
    }
}

}  // namespace

void Vask_SendDownloadLog(VaskDownloadType downType, std::string_view file_name, int file_size,
                          float fDeltaTime, bool isDownload) {
    if ((checkRecordStep & Log_LumoraELK) && !isDownload) return;
    bool hasFailed = downType == VaskDownloadType::Fail;
    std::string name(file_name);
    // The status is Donload even for a failed file; the failure shows in failed_file and
    // failed_count. Unlike in a batch, the failed name stands in file_name as well.
    SendDownloads("Vask_SendDownloadLog", VaskDownloadType::Donload,
                  {name, hasFailed ? name : "", !hasFailed, hasFailed, file_size, fDeltaTime});
    if (checkRecordStep & Log_Analytics) SendAttributionEvent("DownloadStep", "Step", name);
}

// Emptying the batch drops what an unfinished one left behind. The planned count and size go into
// this record alone, not into the batch, which counts from zero.
void Vask_SendDownloadLog_Start(int newDownloadCount, int64_t newDownloadTotal) {
    *s_downloadBatch = {};
    SendDownloads("Vask_SendDownloadLog_Start", VaskDownloadType::Start,
                  {.count = newDownloadCount, .size = newDownloadTotal});
}

void Vask_SendDownloadLog_Add(VaskDownloadType downType, std::string_view file_name, int file_size,
                              float fDeltaTime, bool isDownload) {
    if (!(checkRecordStep & Log_LumoraELK) || !isDownload) return;
    Downloads& batch = *s_downloadBatch;
    if (downType == VaskDownloadType::Complete) {
        AppendFileName(batch.names, file_name);
        ++batch.count;
        batch.size += file_size;
        // The times of the files are added up, so 2 and 3 seconds make 5 even if the two ran side
        // by side. A failed file adds neither its size nor its time.
        batch.seconds += fDeltaTime;
    } else if (downType == VaskDownloadType::Fail) {
        AppendFileName(batch.failedNames, file_name);
        ++batch.failedCount;
    } else {
        LogError(Format("*** Error Vask_SendDownloadLog_Add(), downType={0}",
                        downType == VaskDownloadType::Start ? "Start" : "Donload"));
    }
}

void Vask_SendDownloadLog_Finish(VaskDownloadType downType) {
    // Taking the batch and emptying it in one step keeps a second Finish from sending the same
    // files again.
    Downloads batch = std::exchange(*s_downloadBatch, {});
    // One failed file is enough to turn the whole batch into Fail, whatever the caller passed.
    SendDownloads("Vask_SendDownloadLog_Finish", batch.failedCount > 0 ? VaskDownloadType::Fail : downType,
                  batch);
}

}  // namespace UtilFunction
