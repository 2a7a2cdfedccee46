/*
 * Turns a horizontal swipe, or a direct call of `Step`, into a change of the current hero along
 * the order of a `HeroItemList`.
 */
#include "menus/shared/heroes/HeroDraggable.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasScaler.h"
#include "engine/screen/Screens.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "state/hero/CurrentHero.h"

COMPONENT(HeroDraggable, Component) FIELDS(heroItemList, nDragStep);

void HeroDraggable::OnEndDrag(const Pointer& pointer) {
    // Dividing by the canvas scale makes `nDragStep` mean the same length on each screen size. A
    // swipe to the left is positive and leads to the next hero.
    float moved = (pointer.pressPosition.x - pointer.position.x) / CanvasScaler::Fit(Screens::Size());
    if (std::abs(moved) > nDragStep) Step(moved > 0 ? 1 : -1);
}

void HeroDraggable::Step(int moveX) {
    auto current = heroItemList ? heroItemList->Find(CurrentHero::GetSelectHeroHSN()) : nullptr;
    if (!current) return;
    auto& heroes = heroItemList->listHeroShow;
    // Going back adds the size less one, so the remainder never turns negative: in a list of 5,
    // place 0 goes to (0 + 4) % 5 = 4. This relies on `slotSeqNo` being the hero's index in the
    // list.
    auto place = (current->slotSeqNo + (moveX > 0 ? 1 : std::ssize(heroes) - 1)) % std::ssize(heroes);
    if (auto next = heroes[place]; next != current) CurrentHero::Choose(next, true);
}
