/*
 * Checks when the global events reach their listeners: a canvas update only once frames run, and
 * after shutdown has begun only the answers of servers.
 */
#include "framework/UtilEventManager.h"

#include "framework/AppState.h"
#include "tests/framework/ScenesUnderTest.h"

using namespace UtilEventManager;

namespace {

class EventBus : public ScenesUnderTest {
protected:
    // The events outlive a test, but the listeners hold references to its local variables, so they
    // have to go with it.
    ~EventBus() override {
        checkCanvasUpdate.RemoveAll();
        checkGameMenuUpdate.RemoveAll();
        checkPacketResponse.RemoveAll();
    }
};

TEST_F(EventBus, CanvasesAreToldOfWhenTheFrameEnds) {
    int told = 0;
    hitCheckCanvasUpdate();
    checkCanvasUpdate.Add([&] { ++told; });  // in time for it
    EXPECT_EQ(told, 0);
    Frames(2);
    EXPECT_EQ(told, 1);
}

TEST_F(EventBus, AClientThatQuitsHearsOnlyItsServers) {
    std::string heard;
    checkGameMenuUpdate.Add([&](auto& screen, auto&) { heard += screen; });
    checkPacketResponse.Add([&](auto, int result, auto&) { heard += std::to_string(result); });
    UtilFunction::SetShuttingDown(true);
    // Dropped, or heard would begin with "Shop".
    hitCheckGameMenu("Shop");
    hitCheckPacketResponse(EINTERCLIENT(), 7);
    hitCheckCanvasUpdate();  // makes nothing any more
    EXPECT_EQ(heard, "7");
}

}  // namespace
