#pragma once
#include <string_view>

/// What the publisher wants to know of downloads.
enum class VaskDownloadType { Start, Complete, Fail, Donload };

namespace UtilFunction {

/// One download that is over, well or not.
void Vask_SendDownloadLog(VaskDownloadType downType, std::string_view file_name, int file_size,
                          float fDeltaTime, bool isDownload = true);

}  // namespace UtilFunction
