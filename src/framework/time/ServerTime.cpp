/*
 * Works with two separate notions of server time. The first is Clock::ServerTime in GMT, from
 * which the resets and remaining times come: InRegion shifts a moment so that its calendar fields
 * read as in the player's region, the fields are moved to the wanted day, and Midnight shifts back
 * to GMT. The second is s_serverTimeDiff, which Set_ServerTime stores and the two ConvertTime
 * functions apply to local dates. The text functions only format counts of seconds they are given.
 */
#include "framework/time/ServerTime.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Static.h"
#include "engine/base/TimeSpans.h"
#include "framework/Logging.h"
#include "framework/settings/Region.h"

namespace {

constexpr int SUNDAY = 0;

// Message ids of the remaining and the passed time.
constexpr int DAYS_LEFT = 20326, HOURS_LEFT = 20327, MINUTES_LEFT = 20328, SECONDS_LEFT = 20329;
constexpr int MINUTES_AGO = 20104, HOURS_AGO = 20105, DAYS_AGO = 20106;

// The fields of the result are right for the region, but its Seconds() are no longer GMT; Midnight
// takes the shift out again.
DateTime InRegion(int64_t seconds) {
    return DateTime::FromSeconds(seconds + UtilFunction::GetResionOffSetTime() * AN_HOUR);
}
/// When that day begins in the player's region.
int Midnight(DateTime day) {
    // Expects a day from InRegion. With an offset of 9 hours, 2 January 1970 begins at 86400 -
    // 32400 = 54000.
    day.hour = day.minute = day.second = 0;
    return static_cast<int>(day.Seconds() - UtilFunction::GetResionOffSetTime() * AN_HOUR);
}

// Hours do not wrap at 24: 93784 seconds give 26:03:04.
std::string ClockText(int seconds) {
    return Format("{0:00}:{1:00}:{2:00}", seconds / AN_HOUR, seconds / A_MINUTE % 60, seconds % 60);
}

/// How far away that is, whether past or to come; cut to what an int can hold.
double Seconds(double count) {
    // NaN becomes 0 because turning it into an int, as the callers do, is undefined.
    return std::isnan(count) ? 0 : std::min(std::abs(count), 2e9);
}

Static<int64_t> s_serverTimeDiff;  // seconds that the device's local time is ahead of the server's

DateTime ToLocal(int64_t gmt) {
    // The offset is asked for the given moment, not for now, so a date in another season gets its
    // own.
    return DateTime::FromSeconds(gmt + Clock::LocalOffset(gmt));
}
DateTime LocalNow() {
    return ToLocal(Clock::DeviceTime() / 1000);
}
DateTime OrYesterday(const DateTime& time) {
    if (time != DateTime()) return time;
    DateTime today = LocalNow();
    return DateTime{today.year, today.month, today.day}.AddDays(-1);
}
std::string LogText(const DateTime& time) {
    return FormatTime("yyyy-MM-ddTHH:mm:ss", time);
}

}  // namespace

namespace UtilFunction {

int GetNowGmTimeSecond() {
    return static_cast<int>(Clock::ServerTime());
}
DateTime GetNowGmTime() {
    return DateTime::FromSeconds(Clock::ServerTime());
}
DateTime GetNowGmTimeAddHour(int nAddDay, int AddHour) {
    return GetNowGmTime().AddDays(nAddDay).AddSeconds(int64_t{AddHour} * AN_HOUR);
}
int GetNowTimeSecond() {
    return static_cast<int>(LocalNow().Seconds());
}
int GetResionOffSetTime() {
    std::string region = Region_Server();
    // Every region besides these two, an unknown one too, counts as 9 hours ahead.
    return region == "tw" ? 8 : region == "gl" ? 0 : 9;
}

int GetResionSeasonInitOffSetTime() {
    return GetResionOffSetTime();
}

DateTime UnixTimeStampToDateTime(int64_t unixTimeStamp) {
    return DateTime::FromSeconds(unixTimeStamp);
}
DateTime GetUnixTimeStampToDateTime(double unixTimeStamp, bool isLocalTime) {
    // Clamped before the cast, since a double beyond the range of int64_t has no defined result.
    // The fraction is cut off: 1.9 becomes 1.
    int64_t seconds = static_cast<int64_t>(std::clamp(unixTimeStamp, -1e11, 1e12));
    return isLocalTime ? ToLocal(seconds) : DateTime::FromSeconds(seconds);
}
int GetDateTimeToUnixTimeStamp(const DateTime& time) {
    return static_cast<int>(time.Seconds());
}
DateTime GetConvertGmTimeSecondLocalDataTime(int GmTimeSecond) {
    return GetUnixTimeStampToDateTime(GmTimeSecond, true);
}
DateTime GetTimeZoneOffsetNowTime(double TimeZoneOffset) {
    // The wanted offset is added by hand, so false keeps the device's own offset out.
    return GetUnixTimeStampToDateTime(static_cast<double>(Clock::DeviceTime() / 1000) + TimeZoneOffset,
                                      false);
}

int Set_ServerTime(const DateTime& dtServerTime) {
    // Read once, so that the stored difference and the log line agree. A device at 15:00 and a
    // server at 14:00 give 3600.
    DateTime now = LocalNow();
    *s_serverTimeDiff = now.Seconds() - dtServerTime.Seconds();
    std::string line =
        Format("***** Set_ServerTime() , Server_TimeDiff={0}, dtCurTime={1}, servertime={2}, TimeZone={3}",
               *s_serverTimeDiff, LogText(now), LogText(dtServerTime),
               (now.Seconds() - Clock::DeviceTime() / 1000) / AN_HOUR);
    // An hour or more apart, in either direction, is logged as a warning; the difference is kept
    // all the same.
    std::abs(*s_serverTimeDiff) < AN_HOUR ? Log(line) : LogWarning("*** Warning " + line);
    return Get_ServerTimeDiff();
}
int Get_ServerTimeDiff() {
    return static_cast<int>(*s_serverTimeDiff);
}
DateTime ConvertTime_LocalToServer(const DateTime& dtLocalTime) {
    // The device is ahead by the difference, so it is taken away here and added on the way back:
    // with 3600, 15:00 local is 14:00 on the server.
    return OrYesterday(dtLocalTime).AddSeconds(-*s_serverTimeDiff);
}
DateTime ConvertTime_ServerToLocal(const DateTime& dtServerTime) {
    return OrYesterday(dtServerTime).AddSeconds(*s_serverTimeDiff);
}

int GetRemainTime(int nTime) {
    return nTime - GetNowGmTimeSecond();
}
int GetRemainTime(const DateTime& sDateTime) {
    // Limits both ends alike, so a very distant date stays within an int instead of wrapping. The
    // date must be in GMT, as Clock::ServerTime is.
    constexpr int64_t LONGEST = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(sDateTime.Seconds() - Clock::ServerTime(), -LONGEST, LONGEST));
}

