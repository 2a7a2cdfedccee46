#pragma once
#include "tests/boot/StartTest.h"
#include "tests/tours/Gallery.h"

/// A child at its first game, from the terms on. It taps where the hand points, and anywhere when only
/// somebody speaks. Left alone it strikes the nearest enemy, and taps away what is put before it.
class FirstWalk : public StartTest {
protected:
    static constexpr int FAREWELL = 50718;  // the last step of the first tutorials
    static constexpr int BORIN = 1101;      // the hero whom they level and equip

    void Begin();
    /// Throws when the child is lost, or the test has failed.
    void PlayUntil(const std::function<bool()>& isSo);
    void PlayToStep(int index);
    void ExpectAllWasLearnt();

    std::vector<int> followed;
    std::optional<Gallery> gallery;

private:
    bool Follow();
    bool TapAway();
    bool Fight();
};
