#pragma once

// In seconds.
inline constexpr int A_MINUTE = 60, AN_HOUR = 60 * A_MINUTE, A_DAY = 24 * AN_HOUR, A_WEEK = 7 * A_DAY;
