#pragma once
#include "state/hero/DeckData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"

class Account;
struct Chance;

using HeroMap = OrderedMap<int, Ptr<HeroData>>;  // by serial

/// The heroes that the player has at hand. The hero book and the quests that count levels follow by
/// themselves.
HeroMap& Heroes(Account& player);
const HeroMap& Heroes(const Account& player);
/// The one that a request names; refuses a serial that is not the player's.
HeroData& OwnHero(Account& player, int serial);

/// Refuses one who is needed: the defender, one on a mission, or one who defends in the arena or a guild war
/// (the parts `CharacterData` and `GuildPVPDeckDatas`).
void NeedOffDuty(const Account& player, const HeroData& hero);

HeroCostumeListDatas& Costumes(Account& player);

/// Reads the deck of a request. Refuses an own hero that is not the player's, or stands in it twice.
Ptr<DeckData> ReadOwnDeck(Account& player, InPacket& request);
void SetDeck(Account& player, const Ptr<DeckData>& deck);
/// Of the first heroes, so many at most.
Ptr<DeckData> DeckOf(const HeroMap& heroes, int key, int count = 5);

/// The kinds that can be summoned, in the order of their table.
std::vector<int> SummonedHeroIDs();
/// One of the first level that belongs to nobody; with the stars of its kind unless others are named.
Ptr<HeroData> MakeHero(int heroID, int stars = 0);
int HighestLevel(const HeroData& hero);  // with its stars
/// What it can beat, in levels: each star more is worth some.
int StrengthOf(const HeroData& hero);
/// Both keep level and experience in step, and stop at the highest level.
void SetLevel(HeroData& hero, int level);
void AddExp(HeroData& hero, int exp);
/// A rune for each slot, four of one set and two of another, raised to that level; they have no serials yet.
std::vector<Ptr<RuneData>> RollRunesToWear(Chance& dice, int stars, int level);
