/*
 * Checks the calendar in both directions between seconds since 1970 and dates, its sums at the
 * ends of months and of its range, and the writing and reading of times.
 */
#include "engine/base/Calendar.h"

#include <gtest/gtest.h>

TEST(Calendar, CountsSecondsDaysAndMonths) {
    struct {
        int64_t seconds;
        DateTime time;
        // Counted from Sunday as 0: the first day of 1970 was a Thursday, 4.
        int weekday;
    } const cases[] = {{0, {1970, 1, 1}, 4},
                       {-1, {1969, 12, 31, 23, 59, 59}, 3},
                       {951782400, {2000, 2, 29}, 2},
                       {1629386280, {2021, 8, 19, 15, 18}, 4},
                       {253402300799, {9999, 12, 31, 23, 59, 59}, 5}};
    for (auto& c : cases) {
        EXPECT_EQ(DateTime::FromSeconds(c.seconds), c.time);
        EXPECT_EQ(c.time.Seconds(), c.seconds);
        EXPECT_EQ(c.time.DayOfWeek(), c.weekday);
    }
    // Results outside the years 1 to 9999 stop at the nearest end instead of overflowing.
    EXPECT_EQ(DateTime::FromSeconds(INT64_MAX).year, 9999);
    // 31 days lead to January 31, and the other 29 to the leap day.
    EXPECT_EQ((DateTime{2023, 12, 31, 10}.AddDays(60)), (DateTime{2024, 2, 29, 10}));
    // A day that the new month lacks becomes its last day.
    EXPECT_EQ((DateTime{2024, 1, 31}.AddMonths(1)), (DateTime{2024, 2, 29}));
    EXPECT_EQ((DateTime{2024, 1, 31}.AddMonths(-2)), (DateTime{2023, 11, 30}));
    EXPECT_EQ((DateTime{2024, 1, 1}.AddSeconds(INT64_MIN)), (DateTime{1, 1, 1}));
}

TEST(Calendar, WritesAndReadsTimes) {
    DateTime time{2021, 8, 9, 15, 8, 3};
    EXPECT_EQ(FormatTime("yyyy-MM-dd HH:mm:ss", time), "2021-08-09 15:08:03");
    EXPECT_EQ(FormatTime("yyyyMMddHHmmss", time), "20210809150803");
    // A small h counts twelve hours, so 15 becomes 3; letters that are no pattern are copied.
    EXPECT_EQ(FormatTime("M/d/yy h시", time), "8/9/21 3시");

    // The fraction of a second is dropped, and the Z moves nothing.
    for (const char* text :
         {"2021-08-09 15:08:03", "2021/8/9 15:8:3", "2021-08-09T15:08:03.250Z", "20210809150803"})
        EXPECT_EQ(ParseTime(text), time) << text;
    EXPECT_EQ(ParseTime(" 20210809 "), (DateTime{2021, 8, 9}));
    EXPECT_EQ(ParseTime("2021-08-19 15:18"), (DateTime{2021, 8, 19, 15, 18}));
    // No part is carried over or guessed: February 29 in a common year, hour 24 and year 0 all
    // fail.
    for (const char* text :
         {"", "soon", "2021-08", "2021-02-29", "2021-08-09 24:00", "99999999999999999999", "0-1-1"})
        EXPECT_FALSE(ParseTime(text)) << text;
}
