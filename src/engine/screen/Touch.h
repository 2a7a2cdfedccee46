#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Object.h"
#include "engine/screen/Pointer.h"

class Graphic;

/// Brings touches to the components on screens.
namespace Touch {

/// The topmost graphic that takes a touch there, over all canvases; empty where none does.
Ref<Graphic> Find(glm::vec2 pixels);
/// Whether a screen would take a touch there, so that it does not reach what the screens stand over.
inline bool IsOverScreen(glm::vec2 pixels) {
    return static_cast<bool>(Find(pixels));
}

/// Pixels that a finger moves before it drags.
int DragThreshold();
void SetDragThreshold(int pixels);

/// Off while nothing may be touched. Fingers that are down then leave without a click.
bool IsEnabled();
void SetEnabled(bool enabled);

/// Passes a notice on: to the first component that takes it, on this object or upwards from it.
///
///     Touch::Send(list->GetObject(), &DragHandler::OnDrag, pointer);
template <class H>
bool Send(Object& object, void (H::*notice)(const Pointer&), const Pointer& pointer) {
    for (Ref<Object> above = &object; above; above = above->Parent())
        for (Component* c : above->Components())
            if (H* handler = c->IsActive() ? dynamic_cast<H*>(c) : nullptr)
                return c->Guard("touch", [&] { (handler->*notice)(pointer); }), true;
    return false;
}

}  // namespace Touch
