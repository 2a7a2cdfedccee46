#pragma once
#include "state/Stored.h"

struct ChallengeMissionDatas;
struct CharacterData;
struct ChatUserBlockDatas;
struct GuildData;
struct GuildRaidDatas;
struct HeroCostumeListDatas;
struct HeroDatas;
struct RankingData;
struct RankingDatas;
struct RealTimeArenaHallOfHonorData;
struct RealTimePVPData;
struct RealTimePVPRoomData;

/// What the client knows of its player. The server's replies fill it; every screen reads it. Main thread
/// only.
namespace UserData {

extern StoredValue<int> USN;         // account
extern StoredValue<int> CSN;         // character
extern StoredValue<int> SessionKey;  // as the last reply said

/// Guild news came in: the next question for the own guild must not wait for its turn.
extern StoredValue<bool> m_SendMyGuildUpdateFlag;

extern StoredRecord<CharacterData> sCharacterData;
extern StoredRecord<GuildData> sGuildData;
extern StoredRecord<GuildRaidDatas> dMyGuildRaidDatas;
extern StoredRecord<HeroDatas> dHeroDatas;
extern StoredRecord<HeroCostumeListDatas> dMyHeroCostumeListDatas;
extern StoredRecord<ChallengeMissionDatas> dChallengeMissionDatas;
extern StoredRecord<ChatUserBlockDatas> dChatUserBlockDatas;

extern StoredRecord<RealTimePVPRoomData> dRealTimePVPRoomData;
extern StoredRecord<RealTimePVPData> dMyRealTimePVPData;
extern StoredRecord<RankingDatas> lRealTimeArenaRankingData;
extern StoredRecord<RankingData> sMyRealTimeArenaRankingData;
extern StoredRecord<RealTimeArenaHallOfHonorData> lRealTimeArenaHallOfHonorData;

}  // namespace UserData
