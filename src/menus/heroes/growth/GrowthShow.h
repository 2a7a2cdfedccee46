#pragma once
#include <vector>

#include "engine/base/Ptr.h"
#include "engine/objects/Ref.h"

class SlotHeroCard;
class Sound;
struct HeroShowData;

// What the screens share on which heroes grow.

/// The current hero as the player has it now; empty when it is gone.
Ptr<HeroShowData> FreshCurrentHero();

/// Shows the heroes in the first slots, each with its warning if it is valuable, and empties the others.
void ShowInSlots(const std::vector<Ref<SlotHeroCard>>& slots, const std::vector<Ptr<HeroShowData>>& heroes);

Ptr<Sound> PlayGrowthVoice(int heroID, int costume);
/// Before a screen closes by itself: the next one lets the hero finish its line.
void LetVoiceFinish();
