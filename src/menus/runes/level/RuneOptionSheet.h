#pragma once
#include "menus/shared/runes/RuneDescription.h"

class RuneItemOpCard;
struct HeroData;

/// A rune whose options are to be changed, with a card for each: the kit's `RuneOptionSheet`.
class RuneOptionSheet : public RuneDescription {
public:
    /// Of its options only the first `count`.
    void ShowOptions(const Ptr<RuneData>& rune, const Ptr<HeroData>& wearer, int count = INT32_MAX);
    // `place` counts from 1.
    void Flash(int place);
    void ShowBonus(int place, int times);  // how often that option has grown

    std::vector<Ref<RuneItemOpCard>> listRuneItemOpCard;
};
