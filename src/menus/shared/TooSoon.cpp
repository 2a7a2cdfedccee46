/*
 * Compares the time since the last restart with the limit, then restarts it, even when refusing.
 */
#include "menus/shared/TooSoon.h"

#include "framework/AppState.h"
#include "framework/Logging.h"

bool TooSoon(float seconds) {
    bool isTooSoon = UtilFunction::LogTime() <= UtilFunction::m_KeyEscapeTime() + seconds;
    UtilFunction::RestartKeyEscape();
    return isTooSoon;
}
