/*
 * Resets a player's event records when a new round starts. Progress holds references, so Begin
 * writes straight into the player's own data although it takes it as const. Begin drops the claims
 * of the quests that QuestsOf finds and blanks the records that RecordsOf names, so an event with
 * a record of its own has to be entered in both.
 */
#include "util/event/EventRounds.h"

#include "state/account/CharacterData.h"
#include "state/event/EventStates.h"
#include "state/quest/QuestData.h"

namespace EventRounds {

using enum _tagGMEVENT_TYPE;

std::vector<DataQuest_Achievement::Quest> QuestsOf(_tagGMEVENT_TYPE event) {
    std::vector<DataQuest_Achievement::Quest> quests;
    if (event == EVENTPAGE_GROWUP) return quests;  // once for each player
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.excelData.event_check == static_cast<int>(event) &&
            quest.excelData.category_special_key != 0)
            quests.push_back(&quest);
    return quests;
}

std::vector<Record*> RecordsOf(const Progress& progress, _tagGMEVENT_TYPE event) {
    switch (event) {
        case EVENTPAGE_TARROW_PASS:
        case EVENTPAGE_TARROW_PASS2:
            return {&progress.pass};
        case EVENTPAGE_CAPSULEMACHINE:
            return {&progress.capsules};
        case EVENTPAGE_MARBLE:
            return {&progress.board};
        case EVENTPAGE_EVENTGACHA:
        case EVENTPAGE_EVENTGACHA_STORY:
            return {&progress.luckMachine};
        default:
            return {};
    }
}

void Begin(const Progress& progress, _tagGMEVENT_TYPE event) {
    for (auto& quest : QuestsOf(event)) progress.claims.RemoveData(quest->excelData.index);
    // Only this field is reset, as the character holds far more than the event; hence RecordsOf
    // does not list it.
    if (event == EVENTPAGE_NEWYEAR) progress.character.EventHeroSN = 0;
    if (event == EVENTPAGE_TARROW_PASS || event == EVENTPAGE_TARROW_PASS2) progress.pass = {};
    if (event == EVENTPAGE_CAPSULEMACHINE) progress.capsules = {};
    if (event == EVENTPAGE_MARBLE) progress.board = {};
    if (event == EVENTPAGE_EVENTGACHA || event == EVENTPAGE_EVENTGACHA_STORY) progress.luckMachine = {};
    // Has to come after the record is blanked, or the fresh record would overwrite it.
    if (event == EVENTPAGE_EVENTGACHA_STORY)
        progress.luckMachine.nFlow = 0;  // it waits for its first chapter
}

}  // namespace EventRounds
