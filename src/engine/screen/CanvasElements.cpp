/*
 * Keeps the draw list of one canvas in step with the objects below it, and finds the graphic under
 * a touch. When the tree has changed, Gather walks it anew and lists the graphics in drawing
 * order, each with the index of its innermost group (colour and touches) and fence (masks and
 * filters). Refresh then updates colours and clips where they changed and redraws only the
 * graphics that are due. Positions in the draw list are in units of the outermost canvas, also for
 * a nested one. Find goes through the same elements backwards, so the one drawn last answers
 * first.
 */
#include "engine/screen/CanvasElements.h"

#include "engine/draw/Texture.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Label.h"
#include "engine/screen/Mask.h"
#include "engine/screen/controls/Selectable.h"
#include "engine/screen/effects/Effect.h"
#include "engine/screen/input/HitFilter.h"
#include "engine/screen/input/Touch.h"

void CanvasElements::Refresh() {
    Object& frame = m_canvas.Outermost().GetObject();
    // Has to come first: the steps below use indices into the lists that Gather rebuilds.
    if (m_gathered != frame.TreeVersion()) Gather();
    m_fromWorld = glm::inverse(frame.ToWorld());
    Rect area = frame.LocalRect();
    m_list.SetArea(area.min, area.max);
    if (m_seenGroups != s_groupVersion) RefreshGroups(false);
    if (m_seenMasks != s_maskVersion) RefreshFences(false);
    size_t count = m_due.size();  // what asks for it while it is drawn waits for the next frame
    // Goes by index because Draw may add to m_due. With three due and one asking again meanwhile,
    // the first three are erased and the fourth entry stays for the next frame.
    for (size_t i = 0; i < count; ++i) Draw(m_elements[m_due[i]]);
    m_due.erase(m_due.begin(), m_due.begin() + static_cast<ptrdiff_t>(count));
}

void CanvasElements::Redraw(const Graphic& graphic) {
    // One that was not active for a while may still have the number that it had.
    if (graphic.m_element < static_cast<int>(m_elements.size()) &&
        m_elements[graphic.m_element].graphic == &graphic)
        m_due.push_back(graphic.m_element);
}

void CanvasElements::Gather() {
    m_gathered = m_canvas.Outermost().GetObject().TreeVersion();
    std::vector<Element> before;
    before.swap(m_elements);
    m_due.clear();
    m_groups.clear();
    m_fences.clear();
    int group = -1, fence = -1;
    // Starts with the groups and fences around a nested canvas, so that its own ones link to them.
    GatherAbove(m_canvas.GetObject(), group, fence);
    Gather(m_canvas.GetObject(), group, fence);

    std::vector<DrawList::Slot> order;
    order.reserve(m_elements.size());
    // Made after the walk, since Add may have enlarged m_drawn.
    std::vector<bool> isKept(m_drawn.size());
    for (Element& element : m_elements) {
        order.push_back(element.slot);
        isKept[element.slot] = true;
    }
    m_list.SetOrder(order);
    for (Element& element : before) {
        if (isKept[element.slot]) continue;
        m_list.Remove(element.slot);
        // Makes the graphic unknown to Add, so it gets a new slot and is drawn afresh if it comes
        // back.
        m_drawn[element.slot] = nullptr;
    }
    // All of them, because an element may now have another group or fence even where no colour or
    // clip has changed.
    RefreshGroups(true);
    RefreshFences(true);
}

/// A canvas inside of another one fades with what it stands in, and is cut with it unless it is free.
void CanvasElements::GatherAbove(Object& object, int& group, int& fence) {
    Ref<Object> parent = object.Parent();
    if (!parent) return;
    // Outer objects first, so that an entry's `above` is always a smaller index than its own.
    // RefreshGroups and RefreshFences rely on this to get by with one pass.
    GatherAbove(*parent, group, fence);
    for (Component* c : parent->Components()) {
        auto* part = c->IsActive() ? dynamic_cast<ScreenPart*>(c) : nullptr;
        if (!part) continue;
        auto kind = part->PartKind();
        if (kind == ScreenPart::GROUP || kind == ScreenPart::SELECTABLE) {
            m_groups.push_back({part, group});
            group = static_cast<int>(m_groups.size()) - 1;
        } else if (!m_canvas.IsFree() && (kind == ScreenPart::MASK || kind == ScreenPart::FILTER)) {
            m_fences.push_back({part, fence});
            fence = static_cast<int>(m_fences.size()) - 1;
        }
    }
}

