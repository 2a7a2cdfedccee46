#pragma once

class Component;

/// Asks whether to go on with the battle that was begun and never reported, if there is one that the world
/// map can take up.
void OfferUnfinishedBattle(Component* owner);
