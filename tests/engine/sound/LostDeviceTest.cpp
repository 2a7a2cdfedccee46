#include <SDL.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/device/Worker.h"
#include "tests/engine/sound/SoundTest.h"

/// SDL's driver "disk" writes what is heard into a file, and loses the device once that takes no more.
class LostDeviceTest : public SoundTest {
protected:
    LostDeviceTest() {
        BundleWriter writer;
        std::string hum = Silence(1);
        for (size_t i = 44; i < hum.size(); ++i) hum[i] = i % 40 < 20 ? '\x40' : '\xC0';
        EXPECT_TRUE(writer.Add("hum.wav", BundleKind::SOUND, hum) &&
                    writer.Add(std::string(SoundsEntry), BundleKind::SOUNDS,
                               WriteSounds({{"Hum", "hum.wav", SoundCategory::MUSIC, 1}})));
        Sounds::Add(OpenAsFile(writer));
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "disk");
    }
    ~LostDeviceTest() override {
        Sounds::CloseDevice();
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    }

    static void WriteTo(const std::string& file) { SDL_setenv("SDL_DISKAUDIOFILE", file.c_str(), 1); }

    /// The device has a thread of its own, which the test clock does not move.
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            Run(1);
            Worker::RunDue();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
    }
    static bool IsHeardIn(const std::filesystem::path& file) {
        std::error_code missing;
        auto size = std::filesystem::file_size(file, missing);
        if (missing) return false;
        std::string samples(size, '\0');  // it goes on growing
        std::ifstream(file, std::ios::binary).read(samples.data(), static_cast<std::streamsize>(size));
        return samples.find_first_not_of('\0') != std::string::npos;
    }
};

TEST_F(LostDeviceTest, SoundsAreHeardAgainOnceItIsBack) {
    TempFolder folder;
    std::signal(SIGPIPE, SIG_IGN);
    const std::string pipe = folder / "pipe";
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    int listener = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
    WriteTo(pipe);
    ASSERT_TRUE(Sounds::OpenDevice());
    close(listener);
    auto hum = Sounds::Play("Hum", {.loop = true});
    WriteTo(folder / "later/heard");
    Frames(100);
    EXPECT_TRUE(hum->IsPlaying());
    std::filesystem::create_directory(folder / "later");
    for (int i = 0; i < 1000 && !IsHeardIn(folder / "later/heard"); ++i) Frames(1);
    EXPECT_TRUE(IsHeardIn(folder / "later/heard"));
}
