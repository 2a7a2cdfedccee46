#pragma once
#include "engine/objects/Object.h"

/// What an element wants along one axis.
struct LayoutSize {
    float min = 0;
    float preferred = 0;
    float flexible = 0;  // its share of what is left over
};

/// Base of what gives sizes or places in the layout step: groups to their children, fitters to their own
/// object. Only those are asked whose object, children or contents have changed.
class LayoutPart : public Component {
public:
    /// Marks the layouts that this object takes part in; they run before this frame is drawn.
    static void Mark(Object& object);
    /// Runs the layout of this object and everything below it now. `Frame::ForceLayout` does so for all that
    /// is marked.
    static void Rebuild(Object& object);
    /// The layout step of the frame.
    static void RunMarked();

    /// What the object wants along one axis (0: across, 1: upright): what its `LayoutElement` says, else its
    /// layout group, else its graphic. Without any wish it wants the size that it has.
    static LayoutSize Measure(Object& object, int axis);

    void OnEnable() override;
    void OnDisable() override;
    void OnPlaced() override;
    void OnChildren() override;

protected:
    /// Sets the sizes and places that are its task.
    virtual void Arrange(int axis) = 0;
    /// What its children need together.
    virtual std::optional<LayoutSize> Need(int /*axis*/) { return {}; }

private:
    struct Run;
    bool m_isMarked = false;
    glm::vec2 m_laidSize{-1, -1};
};
