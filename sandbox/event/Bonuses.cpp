// What the operators give to everybody, two bonuses each weekend.
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "sandbox/world/EventCalendar.h"

IN_CALENDAR(Bonuses) {
    using enum _tagGMEVENT_TYPE;
    constexpr struct {
        _tagGMEVENT_TYPE type;
        int percent;
    } BONUSES[] = {{HERO_EXP, 150},
                   {SILVER_REWARD, 130},
                   {AP_PRICE, 50},
                   {AWAKENDUNGEON_2X, 200},
                   {RUNE_UNEQUIP_PRICE, 50}};
    constexpr int SATURDAY = 5 * A_DAY, EACH_WEEKEND = 2;
    // Two turns a week walk round the five bonuses: week 10 has turns 20 and 21, so entries 0 and
    // 1, week 11 entries 2 and 3, week 12 entries 4 and 0.
    int first = UtilFunction::GetWeeklyInitTime() / A_WEEK * EACH_WEEKEND;
    for (int turn = first; turn < first + EACH_WEEKEND; ++turn) {
        auto& bonus = BONUSES[turn % std::ssize(BONUSES)];
        GMEventData& event = calendar.Run(bonus.type, 1);
        // Moves the start alone, by five days; the end stays as Run set it.
        event.nStartDate += SATURDAY;
        event.nValue1 = bonus.percent;
    }
}
