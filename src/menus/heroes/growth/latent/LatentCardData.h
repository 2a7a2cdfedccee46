#pragma once
#include "engine/objects/Component.h"
#include "util/hero/LatentAbilities.h"

class Image;
struct HeroShowData;

/// A latent ability on its hero's board: the kit's `LatentButton`.
class LatentCardData : public Component {
public:
    using Row = Ptr<const DataHero_LatentAbility::groupData>;

    void Show(const HeroShowData& hero, const Row& ability);  // without one it is hidden
    void ShowOpened(const HeroShowData& hero);                // only the frame, ahead of the next `Show`

    std::function<void()> clickHandler;
    Row dataLatentAbility;
    int nOpenQuestCount = 0;

protected:
    void OnClick_ButtonAbility() {
        if (clickHandler) clickHandler();
    }

    Ref<Image> info_Image, abilityImage, skillImage, rectOpenEffect, rectCompleteLine;
    Ref<Object> rectDisable, rectIndicatorDot, m_Star;
};
