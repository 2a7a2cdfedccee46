/*
 * Checks that an account is changed completely or not at all, in memory and in its file. Purse and
 * Diary are small parts that exist for these tests alone; they are reached through Part and
 * altered inside Change. A test usually opens the file, makes a change, perhaps one that fails,
 * and then reads the file through a second Account. Refusals, failed writes, damaged or unreadable
 * files and a killed process are covered this way. The last test shows that client state cannot be
 * written from within a server change.
 */
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/base/Describe.h"
#include "engine/base/OrderedMap.h"
#include "framework/UtilEventManager.h"
#include "sandbox/server/Answer.h"
#include "state/UserData.h"
#include "tests/TempFolder.h"
#include "tests/sandbox/SandboxTest.h"

namespace {

struct Purse : Record {
    // The default differs from 0, so a part that was created anew can be told from one that was
    // read.
    int coins = 7;
    OrderedMap<int, std::string> notes;
};
DESCRIBE(Purse, coins, notes)

struct Diary : Record {
    std::vector<int> days;
};
DESCRIBE(Diary, days)

class AccountTest : public SandboxTest {
protected:
    // A second Account knows only what reached the file, whatever m_player still holds in memory.
    Account Reopened() {
        Account again;
        again.Open(m_file);
        return again;
    }
    static std::string Content(const std::string& file) {
        std::ifstream stream(file);
        return {std::istreambuf_iterator<char>(stream), {}};
    }

