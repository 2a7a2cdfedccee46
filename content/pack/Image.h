#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct _cairo_surface;

namespace Packing {

/// A picture while the packer works on it: colours multiplied by alpha, the top row first.
class Image {
public:
    Image(int width, int height);  // empty pixels

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    std::uint32_t* Row(int y) { return m_pixels + static_cast<std::ptrdiff_t>(y) * m_width; }  // 0xaarrggbb
    const std::uint32_t* Row(int y) const { return const_cast<Image*>(this)->Row(y); }
    _cairo_surface* Surface() const { return m_surface.get(); }

private:
    int m_width;
    int m_height;
    std::uint32_t* m_pixels;
    std::shared_ptr<_cairo_surface> m_surface;
};

/// A rectangle of pixels, counted from the top left.
struct Frame {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
};

std::optional<Image> LoadImage(const std::string& path);  // PNG, JPEG or WebP

/// Draws SVG text at `width` x `height`; none when it is no SVG that can be drawn, with the reason in
/// `fault`.
std::optional<Image> RenderSvg(const std::string& text, int width, int height, std::string& fault);

/// The part inside `frame`, scaled to `width` x `height`.
Image Cut(const Image& image, const Frame& frame, int width, int height);

/// Multiplies every colour by `colour` (0xrrggbb).
void Tint(Image& image, int colour);

/// Turns the magenta that the figures wear into shades of `colour`.
void ColourTeam(Image& image, int colour);

/// Cuts the corners to a quarter of a circle, `radius` pixels wide.
void RoundCorners(Image& image, float radius);

/// Lets the picture fade in over `width` pixels from its left edge.
void FadeLeftEdge(Image& image, int width);

/// The smallest frame that holds all visible pixels.
Frame VisibleFrame(const Image& image);

/// The pixels as the client uploads them: RGBA, the bottom row first.
std::vector<std::byte> UploadPixels(const Image& image);

}  // namespace Packing
