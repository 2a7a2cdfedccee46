/*
 * Shows a long list with a few rows that are used again for other items as the view moves. Setup
 * stores the count, and Draw sizes the content, makes the rows and fills them; for an inactive
 * list this waits until OnEnable. Items and the objects of `listSkip` share one numbering of
 * slots, between which SlotOf and ItemFrom convert. Places are counted from the list's beginning,
 * and Place and Scrolled translate them for its direction.
 */
#include "ui/lists/LoopScrollView.h"

#include "engine/base/Clock.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/objects/Frame.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "ui/lists/LoopBaseItem.h"

using SkipItem = LoopScrollView::SkipItem;
DESCRIBE(SkipItem, index, object)

using LoopType = LoopScrollView::LoopType;
ENUM_NAMES(LoopType, TopToBottom, BottomToTop, LeftToRight, RightToLeft);

COMPONENT(LoopScrollView, Component)
FIELDS(type, itemSize, extraContentLengthStart, extraContentLengthEnd, fMoveOffsetTime, listSkip,
       m_rowTemplate)
NEEDS(m_rowTemplate);

void LoopScrollView::OnCreate() {
    UtilFunction::SetActiveObject(m_rowTemplate, false);
    Place(*scrollRect().Content(), 0);
}

void LoopScrollView::OnEnable() {
    Listen(scrollRect().change, &LoopScrollView::InternalReload);
    // A Setup that came while the list was inactive is drawn now; otherwise it is enough to fit
    // the rows to the view.
    m_isDue ? Draw() : OnResize();
}

void LoopScrollView::OnResize() {
    if (!m_isInit) return;
    MakeRows();
    ShowRows(false);
}

void LoopScrollView::Setup(int numberItem) {
    int before = std::exchange(m_count, std::max(numberItem, 0));
    if (before != m_count)  // the rows stand for others now
        for (auto& button : GetObject().FindAllIn<Button>()) button->Renew();
    m_isDue = true;
    if (IsActive()) Draw();
}

void LoopScrollView::Draw() {
    m_isDue = false;
    Object& content = *scrollRect().Content();
    glm::vec2 size = content.Size();
    size[Axis()] = ContentLength();
    content.SetSize(size);
    SetScrolled(Scrolled());  // a list that became shorter would slide back from beyond its end
    MakeRows();
    ShowRows(true);
    ShowSkipItems();
    m_isInit = true;
}

void LoopScrollView::MakeRows() {
    // Rows are added but not removed here; ShowRows switches off those for which there is no item.
    size_t before = m_rows.size();
    while (static_cast<int>(m_rows.size()) < std::min(itemGenerate(), m_count))
        m_rows.push_back(UtilFunction::AddChild(scrollRect().Content(), m_rowTemplate, true));
    if (m_rows.size() == before) return;
    UtilFunction::Trace(Format(
        " ---> DebugLoadTime , name={0}, Setup() Change ItemScreen {1} -> {2}, rect{3}={4}, itemSize={5}",
        UtilFunction::LogComponentName(this), before, m_rows.size(), Axis() ? "Height" : "Width",
        ViewLength(), itemSize));
}

int LoopScrollView::itemGenerate() const {
    if (itemSize <= 0) return 0;
    // One more than fits, for the view may begin and end within a row, and one for what was rounded down.
    return ToInt(RoundHalfEven(ViewLength() / itemSize)) + 2;
}

void LoopScrollView::ShowRows(bool isAll) {
    int rows = static_cast<int>(m_rows.size());
    int slot = ToInt((Scrolled() - extraContentLengthStart) / itemSize);
    // Held back near the end, so that the rows cover the last items instead of running past them.
    int first = std::clamp(ItemFrom(slot), 0, std::max(0, m_count - rows));
    for (int item = first; item < first + rows; ++item) {
        // The remainder keeps an item on its row while it stays in range: with 6 rows, going from
        // items 0–5 to 1–6 loads just item 6, into the row that item 0 leaves.
        LoopBaseItem& row = *m_rows[static_cast<size_t>(item % rows)];
        row.GetObject().SetActive(item < m_count);
        // More rows change the remainders; comparing the index finds the rows that must then be
        // loaded again.
        if (item >= m_count || (!isAll && row.Index() == item)) continue;
        row.GetObject().SetName(Format("item_{0}", item));
        Place(row.GetObject(), PlaceOf(SlotOf(item)));
        row.Guard("Reload", [&] { row.Reload(*this, item); });
    }
}

