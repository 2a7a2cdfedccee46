#pragma once
#include <functional>

class Component;
struct StartPlan;

// The battle of a stage or a raid that was begun and never reported. The servers keep one, and the next takes
// its place, with all that it has cost: so whoever begins another asks first.

/// Asks whether to go on with it. `otherwise` follows when it has been given up.
void AskForUnfinishedBattle(Component* owner, std::function<void()> otherwise = {});
/// The same, if there is one that the world map can take up.
void OfferUnfinishedBattle(Component* owner);
/// False also when `next` goes on with the unfinished one for nothing, as the same stage does.
bool TakesPlaceOfUnfinishedBattle(const StartPlan& next);
