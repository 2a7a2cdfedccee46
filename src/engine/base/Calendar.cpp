/*
 * Converts between calendar dates and seconds since 1970, and does the arithmetic, formatting and
 * parsing of dates. Steps of seconds and days go through the count of seconds, while steps of
 * months work on the fields, since months differ in length. Results outside the years 1 to 9999
 * are held at the ends of that range.
 */
#include "engine/base/Calendar.h"

#include "engine/base/TimeSpans.h"

#include <algorithm>
#include <array>
#include <chrono>

namespace {

constexpr int64_t DAY = A_DAY;
constexpr int64_t FIRST_SECOND = -62135596800, LAST_SECOND = 253402300799;  // of the years 1 and 9999

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

// Does not check the date: 30 February comes out as a value whose ok() is false, which ParseTime
// relies on.
std::chrono::year_month_day Date(const DateTime& time) {
    return std::chrono::year(time.year) / time.month / time.day;
}

}  // namespace

DateTime DateTime::FromSeconds(int64_t seconds) {
    seconds = std::clamp(seconds, FIRST_SECOND, LAST_SECOND);
    // Division rounds towards zero, so times before 1970 with a remainder need one day less.
    // Second -1 gives day -1 and a rest of 86399, which is 23:59:59 on 31 December 1969.
    int64_t days = seconds / DAY - (seconds % DAY < 0);
    int rest = static_cast<int>(seconds - days * DAY);
    std::chrono::year_month_day date{std::chrono::sys_days(std::chrono::days(days))};
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            rest / AN_HOUR,
            rest / 60 % 60,
            rest % 60};
}

int64_t DateTime::Seconds() const {
    int64_t days = std::chrono::sys_days(Date(*this)).time_since_epoch().count();
    return days * DAY + hour * AN_HOUR + minute * 60 + second;
}

DateTime DateTime::AddSeconds(int64_t seconds) const {
    // The step is held to the length of the whole range, which is enough to reach either end from
    // anywhere and keeps the sum from overflowing.
    return FromSeconds(Seconds() +
                       std::clamp(seconds, FIRST_SECOND - LAST_SECOND, LAST_SECOND - FIRST_SECOND));
}

DateTime DateTime::AddDays(int days) const {
    return AddSeconds(days * DAY);
}

DateTime DateTime::AddMonths(int months) const {
    // Months are counted from year 0, so 12 is January of year 1 and the upper bound is December
    // of 9999. For 31 January 2021 plus one month the count is 24253, which gives year 2021 and
    // month 2; the day is then cut to 28.
    int64_t count = std::clamp<int64_t>(int64_t{year} * 12 + month - 1 + months, 12, 9999 * 12 + 11);
    DateTime moved = *this;
    moved.year = static_cast<int>(count / 12);
    moved.month = static_cast<int>(count % 12) + 1;
    auto last = std::chrono::year(moved.year) / moved.month / std::chrono::last;
    moved.day = std::min(day, static_cast<int>(static_cast<unsigned>(last.day())));
    return moved;
}

int DateTime::DayOfWeek() const {
    return static_cast<int>(std::chrono::weekday(std::chrono::sys_days(Date(*this))).c_encoding());
}

int DateTime::WeekOfYear() const {
    DateTime newYear{.year = year};
    // Turns Sunday as 0 into Monday as 0, so Sunday becomes 6.
    int sinceMonday = (newYear.DayOfWeek() + 6) % 7;
    // Adding the days of the first week that lie before the new year lets weeks change on Mondays.
    // 1 January 2021 is a Friday, so sinceMonday is 4, and Monday the 4th gives (3 + 4) / 7 + 1 =
    // 2.
    return (static_cast<int>((Seconds() - newYear.Seconds()) / DAY) + sinceMonday) / 7 + 1;
}

std::string FormatTime(std::string_view pattern, const DateTime& time) {
    std::string text;
    for (size_t i = 0; i < pattern.size();) {
        char c = pattern[i];
        // A run of one letter is one field, and its length is the least number of digits.
        size_t end = std::min(pattern.find_first_not_of(c, i), pattern.size());
        int width = static_cast<int>(end - i);
        int value = 0;
        switch (c) {
            case 'y':
                value = width > 2 ? time.year : time.year % 100;
                break;
            case 'M':
                value = time.month;
                break;
            case 'd':
                value = time.day;
                break;
            case 'H':
                value = time.hour;
                break;
            case 'h':
                // Hours 0 and 12 both give 12, and 13 gives 1.
                value = (time.hour + 11) % 12 + 1;
                break;
            case 'm':
                value = time.minute;
                break;
            case 's':
                value = time.second;
                break;
            default:
                text.append(pattern, i, width);
                // Marks the run as already copied, so no number is written for it.
                width = 0;
        }
        if (width > 0) {
            std::string digits = std::to_string(value);
            // Pads with zeros to four digits at most and does not shorten: "M" writes November as
            // 11.
            text.append(std::max<int>(std::min(width, 4) - static_cast<int>(digits.size()), 0), '0');
            text += digits;
        }
        i = end;
    }
    return text;
}

std::optional<DateTime> ParseTime(std::string_view text) {
    std::array<int, 6> parts{};  // year … second
    size_t count = 0;
    for (size_t at = 0; count < parts.size();) {
        while (at < text.size() && !IsDigit(text[at])) ++at;
        size_t end = at;
        while (end < text.size() && IsDigit(text[end])) ++end;
        if (at == end) break;
        bool isRun = count == 0 && end - at > 4;  // yyyyMMdd, perhaps with the time behind it
        // An unbroken date has 8 digits, or 14 with the time. Other groups have at most four,
        // which also keeps the sums below from overflowing.
        if (isRun ? end - at != 8 && end - at != 14 : end - at > 4) return {};
        while (at < end && count < parts.size()) {
            // An unbroken run is cut into four digits for the year and two for each later part;
            // any other group is one part as a whole.
            size_t next = isRun ? at + (count == 0 ? 4 : 2) : end;
            for (; at < next; ++at) parts[count] = parts[count] * 10 + (text[at] - '0');
            ++count;
        }
    }
    DateTime time{parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]};
    // Parts of the time that were not given are still 0 and pass. ok() turns down days that the
    // month does not have, such as 30 February.
    if (count < 3 || time.year < 1 || !Date(time).ok() || time.hour > 23 || time.minute > 59 ||
        time.second > 59)
        return {};
    return time;
}
