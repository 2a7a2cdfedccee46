#pragma once
#include <span>

#include "menus/heroes/costumes/SlotSimpleCostumeCard.h"

class Countdown;
class PriceTag;
struct HeroCostumeStat;

/// A look in the wardrobe: with what it adds to the hero, and whether it is worn, owned or for sale.
class SlotHeroCostumeCard : public SlotSimpleCostumeCard {
public:
    struct Bonus {
        std::string_view effect;
        int name;
        int HeroCostumeStat::* sum;
    };
    static std::span<const Bonus> Bonuses();  // all that costumes can give, in the order of showing

    std::function<void()> endedHandler;  // a lent costume has gone back

protected:
    void Draw() override;

    Ref<Label> costumeGrade, OptionsText, DescText, ArenaRankText;
    Ref<Countdown> RemainTimeText;
    Ref<PriceTag> m_Price;
    std::vector<Ref<Object>> markerList;  // the first is for marker 1

private:
    std::string Options() const;
    std::string State() const;
    void ShowTimeLeft();
};
