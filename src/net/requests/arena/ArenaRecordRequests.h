#pragma once
#include "engine/objects/Value.h"

struct RealTimePVPActionData;

/// What has happened in the arena: rankings, the log, revenge and replays. Those that answer are false when
/// what is here will do, and nothing is asked.
namespace NetworkManager {

bool SendPacket_ArenaResultList();  // the log, and now and then the rankings with it
bool SendPacket_ArenaBattleLog();   // the replays
void ForgetArenaBattleLogTime();    // after a fight: all three are asked for anew

/// The reply opens the screen on which the player gets ready to avenge that fight.
bool SendPacket_ArenaRevengeData(int nResultSN);
/// What that screen shows: a `stArenaMatchShowData` of the player, and one of the opponent.
List GetRevengeDeckInfo(int nResultSN);

// The replies play it: one of the player's own list, or any.
bool SendPacket_Arena_GetReplayLog(int nRSN);
void SendPacket_Arena_GetReplayDataAll(int nRSN);
void SendPacket_Arena_SetReplayDataError(int nRSN);  // it does not play; the reply ends it

/// By way of the game server; a match on the arena's own server has `NetworkPVPManager` for it.
void SendPacket_RealTimeAction(const RealTimePVPActionData& sRealTimePVPActionData);

}  // namespace NetworkManager
