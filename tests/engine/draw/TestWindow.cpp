/*
 * Opens one window at the first test and keeps it for those that follow, turning draw lists into
 * pictures that can be read pixel by pixel, so a test that resizes the window must put its size
 * back.
 */
#include "tests/engine/draw/TestWindow.h"

Window& TestWindow::Get() {
    static Window s_window;
    return s_window;
}

void TestWindow::SetUp() {
    if (Get().Width() > 0) return;
    ASSERT_TRUE(Get().Open({.width = WIDTH, .height = HEIGHT, .isOffscreen = true, .waitsForScreen = false}));
}

Picture TestWindow::Draw(std::vector<Pass> passes) {
    Renderer::Draw(Get(), std::move(passes));
    return Get().Capture();
}

Picture TestWindow::Draw(DrawList& list) {
    Pass pass{.clear = Pass::Clear::COLOR};
    // The pass holds only a pointer to the list, which must live until the frame is drawn.
    pass.canvases.push_back({&list, Renderer::CanvasMatrix(WIDTH, HEIGHT)});
    return Draw(std::vector{pass});
}

std::vector<UiVertex> TestWindow::Quad(float x, float y, float width, float height, const Color& color) {
    uint32_t bytes = color.Bytes();
    return {{{x, y}, {0, 0}, bytes},
            {{x + width, y}, {1, 0}, bytes},
            {{x + width, y + height}, {1, 1}, bytes},
            {{x, y + height}, {0, 1}, bytes}};
}

Ptr<Texture> TestWindow::Plain(const Color& color, int size) {
    Picture picture(size, size);
    // Colour is multiplied by alpha beforehand: {1, 0, 0, 0.5} is stored as half red at half
    // alpha.
    uint32_t bytes = Color{color.r * color.a, color.g * color.a, color.b * color.a, color.a}.Bytes();
    for (size_t i = 0; i < picture.pixels.size(); i += 4) std::memcpy(&picture.pixels[i], &bytes, 4);
    return Texture::From(std::move(picture));
}

std::string Rgb(const Picture& picture, int x, int y) {
    Color color = picture.At(x, y);
    // Rounded, since a product just below 128 would otherwise be cut to 127.
    auto byte = [](float part) { return std::to_string(std::lround(part * 255)); };
    return byte(color.r) + " " + byte(color.g) + " " + byte(color.b);
}
