#pragma once
#include "sandbox/server/Refuse.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"

class Account;
class InPacket;
struct BattleReport;

// The teams of both raids and of the guild's dungeon, to which no friend lends a hero.

/// Reads the deck of a request. Refuses an empty one, and one with a helper.
Ptr<DeckData> ReadFightingDeck(Account& player, InPacket& request);
std::vector<Ptr<HeroData>> HeroesOfDeck(Account& player, const DeckData& deck);

/// Notes their kinds among those that have had their turn; refuses one that has had it.
template <class Use, int Use::* Id>
void UseHeroesOnce(KeyedDatas<Use, Id>& uses, const std::vector<Ptr<HeroData>>& team) {
    for (auto& hero : team) Need(!uses.Datas.Has(hero->HeroID), Refusal::ALREADY_DONE);
    for (auto& hero : team) {
        auto use = New<Use>();
        use->nHeroID = hero->HeroID;
        use->UseCount = 1;
        uses.SetData(use);
    }
}

/// For samples: the first so many kinds among the player's heroes.
std::vector<int> FirstHeroKinds(const Account& player, size_t count);

/// Ends the battle under way, counts it for the quests, keeps where its heroes stood, and answers with them.
HeroDatas EndRaidBattle(Account& player, const BattleReport& report);
