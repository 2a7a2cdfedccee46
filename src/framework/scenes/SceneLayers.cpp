/*
 * Numbers the canvases and cameras of a scene consecutively from its layer, each kind sorted by
 * its present order; the sort is stable, so equal ones keep their sequence.
 */
#include "framework/scenes/SceneLayers.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/ScreenCamera.h"
#include "framework/scenes/SSRoot.h"

void SceneLayers::SetLayer(Object& root, float layer) {
    // Layer 0.3 gives 31, layer 1 gives 101.
    int next = ToInt(RoundHalfEven(DEPTH_DISTANCE * layer)) + 1;

    auto canvases = root.FindAllIn<Canvas>();
    std::stable_sort(canvases.begin(), canvases.end(),
                     [](auto& a, auto& b) { return a->Order() < b->Order(); });
    int order = next;
    for (auto& canvas : canvases)
        if (canvas->Order() >= 0) canvas->SetOrder(order++);

    auto cameras = root.GetOrAdd<SSRoot>()->Cameras();
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](auto& a, auto& b) { return a.camera->Depth() < b.camera->Depth(); });
    int depth = next;
    for (auto& [camera, clear] : cameras) {
        // Above layer 0, clearing the colour would wipe out the scenes drawn before.
        camera->SetClearMode(layer == 0 ? clear : ScreenCamera::Clear::DEPTH);
        camera->SetDepth(static_cast<float>(depth++));
    }
}
