/*
 * Works out from the clock how many action points have come back, and writes the new count both to
 * the ticket record and to the number kept in the user info.
 */
#include "util/item/Tickets.h"

#include <algorithm>

#include "data/main/DataMain_PlayerLv.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "util/item/HeldItems.h"

void RegenerateTickets(int& count, int& genTime, int most, int period, int now) {
    genTime = std::min(genTime, now);  // the clock may have been ahead
    int64_t passed = int64_t{now} - genTime;
    if (period < 1 || passed < period) return;
    if (count >= most) {
        // Whole periods spent at the limit are not saved up for later.
        genTime = now;
        return;
    }
    // Steps back by the unfinished part: with a period of 300 and 700 seconds passed, 2 are added
    // and `genTime` lies 100 seconds ago.
    genTime = now - static_cast<int>(passed % period);
    count = static_cast<int>(std::min<int64_t>(most, std::max<int64_t>(0, count + passed / period)));
}

void UtilFunction::GenerateTicket() {
    if (!SSSceneManager::Instance()) return;
    auto level = DataMain_PlayerLv::Instance()->GetResourceByPlayerExp(UserData::sCharacterData->PlayerExp);
    if (!level) return;
    TicketData& tickets = *UserData::sTicketData;
    RegenerateTickets(tickets.AP, tickets.APGenTime, NetworkManager::GetPlayerMaxAP(level->excelData.MaxAP),
                      Tuning("c_ap_recover"), GetNowGmTimeSecond());
    UserData::myUserInfo->MyPoint_AP = tickets.AP;
}
