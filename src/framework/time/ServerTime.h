#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Calendar.h"

/// The server's clock, the resets of the player's region, and texts of times. Seconds count from 1970, GMT.
namespace UtilFunction {

int GetNowGmTimeSecond();  // the server's time
DateTime GetNowGmTime();
DateTime GetNowGmTimeAddHour(int nAddDay, int AddHour);
int GetNowTimeSecond();               // the device's local time
int GetResionOffSetTime();            // hours that the player's region is ahead of GMT
int GetResionSeasonInitOffSetTime();  // the same, for the days of seasons and guild dungeons

DateTime UnixTimeStampToDateTime(int64_t unixTimeStamp);
DateTime GetUnixTimeStampToDateTime(double unixTimeStamp, bool isLocalTime);
int GetDateTimeToUnixTimeStamp(const DateTime& time);
DateTime GetConvertGmTimeSecondLocalDataTime(int GmTimeSecond);  // as the device's clock shows it
DateTime GetTimeZoneOffsetNowTime(double TimeZoneOffset);        // seconds ahead of GMT

// Some servers send dates in their own local time. These turn them into the device's local time and back, and
// have nothing to do with the clock above. A date that was never set counts as yesterday, 00:00.

/// Takes note of the server's local time; how many seconds the device's is ahead of it.
int Set_ServerTime(const DateTime& dtServerTime);
int Get_ServerTimeDiff();
DateTime ConvertTime_LocalToServer(const DateTime& dtLocalTime);
DateTime ConvertTime_ServerToLocal(const DateTime& dtServerTime);

int GetRemainTime(int nTime);  // seconds until then, below 0 when it is past
int GetRemainTime(const DateTime& sDateTime);

// When the next one is. Days, weeks (Mondays) and months begin at midnight in the player's region.
int GetDailyInitTime();
int GetDailyInitTime(int ts);  // after that moment
int GetWeeklyInitTime();
int GetWeeklyInitTime(int ts);
int GetMonthlyInitTime();
int GetMonthlyInitTime(int ts);
/// The end of a shop that is open from one month of the year to another.
int GetTimeLimitShopEndTime(int startMonth, int endMonth);
int GetCurrentMonth();                // in the player's region
std::string GetMidnightRemainTime();  // 04:59:59

std::string GetRemainTimeNumberStr(int seconds);       // 26:03:04
std::string GetRemainTimeNumberShortStr(int seconds);  // 26:03
std::string GetRemainTimeStr(double nTotalSeconds);    // its largest unit: "2 hours"
std::string GetRemainTimeStr24(double nTotalSeconds);  // "1 day", or 23:59:59
std::string GetLastTimeStr(int nTotalSeconds);         // "23 hours ago"

}  // namespace UtilFunction
