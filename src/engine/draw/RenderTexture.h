#pragma once
#include "engine/draw/Texture.h"

/// A picture that cameras draw into: figures and boards inside a screen. It is drawn like any texture.
class RenderTexture : public Texture {
public:
    static Ptr<RenderTexture> Make(int width, int height);
    /// With its colours in the order in which windows have them.
    static Ptr<RenderTexture> MakeLikeWindow(int width, int height);
    ~RenderTexture() override;

    /// What was drawn so far; empty before the first frame.
    Picture Capture();

    /// For the renderer: what to draw into. It has a depth buffer.
    unsigned Frame();

private:
    using Texture::Texture;
    void Upload() override;

    bool m_isLikeWindow = false;
    unsigned m_frame = 0;
    unsigned m_depth = 0;
};
