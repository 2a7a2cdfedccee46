#pragma once

/// A client that runs over midnight asks for what the new day brings.
namespace NetworkManager {

bool CheckDailyDataUpdate();  // whether the region's day is another than when it last asked
/// Within five minutes of the last time it does not ask, and the home screen's popups follow at once.
void SendPacket_DailyDataUpdate();

}  // namespace NetworkManager
