#pragma once

struct DeckData;

/// The guild's raid. Each reply opens what was asked for.
namespace NetworkManager {

void SendPacket_GuildRaid_Enter();
bool SendPacket_GuildRaid_StartStage(int nStageIndex, const DeckData& deck);
void SendPacket_GuildRaid_GetBattleLog(int nGuildSN);
void SendPacket_GuildRaid_GetRankingData(int nGuildSN);
void SendPacket_GuildRaid_GetHallOfHonor();

}  // namespace NetworkManager
