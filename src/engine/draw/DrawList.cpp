/*
 * Keeps the quads of elements in one vertex buffer, grouped into batches, and notes which areas
 * look different. The setters store values, list elements through `Touch` and flag a regroup;
 * measuring and writing wait for `Prepare`. There each due element passes through `Measure`,
 * `NoteChange` and `Fits`, and the buffer must stay untouched until all have, as `NoteChange`
 * compares with it. Then `Regroup` lays out everything anew, or `Write` fills the old places of
 * the due elements. Changes too small to see may be put off in `late`.
 */
#include "engine/draw/DrawList.h"

#include "engine/base/Color.h"
#include "engine/draw/DrawListContents.h"

namespace {

/// Elements that do not overlap may change places in the drawing order, and so join an earlier batch. What
/// overlaps is judged by the cells of a grid over the visible area: exact enough, and a few steps for each
/// element. A cell is about 9 × 5 units large, the space between two buttons.
constexpr int CELLS = 128;

struct Cells {
    uint8_t left = 0, bottom = 0, right = 0, top = 0;  // all inclusive

    bool Holds(const Cells& other) const {
        return other.left >= left && other.bottom >= bottom && other.right <= right && other.top <= top;
    }
    // Stops at the edge of the grid: a left of 1 grown by 2 becomes 0 and does not wrap.
    void Grow(int by) {
        auto grow = [by](uint8_t& cell, int sign) {
            cell = static_cast<uint8_t>(std::clamp(cell + sign * by, 0, CELLS - 1));
        };
        grow(left, -1), grow(bottom, -1), grow(right, 1), grow(top, 1);
    }
};

// Scales each of the four bytes by tint / 255, rounded, without a division. For 128 and 128 the
// part is 16512; plus its own upper byte, 64, it is 16576, and shifted by 8 that gives 64. A tint
// of 255 changes nothing.
uint32_t Multiply(uint32_t color, uint32_t tint) {
    uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        uint32_t part = (color >> shift & 255) * (tint >> shift & 255) + 128;
        result |= (part + (part >> 8)) >> 8 << shift;
    }
    return result;
}

}  // namespace

// Holds two states side by side: what the setters gave last, and the place in the buffer that the
// last `Regroup` assigned (`first`, `capacity`, `wasCut`, `reserved`). The two may differ until
// `Prepare` has run.
struct DrawList::Element {
    std::vector<UiVertex> vertices;
    Ptr<Texture> texture;
    Ptr<Material> material;
    std::optional<Clip> clip;
    uint32_t tint = 0xffffffff;
    bool isUsed = false;
    bool isOrdered = false;   // stands in m_order
    bool isChanged = false;   // waits in m_changed
    bool isLate = false;      // waits in m_late
    bool hasNewLook = false;  // texture, material or clip

    // Found out by Measure.
    bool isVisible = false;
    bool isCut = false;  // reaches over the edge of its clip
    Cells cells;

    // Its place in the buffer, while it has one.
    int first = -1;
    int capacity = 0;  // vertices; more than it needs where the number changes often
    bool wasCut = false;
    Cells reserved;
    int spareVertices = 0;
    int spareCells = 0;  // around what moves, so that it does not need a new place in every frame
    // Set by `Fits` when the element leaves its reserved cells. `Regroup` clears it, and drops the
    // spare cells of an element that comes without it.
    bool hasMoved = false;
};

DrawList::DrawList() : m_contents(std::make_unique<Contents>()) {
    // There is no earlier picture to compare with, so all of it counts.
    m_contents->changed.AddAll();
}
DrawList::~DrawList() = default;

DrawList::Element& DrawList::At(Slot slot) {
    if (slot < 0 || slot >= static_cast<Slot>(m_elements.size()) || !m_elements[slot].isUsed)
        throw std::out_of_range("no such element in the draw list");
    return m_elements[slot];
}

DrawList::Slot DrawList::Add() {
    Slot slot = static_cast<Slot>(m_elements.size());
    if (m_free.empty()) {
        m_elements.emplace_back();
    } else {
        slot = m_free.back();
        m_free.pop_back();
    }
    m_elements[slot].isUsed = true;
    return slot;
}

