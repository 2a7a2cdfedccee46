#pragma once
#include <string>
#include <vector>

#include "engine/base/Calendar.h"

namespace UtilFunction {

/// What time it is at the device's place, as public time servers say. The device's own time when none of them
/// answers. Blocks for up to 3 seconds for each.
DateTime GetNetworkTime();

/// Those that are asked, in this order; GameConfig.ini names them.
struct TimeServer {
    std::string host;
    int port = 123;
};
std::vector<TimeServer>& TimeServers();

}  // namespace UtilFunction
