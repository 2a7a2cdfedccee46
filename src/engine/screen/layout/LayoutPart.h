#pragma once
#include <optional>

#include "engine/objects/Object.h"

/// What an element wants along one axis.
struct LayoutSize {
    float min = 0;
    float preferred = 0;
    float flexible = 0;  // its share of what is left over
    /// Whether anything on the object said so; else `preferred` is the size that it has.
    bool isWish = false;
};

/// Base of what gives sizes or places in the layout step: groups to their children, fitters to their own
/// object. Only those are asked whose size, children or contents have changed. Axis 0 is across, 1 upright.
class LayoutPart : public Component {
public:
    /// Has the layouts that this object takes part in run before the frame is drawn.
    static void Mark(Object& object);
    /// Runs all layouts on and below the object now.
    static void Rebuild(Object& object);
    /// The layout step of the frame; `Frame::ForceLayout` is the way to have it now.
    static void RunMarked();

    /// What the object wants: what its `LayoutElement` says, else its layout group, else its graphic.
    static LayoutSize Measure(Object& object, int axis);

    void OnEnable() override;
    void OnDisable() override;
    void OnPlaced() override;
    void OnChildren() override;

protected:
    virtual void FitItself(int /*axis*/) {}
    virtual void PlaceChildren(int /*axis*/) {}
    /// What its children need together.
    virtual std::optional<LayoutSize> Need(int /*axis*/) { return {}; }

private:
    void List();
    static void Fit(Object& object, int axis);
    static void Place(Object& object, int axis);

    bool m_isListed = false;  // waits for the layout step
    bool m_isDue = false;     // runs then in any case, not only when its size has changed
    glm::vec2 m_laidSize{-1, -1};
};