    Account& m_player = m_sandbox.account;
    // It must be declared before m_file, as members are initialised in the order of declaration
    // and the path is made from the folder.
    const TempFolder m_folder;
    const std::string m_file = m_folder / "account.json";
};

TEST_F(AccountTest, AChangeThatFailsLeavesNothingBehind) {
    m_player.Open(m_file);
    m_player.Change([&] { m_player.Part<Purse>().notes = {{2, "b"}, {1, "a"}}; });
    // The reference is taken before the failing change and read after it, so undoing has to
    // restore this very object and not put another in its place.
    Purse& purse = m_player.Part<Purse>();
    // Touches everything that must be undone: a part that exists, one first used here, the pushes,
    // and the account as a whole through Clear. Refuse then throws the Refusal that ends the
    // change.
    auto fail = [&] {
        m_player.Part<Purse>().notes.Remove(2);
        m_player.Part<Diary>().days.push_back(1);
        m_player.pushes.emplace_back(0);
        m_player.Clear();
        Refuse();
    };
    EXPECT_THROW(m_player.Change(fail), Refusal);
    EXPECT_EQ(purse.notes.Count(), 2);
    EXPECT_TRUE(m_player.Part<Diary>().days.empty());
    EXPECT_TRUE(m_player.pushes.empty());
    // The notes were given as 2, 1. That "b" comes first shows that the file keeps the order of
    // insertion and does not sort by key.
    EXPECT_EQ(Reopened().Part<Purse>().notes.begin()->second, "b");
}

TEST_F(AccountTest, AChangeThatCannotBeWrittenIsUndone) {
    m_player.Open(m_file);
    // A directory under this name stands in the way of the file that the change wants to write, so
    // writing fails even for root.
    std::filesystem::create_directories(m_file + ".new");
    EXPECT_THROW(m_player.Change([&] { m_player.Part<Purse>().coins = 8; }), std::runtime_error);
    EXPECT_EQ(m_player.Part<Purse>().coins, 7);
}

TEST_F(AccountTest, AnOlderOrNewerFileIsTaken) {
    // Holds a part without coins, a field that Purse does not have and a part that no type here
    // describes.
    std::ofstream(m_file) << R"({"Purse": {"notes": [[4, "x"]], "gone": 1}, "Unknown": {"kept": true}})";
    ASSERT_TRUE(m_player.Open(m_file));
    m_player.Change([&] { ++m_player.Part<Purse>().coins; });
    // The missing coins began at their default 7 and became 8. The unknown field is dropped, while
    // the unknown part is written back as it was.
    EXPECT_EQ(Content(m_file),
              "{\n\"Purse\": {\"coins\":8,\"notes\":[[4,\"x\"]]},\n\"Unknown\": {\"kept\":true}\n}\n");
    m_player.Change([&] { m_player.Clear(); });
    EXPECT_EQ(Reopened().Part<Purse>().coins, 7);
}

TEST_F(AccountTest, ADamagedFileIsSetAsideWithOneLine) {
    int number = 0;
    // In turn: no content, a text cut short, a list where an object belongs, and a number where a
    // part belongs.
    for (std::string damaged : {"", R"({"Purse": {"coins": 1)", "[]", R"({"Purse": 3})"}) {
        m_log.clear();
        std::ofstream(m_file) << damaged;
        EXPECT_FALSE(m_player.Open(m_file));
        // Writes a good file under the usual name. The copy set aside must still hold the damaged
        // text afterwards, and the next round damages the usual file again.
        m_player.Change([&] { m_player.Part<Purse>().coins = 9; });
        std::string aside = m_file + ".damaged-" + std::to_string(++number);
        EXPECT_TRUE(std::filesystem::exists(aside));
        EXPECT_EQ(Content(aside), damaged);
        EXPECT_TRUE(Logged("is damaged. It is kept as " + aside));
        EXPECT_EQ(std::ranges::count(m_log, '\n'), 1);
    }
}

TEST_F(AccountTest, AFileThatMayNotBeReadStaysWhereItIs) {
    constexpr uid_t NOBODY = 65534;
    m_player.Open(m_file);
    m_player.Change([&] { m_player.Part<Purse>().coins = 9; });
    ASSERT_EQ(chmod(m_file.c_str(), 0), 0);
    // Lets the other user enter the folder and write there, so that only the mode of the file
    // itself can keep him out.
    ASSERT_EQ(chmod(m_folder.path.c_str(), 0777), 0);
    const uid_t user = geteuid();  // root may read everything
    if (user == 0 && seteuid(NOBODY) != 0) GTEST_SKIP() << "root cannot become somebody else here";
    // The failure is stored and judged later, because the process must first get its own user
    // back. An assertion that left the test in between would leave the following tests running as
    // somebody else.
    std::string failure;
    try {
        Reopened();
    } catch (const std::exception& error) {
        failure = error.what();
    }
    ASSERT_EQ(seteuid(user), 0);
    EXPECT_TRUE(failure.ends_with("account.json cannot be read: Permission denied")) << failure;
    // An empty log shows that the file was not treated as damaged. It is still in place with its 9
    // coins once it may be read again.
    EXPECT_EQ(m_log, "");
    ASSERT_EQ(chmod(m_file.c_str(), 0600), 0);
    EXPECT_EQ(Reopened().Part<Purse>().coins, 9);
}

TEST_F(AccountTest, KilledAtAnyMomentItHasAllThatItAcknowledged) {
    for (int round = 0; round < 8; ++round) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        pid_t server = fork();
        if (server == 0) {
            m_player.Open(m_file);
            // The write stands in the loop's step, so a number is told only after Change has
            // returned. Each number in the pipe is thus a change that must survive.
            for (int coins = 0; coins < 100'000; (void)!write(told[1], &coins, sizeof coins)) {
                m_player.Change([&] {
                    coins = ++m_player.Part<Purse>().coins;
                    // Makes the file large and ties it to the coins, so a file written in part or
                    // mixed from two states would not match below.
                    m_player.Part<Diary>().days.assign(5000, coins);
                });
            }
            _exit(0);
        }
        // The parent must give up its own writing end, or the loop that empties the pipe would
        // never see its end after the child is dead.
        close(told[1]);
        int acknowledged = 0;
        ASSERT_GT(read(told[0], &acknowledged, sizeof acknowledged), 0);
        // Shifts the kill by 0 to 4900 microseconds, so the rounds hit different moments of a
        // write.
        usleep(static_cast<useconds_t>(round * 700));
        kill(server, SIGKILL);
        waitpid(server, nullptr, 0);
        while (read(told[0], &acknowledged, sizeof acknowledged) > 0) continue;
        close(told[0]);

        Account again = Reopened();
        // More coins than acknowledged are fine: the child may have been killed after a change was
        // stored but before it was told.
        EXPECT_GE(again.Part<Purse>().coins, acknowledged);
        EXPECT_EQ(again.Part<Diary>().days, std::vector<int>(5000, again.Part<Purse>().coins));
    }
    EXPECT_EQ(m_log, "");
}

TEST_F(AccountTest, AServerCannotTouchTheClient) {
    // The same assignment that throws inside a change is allowed outside of it, as the last line
    // shows.
    EXPECT_THROW(m_sandbox.Change([](Account&) { UserData::CSN = 1; }), std::logic_error);
    EXPECT_THROW(m_sandbox.Change([](Account&) { UtilEventManager::hitCheckPoint(0); }), std::logic_error);
    EXPECT_NO_THROW(UserData::CSN = 1);
}

}  // namespace
