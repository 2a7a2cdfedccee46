/*
 * Helpers for selling heroes and showing their number: the price, the check on what remains, and
 * the count text.
 */
#pragma once
#include <string>
#include <vector>

#include "state/hero/HeroShowData.h"

int HeroSalePrice(const std::vector<Ptr<HeroShowData>>& heroes);  // silver
bool KeepsEnoughHeroes(int sold);                                 // says so when not
std::string HeroCountText(int heroes, int room);                  // "42/60"
