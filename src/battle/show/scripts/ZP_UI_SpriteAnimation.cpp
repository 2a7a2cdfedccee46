/*
 * Starts a routine on each showing that sets one sprite after another; without loop it ends and
 * leaves the last page up.
 */
#include "battle/show/scripts/ZP_UI_SpriteAnimation.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"

COMPONENT(ZP_UI_SpriteAnimation, Component) FIELDS(spImg, aniPlayTime, loop);

void ZP_UI_SpriteAnimation::OnEnable() {
    // With loop set and no pages, Flip would spin forever without waiting.
    if (!spImg.empty() && GetObject().Get<Image>()) StartRoutine(Flip());
}

Routine ZP_UI_SpriteAnimation::Flip() {
    do {
        for (size_t page = 0; page < spImg.size(); page++) {
            GetObject().Get<Image>()->SetSprite(spImg[page]);
            co_await Seconds(aniPlayTime / static_cast<float>(spImg.size()));
        }
    } while (loop);
}
