#pragma once
#include <vector>

#include "engine/objects/Component.h"

class ScreenCamera;

/// On the root of every scene: its cameras, and the report that it has arrived.
class SSRoot : public Component {
public:
    const std::vector<Ref<ScreenCamera>>& cameras() const { return m_Cameras; }

protected:
    std::vector<Ref<ScreenCamera>> m_Cameras;
};
