#pragma once
#include "framework/elements/Element.h"

struct HeroData;
class Sprite;

namespace UtilFunction {

/// Fills the place for a hero's portrait: with the living one, or with the picture where there is none. What
/// was there before goes.
void FindHeroSpine(const Element& UI_HeroSpineBase, int heroID);
void FindHeroSpine(const Element& heroSpineBase, const Ptr<HeroData>& sHeroData);  // in its costume

/// The hero of that portrait, standing still.
Ptr<Sprite> PictureOf(const Ptr<HeroData>& hero);

}  // namespace UtilFunction
