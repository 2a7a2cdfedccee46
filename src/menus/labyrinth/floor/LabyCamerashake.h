#pragma once
#include "engine/objects/Component.h"

/// On a board: lets its camera tremble while the door of a floor opens.
class LabyCamerashake : public Component {
public:
    void LabyrinthShake();
    void OnDisable() override;

protected:
    float shakeAmount = 0.12f;  // units of the board
    float shakeTime = 1.6f;

private:
    Routine Shake();
    void Shift(glm::vec3 offset);

    Ptr<RunningRoutine> m_shaking;
};
