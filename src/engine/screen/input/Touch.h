#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Object.h"
#include "engine/screen/input/Pointer.h"

class Graphic;
struct InputEvent;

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

/// Brings a touch or a turn of the wheel to the screens; for `Input`.
void Take(const InputEvent& event);

/// The nearest object, upwards from this one, that has an active component of this kind.
template <class H>
Ref<Object> HandlerOf(Ref<Object> object) {
    for (; object; object = object->Parent())
        for (Component* c : object->Components())
            if (c->IsActive() && dynamic_cast<H*>(c)) return object;
    return {};
}

/// Tells all components of this kind that the object has.
template <class H>
void Tell(Ref<Object> object, void (H::*notice)(const Pointer&), const Pointer& pointer) {
    if (!object) return;
    std::vector<Ref<Component>> components(object->Components().begin(), object->Components().end());
    for (auto& c : components)
        if (H* handler = c && c->IsActive() ? dynamic_cast<H*>(c.Get()) : nullptr)
            c->Guard("touch", [&] { (handler->*notice)(pointer); });
}

/// Passes a notice on to another element, or to the nearest one above it that takes such notices:
///
///     Touch::Send(&m_list->GetObject(), &DragHandler::OnDrag, pointer);
template <class H>
bool Send(Ref<Object> object, void (H::*notice)(const Pointer&), const Pointer& pointer) {
    Ref<Object> handler = HandlerOf<H>(object);
    Tell(handler, notice, pointer);
    return static_cast<bool>(handler);
}

}  // namespace Touch
