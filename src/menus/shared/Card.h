#pragma once
#include "engine/objects/Component.h"

/// Base of cells. Their setters keep what they are given and call `MarkDue`; `Draw` then shows all of it,
/// once, late in the frame. A hidden cell draws when it is shown. Cells of lists are used again, so `Draw`
/// sets everything that it may ever change.
class Card : public Component {
public:
    void MarkDue() { m_isDue = true; }
    /// For those who cannot wait for the end of the frame, to measure it.
    void DrawIfDue();

    void OnLateUpdate() override { DrawIfDue(); }

protected:
    virtual void Draw() = 0;

private:
    bool m_isDue = false;
};
