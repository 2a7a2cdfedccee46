#pragma once
#include <glm/vec2.hpp>
#include <vector>

/// The land below a map is made of square cells, one for each hex. They are not shifted as the hexes of odd
/// rows are, so those rows get one more on their right.
class MapCells {
public:
    // Besides the `tiletype` of its hex, a cell may hold these.
    static constexpr int EMPTY = 0, EXTENSION = -1, FILLED_GAP = -9;

    MapCells(int columns, int rows) : m_size(columns + 1, rows + 1), m_cells(m_size.x * m_size.y) {}

    int At(int x, int y) const;         // EMPTY outside
    bool Set(int x, int y, int value);  // false outside

    /// When all hexes are set: extends the odd rows, and fills what has land on all four sides.
    void Complete();

    /// Those that are not empty: column by column, each from its lowest row.
    std::vector<glm::ivec2> Covered() const;

private:
    bool IsInside(int x, int y) const { return x >= 0 && y >= 0 && x < m_size.x && y < m_size.y; }
    bool SeesLand(glm::ivec2 from, glm::ivec2 step) const;

    glm::ivec2 m_size;
    std::vector<int> m_cells;
};
