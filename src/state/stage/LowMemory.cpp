/*
 * Compares the device's memory with a tuned limit; exactly the limit is enough.
 */
#include "state/stage/LowMemory.h"

#include "engine/device/Device.h"
#include "net/Tuning.h"

bool UtilFunction::CheckLowRaidBossMemory(int /*maxCount*/) {
    return Device::Now().memory < Tuning("c_option_memory_limit_raidboss");
}
