#pragma once
#include <vector>

#include "data/quest/DataQuest_Achievement.h"
#include "state/event/GMEventType.h"

struct CapsuleMachineData;
struct CharacterData;
struct EventGachaData;
struct EventMarbleData;
struct EventTarrowPassData;
struct QuestDatas;

/// What begins anew with each round of an event. The refresh does not carry it, so a client that is logged in
/// over that moment does to its records what the server does to its own.
namespace EventRounds {

struct Progress {
    QuestDatas& claims;  // of the quests that are done once
    CharacterData& character;
    EventTarrowPassData& pass;
    EventGachaData& luckMachine;
    CapsuleMachineData& capsules;
    EventMarbleData& board;
};

/// Those that hold nothing but what this event's round has brought.
std::vector<Record*> RecordsOf(const Progress& progress, _tagGMEVENT_TYPE event);
/// Those with counters of their own.
std::vector<DataQuest_Achievement::Quest> QuestsOf(_tagGMEVENT_TYPE event);
void Begin(const Progress& progress, _tagGMEVENT_TYPE event);

}  // namespace EventRounds
