#pragma once
#include "menus/shared/Cells.h"

class Label;
class LoopScrollView;

/// A scrolling list of cells, as long as you like: the kit's `CardList`, with the template of its cell
/// inside. As many cells stand side by side as fit; one of the size "*,70" takes the whole width. They are
/// named after their template and their place: "Mail_000".
///
///     <use kit="CardList" field="m_List" at="fill" empty="Mail_None">
///       <image name="Mail" sprite="ListRow" size="*,70"><MailCell/> … </image>
///     </use>
///
///     m_List->Show<MailCell>(mails, &MailCell::SetMail);
class CardList : public Component {
public:
    /// Shows the items; the list stays where it was scrolled to. `fill` takes the cell and the item, and may
    /// take the index, too. It is kept and called while the list scrolls: let it capture `this` and values.
    template <class Cell, class Items, class F>
    void Show(const Items& items, F fill) {
        Show(static_cast<int>(std::size(items)), Cells::FromItems<Cell>(items, fill));
    }
    void Show(int count, Cells::Fill fill);
    void Refresh();  // fills the cells in view again

    /// Of several templates, the one that the next `Show` copies; at first the first one.
    void UseCell(std::string_view name);
    void SetEmptyText(std::string_view text);

    void ScrollToTop();
    void ScrollTo(int index, bool glides = false);  // brings it to the middle; after `Show`

    int Count() const { return m_count; }
    int Columns() const;  // cells side by side

    void FillRow(Object& row, int rowIndex);  // for its rows

    void OnEnable() override;
    void OnResize() override;

protected:
    Object& Template() const;

    Ref<Object> m_cells;  // the templates
    Ref<Label> m_empty;   // shown in place of no cells
    int m_columns = 0;    // 0: as many as fit
    glm::vec2 m_gap{8, 8};

private:
    LoopScrollView& Rows() const;
    int Along() const;  // the axis along which it scrolls
    glm::vec2 CellSize() const;
    void Place(Object& cell, int column) const;

    Cells::Fill m_fill;
    int m_count = 0;
    int m_shownColumns = 0;
    Ref<Object> m_chosenCell;
};
