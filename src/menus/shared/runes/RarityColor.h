#pragma once

struct Color;

/// In which the name of a rune or a gem is written, by its rarity from 0 to 4.
Color RarityColor(int rarity);
