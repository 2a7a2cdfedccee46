/*
 * Defines the global records that the header declares, one object of each for the whole program.
 * The header only names the record types, so their full definitions are included here, where the
 * objects are created.
 */
#include "state/event/EventStore.h"

#include "state/event/EventSnowData.h"
#include "state/event/EventStates.h"
#include "state/event/EventTournamentData.h"
#include "state/event/EventValueData.h"
#include "state/event/GMEventData.h"

namespace UserData {

UserRecord<GMEventDatas> lGMEventDatas;

StoredRecord<EventValueDatas> mEventValueDatas;
StoredRecord<CapsuleMachineData> sCapsuleMachineData;
StoredRecord<EventGachaData> sEventGachaData;
StoredRecord<EventBingoData> sEventBingoData;
StoredRecord<EventMarbleData> sEventMarbleData;
StoredRecord<EventTarrowPassData> sEventTarrowPassData;
StoredRecord<EventSnowData> sEventSnowData;
StoredRecord<EventSnowRankingDataCollection> sEventSnowRankingDataCollection;
StoredRecord<EventTreasureHuntData> sEventTreasureHuntData;
// Two objects of one type, so a change to one list of votes leaves the other alone.
StoredRecord<EventTournamentDatas> lEventTournamentDatas;
StoredRecord<EventTournamentDatas> lEventTournamentCharDatas;

}  // namespace UserData
