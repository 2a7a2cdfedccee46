#include "battle/field/BattleChance.h"

#include <random>

#include "engine/base/Static.h"

namespace {

// The numbers of this generator are the same everywhere; those of the library's distributions are not.
struct BattleGenerator : std::mt19937 {
    BattleGenerator() : std::mt19937(std::random_device()()) {}
};
Static<BattleGenerator> s_battleGenerator;

}  // namespace

int BattleChance::Range(int from, int to) {
    if (to <= from) return from;
    uint64_t span = static_cast<uint64_t>(int64_t{to} - from);
    return from + static_cast<int>((*s_battleGenerator)() * span >> 32);
}

float BattleChance::Range(float from, float to) {
    constexpr int STEPS = 1 << 24;
    return from + (to - from) * static_cast<float>(Range(0, STEPS + 1)) / STEPS;
}

void BattleChance::Seed(uint32_t seed) {
    s_battleGenerator->seed(seed);
}
