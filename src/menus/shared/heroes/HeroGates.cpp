#include "menus/shared/heroes/HeroGates.h"

#include "data/main/DataMain_Config.h"
#include "engine/base/Numbers.h"
#include "framework/StageChecks.h"

static bool IsGateOpen(std::string_view tuningKey, bool tells) {
    return UtilFunction::CheckGame_StageClear(ToInt(DataMain_Config::GetConfigValue(tuningKey)), tells);
}

bool HeroGates::AreFiltersOpen(bool tells) {
    return IsGateOpen("c_button_hero_filter_open", tells);
}

bool HeroGates::IsBookOpen(bool tells) {
    return IsGateOpen("c_button_hero_book_open", tells);
}
