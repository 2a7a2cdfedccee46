/*
 * Defines the arena's shared state, which the store's header only declares. The header knows the
 * record types by forward declaration alone, so their full definitions are included here, where
 * the objects are made. Code that looks inside a record needs that record's own header as well.
 */
#include "state/arena/ArenaStore.h"

#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaResultData.h"
#include "state/arena/GuardTowerData.h"
#include "state/arena/RealTimePVPData.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/arena/ReplayData.h"
#include "state/social/OtherUserData.h"

namespace UserData {

UserRecord<ArenaData> sArenaData;
UserRecord<GuardTowerDatas> mGuardTowerDatas;
UserRecord<ArenaMatchUserDatas> sArenaMatchUserDatas;
StoredRecord<ArenaMatchUserDatas> sRevengeArenaMatchUserDatas;
UserRecord<OtherUserCommonValueDatas> dArenaRevengeCountDatas;
UserRecord<ArenaMatchUserData> sCurrentBattleMatchUserData;
UserRecord<ArenaResultDatas> sArenaResultDatas;
// Has the same type as the log above but is a separate object, so filling one leaves the other
// alone.
UserRecord<ArenaResultDatas> sArenaResultNoticeDatas;
StoredRecord<ReplayDatas> sArenaReplayDatas;
UserValue<int> nCurrentArenaRankMasterGradeUserCount, nPrevArenaRankMasterGradeUserCount;

UserRecord<RealTimePVPRoomData> dRealTimePVPRoomData;
UserRecord<RealTimePVPData> dMyRealTimePVPData;

}  // namespace UserData
