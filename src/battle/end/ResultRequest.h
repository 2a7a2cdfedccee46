#pragma once
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

struct BattleResultData;
struct CountedDeed;

/// What the result requests of all modes are made of, and how their replies begin.
namespace ResultRequest {

void AddResult(OutPacket& packet);  // with the time of sending
void AddQuestCounters(OutPacket& packet);
void AddFlags(OutPacket& packet, bool isEscape);  // that, whether it was continued, and whether automatic
void AddSlotOrder(OutPacket& packet);
/// These four, as stages and raids begin.
void AddStageResult(OutPacket& packet, bool isEscape);
/// A result must not get lost: while another request is under way it waits.
void Send(const OutPacket& packet);

/// The battle is no longer one that could be continued, and time runs as ever.
void ForgetLastBattle();
/// Reads the success flag. After a refusal the player is told why, and led to the world map.
bool IsRefused(InPacket& packet);
void ShowRefusal(int message);
void LeaveToWorldMap();
/// Reads the result as the server has judged it, and buzzes unless battles are being repeated.
Ptr<BattleResultData> ReadResult(InPacket& packet);
/// Reads the heroes that have gained experience, and counts their new levels for quests.
void ReadHeroes(InPacket& packet);
/// Reads the player's experience; true when his level has changed.
bool ReadPlayerExp(InPacket& packet, BattleResultData& result);
void CountDeeds(const std::vector<CountedDeed>& deeds);

}  // namespace ResultRequest
