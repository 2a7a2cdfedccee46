#pragma once
#include <cstdint>
#include <string_view>

/// What the publisher wants to know of downloads.
enum class VaskDownloadType { Start, Complete, Fail, Donload };

namespace UtilFunction {

/// One download that is over, well or not.
void Vask_SendDownloadLog(VaskDownloadType downType, std::string_view file_name, int file_size,
                          float fDeltaTime, bool isDownload = true);

/// The bundles of one start are told of together.
void Vask_SendDownloadLog_Start(int newDownloadCount, int64_t newDownloadTotal);
void Vask_SendDownloadLog_Add(VaskDownloadType downType, std::string_view file_name, int file_size,
                              float fDeltaTime, bool isDownload);
void Vask_SendDownloadLog_Finish(VaskDownloadType downType);

}  // namespace UtilFunction
