#pragma once
#include <vector>

class MapCells;

/// Which way a side of the land looks. The last four are diagonals over steps of cells.
enum class eSidePlan {
    None = 0,
    North = 110,
    South = 120,
    West = 130,
    East = 140,
    NW = 210,
    NE = 220,
    SW = 230,
    SE = 240
};

/// A stretch of the land's edge. A straight one begins at its leftmost or lowest cell.
struct MapSide {
    eSidePlan type;
    int nX, nY, nSize;
    bool operator==(const MapSide&) const = default;
};

/// Walks once round the land, and says what covers each stretch of its edge: the top, the bottom, then what
/// is left open on the left and on the right. Edges that it cannot follow give errors in the log.
std::vector<MapSide> FindMapSides(const MapCells& cells);
