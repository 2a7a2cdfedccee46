/*
 * Lets a card follow the finger and settle in a zone when it is let go. `parentToReturnTo` links
 * the steps: the start of the drag sets it to the card's own zone, a zone that takes the drop may
 * replace it, and the end puts the card there.
 */
#include "menus/events/matching/SlotMatchCard.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/AudioController.h"

COMPONENT(SlotMatchCard, Component) FIELDS(matchType);

void SlotMatchCard::OnBeginDrag(const Pointer&) {
    AudioController::PlayEffect("MINIGAME_click");
    Object& card = GetObject();
    parentToReturnTo = card.Parent();
    card.SetParent(parentToReturnTo->Parent(), true);       // over all zones,
    card.GetOrAdd<CanvasGroup>()->SetBlocksTouches(false);  // which hear of the finger through it
}

void SlotMatchCard::OnDrag(const Pointer& pointer) {
    GetObject().SetWorldPosition({pointer.position, 0});
}

void SlotMatchCard::OnEndDrag(const Pointer&) {
    Object& card = GetObject();
    card.SetParent(parentToReturnTo);
    card.SetWorldPosition(parentToReturnTo->WorldPosition());
    // Undoes what the start of the drag set, so the card can be touched again.
    card.GetOrAdd<CanvasGroup>()->SetBlocksTouches(true);
}
