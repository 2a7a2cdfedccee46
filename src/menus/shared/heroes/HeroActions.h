#pragma once
#include <vector>

#include "data/hero/DataHero_SkillBase.h"
#include "data/stage/AreaModeType.h"

class Component;
struct HeroData;
struct HeroShowData;

// What several screens let a player do with a hero.

/// Sends the request, or says why not: the defender stays locked.
void ToggleHeroLock(int hsn);
void AskToMakeDefender(Component* owner, int hsn);  // nothing for the one who is it
void ShowHeroStatistics(const Ptr<HeroShowData>& hero);

bool CanAddHeroSlots();
void OfferHeroSlots(Component* owner);  // asks with the price

using LeaderSkills = std::vector<Ptr<const DataHero_SkillBase::groupData>>;
/// Its leader skills that count in that mode, in their order.
LeaderSkills LeaderSkillsOf(const HeroData& hero, AreaModeType mode);
bool IsFighter(const HeroData& hero);  // no fairy: it has numbers, wears runes and can awaken
int MixGroupOf(int heroID);            // the first recipe in which that kind stands; 0 when there is none
