/*
 * Holds samples back for two blocks, so that the gain can sink before a loud block is heard. Run
 * glides between two gains, and TurnOver moves the blocks on and picks the next target.
 */
#include "engine/sound/Limiter.h"

#include <algorithm>
#include <cmath>

void Limiter::Run(std::span<float> samples) {
    for (float& sample : samples) {
        float share = static_cast<float>(m_place) / BLOCK;
        m_filling.samples[m_place] = sample;
        sample = m_heard.samples[m_place] * (m_from + (m_to - m_from) * share);
        if (++m_place == BLOCK) TurnOver();
    }
}

void Limiter::TurnOver() {
    constexpr float LOUDEST = 0.98f, RECOVERY = 0.02f;  // of the gain, for each block
    m_heard = m_next;
    m_next = m_filling;
    m_place = 0;
    float peak = 0;
    for (float sample : m_next.samples) peak = std::max(peak, std::abs(sample));
    m_next.allowed = peak > LOUDEST ? LOUDEST / peak : 1;
    m_from = m_to;
    // Heeding the coming block too means the gain already suits it when it is heard. A peak of
    // 1.96 asks for 0.5 at once; the way back takes 0.02 a block.
    m_to = std::min({m_heard.allowed, m_next.allowed, m_from + RECOVERY});
}
