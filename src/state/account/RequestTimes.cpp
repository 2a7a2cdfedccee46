/*
 * Defines the shared times and marks of requests; they are only stored here, and comparing them
 * with the clock is left to whoever asks.
 */
#include "state/account/RequestTimes.h"

namespace UserData {

StoredValue<DateTime> m_SendDailyUpdateTime;

UserValue<int> m_SendDFriendListUpdateTime;
// These two start at 1, before any list of helpers has come.
UserValue<int> m_RefreshFriendHero(1), m_RefreshNoramUserHero(1);

UserValue<int> m_SendTowerStageInfoUpdateTime, m_SendTowerHardStageInfoUpdateTime;
UserValue<int> m_FirstSendTowerStageClearDeck;
UserValue<int> m_SendArenaListUpdateTime;

UserValue<int> m_SendMyGuildUpdateTime;
UserValue<bool> m_SendMyGuildUpdateFlag;
UserValue<int> m_SendGuildDonationShopListUpdateTime;
UserValue<int> m_SendGuildPVPBattleRecordUpdateTime, m_SendGuildPVPAutoUpdateTime;

}  // namespace UserData
