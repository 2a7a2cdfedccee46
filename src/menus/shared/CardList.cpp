/*
 * Lays out any number of cells in rows, which the LoopScrollView on the same object loads as they
 * are needed. Show keeps the count and the fill function; Refresh settles the columns and the row
 * size and sets up the rows. A row's Reload leads back to FillRow, which makes, places and fills
 * its cells. They all go by m_shownColumns, so a change in the number of columns has to pass
 * through Refresh.
 */
#include "menus/shared/CardList.h"

#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/elements/Hierarchy.h"
#include "ui/lists/LoopBaseItem.h"
#include "ui/lists/LoopScrollView.h"

/// A row of a `CardList`: its children are the cells.
class CardRow : public LoopBaseItem {
public:
    void Reload(LoopScrollView& list, int index) override {
        LoopBaseItem::Reload(list, index);
        list.GetObject().Get<CardList>()->FillRow(GetObject(), index);
    }

    Ref<Object> copied;  // the template of its cells
};

COMPONENT(CardRow, LoopBaseItem);
COMPONENT(CardList, Component) FIELDS(m_cells, m_empty, m_columns, m_gap) NEEDS(m_cells, m_empty);

void CardList::Show(int count, Cells::Fill fill) {
    m_count = std::max(count, 0);
    m_fill = std::move(fill);
    Refresh();
}

void CardList::Refresh() {
    // OnEnable can lead here before the first Show, when there is nothing to fill with.
    if (!m_fill) return;
    m_empty->GetObject().SetActive(m_count == 0);
    m_shownColumns = Columns();
    Rows().itemSize = CellSize()[Along()] + m_gap[Along()];
    // Rounds up, so that the last items get a row too: 10 items in 4 columns make (10 + 3) / 4 = 3
    // rows.
    Rows().Setup((m_count + m_shownColumns - 1) / m_shownColumns);
}

void CardList::UseCell(std::string_view name) {
    m_chosenCell = m_cells->FindPath(name);
    if (!m_chosenCell) throw std::logic_error(GetObject().Path() + " has no cell " + std::string(name));
}

void CardList::SetEmptyText(std::string_view text) {
    m_empty->SetText(text);
}

void CardList::ScrollToTop() {
    // A vertical scroll position is 1 at the top, a horizontal one 0 at the left.
    Rows().scrollRect().SetPosition(Along(), Along() == 1 ? 1 : 0);
}

void CardList::ScrollTo(int index, bool glides) {
    // The scroll view counts rows, not cells: with 4 columns, index 10 is in row 2.
    Rows().SetMoveIndexRow(index / Columns(), glides);
}

void CardList::OnEnable() {
    OnResize();
}

void CardList::OnResize() {
    // A new size matters only when it changes the number of cells side by side.
    if (Columns() != m_shownColumns) Refresh();
}

void CardList::FillRow(Object& row, int rowIndex) {
    if (!m_fill) return;
    Ref<CardRow> state = row.Get<CardRow>();
    // Rows are used again, so one may still hold copies of another template. Those go first,
    // because the loop below only adds what is missing.
    if (std::exchange(state->copied, &Template()) != &Template()) UtilFunction::DestroyChild(&row, true);
    while (row.ChildCount() < m_shownColumns) UtilFunction::AddChild(&row, state->copied, true);
    for (int column = 0; column < row.ChildCount(); ++column) {
        Object& cell = *row.Child(column);
        int index = rowIndex * m_shownColumns + column;
        // Cells too many are hidden and kept for later use. With 10 items in 4 columns, row 2
        // shows items 8 and 9 and hides the other two.
        bool isShown = column < m_shownColumns && index < m_count;
        cell.SetName(isShown ? Cells::Name(Template().Name(), index) : "Unused");
        cell.SetActive(isShown);
        if (!isShown) continue;
        Place(cell, column);
        m_fill(cell, index);
        Cells::DrawDue(cell);
    }
}

// Places

LoopScrollView& CardList::Rows() const {
    return *GetObject().Get<LoopScrollView>();
}

Object& CardList::Template() const {
    return m_chosenCell ? *m_chosenCell : *m_cells->Child(0);
}

int CardList::Along() const {
    return Rows().scrollRect().IsVertical() ? 1 : 0;
}

glm::vec2 CardList::CellSize() const {
    return Template().Size() * glm::vec2(Template().Scale());
}

int CardList::Columns() const {
    if (m_columns > 0) return m_columns;
    int across = 1 - Along();
    float room = Rows().scrollRect().ViewSize()[across] + m_gap[across];
    // A row of n cells has n - 1 gaps, so the room is reckoned with one gap more: 300 wide with
    // cells of 92 and a gap of 8 gives 308 / 100, three cells. The inner limit prevents a division
    // by zero, the outer one a list without columns.
    return std::max(1, ToInt(room / std::max(1.f, CellSize()[across] + m_gap[across])));
}

/// Cells stand together in the middle of their row; those that stretch share it.
void CardList::Place(Object& cell, int column) const {
    int along = Along(), across = 1 - along;
    float columns = static_cast<float>(m_shownColumns);
    // The vertical axis points upwards, so in a list that scrolls sideways the order is turned
    // round to put the first cell at the top.
    float place = static_cast<float>(across == 0 ? column : m_shownColumns - 1 - column);
    Anchors anchors = Template().GetAnchors();
    anchors.pivot = {0.5f, 0.5f};
    anchors.min[along] = anchors.max[along] = along == 1 ? 1 : 0;
    anchors.offset[along] = CellSize()[along] / (along == 1 ? -2 : 2);
    if (anchors.min[across] == anchors.max[across]) {
        anchors.min[across] = anchors.max[across] = 0.5f;
        // Counts from the middle: three cells of 92 with a gap of 8 stand at -100, 0 and 100.
        anchors.offset[across] = (place - (columns - 1) / 2) * (CellSize()[across] + m_gap[across]);
    } else {
        anchors.min[across] = place / columns;
        anchors.max[across] = (place + 1) / columns;
        // The gaps are shared out evenly. Two columns with a gap of 8 are each 4 narrower than
        // half the row and move 2 outwards, which leaves 8 between them and none at the edges.
        anchors.size[across] = -m_gap[across] * (columns - 1) / columns;
        anchors.offset[across] = m_gap[across] * (place - (columns - 1) / 2) / columns;
    }
    cell.SetAnchors(anchors);
}
