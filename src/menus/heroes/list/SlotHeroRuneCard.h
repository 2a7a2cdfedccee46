#pragma once
#include <functional>

#include "engine/objects/Component.h"

class Image;
struct HeroShowData;

/// Around a hero's card: its runes, and the levels of its skills.
class SlotHeroRuneCard : public Component {
public:
    void Show(const Ptr<HeroShowData>& hero);  // may be empty

    std::function<void()> runeClickHandler;

protected:
    void OnClickRuneSlot();

    Ref<Object> runeslot_hero;
    std::vector<Ref<Image>> listHeroRune, listHeroSkill;
};
