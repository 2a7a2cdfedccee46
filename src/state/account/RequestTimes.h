#pragma once
#include "engine/base/Calendar.h"
#include "state/Stored.h"

/// When lists were last asked for, so that they are not asked for too often. Times are GMT seconds.
namespace UserData {

extern StoredValue<DateTime> m_SendDailyUpdateTime;  // of the login, in the region's time

extern UserValue<int> m_SendDFriendListUpdateTime;
extern UserValue<int> m_RefreshFriendHero, m_RefreshNoramUserHero;  // as the last list of helpers said

extern UserValue<int> m_SendTowerStageInfoUpdateTime, m_SendTowerHardStageInfoUpdateTime;
extern UserValue<int> m_FirstSendTowerStageClearDeck;  // 1 once the tower has answered
extern UserValue<int> m_SendArenaListUpdateTime;

extern UserValue<int> m_SendMyGuildUpdateTime;
/// Guild news came in: the next question for the own guild must not wait for its turn.
extern UserValue<bool> m_SendMyGuildUpdateFlag;
extern UserValue<int> m_SendGuildDonationShopListUpdateTime;
extern UserValue<int> m_SendGuildPVPBattleRecordUpdateTime, m_SendGuildPVPAutoUpdateTime;

}  // namespace UserData
