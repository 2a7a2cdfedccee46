/*
 * Ties the hero filters and the hero book to cleared stages whose numbers come from the tuning
 * table, so they are looked up at each call.
 */
#include "menus/shared/heroes/HeroGates.h"

#include "framework/StageChecks.h"
#include "net/Tuning.h"

bool HeroGates::AreFiltersOpen(bool tells) {
    return UtilFunction::CheckGame_StageClear(Tuning("c_button_hero_filter_open"), tells);
}

bool HeroGates::IsBookOpen(bool tells) {
    return UtilFunction::CheckGame_StageClear(Tuning("c_button_hero_book_open"), tells);
}
