#pragma once
#include <vector>

#include "engine/objects/Component.h"
#include "engine/screen/ScreenCamera.h"

/// On the root of every scene that was opened: its cameras, and what they clear.
class SSRoot : public Component {
public:
    struct Own {
        Ref<ScreenCamera> camera;
        ScreenCamera::Clear clear;  // as the scene file says; on higher layers it may clear only the depth
    };
    std::vector<Own> Cameras() const;  // those that are still there

    void OnCreate() override;

private:
    std::vector<Own> m_Cameras;
};
