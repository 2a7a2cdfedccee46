#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/base/Random.h"
#include "engine/base/Settings.h"

/// No test sees what another has stored, and each has the same luck every time. TEST_SEED=2 gives another.
class FreshStart : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        Settings::Open("");
        const char* seed = std::getenv("TEST_SEED");
        Random::Seed(seed ? static_cast<uint32_t>(std::atoi(seed)) : 1);
    }
};

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
    return RUN_ALL_TESTS();
}
