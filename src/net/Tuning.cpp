/*
 * Reads a config value by its key as a whole number.
 */
#include "net/Tuning.h"

#include "data/main/DataMain_Config.h"
#include "engine/base/Numbers.h"

int Tuning(std::string_view sKey) {
    return ToInt(DataMain_Config::GetConfigValue(sKey));
}
