#pragma once
#include <SDL.h>

#include "tests/engine/sound/SoundTest.h"

/// With a sound device: SDL's driver "disk" writes what is heard into a file, on a thread of its own.
class HeardTest : public SoundTest {
protected:
    HeardTest() {
        BundleWriter writer;
        EXPECT_TRUE(writer.Add("hum.wav", BundleKind::SOUND, Hum()) &&
                    writer.Add(std::string(SoundsEntry), BundleKind::SOUNDS,
                               WriteSounds({{"Hum", "hum.wav", SoundCategory::MUSIC, 1}})));
        hums = OpenAsFile(writer);
        Sounds::Add(hums);
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "disk");
    }
    ~HeardTest() override {
        Sounds::CloseDevice();
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    }

    static void WriteTo(const std::string& file) { SDL_setenv("SDL_DISKAUDIOFILE", file.c_str(), 1); }

    Ptr<Bundle> hums;

private:
    /// Rises to half of full scale, and falls again at its end: whoever cuts it off makes a large step.
    static std::string Hum() {
        constexpr size_t HEADER = 44, SLOPE = 8;  // samples for each of 64 steps
        std::string wav = Silence(2);
        for (size_t i = HEADER; i < wav.size(); ++i)
            wav[i] = static_cast<char>(
                128 + std::min({(i - HEADER) / SLOPE, (wav.size() - i) / SLOPE, size_t{64}}));
        return wav;
    }
};