void CanvasElements::Gather(Object& object, int group, int fence) {
    // Leaves out everything below as well.
    if (!object.ActiveInScene()) return;
    std::array<Graphic*, 4> graphics;  // more on one object would only hide each other
    size_t count = 0;
    bool hasEffects = false;
    ScreenPart* mask = nullptr;
    for (Component* c : object.Components()) {
        auto* part = c->IsActive() ? dynamic_cast<ScreenPart*>(c) : nullptr;
        if (!part) continue;
        switch (part->PartKind()) {
            case ScreenPart::CANVAS:
                // Another canvas starts here; its graphics and all below it belong to its own
                // list.
                if (part != &m_canvas) return;
                break;
            case ScreenPart::GROUP:
            case ScreenPart::SELECTABLE:
                // Linked to the one before, so several on one object form a chain, too. `group` is
                // a local copy: children inherit it, siblings of this object do not.
                m_groups.push_back({part, group});
                group = static_cast<int>(m_groups.size()) - 1;
                break;
            case ScreenPart::FILTER:
                m_fences.push_back({part, fence});
                fence = static_cast<int>(m_fences.size()) - 1;
                break;
            case ScreenPart::MASK:
                mask = part;
                break;
            case ScreenPart::EFFECT:
                hasEffects = true;
                break;
            case ScreenPart::GRAPHIC:
                if (count < graphics.size()) graphics[count++] = static_cast<Graphic*>(part);
                break;
        }
    }
    // Only after all components were seen, so a group, filter or effect counts for the object's
    // graphics even when it comes after them.
    for (size_t i = 0; i < count; ++i) Add(*graphics[i], group, fence, hasEffects);
    if (mask) {  // it cuts what is below, and not its own picture
        m_fences.push_back({mask, fence});
        fence = static_cast<int>(m_fences.size()) - 1;
    }
    // After the object's own graphics, so children are drawn over their parent and later siblings
    // over earlier ones.
    for (Object* child : object.Children()) Gather(*child, group, fence);
}

void CanvasElements::Add(Graphic& graphic, int group, int fence, bool hasEffects) {
    // Both tests are needed: the graphic may have been on another canvas since, or its slot here
    // may have been given up. A known one keeps its slot and its quads.
    bool isKnown = graphic.m_canvas.Get() == this && m_drawn[graphic.m_slot] == &graphic;
    if (!isKnown) {
        graphic.m_canvas = this;
        graphic.m_slot = m_list.Add();
        m_drawn.resize(std::max<size_t>(m_drawn.size(), graphic.m_slot + 1));
        m_drawn[graphic.m_slot] = &graphic;
        graphic.m_isDue = true;
    }
    graphic.m_element = static_cast<int>(m_elements.size());
    m_elements.push_back({&graphic, graphic.m_slot, group, fence, hasEffects});
    // Gather has emptied m_due, so a graphic that was still waiting is entered again under its new
    // index.
    if (graphic.m_isDue) m_due.push_back(graphic.m_element);
}

