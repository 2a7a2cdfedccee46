#pragma once
#include "engine/device/Device.h"

/// What screens ask of the device.
namespace UtilFunction {

using Device::Vibrate;
constexpr int GetiOSVersion() {
    return 0;  // of an iPhone, where players may sign in with their phone's account
}

}  // namespace UtilFunction
