#pragma once
#include "engine/board/BoardPart.h"

/// Shows the `Particles` of its object on the board, facing the camera.
class ParticlesOnBoard : public BoardPart {
public:
    void OnCreate() override;
    void OnLateUpdate() override;
    Ptr<MeshData> Mesh() override;

protected:
    float m_PixelsPerUnit = 40;  // of its effect
};