void CanvasElements::RefreshGroups(bool all) {
    // The version is shared by all canvases, so it may have changed because of another one;
    // isChanged then keeps the elements here from being touched.
    m_seenGroups = s_groupVersion;
    for (Group& group : m_groups) {
        Color before = group.color;
        bool ignoresAbove = false;
        if (group.part->PartKind() == ScreenPart::GROUP) {
            auto* canvasGroup = static_cast<CanvasGroup*>(group.part);
            group.color = Color{1, 1, 1, canvasGroup->Alpha()};
            group.blocksTouches = canvasGroup->BlocksTouches();
            ignoresAbove = canvasGroup->IgnoresParents();
        } else {
            group.color = static_cast<Selectable*>(group.part)->StateColor();
            group.blocksTouches = true;
        }
        if (group.above >= 0 && !ignoresAbove) {
            // The one above is already complete: an alpha of 0.5 inside another of 0.5 gives 0.25.
            group.color = group.color * m_groups[group.above].color;
            // One group above that lets touches pass does so for everything in it, unless a group
            // below ignores its parents.
            group.blocksTouches &= m_groups[group.above].blocksTouches;
        }
        // Compares the combined colour, so a change further up reaches the groups below it as
        // well.
        group.isChanged = group.color != before;
    }
    for (Element& element : m_elements)
        if (all || (element.group >= 0 && m_groups[element.group].isChanged))
            m_list.SetTint(element.slot, GroupColor(element));
}

Color CanvasElements::GroupColor(const Element& element) const {
    Color color = element.group < 0 ? Color() : m_groups[element.group].color;
    // A graphic that paints itself gets only the colour of its groups; for the others its own
    // colour is part of the tint.
    return element.graphic->PaintsItself() ? color : color * element.graphic->GetColor();
}

void CanvasElements::RefreshFences(bool all) {
    m_seenMasks = s_maskVersion;
    // Not m_fromWorld, which Refresh sets only after Gather and which Find does not set at all.
    glm::mat4 fromWorld = glm::inverse(m_canvas.Outermost().GetObject().ToWorld());
    for (Fence& fence : m_fences) {
        std::optional<Clip> before = fence.clip;
        // Starts with the clip from above, where nullopt means uncut. A filter leaves it at that,
        // since it only matters to touches.
        fence.clip = fence.above < 0 ? std::nullopt : m_fences[fence.above].clip;
        if (fence.part->PartKind() == ScreenPart::MASK) Cut(fence, fromWorld);
        fence.isChanged = fence.clip != before;
    }
    for (Element& element : m_elements) {
        // Without a fence there is nothing to change later, so such an element is set only when
        // all are; the others also when their fence has changed.
        if (element.fence < 0 ? !all : !all && !m_fences[element.fence].isChanged) continue;
        m_list.SetClip(element.slot, element.fence < 0 ? std::nullopt : m_fences[element.fence].clip);
    }
}

void CanvasElements::Cut(Fence& fence, const glm::mat4& fromWorld) {
    glm::mat4 place = fromWorld * fence.part->GetObject().ToWorld();
    Rect rect = fence.part->GetObject().LocalRect();
    glm::vec2 a(place * glm::vec4(rect.min, 0, 1)), b(place * glm::vec4(rect.max, 0, 1));
    // Sorts the corners, as a negative scale swaps them.
    Clip clip{glm::min(a, b), glm::max(a, b), static_cast<Mask*>(fence.part)->Softness()};
    if (fence.clip) {
        clip.min = glm::max(clip.min, fence.clip->min);
        // Never less than the minimum, so masks that don't overlap leave an empty area: 20 to 30
        // inside 0 to 10 becomes 20 to 20.
        clip.max = glm::max(clip.min, glm::min(clip.max, fence.clip->max));
        clip.softness = glm::max(clip.softness, fence.clip->softness);
    }
    fence.clip = clip;
}

