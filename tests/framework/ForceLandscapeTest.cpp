/*
 * Checks, by counting logged requests and timing the callback, that a start which needs landscape
 * goes on even if the device never turns; the test loop itself plays the device.
 */
#include "framework/device/ForceLandscape.h"

#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "tests/framework/ScenesUnderTest.h"

using Device::Orientation;

namespace {

class ForceLandscapeTest : public ScenesUnderTest {
protected:
    int Requests() const {
        return static_cast<int>(std::count_if(m_log.begin(), m_log.end(), [](auto& line) {
            return line.find("turns the screen to LandscapeLeft") != line.npos;
        }));
    }
};

TEST_F(ForceLandscapeTest, TheStartGoesOnWhateverTheDeviceDoes) {
    struct Case {
        Orientation now;
        int obeys;  // the request that it obeys; 0: none
        int requests;
        double seconds;
    };
    const Case cases[] = {
        {Orientation::LANDSCAPE_RIGHT, 0, 0, 0},
        {Orientation::PORTRAIT, 1, 1, 0.5},
        {Orientation::PORTRAIT, 2, 2, 1.5},
        {Orientation::PORTRAIT, 0, 2, 2},
    };
    for (const Case& c : cases) {
        m_log.clear();
        Device::Now().screenOrientation = c.now;
        auto force = Object::Make("Start")->Add<ForceLandscape>();
        double start = Clock::RealTime();
        bool isDone = false;
        force->ForceLandscapeLeft([&] { isDone = true; });
        // The limit of five seconds lets a callback that never comes fail the test instead of
        // hanging it.
        while (!isDone && Clock::RealTime() < start + 5) {
            // With obeys = 2 the screen turns only once the second request is in the log; with 0
            // it stays in portrait, and isLandscape must still become true.
            if (c.obeys && Requests() == c.obeys)
                Device::Now().screenOrientation = Orientation::LANDSCAPE_LEFT;
            Frames(1);
        }
        EXPECT_TRUE(force->isLandscape);
        EXPECT_EQ(Requests(), c.requests);
        EXPECT_NEAR(Clock::RealTime() - start, c.seconds, 0.1);
    }
}

}  // namespace
