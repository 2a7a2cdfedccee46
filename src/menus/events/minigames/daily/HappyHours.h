#pragma once
#include <string>

/// When that slot of the region's day begins on the device's clock: "21", or "20:30". Both offsets are ahead
/// of GMT.
std::string HappyHourText(int slot, int regionHours, int deviceSeconds);

/// Whether the gift of a quarter that is over stands again before the device's midnight: its day begins and
/// ends with the region's.
bool ComesAgainToday(int slot, int now, int regionHours, int deviceSeconds);
