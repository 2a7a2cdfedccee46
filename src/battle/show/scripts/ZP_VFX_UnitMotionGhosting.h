#pragma once
#include <glm/vec3.hpp>
#include "engine/base/Color.h"
#include "engine/objects/Component.h"

/// The figure of its object leaves ghosts of itself along its way.
class ZP_VFX_UnitMotionGhosting : public Component {
public:
    void OnLateUpdate() override;
    void OnDestroy() override { unitGhostAllDestroy(); }

    void ghostOnOff(bool isOn);
    void unitGhostAdd();  // one that stays
    void unitGhostAllDestroy();

protected:
    bool ghostTrailOn = false;
    float ghostRange = 0.5f;  // units from one to the next
    float ghostLife = 0.5f;   // seconds
    Color color{0.6f, 0.8f, 1, 0.6f};

private:
    Ref<Object> LeaveGhost(float seconds);

    glm::vec3 befPos{0};
    std::vector<Ref<Object>> GhostingObj;
};
