#pragma once
#include <vector>

struct DeckData;

/// The request board, from which the player sends parties of heroes away for a time.
namespace NetworkManager {

/// New offers: (0, 0) free, (0, 1) for crystals, (1, 0) for those whose time is over. The reply opens the
/// board.
void SendPacket_RequestMissionRefresh(int nAutoResetRefresh, int nUseCash);
/// Call this before opening the board. True: an offer's time is over, and the reply will open it.
bool SendPacket_CheckRequestAutoResetMissionRefresh();

void SendPacket_RequestMissionStart(int nSlot, const DeckData& sDeckData);
void SendPacket_RequestMissionCancel(int nSlot);
/// Screens hear the party as it left, the mission, its rewards and its big rewards.
void SendPacket_RequestMissionGetReward(int nSlot);
/// Screens hear the RequestMissionResultDatas.
void SendPacket_RequestMissionGetRewardAll(const std::vector<int>& nSlotList);

/// How strong a player is, by which the server chooses the offers.
int PartyLevelScore(std::vector<int> heroLevels, int playerLevel);

}  // namespace NetworkManager
