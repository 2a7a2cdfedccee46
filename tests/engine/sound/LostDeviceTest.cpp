/*
 * Breaks the sound device while a hum is playing and checks that the hum is heard again once a new
 * output can be opened.
 */
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/device/Worker.h"
#include "tests/engine/sound/HeardTest.h"

/// SDL's driver loses the device once its file takes no more.
class LostDeviceTest : public HeardTest {
protected:
    /// The test clock does not move the device.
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
        // Silence is written as zero bytes, so a file that merely exists is not enough.
        return samples.find_first_not_of('\0') != std::string::npos;
    }
};

TEST_F(LostDeviceTest, SoundsAreHeardAgainOnceItIsBack) {
    TempFolder folder;
    // Otherwise writing to a pipe without a reader would end the whole process.
    std::signal(SIGPIPE, SIG_IGN);
    const std::string pipe = folder / "pipe";
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    // There must be a reader before the device opens the pipe for writing, or that call would
    // wait.
    int listener = open(pipe.c_str(), O_RDONLY | O_NONBLOCK);
    WriteTo(pipe);
    ASSERT_TRUE(Sounds::OpenDevice());
    close(listener);
    auto hum = Sounds::Play("Hum", {.loop = true});
    // The folder does not exist yet, so opening the device again fails until it is created below.
    WriteTo(folder / "later/heard");
    Frames(100);
    EXPECT_TRUE(hum->IsPlaying());
    std::filesystem::create_directory(folder / "later");
    for (int i = 0; i < 1000 && !IsHeardIn(folder / "later/heard"); ++i) Frames(1);
    EXPECT_TRUE(IsHeardIn(folder / "later/heard"));
}
