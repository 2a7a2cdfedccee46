#pragma once
// Only for the .cpp files of this folder.
#include <array>
#include <cstddef>
#include <span>

/// Where many sounds together are louder than a device can play, turns all of them down for that moment: cut
/// off, they would crackle. What is heard is 6 ms behind, for it looks ahead.
class Limiter {
public:
    static constexpr std::size_t BLOCK = 256;  // values of both sides
    static constexpr std::size_t DELAY = 2 * BLOCK;

    void Run(std::span<float> samples);  // left and right in turn; full scale is 1

private:
    struct Block {
        std::array<float, BLOCK> samples{};
        float allowed = 1;  // the gain at which nothing of it is too loud
    };
    void TurnOver();

    Block m_filling, m_next, m_heard;
    std::size_t m_place = 0;     // in all three
    float m_from = 1, m_to = 1;  // the gain at the start and at the end of what is heard
};