void DrawList::Remove(Slot slot) {
    Element& element = At(slot);
    if (element.first >= 0) m_isRegroupDue = true;
    element.isVisible = false;
    // Must come before the reset, which forgets the place whose quads now vanish from the picture.
    m_contents->NoteChange(element);
    // The slot may still be listed in `m_changed` or `late`. Without its flags, a reuse of the
    // slot could list it twice.
    bool isChanged = element.isChanged, isLate = element.isLate;
    element = Element();
    element.isChanged = isChanged;
    element.isLate = isLate;
    std::erase(m_order, slot);
    m_free.push_back(slot);
}

void DrawList::SetOrder(std::span<const Slot> slots) {
    if (std::equal(slots.begin(), slots.end(), m_order.begin(), m_order.end())) return;
    std::vector<Slot> before = std::exchange(m_order, {slots.begin(), slots.end()}), stayed;
    for (Slot slot : m_order)
        if (At(slot).isOrdered) stayed.push_back(slot);
    for (Slot slot : before) At(slot).isOrdered = false;
    for (Slot slot : m_order) {
        Element& element = At(slot);
        element.isOrdered = true;
        if (!element.isVisible) Touch(element);
    }
    // Walks the slots that remain, in their old order, alongside `stayed`, which has them in the
    // new one. From 1, 2, 3 to 1, 3, 4 both read 1, 3, so only 2 and 4 matter; from 1, 2 to 2, 1
    // they differ, and everything counts as changed.
    size_t kept = 0;
    for (Slot slot : before) {
        Element& element = At(slot);
        if (!element.isOrdered)
            Touch(element);
        else if (stayed[kept++] != slot)
            m_contents->changed.AddAll();
    }
    m_isRegroupDue = true;
}

void DrawList::Touch(Element& element) {
    if (element.isChanged) return;
    element.isChanged = true;
    m_changed.push_back(static_cast<Slot>(&element - m_elements.data()));
}

void DrawList::SetQuads(Slot slot, std::span<const UiVertex> vertices) {
    Element& element = At(slot);
    // An incomplete quad at the end is dropped: 10 vertices become 8.
    element.vertices.assign(vertices.begin(), vertices.end() - vertices.size() % 4);
    Touch(element);
}

void DrawList::SetLook(Slot slot, Ptr<Texture> texture, Ptr<Material> material) {
    Element& element = At(slot);
    if (element.texture == texture && element.material == material) return;
    element.texture = std::move(texture);
    element.material = std::move(material);
    element.hasNewLook = true;
    if (element.first >= 0) m_isRegroupDue = true;
    Touch(element);
}

void DrawList::SetClip(Slot slot, const std::optional<Clip>& clip) {
    Element& element = At(slot);
    if (element.clip == clip) return;
    element.clip = clip;
    element.hasNewLook = true;
    // An element that was not cut stands in a batch without its clip and may stay there; if the
    // new clip cuts it, `Fits` notices.
    if (element.first >= 0 && element.wasCut) m_isRegroupDue = true;
    Touch(element);
}

void DrawList::SetTint(Slot slot, const Color& tint) {
    Element& element = At(slot);
    uint32_t bytes = tint.Bytes();
    if (element.tint == bytes) return;
    element.tint = bytes;
    Touch(element);
}

void DrawList::SetArea(glm::vec2 min, glm::vec2 max) {
    if (min == m_min && max == m_max) return;
    m_min = min;
    m_max = max;
    for (auto& element : m_elements) Touch(element);
    m_contents->changed.AddAll();
    m_isRegroupDue = true;
}

/// Finds out whether and where the element can be seen.
void DrawList::Measure(Element& element) const {
    element.isVisible = element.isCut = false;
    if (!element.isOrdered || element.tint >> 24 == 0 || element.vertices.empty()) return;
    glm::vec2 min = element.vertices[0].position, max = min;
    uint32_t colors = 0;
    for (auto& vertex : element.vertices) {
        min = glm::min(min, vertex.position);
        max = glm::max(max, vertex.position);
        colors |= vertex.color;
    }
    // The bits of all colors are joined, so alpha is 0 here only when every vertex is transparent.
    if (colors >> 24 == 0) return;
    if (auto& clip = element.clip) {
        // The soft rim counts as cut: with a clip from 0 and a softness of 10, an element that
        // starts at 5 needs the clip. One that lies wholly inside does without, and so fits more
        // batches.
        element.isCut = glm::any(glm::lessThan(min, clip->min + clip->softness)) ||
                        glm::any(glm::greaterThan(max, clip->max - clip->softness));
        min = glm::max(min, clip->min);
        max = glm::min(max, clip->max);
    }
    min = glm::max(min, m_min);
    max = glm::min(max, m_max);
    if (!(min.x < max.x && min.y < max.y)) return;  // also what is not a number
    element.isVisible = true;
    glm::vec2 scale = float(CELLS) / (m_max - m_min);
    auto cell = [](float place) {
        return static_cast<uint8_t>(std::clamp(static_cast<int>(place), 0, CELLS - 1));
    };
    glm::vec2 low = (min - m_min) * scale, high = (max - m_min) * scale;
    element.cells = {cell(low.x), cell(low.y), cell(high.x), cell(high.y)};
}

