/*
 * Turns decks into the player's own heroes, and closes a raid with the deck that it was begun
 * with.
 */
#include "sandbox/stage/RaidTeams.h"

#include "sandbox/hero/Heroes.h"
#include "sandbox/stage/Battles.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/stage/LastBattleData.h"

Ptr<DeckData> ReadFightingDeck(Account& player, InPacket& request) {
    Ptr<DeckData> deck = ReadOwnDeck(player, request);
    Need(std::ranges::none_of(deck->aSlotHero, [](auto& slot) { return slot.nFriendCSN > 0; }));
    Need(!HeroesOfDeck(player, *deck).empty());
    return deck;
}

// Slots that hold none of the player's heroes are left out, so a place in the team is not a slot
// number.
std::vector<Ptr<HeroData>> HeroesOfDeck(Account& player, const DeckData& deck) {
    std::vector<Ptr<HeroData>> team;
    for (auto& slot : deck.aSlotHero)
        if (auto hero = DataAt(Heroes(player), slot.nSlotHSN)) team.push_back(hero);
    return team;
}

std::vector<int> FirstHeroKinds(const Account& player, size_t count) {
    std::vector<int> kinds;
    for (auto& [serial, hero] : Heroes(player))
        if (kinds.size() < count && !std::ranges::count(kinds, hero->HeroID)) kinds.push_back(hero->HeroID);
    return kinds;
}

HeroDatas EndRaidBattle(Account& player, const BattleReport& report) {
    // Comes first because it refuses when that battle is not under way; then nothing is counted.
    Ptr<LastBattleData> battle = EndBattle(player, report.result->nStageIndex);
    CountBattleQuests(player, *report.questCounters);
    // A copy of the starting deck: the report says where the heroes stood, not who fought.
    Ptr<DeckData> deck = new DeckData(*battle->sLastDeckData);
    deck->SetSlotOrders(report.slotOrder);
    SetDeck(player, deck);
    return TrainDeck(player, *deck, 0);
}
