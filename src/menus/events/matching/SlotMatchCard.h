#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

/// The card of the matching game, which a finger drags out of its zone. Let go over no other, it goes back.
class SlotMatchCard : public Component, public DragHandler {
public:
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnEndDrag(const Pointer& pointer) override;

    int matchType = 0;  // its element
    Ref<Object> parentToReturnTo;
};
