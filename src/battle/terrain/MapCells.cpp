/*
 * Stores the land as one array, column after column, and answers reads outside it with EMPTY, so
 * callers can look past the border. `Complete` closes the land once the hexes are set, and
 * `Covered` then lists the result.
 */
#include "battle/terrain/MapCells.h"

int MapCells::At(int x, int y) const {
    return IsInside(x, y) ? m_cells[x * m_size.y + y] : EMPTY;
}

bool MapCells::Set(int x, int y, int value) {
    if (!IsInside(x, y)) return false;
    m_cells[x * m_size.y + y] = value;
    return true;
}

bool MapCells::SeesLand(glm::ivec2 from, glm::ivec2 step) const {
    for (; IsInside(from.x, from.y); from += step)
        if (At(from.x, from.y) != EMPTY) return true;
    return false;
}

void MapCells::Complete() {
    // From right to left, so that a new cell is not taken for land by its right neighbour.
    for (int y = 1; y < m_size.y; y += 2)
        for (int x = m_size.x - 1; x > 0; --x)
            if (At(x, y) == EMPTY && At(x - 1, y) != EMPTY) Set(x, y, EXTENSION);

    // Taken after the extension, whose cells count as land here.
    const MapCells before = *this;
    for (int x = 0; x < m_size.x; ++x)
        for (int y = 0; y < m_size.y; ++y)
            if (At(x, y) == EMPTY && before.SeesLand({x, y}, {1, 0}) && before.SeesLand({x, y}, {-1, 0}) &&
                before.SeesLand({x, y}, {0, 1}) && before.SeesLand({x, y}, {0, -1}))
                Set(x, y, FILLED_GAP);
}

std::vector<glm::ivec2> MapCells::Covered() const {
    std::vector<glm::ivec2> covered;
    for (int x = 0; x < m_size.x; ++x)
        for (int y = 0; y < m_size.y; ++y)
            if (At(x, y) != EMPTY) covered.push_back({x, y});
    return covered;
}
