/*
 * Runs the shell commands of this checkout in a temporary copy and judges them by exit code,
 * output and the files they leave. The fixture copies the scripts, each test writes the inputs it
 * needs beside them, and Run starts a command there and keeps its output for the assertions. One
 * test builds a tiny project while its folder moves, the other replaces the build step and looks
 * at the arguments alone.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "tests/TempFolder.h"

namespace fs = std::filesystem;

namespace {

/// The commands of this checkout in another one, which takes no time to build.
class Commands : public testing::Test {
protected:
    Commands() {
        fs::create_directories(checkout / "tools");
        // These names are relative, so the tests have to start in the root of the checkout;
        // elsewhere the copy throws.
        for (const char* file : {"run", "test", "tools/prepare", "tools/test-files", "CMakePresets.json"})
            fs::copy(file, checkout / file);
    }

    static void Write(const fs::path& file, const std::string& text) { std::ofstream(file) << text; }
    static std::string Read(const fs::path& file) {
        std::ifstream stream(file);
        return {std::istreambuf_iterator<char>(stream), {}};
    }

    /// Answers how it ended; what it wrote is in `said`.
    int Run(const fs::path& folder, const std::string& command) {
        // The quotes hold the space of "first place" together. The redirection belongs to the
        // command after cd, so `said` lands in that folder, and each run there overwrites it.
        int status = std::system(("cd '" + folder.string() + "' && " + command + " >said 2>&1").c_str());
        said = Read(folder / "said");
        return WEXITSTATUS(status);
    }

    const TempFolder root;
    const fs::path checkout = root / "first place";
    std::string said;
};

}  // namespace

TEST_F(Commands, ACheckoutBuildsItsOwnSourcesWhereverItIs) {
    Write(checkout / "tools/packages", "# none\n");
    Write(checkout / "CMakeLists.txt",
          "cmake_minimum_required(VERSION 3.25)\n"
          "project(Small NONE)\n"
          "file(WRITE ${CMAKE_BINARY_DIR}/compile_commands.json flags)\n"
          "add_custom_command(OUTPUT game DEPENDS ${CMAKE_SOURCE_DIR}/source"
          " COMMAND cp ${CMAKE_SOURCE_DIR}/source game)\n"
          "add_custom_target(play DEPENDS game)\n");
    auto expectOwnGame = [this](const fs::path& folder) {
        // The source holds the folder's own path, so a build that still pointed to an earlier
        // place would bring that other path into the game and fail the comparison.
        Write(folder / "source", folder);
        EXPECT_EQ(Run(folder, "tools/prepare quick play"), 0) << said;
        EXPECT_EQ(Read(folder / "build/quick/game"), folder);
    };
    expectOwnGame(checkout);
    fs::rename(checkout, root / "moved");
    expectOwnGame(root / "moved");
    fs::copy(root / "moved", root / "copy", fs::copy_options::recursive);
    expectOwnGame(root / "copy");
    expectOwnGame(root / "moved");

    fs::rename(root / "moved/build", root / "another disk");
    fs::create_directory_symlink(root / "another disk", root / "moved/build");
    expectOwnGame(root / "moved");
    expectOwnGame(root / "moved");
    EXPECT_EQ(Read(root / "moved/build/compile_commands.json"), "flags");
}

TEST_F(Commands, WhatTheyDoNotKnowIsSaidBeforeAnythingIsBuilt) {
    Write(checkout / "tools/prepare", "#!/bin/sh\nexit 42\n");
    const std::pair<const char*, bool> cases[] = {
        {"./run", true},
        {"./run --account advanced anew", true},
        {"./run --server http://localhost", true},
        {"./run advanced", false},
        {"./run --account", false},
        {"./run --account advanced --server http://localhost", false},
        {"./run --server localhost", false},
        {"./test Shop", true},
        {"./test --sanitize Shop", true},
        {"./test --sanitise Shop", false},
        {"./test Shop Mail", false},
    };
    for (auto& [command, isKnown] : cases) {
        // Neither is the 42 of the replaced script: a known command line has to end with 1, an
        // unknown one with 2.
        EXPECT_EQ(Run(checkout, "DISPLAY=:0 " + std::string(command)), isKnown ? 1 : 2) << command << said;
        EXPECT_EQ(said.find("does not understand") == said.npos, isKnown) << command;
    }
}
