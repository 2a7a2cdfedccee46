/*
 * Finds a binding's operation by name at each call; a dead target or an unknown name does nothing.
 */
#include "engine/objects/Event.h"

#include "engine/objects/ComponentClass.h"

void Binding::Call(const Value& raised) const {
    if (!target) return;
    if (Handler handler = target->Class().FindHandler(operation))
        handler(*target, argument.IsNone() ? raised : argument);
}
