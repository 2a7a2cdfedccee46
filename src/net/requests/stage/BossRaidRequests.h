#pragma once
#include <string>

struct DeckData;

/// The raids on the bosses of the five elements.
namespace NetworkManager {

void SendPacket_BossRaidDungeon(int nCurIdx);  // the reply opens their screen
bool SendPacket_BossRaidStartDungeon(int nStageIndex, int nRID, const DeckData& deck);
void SendPacket_BossRaidRanking(int nDungeonElement);  // the reply opens it, on that element
void SendPacket_FindBossRaidRankUser(const std::string& FindName, int nDungeonElement);
void SendPacket_BossRaidDeckUse();  // which heroes have fought today

}  // namespace NetworkManager