/// Whether the changed element can stay where it is in the buffer.
bool DrawList::Fits(Element& element) const {
    if (element.first < 0) return !element.isVisible;
    // A hidden element keeps its place, which `Write` fills with empty quads, so hiding needs no
    // regroup.
    if (!element.isVisible) return true;
    bool isLarger = static_cast<int>(element.vertices.size()) > element.capacity;
    bool isOutside = !element.reserved.Holds(element.cells);
    // A quarter more in whole quads, but at least 16, for the next `Regroup` to add: 100 vertices
    // get 24 spare ones.
    if (isLarger) element.spareVertices = std::max<int>(16, element.vertices.size() / 4 & ~3);
    if (isOutside) {
        // Doubles each time the element breaks out, from 2 over 4 and 8 to 16 cells at most.
        element.spareCells = std::clamp(element.spareCells * 2, 2, 16);
        element.hasMoved = true;
    }
    return !isLarger && !isOutside && element.isCut == element.wasCut;
}

/// Compares what the element shows from now on with what stands in the buffer.
void DrawList::Contents::NoteChange(Element& element) {
    static constexpr UiVertex NOTHING[4]{};
    bool isAnew = std::exchange(element.hasNewLook, false);
    size_t before = element.first >= 0 ? static_cast<size_t>(element.capacity) : 0;
    size_t now = element.isVisible ? element.vertices.size() : 0;
    // Runs to the longer of the two, so that vanished quads count as well as new ones. Unused room
    // in a place holds zeros and equals the empty `quad`.
    for (size_t i = 0; i < std::max(before, now) && !changed.isAll; i += 4) {
        const UiVertex* old = i < before ? &vertices[static_cast<size_t>(element.first) + i] : NOTHING;
        UiVertex quad[4]{};
        if (i < now) std::copy_n(&element.vertices[i], 4, quad);
        if (element.tint != 0xffffffff)
            for (UiVertex& vertex : quad) vertex.color = Multiply(vertex.color, element.tint);
        if (!isAnew && std::memcmp(old, quad, sizeof quad) == 0) continue;
        changed.Add(Box::Around(old));
        changed.Add(Box::Around(quad));
    }
}

void DrawList::Write(const Element& element) {
    if (element.first < 0) return;
    UiVertex* to = &m_contents->vertices[element.first];
    UiVertex* end = to + element.capacity;
    if (element.isVisible) {
        to = std::copy(element.vertices.begin(), element.vertices.end(), to);
        if (element.tint != 0xffffffff)
            for (auto* vertex = to - element.vertices.size(); vertex != to; ++vertex)
                vertex->color = Multiply(vertex->color, element.tint);
    }
    std::fill(to, end, UiVertex{{0, 0}, {0, 0}, 0});  // quads without a size
}

