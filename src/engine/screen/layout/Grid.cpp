/*
 * Arranges members in equal cells. GetShape settles columns, rows and cell size for both Need,
 * which tells the layout above how much room is wanted, and PlaceChildren, which puts the members
 * into their cells one axis at a time.
 */
#include "engine/screen/layout/Grid.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(Grid, LayoutGroup) FIELDS(m_cell, m_gap, m_columns, m_rows);

Grid::Shape Grid::GetShape(const std::vector<Object*>& members) const {
    Shape shape{1, 1, m_cell};
    if (members.empty()) return shape;
    for (int axis : {0, 1})
        if (shape.cell[axis] <= 0) shape.cell[axis] = members[0]->Size()[axis];
    int count = static_cast<int>(members.size());
    // Rounds up, so that 7 members in lines of 3 take 3 lines.
    auto inLines = [&](int line) { return (count + line - 1) / line; };
    if (m_rows > 0 && m_columns <= 0) {
        shape.rows = std::min(m_rows, count);
        shape.columns = inLines(m_rows);
        return shape;
    }
    // One gap is added because none follows the last column, and 0.01 makes up for rounding.
    // Without padding, a width of 320 with cells of 100 and gaps of 10 gives 330.01 / 110, so 3
    // columns.
    float room = GetObject().Size().x - PaddingAlong(0) + m_gap.x + 0.01f;
    // The bounds keep a cell without width from dividing by zero or overflowing the int.
    int fitting = static_cast<int>(std::min(room / std::max(shape.cell.x + m_gap.x, 1.f), 10000.f));
    int columns = std::max(m_columns > 0 ? m_columns : fitting, 1);
    shape.columns = std::min(columns, count);
    shape.rows = inLines(columns);
    return shape;
}

std::optional<LayoutSize> Grid::Need(int axis) {
    std::vector<Object*> members = Members();
    if (members.empty()) return LayoutSize{PaddingAlong(axis), PaddingAlong(axis)};
    Shape shape = GetShape(members);
    auto length = [&](int cells) {
        return PaddingAlong(axis) + static_cast<float>(cells) * (shape.cell[axis] + m_gap[axis]) -
               m_gap[axis];
    };
    // As many columns as fit: then one is enough, and all in a row would be fine.
    bool isFree = axis == 0 && m_columns <= 0 && m_rows <= 0;
    if (isFree) return LayoutSize{length(1), length(static_cast<int>(members.size()))};
    float needed = length(axis == 0 ? shape.columns : shape.rows);
    return LayoutSize{needed, needed};
}

void Grid::PlaceChildren(int axis) {
    std::vector<Object*> members = Members();
    Shape shape = GetShape(members);
    bool isByRow = m_rows <= 0 || m_columns > 0;
    int lines = axis == 0 ? shape.columns : shape.rows;
    float step = shape.cell[axis] + m_gap[axis];
    // Negative where the cells do not fit; centred cells then stick out on both sides.
    float left =
        GetObject().Size()[axis] - PaddingAlong(axis) - (static_cast<float>(lines) * step - m_gap[axis]);
    float start = PaddingBefore(axis) + left * AlignAlong(axis);
    for (int i = 0; i < static_cast<int>(members.size()); ++i) {
        // Counted from 0, member 4 of a grid with 3 columns stands in column 1 of row 1 when
        // filled by row.
        int column = isByRow ? i % shape.columns : i / shape.rows;
        int row = isByRow ? i / shape.columns : i % shape.rows;
        PlaceChild(*members[i], axis, start + static_cast<float>(axis == 0 ? column : row) * step,
                   shape.cell[axis]);
    }
}
