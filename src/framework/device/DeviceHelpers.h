#pragma once
#include "engine/device/Device.h"

/// What screens ask of the device.
namespace UtilFunction {

using Device::Vibrate;
/// 0 where the device is no iPhone. Players of newer iPhones may sign in with their phone's account.
constexpr int GetiOSVersion() {
    return 0;
}

}  // namespace UtilFunction
