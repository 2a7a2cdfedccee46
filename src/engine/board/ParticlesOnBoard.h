#pragma once
#include "engine/board/BoardPart.h"

class Particles;

/// Shows the `Particles` of its object on the board, facing the camera, and nowhere else.
class ParticlesOnBoard : public BoardPart {
public:
    void OnCreate() override;
    void OnLateUpdate() override;
    Ptr<MeshData> Mesh() override;
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

protected:
    float m_PixelsPerUnit = 33;  // of its effect

private:
    Ref<Particles> m_particles;
};
