#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class HeroItemList;

/// Over a hero's picture: a swipe makes the next or the previous hero of a list the current one.
class HeroDraggable : public Component, public DragHandler {
public:
    void Step(int moveX);  // above 0: the next one, and after the last the first

    void OnDrag(const Pointer&) override {}
    void OnEndDrag(const Pointer& pointer) override;

    Ref<HeroItemList> heroItemList;

protected:
    float nDragStep = 80;  // a swipe is longer
};
