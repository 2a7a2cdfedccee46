#pragma once

/// Adds to `count` one for each `period` of seconds since `genTime`, up to `most`, and moves `genTime` on.
/// What is left of a period carries over, unless there was enough already.
void RegenerateTickets(int& count, int& genTime, int most, int period, int now);

namespace UtilFunction {

/// Gives the player the action points that have come back since the server last said how many there are.
void GenerateTicket();

}  // namespace UtilFunction