void LoopScrollView::ShowSkipItems() {
    int before = 0;
    for (SkipItem& skip : listSkip) {
        if (!skip.object) continue;
        skip.object->SetParent(scrollRect().Content());
        skip.object->SetActive(true);
        // Each object moves the later ones on by a slot, so `listSkip` must be sorted by `index`.
        // With indices 0 and 3 the objects take slots 0 and 4; an index beyond the count goes
        // behind the last item.
        Place(*skip.object, PlaceOf(std::min(skip.index, m_count) + before++));
    }
}

// Moving to an item

void LoopScrollView::SetMoveIndexRow(int index, bool isWaitMove) {
    if (!IsActive()) return;
    if (m_move) m_move->Stop();
    Frame::ForceLayout();  // a view that has just been shown may not have its size yet
    float view = ViewLength(), now = Scrolled();
    float begin = PlaceOf(SlotOf(std::clamp(index, 0, std::max(0, m_count - 1)))), end = begin + itemSize;
    // Centres the item where the ends allow: one from 600 to 720 in a view of 500 gives 410, so it
    // stands from 190 to 310 in the view.
    float target = std::clamp((begin + end - view) / 2, 0.f, std::max(0.f, ContentLength() - view));
    bool isSeen = begin >= now && end <= now + view;
    // An item in full view stays put if the way is short; in that example, up to 130 units.
    if (isSeen && std::abs(target - now) <= std::min(view / 2 - itemSize, 2 * itemSize)) return;
    scrollRect().Stop();
    if (isWaitMove && fMoveOffsetTime > 0)
        m_move = StartRoutine(MoveTo(target));
    else
        SetScrolled(target), ShowRows(false);
}

Routine LoopScrollView::MoveTo(float scrolled) {
    float from = Scrolled();
    for (float passed = 0; passed < fMoveOffsetTime; passed += Clock::Delta()) {
        SetScrolled(std::lerp(from, scrolled, passed / fMoveOffsetTime));
        co_await NextFrame();
        // A drag by the player ends the move where it is.
        if (scrollRect().IsDragged()) co_return;
    }
    // The loop stops short of the full share, so the target is set exactly.
    SetScrolled(scrolled);
}

// Places along the list, counted from its beginning

ScrollView& LoopScrollView::scrollRect() const {
    return *GetObject().Get<ScrollView>();
}

float LoopScrollView::ViewLength() const {
    return scrollRect().ViewSize()[Axis()];
}

float LoopScrollView::ContentLength() const {
    // The place of the slot behind the last one is the length of everything before it.
    return PlaceOf(m_count + static_cast<int>(listSkip.size())) + extraContentLengthEnd;
}

float LoopScrollView::Scrolled() const {
    float offset = scrollRect().Content()->GetAnchors().offset[Axis()];
    // Undoes the sign that Place gave: scrolled by 300, the content has offset 300 if the list
    // begins high, else -300.
    return BeginsHigh() ? offset : -offset;
}

void LoopScrollView::SetScrolled(float scrolled) {
    // Content shorter than the view leaves 0 as the one possible position.
    float end = std::max(0.f, ContentLength() - ViewLength());
    Place(*scrollRect().Content(), -std::clamp(scrolled, 0.f, end));
}

/// Puts the object so many units behind the beginning of its parent, along the list.
void LoopScrollView::Place(Object& object, float from) const {
    Anchors anchors = object.GetAnchors();
    int axis = Axis();
    // Anchors and pivot share one edge, so the offset is the distance from it; the other axis is
    // left alone.
    anchors.min[axis] = anchors.max[axis] = anchors.pivot[axis] = BeginsHigh() ? 1 : 0;
    anchors.offset[axis] = BeginsHigh() ? -from : from;
    object.SetAnchors(anchors);
}

int LoopScrollView::SlotOf(int item) const {
    int slot = item;
    // With skip indices 0 and 3, item 2 stands in slot 3 and item 3 in slot 5.
    for (const SkipItem& skip : listSkip) slot += skip.index <= item;
    return slot;
}

/// The first item that stands in this slot or behind it.
int LoopScrollView::ItemFrom(int slot) const {
    int item = slot, before = 0;
    // With the same indices, slot 4 holds an object and gives item 3, the next one behind it.
    for (const SkipItem& skip : listSkip) item -= skip.index + before++ < slot;
    return item;
}
