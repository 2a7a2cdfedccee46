#pragma once
#include <sys/resource.h>

#include <cstring>
#include <random>
#include <vector>

/// Damages packets, for the tests that inherit from it. TARROWIND_FRAMES sets how many, for a long run by
/// hand.
class Mutator {
protected:
    using Bytes = std::vector<uint8_t>;

    static constexpr long MOST_MEMORY = 600;  // MB, half of which the sanitizer keeps of what was freed
    static long PeakMemory() {                // MB
        rusage usage{};
        getrusage(RUSAGE_SELF, &usage);
        return usage.ru_maxrss / 1024;
    }

    int Random(int below) { return static_cast<int>(m_random() % static_cast<unsigned>(below)); }

    /// A few bytes changed, a stretch cut out or doubled, or a number set to one of those that hurt.
    void Mutate(Bytes& bytes, size_t from) {
        size_t longest = bytes.size() + 60000;
        for (int times = 1 + Random(4); times > 0 && bytes.size() > from + 4; --times) {
            size_t at = from + static_cast<size_t>(Random(static_cast<int>(bytes.size() - from - 3)));
            auto place = bytes.begin() + static_cast<ptrdiff_t>(at);
            switch (Random(5)) {
                case 0:
                    *place = static_cast<uint8_t>(m_random());
                    break;
                case 1:
                    *place ^= static_cast<uint8_t>(1 << Random(8));
                    break;
                case 2: {
                    const int numbers[] = {-1,    0,      1, 0x7FFFFFFF, static_cast<int>(0x80000000),
                                           65535, 1 << 20};
                    std::memcpy(&*place, &numbers[Random(7)], 4);
                    break;
                }
                case 3:
                    bytes.erase(place, place + 1 + Random(3));
                    break;
                default: {
                    Bytes part(place, bytes.end());
                    bytes.insert(bytes.end(), part.begin(),
                                 part.begin() + Random(static_cast<int>(part.size())));
                }
            }
        }
        bytes.resize(std::min(bytes.size(), longest));
    }

    const int m_frames = getenv("TARROWIND_FRAMES") ? atoi(getenv("TARROWIND_FRAMES")) : 2'000;
    std::mt19937 m_random{static_cast<unsigned>(m_frames)};  // another number, other frames
};
