/*
 * Ignores both bar states and only logs a warning naming the device's system.
 */
#include "framework/device/SystemBars.h"

#include "engine/device/Device.h"
#include "framework/Logging.h"

void UtilFunction::applyUIStatesAndroid(AndroidStates, AndroidStates) {
    LogWarning("*** Error applyUIStatesAndroid, platform=" + Device::Now().system);
}
