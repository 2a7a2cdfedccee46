/*
 * Both ranges draw from one generator, so each call shifts what later calls of either kind get.
 */
#include "engine/base/Random.h"

#include <random>

namespace {

std::mt19937& Source() {
    static std::mt19937 source{std::random_device{}()};
    return source;
}

}  // namespace

namespace Random {

int Range(int from, int to) {
    if (from >= to) return from;
    return std::uniform_int_distribution<int>(from, to - 1)(Source());
}

float Range(float from, float to) {
    if (!(from < to)) return from;
    // The upper 24 bits make a step in [0, 1), which a double holds exactly.
    double step = (Source()() >> 8) * 0x1p-24;
    float value = static_cast<float>(from + (static_cast<double>(to) - from) * step);
    return value < to ? value : from;  // rounding may reach `to`
}

void Seed(uint32_t seed) {
    Source().seed(seed);
}

}  // namespace Random
