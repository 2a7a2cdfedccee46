#pragma once
#include "engine/base/Ptr.h"

struct HeroShowData;

/// How a hero that nobody owns is shown: as an enemy or a reward is, or as its page of the hero book.
enum class UnownedHero { DETAIL, BOOK };

/// Opens the popup with all about that hero; nothing for none, or one without a row.
void ShowHeroDetail(const Ptr<HeroShowData>& hero, UnownedHero unowned = UnownedHero::DETAIL);
/// The same, with the book's page for those who can be a player's.
void ShowHeroOrBookDetail(const Ptr<HeroShowData>& hero);
