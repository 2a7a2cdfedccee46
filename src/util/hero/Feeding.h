#pragma once

struct HeroData;

// What heroes are worth when they are fed to another. Both sides count by these.

int ExpOfFeeding(const HeroData& material);
int SilverOfFeeding(const HeroData& material);
int SilverOfSkillLevel(int heroID);  // for each hero who teaches one of that kind
int SilverOfPromotion(int stars);    // for a hero who has so many before it

/// A further star begins again at level 1, so the New Year's event credits the levels that lay before it.
int LevelForEvent(const HeroData& hero);
