/*
 * Tests a store of typed settings on real files: values of each type, a writer killed at changing
 * moments, damaged files, a full disk, and two processes on one folder. The fixture opens the
 * store on a temporary folder before each test, and opening that folder again plays the part of a
 * restart, since the values then come from the disk. Read and Write go past the store to the raw
 * bytes of "settings" or, with an ending, of the file beside it.
 */
#include "engine/base/Settings.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <limits>
#include <sstream>

#include "engine/base/Log.h"
#include "tests/LogListener.h"
#include "tests/TempFolder.h"

namespace {

class SettingsTest : public testing::Test {
protected:
    void SetUp() override { Settings::Open(m_folder.path); }
    void TearDown() override { Settings::Open(""); }

    std::string Read(const char* ending = "") const {
        std::ifstream file(m_folder.path + "/settings" + ending);
        std::stringstream bytes;
        bytes << file.rdbuf();
        return bytes.str();
    }
    void Write(std::string_view bytes, const char* ending = "") const {
        std::ofstream(m_folder.path + "/settings" + ending, std::ios::trunc) << bytes;
    }

    /// Starts while this one runs, and says what it left in the key "other".
    void RunOtherClient(int value) const {
        // The child works on the same folder as a second process, with a copy of this one's
        // memory.
        pid_t child = fork();
        if (child == 0) {
            Settings::Open(m_folder.path);
            Settings::SetInt("other", value);
            // Ends the child without running the exit handlers it has inherited from the test
            // process. The value must therefore have reached the file by the time SetInt returns.
            _exit(0);
        }
        waitpid(child, nullptr, 0);
    }

    const TempFolder m_folder;
};

/// For the rest of a test, no file can grow beyond that size.
class FullDisk {
public:
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &m_usual);
        // Only the soft limit is lowered. The hard one stays, or the destructor could not raise
        // the limit again without special rights.
        rlimit changed{size, m_usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &changed);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &m_usual);
        signal(SIGXFSZ, m_oldHandler);
    }

private:
    rlimit m_usual{};
    // By default this signal ends a process that writes beyond the limit; when it is ignored, the
    // write fails with an error instead. As a member initializer this runs before the
    // constructor's body sets the limit.
    void (*m_oldHandler)(int) = signal(SIGXFSZ, SIG_IGN);
};

}  // namespace

TEST_F(SettingsTest, RemembersTypedValues) {
    const std::string text = "two\nlines\tand \\n 가\r";
    Settings::SetInt("count", -7);
    Settings::SetFloat("volume", 0.1f);
    Settings::SetFloat("endless", std::numeric_limits<float>::infinity());
    Settings::SetText("a key\twith\n\\ signs", text);
    Settings::SetText("empty", "");
    Settings::SetInt("gone", 1);
    Settings::Remove("gone");
    Settings::SetInt("type", 1);
    // The later type wins: GetInt must then give its fallback 5, although the text would read as a
    // number.
    Settings::SetText("type", "1");
    // The first round asks the values in memory, the second those that Open has read back from the
    // file.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Settings::GetInt("count"), -7);
        EXPECT_EQ(Settings::GetFloat("volume"), 0.1f);
        EXPECT_EQ(Settings::GetFloat("endless"), std::numeric_limits<float>::infinity());
        EXPECT_EQ(Settings::GetText("a key\twith\n\\ signs"), text);
        EXPECT_TRUE(Settings::Has("empty"));
        EXPECT_EQ(Settings::GetText("empty", "x"), "");
        EXPECT_FALSE(Settings::Has("gone"));
        EXPECT_EQ(Settings::GetInt("type", 5), 5);
        EXPECT_EQ(Settings::GetText("type"), "1");
        Settings::Open(m_folder.path);
    }
    Settings::RemoveAll();
    Settings::SetInt("new", 3);
    Settings::Open(m_folder.path);
    EXPECT_FALSE(Settings::Has("count"));
    EXPECT_EQ(Settings::GetInt("new"), 3);
}

TEST_F(SettingsTest, LosesNothingWhenItIsKilledAnywhere) {
    for (int run = 0; run < 8; ++run) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        Settings::Open("");
        pid_t child = fork();
        if (child == 0) {
            Settings::Open(m_folder.path);
            // Goes on from the number that the run before has left, so every run also builds on a
            // file whose writer was killed.
            for (int i = Settings::GetInt("first") + 1;; ++i) {
                Settings::SetInt("first", i);
                Settings::SetText("second", std::string(i % 100, 'x') + std::to_string(i));
                // Sent only after both values are set, so a number that reaches the parent stands
                // for finished writes.
                if (write(pipes[1], &i, sizeof i) != sizeof i) _exit(1);
                if (i % 300 == 0) Settings::Open(m_folder.path);  // now and then this writes the file anew
            }
        }
        // As long as the parent held a writing end itself, the loop that empties the pipe below
        // would never see its end.
        close(pipes[1]);
        int told = 0;
        // The kill comes after at least 400 numbers in the first run and 1079 in the last, so it
        // falls at different distances from the rewriting at every 300.
        for (int i = 0; i < 400 + run * 97; ++i) ASSERT_EQ(read(pipes[0], &told, sizeof told), sizeof told);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // Takes up what the child sent between the last read and its death, so that told is the
        // last number sent.
        for (int more; read(pipes[0], &more, sizeof more) == sizeof more;) told = more;
        close(pipes[0]);

        Settings::Open(m_folder.path);
        int first = Settings::GetInt("first");
        // The child may have died after storing the next number but before sending it. In that
        // case "second" may still belong to the number before, so its check below lets told + 1
        // pass.
        EXPECT_TRUE(first == told || first == told + 1) << first << " after " << told;
        std::string second = Settings::GetText("second");
        EXPECT_TRUE(second == std::string(first % 100, 'x') + std::to_string(first) || first == told + 1)
            << second;
    }
}

