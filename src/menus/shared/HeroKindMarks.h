#pragma once
#include "engine/objects/Ref.h"

class Image;

/// The element and the class of that kind of hero, at the size that the scene gave the images. What a kind
/// lacks is hidden; both, for an unknown one.
void ShowHeroKindMarks(const Ref<Image>& element, const Ref<Image>& heroClass, int heroID);
