#pragma once
#include "data/theme/DataTheme_MapTheme.h"

class MapCells;

/// Walls the land with the theme's side pieces, in four new containers below `cellSpace`. Pieces are one to
/// four cells long, and chosen by chance where there is a choice.
///
/// Their templates are twice the size of cells. A straight one looks towards -z and runs along x, beginning
/// with the cell around its origin; a corner runs from there diagonally towards +x and +z.
void MakeMapSidePieces(const MapCells& cells, const DataTheme_MapTheme::groupData& theme, Object& cellSpace);