TEST_F(SettingsTest, ReadsWhatADamagedFileStillHolds) {
    for (int i = 0; i < 20; ++i) Settings::SetInt("key" + std::to_string(i), i);
    const std::string journal = Read();
    Write(journal.substr(0, journal.size() - 3));  // cut off in the last line
    Settings::Open(m_folder.path);
    for (int i = 0; i < 19; ++i) EXPECT_EQ(Settings::GetInt("key" + std::to_string(i), -1), i);
    EXPECT_FALSE(Settings::Has("key19"));
    Settings::SetInt("key19", 19);

    // That start has written everything anew. Whatever happens to this file, the one before it has the
    // values.
    const std::string whole = Read(), older = Read(".old");
    for (size_t place = 0; place < whole.size(); place += 59) {
        for (int kind = 0; kind < 3; ++kind) {
            std::string damaged = whole;
            if (kind == 0) damaged.resize(place);
            if (kind == 1) damaged[place] ^= 4;
            // Near the end fewer than 50 bytes are left to replace, so the file grows by the rest
            // of the zeros.
            if (kind == 2) damaged.replace(place, 50, 50, '\0');
            // Open may have replaced both files in the round before, so both are put back each
            // time.
            Write(damaged);
            Write(older, ".old");
            Settings::Open(m_folder.path);
            // Stops at key18, because key19 was set after the rewriting and stands only in the
            // newer file.
            for (int i = 0; i < 19; ++i)
                ASSERT_EQ(Settings::GetInt("key" + std::to_string(i), -1), i) << place;
        }
    }

    std::filesystem::remove(m_folder / "settings");  // killed between two renames
    Write(whole, ".old");
    Settings::Open(m_folder.path);
    EXPECT_EQ(Settings::GetInt("key19"), 19);
}

TEST_F(SettingsTest, KeepsValuesInMemoryWhileTheDiskIsFull) {
    int errors = 0;
    int receiver =
        Log::AddReceiver([&](Log::Level level, const std::string&) { errors += level == Log::Level::ERROR; });
    Settings::SetInt("before", 1);
    auto full = std::make_unique<FullDisk>(Read().size() + 5);  // the next line fits in part
    for (int i = 0; i < 3; ++i) Settings::SetInt("during" + std::to_string(i), i);
    bool savedShort = Settings::Save();
    // Ten keys are overwritten again and again, so nearly all of these values are outdated by the
    // time the disk has room. The last one is i = 2999 for "long9": 2999 % 7 is 3, which gives a
    // text of "d".
    for (int i = 0; i < 3000; ++i)
        Settings::SetText("long" + std::to_string(i % 10), std::string(100, 'a' + i % 7));
    bool savedLong = Settings::Save();
    // The limit holds for the whole process, including a file that the test output may go to, so
    // it is lifted before the checks.
    full.reset();
    Log::RemoveReceiver(receiver);

    EXPECT_FALSE(savedShort);
    EXPECT_FALSE(savedLong);
    // One complaint for the whole time, not one for each value that could not be written.
    EXPECT_EQ(errors, 1);
    EXPECT_EQ(Settings::GetInt("during2"), 2);
    EXPECT_TRUE(Settings::Save());
    Settings::Open(m_folder.path);
    EXPECT_EQ(Settings::GetInt("before"), 1);
    EXPECT_EQ(Settings::GetInt("during2"), 2);
    EXPECT_EQ(Settings::GetText("long9"), std::string(100, 'a' + 2999 % 7));
}

TEST_F(SettingsTest, FollowsAnotherClientToTheFileThatItHasPutInPlace) {
    for (int i = 0; i <= 1200; ++i) Settings::SetInt("count", i);  // so much that the next start writes anew
    RunOtherClient(1);
    // The other client has put a new file in place by now. If this value went to the file before
    // it, the next Open would not find it.
    Settings::SetInt("own", 1);
    Settings::Open(m_folder.path);
    EXPECT_EQ(Settings::GetInt("count"), 1200);
    EXPECT_EQ(Settings::GetInt("other"), 1);
    EXPECT_EQ(Settings::GetInt("own"), 1);

    auto full = std::make_unique<FullDisk>(Read().size() + 5);
    Settings::SetInt("cut", 1);
    // Has no room in the file at all, so it lives only in memory until a later write succeeds.
    // Setting "own" below has to bring it along into the other client's file.
    Settings::SetInt("waiting", 1);
    full.reset();
    RunOtherClient(2);  // finds half a line, and writes anew
    Settings::SetInt("own", 2);
    std::vector<std::string> complaints;
    LogListener listener(complaints);
    Settings::Open(m_folder.path);
    // The message is put together only when the check fails, so complaints[0] is not touched while
    // the list is empty.
    EXPECT_TRUE(complaints.empty()) << complaints[0];
    EXPECT_EQ(Settings::GetInt("other"), 2);
    EXPECT_EQ(Settings::GetInt("waiting"), 1);
    EXPECT_EQ(Settings::GetInt("own"), 2);
}
