#pragma once
class Account;

/// What a feature does to its parts of the account apart from its answers. Any file says so for itself:
///
///     ON(NEW_DAY, Tower) {
///         player.Part<Tower>().stage.nTowerHardEnterCount = 0;
///     }
///
/// Character, heroes, items and guild have had their turn by then; the features follow by their names.
#define ON(moment, Name)                                                                                 \
    static void On_##moment##_##Name(Account&);                                                          \
    static const bool s_on_##moment##_##Name = Moment::Add(Moment::moment, #Name, On_##moment##_##Name); \
    static void On_##moment##_##Name(Account& player)

namespace Moment {

enum Kind {
    NEW_CHARACTER,    // what every player begins with; no items: the client would not hear of them
    ADVANCED_SAMPLE,  // after that: what the sample "advanced" has reached
    CLOCK_SET_BACK,   // no time that a clock wrote which was ahead may hold up anything: see ClockCheck.h
    CATCH_UP,         // before each answer: what time has done since the last one
    NEW_DAY,      // before the first answer of a day in the player's region; also of the character's first
    NEW_WEEK,     // the same from Monday on, after the new day
    AFTER_LOGIN,  // the login's reply is written: forget what is told only once
    KINDS,
};

bool Add(Kind kind, const char* name, void (*act)(Account& player));
void Run(Kind kind, Account& player);

}  // namespace Moment
