/*
 * Moves a content object within its parent, the view, by dragging, wheel, inertia and scroll bars.
 * Measure gives the content's place and size along one axis, Move shifts it, and Tell then sets
 * the bars and raises `change` if place or size differ from what was last told. While a finger
 * drags, OnLateUpdate only measures the speed; afterwards it lets the content run on, slow down
 * and come back from beyond an edge. m_isTelling keeps bars that Tell sets from moving the content
 * in turn.
 */
#include "engine/screen/controls/ScrollView.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/controls/ScrollBar.h"

using Movement = ScrollView::Movement;
ENUM_NAMES(Movement, UNRESTRICTED, ELASTIC, CLAMPED);
COMPONENT(ScrollView, Component)
FIELDS(change, m_content, m_IsHorizontal, m_IsVertical, m_movement, m_elasticity, m_inertia, m_deceleration,
       m_wheelStep, m_barAcross, m_barUpright);

float ScrollView::Span::Excess() const {
    // The sign is the direction to move: `from` 30 gives -30, while -80 with size 150 in a view of
    // 100 ends at 70 and gives 30. Measure sees to it that the size is at least the view.
    if (from > 0) return -from;
    return std::max(0.f, view - (from + size));
}

glm::vec2 ScrollView::ViewSize() const {
    Ref<Object> view = m_content ? m_content->Parent() : nullptr;
    return view ? view->Size() : glm::vec2(0);
}

ScrollView::Span ScrollView::Measure(int axis) const {
    Ref<Object> view = m_content ? m_content->Parent() : nullptr;
    if (!view) return {};
    Rect own = m_content->LocalRect();
    Rect around = view->LocalRect();
    float scale = m_content->Scale()[axis];
    // Edge to edge: position 10, own minimum -50 at scale 2 and a view that begins at -100 give
    // 10.
    Span span{m_content->Position()[axis] + own.min[axis] * scale - around.min[axis],
              own.Size()[axis] * scale, around.Size()[axis]};
    if (span.Hidden() < 0) {  // what is smaller than the view lies in it where its pivot says
        // Size 60 in a view of 100 with pivot 1 rests at 40; less the 40 that are free, `from` is
        // 0 and nothing is in excess. The size is set after this, since Hidden depends on it.
        span.from += span.Hidden() * m_content->GetAnchors().pivot[axis];
        span.size = span.view;
    }
    return span;
}

glm::vec2 ScrollView::Position() const {
    glm::vec2 position{0, 0};
    for (int axis : {0, 1}) {
        Span span = Measure(axis);
        // `from` -30 with 60 hidden gives 0.5. Pulled beyond an edge, the result lies below 0 or
        // above 1.
        if (span.Hidden() > 0.01f) position[axis] = -span.from / span.Hidden();
    }
    return position;
}

void ScrollView::SetPosition(glm::vec2 position) {
    SetPosition(0, position.x);
    SetPosition(1, position.y);
}

void ScrollView::SetPosition(int axis, float position) {
    m_velocity[axis] = 0;
    Span span = Measure(axis);
    // The way from where the content is to where it should be. The position is not clamped here.
    Move(axis, -position * span.Hidden() - span.from);
    Tell();
}

void ScrollView::SetContent(Ref<Object> content) {
    m_content = content;
    Stop();
    Tell();
}

void ScrollView::SetDirections(bool horizontal, bool vertical) {
    m_IsHorizontal = horizontal;
    m_IsVertical = vertical;
}

void ScrollView::Move(int axis, float by) {
    if (!m_content || std::abs(by) < 0.001f) return;
    glm::vec3 position = m_content->Position();
    position[axis] += by;
    m_content->SetPosition(position);
}

void ScrollView::Tell() {
    if (!m_content || m_isTelling) return;
    m_isTelling = true;  // bars that are set tell back
    for (int axis : {0, 1}) {
        Ref<ScrollBar> bar = Bar(axis);
        if (!bar) continue;
        Span span = Measure(axis);
        float beyond = std::abs(span.Excess());
        // The handle shrinks while the content is beyond an edge: view 100 and size 400 give 0.25,
        // but 0.2 when 20 beyond.
        bar->SetSize(span.size > 0 ? std::max(0.f, span.view - beyond) / span.size : 1);
        bar->SetValue(Position(axis));
    }
    m_isTelling = false;
    Span x = Measure(0), y = Measure(1);
    glm::vec4 now(x.from, y.from, x.size, y.size);
    // OnLateUpdate calls this in every frame, so only a difference may raise the event.
    if (std::exchange(m_told, now) != now) change.Raise();
}

void ScrollView::SetBar(int axis, Ref<ScrollBar> bar) {
    // Has to come before the exchange, because Listen finds the bar through Bar.
    if (IsActive()) Listen(axis, false);
    (axis == 0 ? m_barAcross : m_barUpright) = bar;
    if (!IsActive()) return;
    Listen(axis, true);
    Tell();
}

