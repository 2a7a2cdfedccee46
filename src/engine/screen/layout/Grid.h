#pragma once
#include "engine/screen/layout/LayoutGroup.h"

/// Children in cells of one size, row by row.
class Grid : public LayoutGroup {
public:
    glm::vec2 Cell() const { return m_cell; }
    /// Between columns and between rows.
    glm::vec2 Gap() const { return m_gap; }
    /// 0: as many as fit the width.
    int Columns() const { return m_columns; }
    /// Fills column by column with so many rows; 0: row by row.
    int Rows() const { return m_rows; }

protected:
    bool Controls(int /*axis*/) const override { return m_cell != glm::vec2(0); }
    void PlaceChildren(int axis) override;
    std::optional<LayoutSize> Need(int axis) override;

    glm::vec2 m_cell{0, 0};  // 0, 0: that of the first child
    glm::vec2 m_gap{0, 0};
    int m_columns = 0, m_rows = 0;

private:
    struct Shape {
        int columns, rows;
        glm::vec2 cell;
    };
    Shape GetShape(const std::vector<Object*>& members) const;
};
