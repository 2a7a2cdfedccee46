#pragma once

/// The towers. Those that answer are false when what is here is fresh enough: then nothing is asked, and the
/// caller opens what the reply would have.
namespace NetworkManager {

bool SendPacket_TowerStageInfo();      // opens the choice of a tower, on the world map
bool SendPacket_TowerHardStageInfo();  // opens the hard tower's floors
bool SendPacket_TowerHardRankingList(int nIsCurrentSeasonRank);
bool SendPacket_TowerHardMyRanking(int nIsCurrentSeasonRank);
void ForgetTowerRankings();  // after a climb: both are asked for anew
void OpenTowerChoice();      // what the first of them does
void SendPacket_TowerModeNormalClearDeck(int nMonth, int nStageIndex);  // how others have cleared that floor

}  // namespace NetworkManager