void ScrollView::Listen(int axis, bool listen) {
    Ref<ScrollBar> bar = Bar(axis);
    if (!bar) return;
    auto operation = axis == 0 ? &ScrollView::OnBarAcross : &ScrollView::OnBarUpright;
    listen ? bar->change.Add(this, operation) : bar->change.Remove(this, operation);
}

void ScrollView::OnBarAcross(float value) {
    if (!m_isTelling) SetPosition(0, value);
}
void ScrollView::OnBarUpright(float value) {
    if (!m_isTelling) SetPosition(1, value);
}

void ScrollView::OnEnable() {
    Listen(0, true);
    Listen(1, true);
}

void ScrollView::OnDisable() {
    Listen(0, false);
    Listen(1, false);
    m_isDragged = false;
    Stop();
}

glm::vec2 ScrollView::InView(const Pointer& pointer) const {
    Ref<Object> view = m_content->Parent();
    return glm::vec2(glm::inverse(view->ToWorld()) * glm::vec4(pointer.position, 0, 1));
}

void ScrollView::OnMayDrag(const Pointer&) {
    Stop();
}

void ScrollView::OnBeginDrag(const Pointer& pointer) {
    if (!m_content || !m_content->Parent()) return;
    m_isDragged = true;
    // Measured in the view, which stays in place while the content moves under the finger.
    m_finger = InView(pointer);
    m_start = m_last = glm::vec2(m_content->Position());
}

void ScrollView::OnDrag(const Pointer& pointer) {
    if (!m_isDragged || !m_content) return;
    // Counted from the start of the drag, so the resistance beyond an edge does not add up from
    // event to event.
    glm::vec2 wanted = m_start + InView(pointer) - m_finger;
    for (int axis : {0, 1}) {
        if (!Moves(axis)) continue;
        Span span = Measure(axis);
        float by = wanted[axis] - m_content->Position()[axis];
        span.from += by;
        // Taken from the span as it would be after the move; adding it to `by` stops right at the
        // edge, from where ELASTIC lets it go a little further. In a view of 500, pulling 100
        // beyond shows about 50.
        float excess = m_movement == Movement::UNRESTRICTED ? 0 : span.Excess();
        by += excess;
        if (m_movement == Movement::ELASTIC && excess != 0) {
            // The further it is pulled beyond the edge, the less it follows; never by more than the view.
            float pulled = (1 - 1 / (std::abs(excess) * 0.55f / std::max(span.view, 1.f) + 1)) * span.view;
            by -= std::copysign(pulled, excess);
        }
        Move(axis, by);
    }
    Tell();
}

void ScrollView::OnEndDrag(const Pointer&) {
    m_isDragged = false;
    if (!m_inertia) Stop();
}

void ScrollView::OnWheel(const Pointer& pointer) {
    Stop();
    for (int axis : {0, 1}) {
        if (!Moves(axis)) continue;
        // A wheel that only turns upright also moves what lies across: down leads on, to the right.
        float notches =
            axis == 0 && !m_IsVertical && pointer.scroll.x == 0 ? -pointer.scroll.y : pointer.scroll[axis];
        Span span = Measure(axis);
        float by = -notches * m_wheelStep;
        span.from += by;
        // The whole excess is taken back, so the wheel does not pull beyond an edge even when
        // ELASTIC.
        Move(axis, m_movement == Movement::UNRESTRICTED ? by : by + span.Excess());
    }
    Tell();
}

void ScrollView::OnLateUpdate() {
    if (!m_content) return;
    float seconds = Clock::RealDelta();
    glm::vec2 place(m_content->Position());
    if (m_isDragged && seconds > 0) {
        // An average over some frames, for fingers report unevenly.
        m_velocity = glm::mix(m_velocity, (place - m_last) / seconds, std::min(1.f, seconds * 10));
    } else {
        for (int axis : {0, 1}) {
            if (!Moves(axis)) continue;
            Span span = Measure(axis);
            float excess = m_movement == Movement::UNRESTRICTED ? 0 : span.Excess();
            float& velocity = m_velocity[axis];
            // The power makes this independent of the frame rate: two steps of half a second leave
            // 0.367 each, together 0.135. Below 1 unit a second it stops.
            velocity = std::abs(velocity) < 1 ? 0 : velocity * std::pow(m_deceleration, seconds);
            if (excess != 0 && m_movement == Movement::ELASTIC) {
                velocity *= std::exp(-seconds / std::max(m_elasticity, 0.001f));
                // With an elasticity of 0.1, a frame of 0.05 seconds closes about 63% of the gap.
                float back = excess * (1 - std::exp(-seconds * 2 / std::max(m_elasticity, 0.001f)));
                // The last half unit is taken at once, as the shrinking steps would never quite
                // arrive.
                Move(axis, std::abs(excess) < 0.5f ? excess : back + velocity * seconds);
            } else if (excess != 0) {
                velocity = 0;
                Move(axis, excess);
            } else {
                Move(axis, velocity * seconds);
            }
        }
    }
    // Taken after the moves above, so that the next frame measures only what came since.
    m_last = glm::vec2(m_content->Position());
    Tell();
}
