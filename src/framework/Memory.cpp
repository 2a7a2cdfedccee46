/*
 * Formats byte counts, reads how much memory the process holds, and gives some back.
 */
#include "framework/Memory.h"

#include <unistd.h>

#include <cmath>
#include <fstream>

#include "engine/base/Heap.h"
#include "engine/draw/Sprites.h"
#include "framework/Logging.h"

namespace UtilFunction {

std::string GetMemorySize(int64_t longValue, bool isCeiling) {
    constexpr float KB = 1024;
    constexpr const char* UNITS[] = {"Byte", "KB", "MB", "GB", "TB"};
    size_t unit = isCeiling ? 1 : 0;  // players are told of no bytes
    // With `isCeiling` counting starts at KB and rounds up: 1500 is 1.46 and reads "2 KB". Without
    // it, 1536 reads "1.500 KB".
    float value = static_cast<float>(longValue) / (isCeiling ? KB : 1);
    for (; value >= KB && unit + 1 < std::size(UNITS); ++unit) value /= KB;
    if (unit > 0 && !isCeiling) return Format("{0:#,0.000} {1}", value, UNITS[unit]);
    return Format("{0:#,0} {1}", static_cast<int64_t>(std::ceil(value)), UNITS[unit]);
}

int64_t UsedMemory() {
    int64_t reserved = 0, used = 0;  // in pages
    // The kernel counts in pages, the second number being those resident; a failed read leaves 0.
    std::ifstream("/proc/self/statm") >> reserved >> used;
    return used * sysconf(_SC_PAGESIZE);
}

void ClearMemory() {
    Trace(" ---> DebugLoadTime, UtilFunction::ClearMemory(), beforeMemory=, showMemory=" + strShowMemory());
    Sprites::DropUnused();
    Heap::TrimIfMuchIsHeld();
}

}  // namespace UtilFunction
