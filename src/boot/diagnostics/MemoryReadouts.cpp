#include "boot/diagnostics/MemoryReadouts.h"

#include <unistd.h>

#include <fstream>

#include "boot/Content.h"
#include "boot/patch/BundleKeeper.h"
#include "data/LoadedBundles.h"
#include "engine/device/Device.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/Memory.h"

namespace UtilFunction {

static constexpr double MEGABYTE = 1 << 20;

std::string getCurrentMemory() {
    return Format("Memory={0}, spaceOccupied={1}", GetMemorySize(UsedMemory(), false),
                  GetMemorySize(BundleKeeper::Instance()->Store().Size(), false));
}

std::string getCurrentCount() {
    std::string name;
    double user = 0, nice = 0, system = 0, idle = 0, disk = 0;
    std::ifstream("/proc/stat") >> name >> user >> nice >> system >> idle >> disk;
    double busy = user + nice + system, all = busy + idle + disk;
    double free = static_cast<double>(sysconf(_SC_AVPHYS_PAGES) * sysconf(_SC_PAGESIZE)) / MEGABYTE;
    return Format("cpu:{0,6:##0.00}%, mem:{1,6:##0.00}MB, phy:{2,6:##0.00}", all > 0 ? busy / all * 100 : -1,
                  free, all > 0 ? disk / all * 100 : -1);
}

void LogSceneMemory(int maxCount) {
    constexpr size_t USUAL_COUNT = 100;
    if (!IsDebugLog()) return;
    std::vector<std::pair<size_t, std::string>> assets;
    for (const std::string& bundle : Content::Names())
        for (auto& entry : LoadedBundles::Find(bundle)->Entries())
            if (!entry.name.starts_with("d_"))
                assets.emplace_back(entry.data.size(), Format("{0} : {1}", bundle, entry.name));
    std::ranges::sort(assets, std::greater());
    size_t count = std::min(assets.size(), maxCount < 1 ? USUAL_COUNT : static_cast<size_t>(maxCount));
    Log(Format("---------- LogSceneMemory... #Start count={0}, maxCount={1}", assets.size(), count));
    int64_t total = 0;
    for (size_t i = 0; i < count; ++i) {
        auto& [size, name] = assets[i];
        total += static_cast<int64_t>(size);
        Log(Format("--- LogSceneMemory #{0}, {1} / Mem : {2:#,0}Bytes / Total : {3}", i + 1, name, size,
                   GetMemorySize(total, false)));
    }
    Log(Format("---------- LogSceneMemory... #End memCount={0}, memTotal={1}", count,
               GetMemorySize(total, false)));
}

Routine showTotalMemory(Ref<Label> _memText) {
    while (_memText) {
        double downloaded = static_cast<double>(BundleKeeper::Instance()->Store().Size()) / MEGABYTE;
        _memText->SetText(Format("{0} : {1:#,0}", Device::Now().system, UsedMemory()) +
                          (downloaded > 0 ? Format(", SpaceOccupied : {0:#,0.000} MB", downloaded) : ""));
        co_await Seconds(1);
    }
}

}  // namespace UtilFunction
