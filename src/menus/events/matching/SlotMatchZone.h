#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

/// A place of the matching game, on which its card may be dropped.
class SlotMatchZone : public Component, public DropHandler {
public:
    void OnDrop(const Pointer& pointer) override;

    int matchType = 0;  // the element of its portal; 0: it has none
    std::function<void(SlotMatchZone&)> m_ClickHandler;
};
