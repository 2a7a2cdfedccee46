/*
 * Checks that rows of a patch table correct the objects under a screen. The rows and the objects
 * are made first, and adding the controller sets the corrections going. The test then undoes them
 * by hand while frames run, to see which are made again and which have ended.
 */
#include "framework/scenes/UIPatch.h"

#include "engine/objects/Frame.h"
#include "framework/scenes/SSController.h"
#include "tests/data/TablesTest.h"

namespace {

// Goes by the clock and not by a number of frames, since the rows give their intervals in
// milliseconds.
void RunFor(float seconds) {
    for (double end = Clock::RealTime() + seconds; Clock::RealTime() < end;) Frame::Run();
}

TEST_F(TablesTest, CorrectionsWaitForTheirTargetAndHoldAsLongAsTheySay) {
    // The rows stand for a target that comes late, one that is there, one that never comes, an
    // unknown type, and another controller whose "false" must not reach Always.
    Table<DataGameUI_UIPatch>(R"([
        {"controllerName": "Screen", "index": 1, "obejctPath": "Late/Part", "findObjectInterval": 500,
         "patchInterval": 200, "patchDuration": 1000, "nPatchType": 12, "param": "2,2"},
        {"controllerName": "Screen", "index": 2, "obejctPath": "Always", "param": "true"},
        {"controllerName": "Screen", "index": 3, "obejctPath": "Nowhere", "param": "true"},
        {"controllerName": "Screen", "index": 4, "obejctPath": "Always", "nPatchType": 99},
        {"controllerName": "Other", "index": 1, "obejctPath": "Always", "param": "false"}])");
    Ref<Object> screen = Object::Make("Screen");
    Ref<Object> always = Object::Make("Always", screen);
    screen->Add<SSController>();
    // Without a findObjectInterval a missing target is reported at once.
    EXPECT_EQ(Count("targetObject is null.  obejctPath : Nowhere"), 1);
    EXPECT_EQ(Count("Invalid patch type. data.nPatchType : 99"), 1);

    RunFor(2);
    Ref<Object> part = Object::Make("Part", Object::Make("Late", screen));
    // The target is looked for every 500 ms, so 0.6 seconds are enough to find it.
    RunFor(0.6f);
    EXPECT_EQ(part->Scale().x, 2);
    part->SetScale(glm::vec3(1));
    // The second is not over yet, and every 200 ms the scale is set again.
    RunFor(0.3f);
    EXPECT_EQ(part->Scale().x, 2);
    RunFor(1);
    // By now 1.9 seconds have passed since the part appeared, more than its patchDuration of 1000,
    // so this change stays.
    part->SetScale(glm::vec3(1));
    RunFor(1);
    EXPECT_EQ(part->Scale().x, 1);

    // The row for Always names no duration and still holds after almost five seconds.
    always->SetActive(false);
    Frame::Run();
    EXPECT_TRUE(always->ActiveSelf());
    screen->SetActive(false);
    always->SetActive(false);
    screen->SetActive(true);  // a kept screen that opens again
    RunFor(1);
    EXPECT_FALSE(always->ActiveSelf());
}

}  // namespace
