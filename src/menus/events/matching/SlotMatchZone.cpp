/*
 * Makes itself the parent to which a dropped card returns, then tells its handler; a drop of
 * anything but a card is ignored.
 */
#include "menus/events/matching/SlotMatchZone.h"

#include "engine/objects/ComponentClass.h"
#include "menus/events/matching/SlotMatchCard.h"

COMPONENT(SlotMatchZone, Component);

void SlotMatchZone::OnDrop(const Pointer& pointer) {
    Ref<SlotMatchCard> card = pointer.dragged ? pointer.dragged->Get<SlotMatchCard>() : Ref<SlotMatchCard>();
    if (!card) return;
    card->parentToReturnTo = &GetObject();
    if (m_ClickHandler) m_ClickHandler(*this);
}
