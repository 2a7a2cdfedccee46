#pragma once
#include "engine/base/Ptr.h"

struct HeroShowData;

// What the pages of the hero book and its search share.

bool IsMissingFromBook(const Ptr<HeroShowData>& hero);  // the player has never had one
void OpenBookPage(const Ptr<HeroShowData>& hero);       // some have none
std::string BookCount(int collected, int total);
