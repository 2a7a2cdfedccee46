#pragma once
#include "battle/field/PlayerBase.h"
#include "data/hero/DataHero_HeroBase.h"

class CanvasGroup;
class Image;

/// Where a place on the board is seen, from the pivot of that rectangle.
glm::vec2 SeenAt(const Ref<Object>& canvas, glm::vec3 place);

/// Hides a group, and leaves it active: what is in it still hears the cues.
void ShowGroup(CanvasGroup& group, bool isShown);

Ptr<const DataHero_HeroBase::groupData> KindOf(const PlayerBase& unit);  // may be empty
void ShowFace(const PlayerBase& unit, const Ref<Image>& face);
/// The fill of a bar of health.
const char* HealthSprite(const PlayerBase& unit);
