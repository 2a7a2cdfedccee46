#include "net/requests/Request.h"

#include "framework/time/ServerTime.h"

bool NetworkManager::IsRecent(int time, int seconds) {
    return time + seconds >= UtilFunction::GetNowGmTimeSecond();
}
