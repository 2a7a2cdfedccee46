#pragma once
#include <optional>

/// When a limit of so many days next begins anew: 1 is the day, 7 the week, 30 the month. Others never do.
std::optional<int> NextResetOfPeriod(int periodlimit_day);
