#include "net/requests/Request.h"

#include "framework/time/ServerTime.h"

bool NetworkManager::IsRecent(int time, int seconds) {
    int age = UtilFunction::GetNowGmTimeSecond() - time;  // below 0: the clock was ahead
    return age >= 0 && age <= seconds;
}
