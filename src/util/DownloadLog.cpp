#include "framework/DownloadLog.h"

#include "framework/Logging.h"

void UtilFunction::Vask_SendDownloadLog(VaskDownloadType downType, std::string_view file_name, int file_size,
                                        float fDeltaTime, bool) {
    Log(Format("Download of {0}: {1}, {2} bytes in {3:F2} s", file_name,
               downType == VaskDownloadType::Fail ? "failed" : "done", file_size, fDeltaTime));
}
