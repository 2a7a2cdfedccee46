#pragma once
#include "state/Stored.h"

struct ArenaData;
struct ArenaMatchUserData;
struct ArenaMatchUserDatas;
struct ArenaResultDatas;
struct GuardTowerDatas;
struct OtherUserCommonValueDatas;
struct RealTimePVPData;
struct RealTimePVPRoomData;
struct ReplayDatas;

/// The player in both arenas.
namespace UserData {

extern UserRecord<ArenaData> sArenaData;
extern UserRecord<GuardTowerDatas> mGuardTowerDatas;
extern UserRecord<ArenaMatchUserDatas> sArenaMatchUserDatas;           // the opponents on offer
extern StoredRecord<ArenaMatchUserDatas> sRevengeArenaMatchUserDatas;  // by the fight to be avenged
extern UserRecord<OtherUserCommonValueDatas> dArenaRevengeCountDatas;
extern UserRecord<ArenaMatchUserData> sCurrentBattleMatchUserData;
extern UserRecord<ArenaResultDatas> sArenaResultDatas;        // the log
extern UserRecord<ArenaResultDatas> sArenaResultNoticeDatas;  // the fights that the lobby tells of
extern StoredRecord<ReplayDatas> sArenaReplayDatas;
extern UserValue<int> nCurrentArenaRankMasterGradeUserCount, nPrevArenaRankMasterGradeUserCount;

extern UserRecord<RealTimePVPRoomData> dRealTimePVPRoomData;
extern UserRecord<RealTimePVPData> dMyRealTimePVPData;

}  // namespace UserData
