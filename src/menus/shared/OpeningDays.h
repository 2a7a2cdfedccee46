#pragma once
#include <string>
#include <vector>

/// What opens by the days of the player's region opens at another hour for whoever lives elsewhere.
int SecondsAheadOfRegion();  // the device's clock

/// "Mon, Fri"; to players whose own day is another, when that is on their clock: "Sun, Thu from 15:00".
std::string OpeningDaysText(const std::vector<int>& weekdays, int secondsAhead = SecondsAheadOfRegion());
