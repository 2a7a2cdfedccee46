#pragma once
#include "engine/base/Ptr.h"

class InstantHero;
struct HeroCostumeDatas;
struct HeroCostumeStat;
struct HeroData;
struct HeroUnitData;

/// How strong a hero is by its level and stars, and by its costumes.
namespace UtilFunction {

/// Writes attack, defence and health; nothing when a table lacks a row. The hero counts as born with at least
/// `nMinBaseStarGrade` stars.
void CalculateHeroStat(const HeroData& sHeroData, InstantHero& sInstantHero, int nMinBaseStarGrade);
/// The same for the enemies of the labyrinth, which have a table of their own.
void NewCalculateHeroStat(const HeroData& sHeroData, InstantHero& sInstantHero, int nMinBaseStarGrade);
/// Of an enemy, before its skills. It asks only the tables, so the server may use it, too.
int BasicHealthOf(const HeroUnitData& monster);

/// The costumes that another player has for that hero, wherever the client has heard of them; or empty.
Ptr<HeroCostumeDatas> GetHeroCostumeDatasByCSN(int nCSN, int HeroID);
/// What they add together, worn or not. All zeros for none.
Ptr<HeroCostumeStat> GetHeroCostumeStat(const Ptr<HeroCostumeDatas>& sHeroCostumeDatas);

}  // namespace UtilFunction
