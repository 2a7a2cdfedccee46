/*
 * Draws a marked card once, clearing the mark first so that Draw may set it again.
 */
#include "menus/shared/Card.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(Card, Component);

void Card::DrawIfDue() {
    if (std::exchange(m_isDue, false)) Draw();
}
