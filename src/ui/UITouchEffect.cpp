/*
 * Registers the overlay class and answers its waiter query without an instance.
 */
#include "ui/UITouchEffect.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(UITouchEffect, Overlay);

bool UITouchEffect::IsShowingWaiter() {
    return false;
}
