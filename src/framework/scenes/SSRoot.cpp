/*
 * Records the scene's cameras with their clear modes once, at creation, and hands out copies of
 * that list without cameras gone since.
 */
#include "framework/scenes/SSRoot.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(SSRoot, Component);

void SSRoot::OnCreate() {
    for (auto& camera : GetObject().FindAllIn<ScreenCamera>())
        m_Cameras.push_back({camera, camera->ClearMode()});
}

std::vector<SSRoot::Own> SSRoot::Cameras() const {
    auto cameras = m_Cameras;
    std::erase_if(cameras, [](auto& own) { return !own.camera; });
    return cameras;
}
