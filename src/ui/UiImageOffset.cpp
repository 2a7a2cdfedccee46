/*
 * Cuts a part out of the image's sprite once, at the start.
 */
#include "ui/UiImageOffset.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"

COMPONENT(UiImageOffset, Component) FIELDS(spriteImage, spriteScale, spriteOffset);

void UiImageOffset::OnStart() {
    Ptr<Sprite> whole = spriteImage ? spriteImage->GetSprite() : nullptr;
    if (!whole) return;
    // A copy, so that others who show this sprite keep the whole. With offset 0.5 and scale 0.25,
    // 100 pixels show 50 to 75.
    Ptr<Sprite> part = New<Sprite>(*whole);
    part->corner += whole->pixels * spriteOffset;
    part->pixels *= spriteScale;
    part->size *= spriteScale;
    spriteImage->SetSprite(part);
}
