/*
 * Asks for the daily data with the region's clock as the measure, and keeps the time of the last
 * request in UserData to hold back repeats.
 */
#include "net/requests/account/DailyData.h"

#include "framework/time/ServerTime.h"
#include "net/requests/Request.h"
#include "net/requests/account/Options.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/RequestTimes.h"
#include "util/event/EventPopups.h"

using enum PacketProtocol::ECLIENTINTER;

static DateTime TimeInRegion() {
    return UtilFunction::GetNowGmTimeAddHour(0, UtilFunction::GetResionOffSetTime());
}

namespace NetworkManager {

bool CheckDailyDataUpdate() {
    DateTime now = TimeInRegion(), last = UserData::m_SendDailyUpdateTime;
    return now.day != last.day || now.month != last.month;
}

void SendPacket_DailyDataUpdate() {
    constexpr int SHORTEST_PAUSE = 300;
    DateTime now = TimeInRegion(), last = UserData::m_SendDailyUpdateTime;
    // A new day overrides the pause: from 23:58 to 00:01 just 180 seconds pass, yet the day
    // differs and the request goes out.
    if (now.Seconds() - last.Seconds() <= SHORTEST_PAUSE && !CheckDailyDataUpdate())
        return ShowHomeEventPopup();
    // The time is kept after a successful send, so a failed one does not start the pause.
    if (SendRequest(CI_UpdateValue, GetPlatform(), static_cast<const std::string&>(UserData::VaskID)))
        UserData::m_SendDailyUpdateTime = now;
}

}  // namespace NetworkManager
