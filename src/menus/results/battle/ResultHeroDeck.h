#pragma once
#include <optional>

#include "engine/objects/Component.h"

class Image;
class Label;
class NumberAction;
class Slider;
class SlotHeroCard;
struct HeroData;
struct HeroShowData;

/// How a hero's bar of experience runs, in shares of its present level.
struct ExpRun {
    float before = 0;   // below 0 when it has crossed a level
    float next = 0;     // without what boosters have added
    float boosted = 0;  // with it; 0 without a booster

    /// None for a hero that cannot rise any more.
    static std::optional<ExpRun> Of(const HeroData& hero, int gained, float boosterRatio);
    static int BoosterShare(int gained, float boosterRatio);
};

bool IsAtHighestLevel(const HeroData& hero);

/// A hero of the team on a screen of results, over the experience that it has gained.
class ResultHeroDeck : public Component {
public:
    struct Gain {
        Ptr<HeroShowData> showData;
        int nAddExp = 0;
        bool isAddLevel = false;
        bool hasPassedOn = false;  // the others have got its share
        bool isBoosted = true;     // the player's boosters have counted
        float delay = 0;           // seconds before its bar runs
    };
    void Show(const Gain& gain);

protected:
    Ref<SlotHeroCard> slotCard;
    Ref<Slider> m_expSlider, m_prevSlider, m_boostSlider;
    Ref<NumberAction> m_expAddText;
    Ref<Object> m_transferExp, m_levelUpFX, m_boosterMark;
};
