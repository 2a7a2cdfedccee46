#pragma once

struct HeroData;

/// What follows from the player's getting this hero: quests count it, and one of five stars brings the offer
/// of a package that awakens it.
void WelcomeNewHero(const HeroData& hero);
