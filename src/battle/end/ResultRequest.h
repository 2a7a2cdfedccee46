#pragma once
#include "engine/base/Ptr.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"

struct BattleResultData;
struct HeroDatas;

/// What the result requests of all modes are made of, and how their replies begin.
namespace ResultRequest {

inline constexpr char HOME[] = "ZiVuriScreen02";

void AddResult(OutPacket& packet);  // with the time of sending
void AddQuestCounters(OutPacket& packet);
void AddFlags(OutPacket& packet, bool isEscape);  // that, whether it was continued, and whether automatic
void AddSlotOrder(OutPacket& packet);
/// These four, as stages and raids begin.
void AddStageResult(OutPacket& packet, bool isEscape);
int PlayTime();  // milliseconds; 0 when the player has left before the first turn
/// A result must not get lost: while another request is under way it waits.
void Send(const OutPacket& packet);

/// The battle is no longer one that could be continued, and time runs as ever.
void ForgetLastBattle();
/// Reads the success flag. After a refusal the player is told why, and led to the world map.
bool IsRefused(InPacket& packet);
/// The same, but he is led to that screen.
bool IsRefused(InPacket& packet, const std::string& screen);
void ShowRefusal(int message);
void LeaveToWorldMap();
void Buzz();  // unless battles are being repeated
/// Reads the result as the server has judged it, and buzzes.
Ptr<BattleResultData> ReadResult(InPacket& packet);
/// Reads the heroes that have gained experience, and counts their new levels for quests.
Ptr<HeroDatas> ReadHeroes(InPacket& packet);
/// Reads the player's experience; true when his level has changed.
bool ReadPlayerExp(InPacket& packet, BattleResultData& result);

}  // namespace ResultRequest
