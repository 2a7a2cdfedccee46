/*
 * Gives the rest of the program access to the event records, which are global objects defined once
 * in the matching source file. The schedule says which events there are; the other records hold
 * the state of the single events.
 */
#pragma once
#include "state/Stored.h"

// The names are enough for the declarations below; code that touches a record's fields must also
// include that record's own header.
struct CapsuleMachineData;
struct EventBingoData;
struct EventGachaData;
struct EventMarbleData;
struct EventSnowData;
struct EventSnowRankingDataCollection;
struct EventTarrowPassData;
struct EventTournamentDatas;
struct EventTreasureHuntData;
struct EventValueDatas;
struct GMEventDatas;

/// The schedule of events, and where the player stands in each.
namespace UserData {

extern UserRecord<GMEventDatas> lGMEventDatas;

extern StoredRecord<EventValueDatas> mEventValueDatas;
extern StoredRecord<CapsuleMachineData> sCapsuleMachineData;
extern StoredRecord<EventGachaData> sEventGachaData;
extern StoredRecord<EventBingoData> sEventBingoData;
extern StoredRecord<EventMarbleData> sEventMarbleData;
extern StoredRecord<EventTarrowPassData> sEventTarrowPassData;
extern StoredRecord<EventSnowData> sEventSnowData;
extern StoredRecord<EventSnowRankingDataCollection> sEventSnowRankingDataCollection;
extern StoredRecord<EventTreasureHuntData> sEventTreasureHuntData;
extern StoredRecord<EventTournamentDatas> lEventTournamentDatas;      // the votes of all players
extern StoredRecord<EventTournamentDatas> lEventTournamentCharDatas;  // the player's own

}  // namespace UserData
