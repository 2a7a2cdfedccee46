#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// A date and a time of day, in no time zone: what a clock on the wall shows.
struct DateTime {
    int year = 1970, month = 1, day = 1;
    int hour = 0, minute = 0, second = 0;

    /// Seconds count from the first of January 1970. Years run from 1 to 9999; what lies outside gives the
    /// first or the last second of these.
    static DateTime FromSeconds(int64_t seconds);
    int64_t Seconds() const;

    DateTime AddSeconds(int64_t seconds) const;
    DateTime AddDays(int days) const;
    DateTime AddMonths(int months) const;  // on a shorter month's last day when the day is missing there

    int DayOfWeek() const;  // 0 is Sunday
    /// From 1: the week of the first of January is the first, and weeks begin on Monday.
    int WeekOfYear() const;

    auto operator<=>(const DateTime&) const = default;
};

/// yyyy yy MM M dd d HH H hh h mm m ss s; all else stands for itself: `FormatTime("yyyy-MM-dd HH:mm:ss",
/// time)`.
std::string FormatTime(std::string_view pattern, const DateTime& time);

/// Year, month and day, then as much of the time as there is, with any signs between: "2021-08-19 15:18",
/// "2021/8/19", "20210819151800". What follows the seconds is ignored. None when that is no date.
std::optional<DateTime> ParseTime(std::string_view text);
