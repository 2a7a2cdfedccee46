/*
 * Runs tones through the Limiter in blocks and compares what comes out with what went in. Quiet
 * input must pass unchanged apart from the delay, and loud input must be turned down smoothly and
 * recover afterwards.
 */
#include "engine/sound/Limiter.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>
#include <vector>

namespace {

/// A tone of one second that is `peak` loud in its second quarter, and a tenth of full scale elsewhere.
std::vector<float> Tone(float peak) {
    // Two channels in turn, 44100 pairs; i / 2 below gives both the same value.
    std::vector<float> tone(88200);
    for (size_t i = 0; i < tone.size(); ++i) {
        bool isLoud = i * 4 / tone.size() == 1;
        float angle = static_cast<float>(i / 2) * 440 * 2 * std::numbers::pi_v<float> / 44100;
        tone[i] = (isLoud ? peak : 0.1f) * std::sin(angle);
    }
    return tone;
}

/// As the device asks for it.
std::vector<float> Limited(std::vector<float> tone) {
    Limiter limiter;
    // The last block is shorter: 43 full ones leave 136 values.
    for (size_t i = 0; i < tone.size(); i += 2048)
        limiter.Run(std::span(tone).subspan(i, std::min<size_t>(2048, tone.size() - i)));
    return tone;
}

TEST(LimiterTest, WhatFitsIsOnlyDelayed) {
    std::vector<float> tone = Tone(0.9f), heard = Limited(tone);
    for (size_t i = 0; i + Limiter::DELAY < tone.size(); ++i)
        ASSERT_FLOAT_EQ(heard[i + Limiter::DELAY], tone[i]) << i;
}

TEST(LimiterTest, WhatIsTooLoudIsTurnedDownAndNotCutOff) {
    std::vector<float> heard = Limited(Tone(5));
    int longestFlat = 0, flat = 0;
    float steepest = 0;
    for (size_t i = 2; i < heard.size(); i += 2) {
        ASSERT_LE(std::abs(heard[i]), 1) << i;
        // Cutting off would leave plateaus. One equal pair is allowed, since two samples may lie
        // evenly around a crest.
        flat = std::abs(heard[i]) > 0.5f && heard[i] == heard[i - 2] ? flat + 1 : 0;
        longestFlat = std::max(longestFlat, flat);
        steepest = std::max(steepest, std::abs(heard[i] - heard[i - 2]));
    }
    EXPECT_LE(longestFlat, 1);
    // At full scale a tone of 440 Hz rises by at most about 0.063 per sample.
    EXPECT_LT(steepest, 0.1f) << "a click";
    float last = *std::max_element(heard.end() - 1000, heard.end());
    EXPECT_NEAR(last, 0.1f, 0.001f) << "quiet moments have their own loudness again";
}

}  // namespace
