#pragma once
#include "engine/objects/Ref.h"

class Image;

// The emblem with that number, at the size that the scene gave the image. An unknown one hides the image.
void ShowGuildEmblem(const Ref<Image>& image, int emblemType);
void ShowSmallGuildEmblem(const Ref<Image>& image, int emblemType);  // for lists: up to 64 wide