int GetDailyInitTime() {
    return GetDailyInitTime(GetNowGmTimeSecond());
}
int GetDailyInitTime(int ts) {
    // The result lies after ts even when ts is itself a midnight: at an offset of 9 hours, 54000
    // gives 140400, a full day later.
    return Midnight(InRegion(ts).AddDays(1));
}
int GetWeeklyInitTime() {
    return GetWeeklyInitTime(GetNowGmTimeSecond());
}
int GetWeeklyInitTime(int ts) {
    DateTime day = InRegion(ts);
    int weekday = day.DayOfWeek();
    // Days until the next Monday: 1 from a Sunday, 5 from a Wednesday (8 - 3), and 7 from a
    // Monday, whose own reset has already begun.
    return Midnight(day.AddDays(weekday == SUNDAY ? 1 : 8 - weekday));
}
int GetMonthlyInitTime() {
    return GetMonthlyInitTime(GetNowGmTimeSecond());
}
int GetMonthlyInitTime(int ts) {
    DateTime day = InRegion(ts);
    // Set before the month is added, so that the 31st never meets a shorter month.
    day.day = 1;
    return Midnight(day.AddMonths(1));
}

int GetTimeLimitShopEndTime(int startMonth, int endMonth) {
    DateTime day = InRegion(GetNowGmTimeSecond());
    day.day = 1;
    // Counts to the month after endMonth, whose first midnight is the end. For a shop from 11 to
    // 2, December gives 3 - 12 + 12 = 3 months and January gives 3 - 1 = 2; both lead to 1 March.
    int months = endMonth + 1 - day.month;
    if (endMonth < startMonth && day.month >= startMonth) months += 12;  // it ends in the next year
    // Once the end has passed the count is negative; 0 then gives the start of the current month,
    // a moment already past.
    return Midnight(day.AddMonths(std::max(months, 0)));
}
int GetCurrentMonth() {
    return InRegion(GetNowGmTimeSecond()).month;
}
std::string GetMidnightRemainTime() {
    DateTime now = InRegion(GetNowGmTimeSecond());
    // Runs from 23:59:59 at midnight down to 00:00:00 in the last second, so 24:00:00 never shows.
    return Format("{0:00}:{1:00}:{2:00}", 23 - now.hour, 59 - now.minute, 59 - now.second);
}

std::string GetRemainTimeNumberStr(int seconds) {
    return ClockText(std::max(seconds, 0));
}
std::string GetRemainTimeNumberShortStr(int seconds) {
    seconds = std::max(seconds, 0);
    return Format("{0:00}:{1:00}", seconds / AN_HOUR, seconds / A_MINUTE % 60);
}
std::string GetRemainTimeStr(double nTotalSeconds) {
    // The sign is lost here, so -7200 reads like 7200. The unit is cut, not rounded: 7199 seconds
    // are 1 hour.
    int seconds = static_cast<int>(Seconds(nTotalSeconds));
    if (seconds >= A_DAY) return ResManagerMessage::GetMsg(DAYS_LEFT, {seconds / A_DAY});
    if (seconds >= AN_HOUR) return ResManagerMessage::GetMsg(HOURS_LEFT, {seconds / AN_HOUR});
    if (seconds >= A_MINUTE) return ResManagerMessage::GetMsg(MINUTES_LEFT, {seconds / A_MINUTE});
    return ResManagerMessage::GetMsg(SECONDS_LEFT);
}
std::string GetRemainTimeStr24(double nTotalSeconds) {
    int seconds = static_cast<int>(Seconds(nTotalSeconds));
    return seconds >= A_DAY ? ResManagerMessage::GetMsg(DAYS_LEFT, {seconds / A_DAY}) : ClockText(seconds);
}
std::string GetLastTimeStr(int nTotalSeconds) {
    int seconds = static_cast<int>(Seconds(nTotalSeconds));
    if (seconds >= A_DAY) return ResManagerMessage::GetMsg(DAYS_AGO, {seconds / A_DAY});
    if (seconds >= AN_HOUR) return ResManagerMessage::GetMsg(HOURS_AGO, {seconds / AN_HOUR});
    // Less than a minute ago, even 0 seconds, still reads as 1 minute.
    return ResManagerMessage::GetMsg(MINUTES_AGO, {std::max(seconds / A_MINUTE, 1)});
}

}  // namespace UtilFunction