void CanvasElements::Draw(Element& element) {
    // Kept between calls to reuse its memory. It is shared by all canvases, so one Draw must not
    // run inside another.
    static std::vector<UiVertex> s_quads;
    s_quads.clear();
    Graphic& graphic = *element.graphic;
    // Before the graphic draws, so that a mark set during the drawing is not wiped out.
    graphic.m_isDue = false;
    Graphic::Look look{s_quads};
    graphic.Guard("Draw", [&] { graphic.Draw(look); });
    // Effects change the quads while these are still in the graphic's own units, in the order of
    // the components.
    if (element.hasEffects && !graphic.PaintsItself())
        for (Component* c : graphic.GetObject().Components())
            if (auto* effect = c->IsActive() ? dynamic_cast<Effect*>(c) : nullptr) effect->Apply(s_quads);

    glm::mat4 place = m_fromWorld * graphic.GetObject().ToWorld();
    glm::vec2 x(place[0]), y(place[1]), origin(place[3]);
    constexpr float PRECISION = 0.0001f;
    // Only for a graphic that is neither turned nor scaled against the canvas; otherwise one shift
    // could not bring it onto whole pixels.
    if (look.onPixel && glm::distance(x, {1, 0}) < PRECISION && glm::distance(y, {0, 1}) < PRECISION) {
        const glm::mat4& toWorld = m_canvas.Outermost().GetObject().ToWorld();
        glm::vec2 pixels = glm::vec2(toWorld[3]) + (origin + *look.onPixel) * toWorld[0][0];
        // Shifts by what is missing to a whole pixel, back in units: at a scale of 2, with the
        // canvas at 0, a place of 10.3 is pixel 20.6, rounds to 21, and moves by 0.2 to 10.5.
        origin += (glm::round(pixels) - pixels) / toWorld[0][0];
    }
    for (UiVertex& vertex : s_quads) vertex.position = x * vertex.position.x + y * vertex.position.y + origin;
    m_list.SetQuads(element.slot, s_quads);
    m_list.SetLook(element.slot, look.texture, graphic.m_material);
    // Set here as well, because RefreshGroups does not notice when a graphic's own colour changes.
    m_list.SetTint(element.slot, GroupColor(element));
}

/// Whether it is a text on which nobody hears of a finger: that means what lies behind.
static bool IsOnlyRead(Graphic& graphic) {
    Ref<Object> object = &graphic.GetObject();
    return dynamic_cast<Label*>(&graphic) && !Touch::HandlerOf<PressHandler>(object) &&
           !Touch::HandlerOf<ClickHandler>(object) && !Touch::HandlerOf<DragHandler>(object) &&
           !Touch::HandlerOf<DropHandler>(object);
}

Graphic* CanvasElements::Find(glm::vec2 pixels) {
    // A touch can come between a change and the next Refresh, so lists and groups are brought up
    // to date here. Fences need no refresh, as LetsThrough measures the masks themselves instead
    // of their stored clips.
    if (m_gathered != m_canvas.Outermost().GetObject().TreeVersion()) Gather();
    if (m_seenGroups != s_groupVersion) RefreshGroups(false);
    for (size_t i = m_elements.size(); i-- > 0;) {
        Element& element = m_elements[i];
        Graphic& graphic = *element.graphic;
        if (!graphic.IsTouchable() || (element.group >= 0 && !m_groups[element.group].blocksTouches))
            continue;
        // Into the graphic's own units, so its rectangle can be compared directly even when it is
        // turned or scaled.
        glm::vec4 point = glm::inverse(graphic.GetObject().ToWorld()) * glm::vec4(pixels, 0, 1);
        if (!graphic.GetObject().LocalRect().Contains(point) || !LetsThrough(element, pixels)) continue;
        // False from the start, so a graphic that fails to answer counts as missed.
        bool isHit = false;
        graphic.Guard("IsHit", [&] { isHit = graphic.IsHit(point); });
        if (isHit && !IsOnlyRead(graphic)) return &graphic;
    }
    return nullptr;
}

/// Whether no mask cuts the point off, and no filter refuses it.
bool CanvasElements::LetsThrough(const Element& element, glm::vec2 pixels) const {
    // From the innermost fence outwards; a single refusal is enough.
    for (int i = element.fence; i >= 0; i = m_fences[i].above) {
        ScreenPart& part = *m_fences[i].part;
        if (part.PartKind() == ScreenPart::FILTER) {
            bool takes = false;
            part.Guard("TakesTouch", [&] { takes = static_cast<HitFilter&>(part).TakesTouch(pixels); });
            if (!takes) return false;
        } else {
            // Only the mask's rectangle counts here, not its softness.
            glm::vec4 point = glm::inverse(part.GetObject().ToWorld()) * glm::vec4(pixels, 0, 1);
            if (!part.GetObject().LocalRect().Contains(point)) return false;
        }
    }
    return true;
}
