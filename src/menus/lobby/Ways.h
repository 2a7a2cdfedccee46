#pragma once
#include <string>

#include "engine/objects/Value.h"

/// The ways that both the home screen and the navigation menu offer.
namespace Ways {

inline const std::string HOME = "ZiVuriScreen02";
bool IsHome();

/// Over the home screen, so that going back leads there; in place of any other.
void Open(const std::string& screen, const Value& data = {});

void ToGuild();
/// Before the screen of summons opens: its tab, and the summon that it begins with.
void ChooseSummon(int tab);
void ChooseQuestTab();  // that of the challenges, while there are new ones
Value HeroForRunes();

}  // namespace Ways
