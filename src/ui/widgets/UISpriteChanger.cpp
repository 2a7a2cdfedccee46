/*
 * Picks a sprite at random from the filled entries of the list; it may be the one already shown.
 */
#include "ui/widgets/UISpriteChanger.h"

#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"

COMPONENT(UISpriteChanger, Component) FIELDS(bgSprite) HANDLERS(bgImageSetup);

void UISpriteChanger::bgImageSetup() {
    std::vector<Ptr<Sprite>> filled = bgSprite;
    std::erase(filled, nullptr);
    Ref<Image> image = GetObject().Get<Image>();
    // Empty entries count for the size: one sprite and one empty entry are enough to set that
    // sprite.
    if (!image || bgSprite.size() < 2 || filled.empty()) return;
    image->SetSprite(filled[static_cast<size_t>(Random::Range(0, static_cast<int>(filled.size())))]);
}
