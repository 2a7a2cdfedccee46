// Runs on real threads; see tests/net/ThreadsTest.cpp.
#ifdef __SANITIZE_THREAD__
#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Log.h"

// The receiver adds to `lines` without a lock, which holds because it is called on the main thread
// alone, whichever thread wrote the line.
TEST(ThreadsLog, BringsTheLinesOfOthersToTheMainThread) {
    auto mainThread = std::this_thread::get_id();
    std::vector<std::string> lines;
    int receiver = Log::AddReceiver([&](Log::Level, const std::string& line) {
        EXPECT_EQ(std::this_thread::get_id(), mainThread);
        lines.push_back(line);
    });
    std::thread other([] {
        for (int i = 0; i < 100; ++i) Log::Info("other");
    });
    for (int i = 0; i < 100; ++i) Log::Info("main");
    other.join();
    // Called after the join, when all lines of the other thread are written, to hand over those
    // still waiting.
    Log::TellReceivers();
    EXPECT_EQ(std::count(lines.begin(), lines.end(), "other"), 100);
    EXPECT_EQ(std::count(lines.begin(), lines.end(), "main"), 100);
    Log::RemoveReceiver(receiver);
}
#endif
