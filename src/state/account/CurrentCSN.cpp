/*
 * Hands UserPrefs the CSN in UserData, read anew on each call.
 */
#include "framework/settings/UserPrefs.h"
#include "state/UserData.h"

int UserPrefs::CurrentCSN() {
    return ::UserData::CSN;
}