// Puts each visible element, in drawing order, into the first batch that takes it and does not
// come before the last one drawn in its cells. Say A and C share a look, and B, with another, lies
// over A. A opens batch 0 and B batch 1; C joins batch 0 when it lies apart, but opens batch 2
// when it overlaps B.
void DrawList::Regroup() {
    static std::vector<uint16_t> s_last;  // for each cell, the last batch that draws there, counted from 1
    s_last.assign(CELLS * CELLS, 0);
    auto& batches = m_contents->batches;
    batches.clear();

    std::vector<std::pair<Element*, int>> placed;
    placed.reserve(m_order.size());
    for (auto& element : m_elements) element.first = -1;
    for (Slot slot : m_order) {
        Element& element = At(slot);
        if (!element.isVisible) continue;
        if (!element.hasMoved) element.spareCells = 0;
        element.hasMoved = false;
        element.reserved = element.cells;
        element.reserved.Grow(element.spareCells);
        element.wasCut = element.isCut;

        // The reserved cells decide, not the present ones: the element can then move within them
        // and keep its right place in the drawing order without a regroup.
        const Cells& cells = element.reserved;
        uint16_t after = 0;
        for (int y = cells.bottom; y <= cells.top; ++y)
            for (int x = cells.left; x <= cells.right; ++x) after = std::max(after, s_last[y * CELLS + x]);

        DrawBatch wanted{element.texture, element.material, element.isCut ? element.clip : std::nullopt};
        // The last batch below it may take it too, since within a batch later elements stand
        // behind earlier ones in the buffer.
        size_t batch = after > 0 ? after - 1 : 0;
        while (batch < batches.size() && !batches[batch].Takes(wanted)) ++batch;
        if (batch == batches.size()) batches.push_back(wanted);
        for (int y = cells.bottom; y <= cells.top; ++y)
            std::fill_n(&s_last[y * CELLS + cells.left], cells.right - cells.left + 1,
                        static_cast<uint16_t>(batch + 1));

        element.capacity = static_cast<int>(element.vertices.size()) + element.spareVertices;
        // Counts from the start of its batch for now; that start is known only when all batches
        // are full.
        element.first = batches[batch].vertices;
        batches[batch].vertices += element.capacity;
        placed.emplace_back(&element, static_cast<int>(batch));
    }

    int count = 0;
    for (auto& batch : batches) {
        batch.firstVertex = count;
        count += batch.vertices;
    }
    m_contents->vertices.resize(count);
    for (auto& [element, batch] : placed) {
        element->first += batches[batch].firstVertex;
        Write(*element);
    }
}

/// Whether nobody could tell it from what stands in the buffer.
bool DrawList::Contents::LooksTheSame(const Element& element) const {
    constexpr float MOVE = 0.25f;  // units
    constexpr int SHADE = 2;       // of 255
    if (element.first < 0 || element.hasNewLook || !element.isVisible || !element.isOrdered) return false;
    if (element.vertices.size() > static_cast<size_t>(element.capacity)) return false;
    const UiVertex* shown = &vertices[static_cast<size_t>(element.first)];
    for (size_t i = 0; i < static_cast<size_t>(element.capacity); ++i) {
        UiVertex now = i < element.vertices.size() ? element.vertices[i] : UiVertex{{0, 0}, {0, 0}, 0};
        now.color = Multiply(now.color, element.tint);
        // Compares with the buffer and not with the last frame, so slow drift adds up: at 0.1
        // units a frame, the third step is over the limit.
        glm::vec2 move = glm::abs(now.position - shown[i].position);
        if (move.x > MOVE || move.y > MOVE || now.uv != shown[i].uv) return false;
        for (int shift = 0; shift < 32; shift += 8)
            if (std::abs(int(now.color >> shift & 255) - int(shown[i].color >> shift & 255)) > SHADE)
                return false;
    }
    return true;
}

DrawList::Contents& DrawList::Prepare() {
    Contents& contents = *m_contents;
    if (std::exchange(contents.prepared, Contents::drawing) == Contents::drawing) return contents;
    std::vector<Slot> late = std::exchange(contents.late, {}), due;
    // Goes past `At`, which would throw for a slot removed since; `Measure` finds such an element
    // out of order and leaves it invisible.
    for (Slot slot : late) m_elements[slot].isLate = false;
    for (Slot slot : m_changed) {
        Element& element = m_elements[slot];
        if (!Contents::mayWait || !contents.LooksTheSame(element)) {
            // Its `isChanged` stays set until `look`, which keeps the loop over `late` below from
            // entering it again.
            due.push_back(slot);
            continue;
        }
        element.isChanged = false;
        element.isLate = true;
        contents.late.push_back(slot);
    }
    // What has come to rest takes its true place.
    for (Slot slot : late)
        if (Element& element = m_elements[slot]; !element.isLate && !element.isChanged) due.push_back(slot);

    auto look = [&](Slot slot) {
        Element& element = m_elements[slot];
        element.isChanged = element.isLate = false;
        Measure(element);
        contents.NoteChange(element);
        if (!Fits(element)) m_isRegroupDue = true;
    };
    std::ranges::for_each(due, look);
    if (m_isRegroupDue) {
        // `Regroup` writes the current vertices of every visible element, so those put off must be
        // measured and noted first.
        std::ranges::for_each(std::exchange(contents.late, {}), look);
        Regroup();
    } else {
        for (Slot slot : due) Write(m_elements[slot]);
    }
    m_changed.clear();
    m_isRegroupDue = false;
    return contents;
}
