/*
 * Listens to what the sound device really writes and looks for jumps between neighbouring samples,
 * which the ear takes for cracks. The constructor names the output file before it opens the
 * device, and opens the file for reading after that. Listen then reads on from where it last
 * stopped.
 */
#include <fstream>
#include <thread>

#include "tests/engine/sound/HeardTest.h"

class CracksTest : public HeardTest {
protected:
    CracksTest() {
        WriteTo(m_folder / "heard");
        EXPECT_TRUE(Sounds::OpenDevice());
        m_heard.open(m_folder / "heard", std::ios::binary);
    }

    struct Heard {
        float step = 0, peak = 0;  // the largest; full scale is 1
    };
    /// Since the last time, and until the device has gone on for a while before and after the next frame.
    Heard Listen() {
        Wait();
        Run(1);
        Wait();
        Heard heard;
        for (glm::vec2 both; m_heard.read(reinterpret_cast<char*>(&both), sizeof both);) {
            // One channel is enough. m_last is kept between calls, so a jump at the seam of two
            // readings is found too.
            heard.step = std::max(heard.step, std::abs(both.x - std::exchange(m_last, both.x)));
            heard.peak = std::max(heard.peak, std::abs(both.x));
        }
        // Reading ran into the end of the file; without this, later calls would read nothing.
        m_heard.clear();
        return heard;
    }

private:
    void Wait() {
        // 4096 pairs of floats, or 32768 bytes.
        constexpr size_t TENTH = 4 * 1024 * 2 * sizeof(float);  // of a second
        auto size = [this] { return std::filesystem::file_size(m_folder / "heard"); };
        for (size_t end = size() + TENTH; size() < end;)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    TempFolder m_folder;
    std::ifstream m_heard;
    float m_last = 0;
};

TEST_F(CracksTest, WhatBeginsOrEndsInItsMiddleDoesNotCrack) {
    // Starts on the level part of the hum at half of full scale, where a hard cut would be a step
    // of about 0.5.
    auto hum = Sounds::Play("Hum", {.from = 0.5f, .loop = true});
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"begins", [] {}},
        {"is paused", [&] { hum->Pause(); }},
        {"goes on", [&] { hum->Resume(); }},
        {"is muted", [] { Sounds::SetMuted(SoundGroup::ALL, true); }},
        {"is heard again", [] { Sounds::SetMuted(SoundGroup::ALL, false); }},
        {"is stopped", [&] { hum->Stop(); }},
    };
    for (auto& [what, happen] : moments) {
        happen();
        Heard heard = Listen();
        EXPECT_GT(heard.peak, 0.4f) << what;
        EXPECT_LT(heard.step, 0.05f) << what;
    }
    EXPECT_EQ(Listen().peak, 0);
}

TEST_F(CracksTest, WhatStillFadesKeepsTheFileThatItReads) {
    Clock::UseTestClock(0.04f);
    // Closing comes last, as nothing opens the device again.
    for (bool isClosing : {false, true}) {
        Sounds::Add(hums);
        Sounds::Play("Hum");
        Run(1);
        Sounds::StopAll();
        Sounds::Remove(hums);  // a newer one takes its place
        Run(1);
        EXPECT_FALSE(hums.IsOnly());
        if (isClosing)
            Sounds::CloseDevice();
        else
            Run(3);
        EXPECT_TRUE(hums.IsOnly());
    }
}
