#pragma once
#include <string>
#include <vector>

#include "state/event/GMEventData.h"

/// A bonus that the player holds, or one of an event that runs or is announced.
struct ListedBuff {
    enum Source {
        BOOSTER,       // an item that runs out, and may be bought again
        SUBSCRIPTION,  // an item or a purchase that runs out, and then leaves the list
        STOCK,         // items, counted in `nValue4`
        EVENT,
    };

    Source source = EVENT;
    Ptr<GMEventData> record;  // with its `sBuffBase`
    int product = 0;          // that sells it; 0: none
};

/// The player's own, then the events that run by their end, then those to come by their start. It leaves the
/// schedule in the order of the starts.
std::vector<ListedBuff> ListBuffs();

/// The opening of the event that runs or comes next; empty when there is none.
Ptr<DateTimeData> CurrentWindow(const GMEventData& event);
/// Its daily hours in the device's time, a line each: the one that runs lit, those that are past grey.
std::string OpeningHoursText(const GMEventData& event);
