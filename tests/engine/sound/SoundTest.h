/*
 * Gives sound tests a bundle of generated recordings and a list that maps names to files,
 * categories and loudness. The constructor registers the bundle with Sounds, so tests can play by
 * name at once; Run then moves time on. Names that share a recording, a late start and a damaged
 * file are there on purpose, and tests rely on their numbers.
 */
#pragma once
#include "engine/device/BundleWriter.h"
#include "engine/device/SoundInfo.h"
#include "engine/sound/Sounds.h"
#include "tests/TempFolder.h"
#include "tests/engine/objects/ObjectsTest.h"

/// A bundle of silent sounds, played without a device.
class SoundTest : public ObjectsTest {
protected:
    SoundTest() {
        BundleWriter writer;
        auto wav = Silence(1.f);
        bool isAdded =
            writer.Add("click.wav", BundleKind::SOUND, wav) &&
            writer.Add("hello.wav", BundleKind::SOUND, wav) && writer.Add("a.wav", BundleKind::SOUND, wav) &&
            writer.Add("b.wav", BundleKind::SOUND, wav) &&
            writer.Add("broken.ogg", BundleKind::SOUND, "OggS, and nothing that follows from it") &&
            writer.Add(std::string(SoundsEntry), BundleKind::SOUNDS,
                       WriteSounds({{"Click", "click.wav", SoundCategory::EFFECT, 0.5f},
                                    {"Hello", "hello.wav", SoundCategory::VOICE, 1},
                                    {"bgm_a", "a.wav", SoundCategory::MUSIC, 1},
                                    {"bgm_a_too", "a.wav", SoundCategory::MUSIC, 0.5f},
                                    {"bgm_b", "b.wav", SoundCategory::MUSIC, 1},
                                    {"bgm_late", "b.wav", SoundCategory::MUSIC, 1, 0.25f},
                                    {"Broken", "broken.ogg", SoundCategory::EFFECT, 1}}));
        EXPECT_TRUE(isAdded);
        Sounds::Add(OpenAsFile(writer));
    }

    /// A WAV file: one channel of 8 bits, 8000 samples a second.
    static std::string Silence(float seconds) {
        auto size = static_cast<uint32_t>(seconds * 8000);
        // Copies the lowest bytes as they lie in memory, which is what WAV wants on a
        // little-endian machine.
        auto number = [](uint32_t value, int bytes) {
            return std::string(reinterpret_cast<const char*>(&value), static_cast<size_t>(bytes));
        };
        // The header takes 44 bytes, and the first number is the whole size less 8, hence 36 +
        // size. Samples of 8 bits are unsigned, so silence is 0x80 and not 0.
        return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
               number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2) + "data" + number(size, 4) +
               std::string(size, '\x80');
    }

    static void Run(int frames) {  // of a tenth of a second
        for (int i = 0; i < frames; ++i) Frame::Run();
    }
};
