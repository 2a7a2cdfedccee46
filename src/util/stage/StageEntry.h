#pragma once
#include "data/stage/DataStage_AreaBase.h"

struct GMEventData;
struct GMEventDatas;

// What it takes to enter a stage. The server checks the same.

/// The event that lowers the price of that mode's stages now, or empty.
Ptr<GMEventData> ApPriceEvent(AreaModeType mode);
/// Action points for a stage whose row says `cost`.
int ApCostOf(int cost, AreaModeType mode);
int ApCostOf(int cost, AreaModeType mode, const GMEventDatas& events);

/// Special dungeons and rifts are open for a time, and for so many entries. `nRID` names the rift.
enum class Door { OPEN, EXHAUSTED, CLOSED };
Door DoorOf(const DataStage_AreaBase::groupData& area, int nRID);
int EntriesUsed(const DataStage_AreaBase::groupData& area, int nRID);
bool HasNoEntryLeft(const DataStage_AreaBase::groupData& area, int nRID);
/// True, and a message that says why, unless it is open.
bool TellIfShut(Door door);
