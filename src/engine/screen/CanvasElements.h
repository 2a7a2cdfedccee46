#pragma once
// Only for the .cpp files of this folder: what a canvas draws.
#include <glm/mat4x4.hpp>

#include "engine/base/Color.h"
#include "engine/draw/DrawList.h"
#include "engine/objects/Object.h"
#include "engine/screen/ScreenPart.h"

class Canvas;
class Graphic;

/// The graphics of one canvas in drawing order, each with the groups and masks that it stands in. They are
/// gathered anew when the objects below the canvas change; in between only what asks for it is drawn again.
///
/// Places are in units of the outermost canvas, counted from its pivot.
class CanvasElements : public Counted {
public:
    explicit CanvasElements(Canvas& canvas) : m_canvas(canvas) {}

    /// Brings the draw list up to date. Only while the canvas is active, like all that follows.
    void Refresh();
    DrawList& List() { return m_list; }

    /// The topmost graphic that takes a touch there.
    Graphic* Find(glm::vec2 pixels);

    /// From a graphic: it looks different.
    void Redraw(const Graphic& graphic);
    /// The colour or touchability of a group changed, or the place of a mask, on whichever canvas.
    static void GroupsChanged() { ++s_groupVersion; }
    static void MasksChanged() { ++s_maskVersion; }

private:
    struct Element {
        Graphic* graphic;
        DrawList::Slot slot;
        int group, fence;
        bool hasEffects;
    };
    struct Group {
        ScreenPart* part;  // CanvasGroup or Selectable
        int above;         // the group that it stands in, or -1
        Color color;       // with those above
        bool blocksTouches = true;
        bool isChanged = false;
    };
    struct Fence {
        ScreenPart* part;  // Mask or HitFilter
        int above;
        std::optional<Clip> clip;  // with those above
        bool isChanged = false;
    };

    void Gather();
    void Gather(Object& object, int group, int fence);
    void GatherAbove(Object& object, int& group, int& fence);
    void Add(Graphic& graphic, int group, int fence, bool hasEffects);
    void RefreshGroups(bool all);
    void RefreshFences(bool all);
    static void Cut(Fence& fence, const glm::mat4& fromWorld);
    void Draw(Element& element);
    Color GroupColor(const Element& element) const;
    bool LetsThrough(const Element& element, glm::vec2 pixels) const;

    Canvas& m_canvas;
    DrawList m_list;
    std::vector<Element> m_elements;  // valid as long as the objects do not change
    std::vector<Group> m_groups;
    std::vector<Fence> m_fences;
    std::vector<int> m_due;
    std::vector<const Graphic*> m_drawn;  // of each slot; to know them again, perhaps already destroyed
    glm::mat4 m_fromWorld{1};
    uint32_t m_gathered = 0, m_seenGroups = 0, m_seenMasks = 0;

    static inline uint32_t s_groupVersion = 1, s_maskVersion = 1;
};
