#pragma once
#include <gtest/gtest.h>

#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"

/// For tests that look at pixels: one offscreen window for the whole run, 200 × 100.
class TestWindow : public testing::Test {
protected:
    static constexpr int WIDTH = 200, HEIGHT = 100;

    static Window& Get();
    void SetUp() override;

    /// A frame with this canvas, one unit a pixel, over opaque black.
    static Picture Draw(DrawList& list);
    static Picture Draw(std::vector<Pass> passes);

    /// A quad of one colour over the whole texture.
    static std::vector<UiVertex> Quad(float x, float y, float width, float height, const Color& color);
    static Ptr<Texture> Plain(const Color& color, int size = 4);
};

/// Bytes r, g, b of the pixel, for messages that show what is there.
std::string Rgb(const Picture& picture, int x, int y);
