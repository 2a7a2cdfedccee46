#pragma once
#include "engine/base/Color.h"
#include "engine/board/BoardPart.h"

/// Covers what the camera of its object shows with a colour. Times are seconds of game time; 0 changes
/// nothing.
class ZP_VFX_CameraFade : public BoardPart {
public:
    float opacity = 1;  // of the picture: 0 is all cover
    Color color{0, 0, 0, 1};

    void FadeIn(float duration) { Fade(opacity, 1, duration); }
    void FadeOut(float duration) { Fade(opacity, 0, duration); }
    void FadeStart(float duration) { Fade(0.5f, 1, duration); }

    Ptr<MeshData> Mesh() override { return nullptr; }
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

private:
    void Fade(float from, float to, float duration);
};
