/*
 * Counts the rifts that are still open, in total or only the player's own finds, and builds alarm
 * records from plain numbers. Openness is worked out from the server clock at each call, so the
 * counts can fall without any change to the list.
 */
#include "state/stage/RiftDungeonData.h"

#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "state/UserData.h"

DESCRIBE(RiftDungeonData, RID, FinderCSN, FinderName, AreaIndex, RunoutTime, TotalEnterCount, TotalUserCount,
         MyEnterCount, MyTicketCount, GuildSN)
DESCRIBE(RiftDungeonDatas, Datas)
DESCRIBE(RiftUserDungeonData, RID, CSN, Name, EXP, DefenderHeroIndex, DefenderHeroCostume, EnterCount,
         TicketCount, ClearStageIndex)
DESCRIBE(RiftUserDungeonDatas, Datas)
DESCRIBE(RiftDungeonAlarmData, RiftIndex, PushOn)
DESCRIBE(RiftDungeonAlarmDatas, Datas)

static bool IsRiftOpen(const Ptr<RiftDungeonData>& rift) {
    // The end is exclusive: in the second of RunoutTime itself the rift is already closed.
    return UtilFunction::GetNowGmTimeSecond() < rift->RunoutTime;
}

int RiftDungeonDatas::GetEventCount() const {
    return static_cast<int>(std::ranges::count_if(Datas, IsRiftOpen));
}
int RiftDungeonDatas::GetMyEventCount() const {
    auto isOwnAndOpen = [](auto& rift) { return rift->FinderCSN == UserData::CSN && IsRiftOpen(rift); };
    return static_cast<int>(std::ranges::count_if(Datas, isOwnAndOpen));
}

// Wraps both numbers in a new record for the inherited SetData, which the header has to name with
// `using` because this overload would hide it.
void RiftDungeonAlarmDatas::SetData(int nRiftIndex, int nOn) {
    auto alarm = New<RiftDungeonAlarmData>();
    alarm->RiftIndex = nRiftIndex;
    alarm->PushOn = nOn;
    SetData(alarm);
}
