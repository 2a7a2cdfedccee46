#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class ScrollBar;

/// Shows the bar of a scroll view only while the player drags the view. It stands on the view's object.
class UIScrollBarDrag : public Component, public DragHandler {
public:
    void OnBeginDrag(const Pointer&) override { SetBarEnable(true); }
    void OnDrag(const Pointer&) override {}
    void OnEndDrag(const Pointer&) override { SetBarEnable(false); }

protected:
    void SetBarEnable(bool isEnable);

    Ref<ScrollBar> m_bar;
};
