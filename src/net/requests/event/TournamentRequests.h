#pragma once

/// The votes of the tournament.
namespace NetworkManager {

void SendPacket_EventTournamentGetData();
/// Its reply is announced with the hero's kind, once the player has seen the reward.
void SendPacket_EventTournamentVote(int nMatchOrder, int nHeroID, int nEnemyHeroID, int nUseAmount);

}  // namespace NetworkManager
