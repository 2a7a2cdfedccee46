#include "menus/lobby/TicketKinds.h"

#include "data/main/DataMain_Config.h"
#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Numbers.h"
#include "framework/time/ServerTime.h"
//INC-AP
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"

namespace {

struct TicketStore {
    int TicketData::*count, TicketData::*genTime;
    UserData::Balance UserData::UserInfo::*balance;
    const char* periodKey;
};
const TicketStore TICKET_STORES[] = {  // by kind
    {&TicketData::AP, &TicketData::APGenTime, &UserData::UserInfo::MyPoint_AP, "c_ap_recover"},
    {&TicketData::nArenaTicket, &TicketData::nArenaTicketGenTime, &UserData::UserInfo::MyPoint_ArenaTicket, "c_arena_recover"},
    {&TicketData::nLabyrinthTicket, &TicketData::nLabyrinthTicketGenTime, &UserData::UserInfo::MyPoint_LabyrinthTicket, "c_labyrinth_recover"},
};

int TicketTuning(const char* key) {
    return ToInt(DataMain_Config::GetConfigValue(key));
}

void GenerateTickets(TicketKind kind, int now) {
    const TicketStore& store = TICKET_STORES[static_cast<int>(kind)];
    int &count = *UserData::sTicketData.*store.count, &genTime = *UserData::sTicketData.*store.genTime;
    int period = TicketTuning(store.periodKey), cap = TicketCap(kind), elapsed = now - genTime;
    if (period < 1 || cap < 1) return;
    if (count < cap && elapsed >= period) {
        genTime = now - elapsed % period;
        count = std::clamp(count + elapsed / period, 0, cap);
        *UserData::myUserInfo.*store.balance = count;
    }
    if (count >= cap) genTime = now;  // nothing comes while it is full
}

}  // namespace

int TicketCap(TicketKind kind) {
    if (kind == TicketKind::ARENA) return TicketTuning("c_arena_max_ticket");
    if (kind == TicketKind::LABYRINTH) return TicketTuning("c_labyrinth_max_ticket");
    if (kind == TicketKind::BOSS_RAID) return TicketTuning("c_bossraid_ticket_max");
    auto level = DataMain_PlayerLv::Instance()->GetResourceByPlayerExp(UserData::sCharacterData->PlayerExp);
    return level ? NetworkManager::GetPlayerMaxAP(level->excelData.MaxAP) : 0;
}

int SecondsToNextTicket(TicketKind kind) {
    if (kind == TicketKind::BOSS_RAID) return 0;
    const TicketStore& store = TICKET_STORES[static_cast<int>(kind)];
    const TicketData& tickets = *UserData::sTicketData;
    int period = TicketTuning(store.periodKey);
    if (period < 1 || tickets.*store.count >= TicketCap(kind)) return 0;
    return std::max(0, period - (UtilFunction::GetNowGmTimeSecond() - tickets.*store.genTime));
}

void GenerateTickets() {
    int now = UtilFunction::GetNowGmTimeSecond();
    for (TicketKind kind : {TicketKind::AP, TicketKind::ARENA, TicketKind::LABYRINTH}) GenerateTickets(kind, now);
}
