#include "state/UserData.h"

#include "state/ChallengeMissionData.h"
#include "state/CharacterData.h"
#include "state/GuildData.h"
#include "state/GuildRaidData.h"
#include "state/HeroCostumeData.h"
#include "state/HeroData.h"
#include "state/RankingData.h"
#include "state/RealTimePVPData.h"
#include "state/RealTimePVPRoomData.h"
#include "state/UserChatData.h"

namespace UserData {

StoredValue<int> USN;
StoredValue<int> CSN;
StoredValue<int> SessionKey;

StoredValue<bool> m_SendMyGuildUpdateFlag;

StoredRecord<CharacterData> sCharacterData;
StoredRecord<GuildData> sGuildData;
StoredRecord<GuildRaidDatas> dMyGuildRaidDatas;
StoredRecord<HeroDatas> dHeroDatas;
StoredRecord<HeroCostumeListDatas> dMyHeroCostumeListDatas;
StoredRecord<ChallengeMissionDatas> dChallengeMissionDatas;
StoredRecord<ChatUserBlockDatas> dChatUserBlockDatas;

StoredRecord<RealTimePVPRoomData> dRealTimePVPRoomData;
StoredRecord<RealTimePVPData> dMyRealTimePVPData;
StoredRecord<RankingDatas> lRealTimeArenaRankingData;
StoredRecord<RankingData> sMyRealTimeArenaRankingData;
StoredRecord<RealTimeArenaHallOfHonorData> lRealTimeArenaHallOfHonorData;

}  // namespace UserData
