#include "state/UserData.h"

#include "engine/base/Clock.h"
#include "framework/AudioController.h"
#include "state/ChallengeMissionData.h"
#include "state/GuildData.h"
#include "state/GuildRaidData.h"
#include "state/RankingData.h"
#include "state/RealTimePVPData.h"
#include "state/RealTimePVPRoomData.h"
#include "state/UserChatData.h"

namespace UserData {

StoredValue<int> USN;
StoredValue<int> CSN;
StoredValue<int> SessionKey;
StoredValue<std::string> VaskID, Country("Unknown");

void ClearUserKey() {
    OfTheUser::ClearAll();
    Clock::SetServerDifference(0);
    AudioController::m_nPassHeroInfoPageStopLastVoice() = 0;
}

StoredRecord<GuildData> sGuildData;
StoredRecord<GuildRaidDatas> dMyGuildRaidDatas;
StoredRecord<ChallengeMissionDatas> dChallengeMissionDatas;
StoredRecord<ChatUserBlockDatas> dChatUserBlockDatas;

StoredRecord<RealTimePVPRoomData> dRealTimePVPRoomData;
StoredRecord<RealTimePVPData> dMyRealTimePVPData;
StoredRecord<RankingDatas> lRealTimeArenaRankingData;
StoredRecord<RankingData> sMyRealTimeArenaRankingData;
StoredRecord<RealTimeArenaHallOfHonorData> lRealTimeArenaHallOfHonorData;

}  // namespace UserData
