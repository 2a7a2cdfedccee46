/*
 * Loads, draws and reshapes pictures that live in the memory of a cairo surface. Some functions
 * draw through cairo, others change the pixels directly through Row; both see the same memory, so
 * a flush has to follow the drawing before pixels are read. Colours stay multiplied by alpha
 * throughout, and whoever computes a colour must divide alpha out first and multiply it in again.
 * Copies of an Image share one surface; Cut is what makes separate pixels.
 */
#include "content/pack/Image.h"

#include <cairo.h>
#include <gdk-pixbuf/gdk-pixbuf.h>
#include <librsvg/rsvg.h>

namespace Packing {

namespace {

using Cairo = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// The context keeps its own reference to the surface and ends with the returned pointer.
Cairo Draw(const Image& image) {
    return {cairo_create(image.Surface()), cairo_destroy};
}

// Takes plain colours from 0 to 255 and multiplies them by alpha. Adding 127 rounds to the
// nearest: 200 at alpha 128 is 25727 / 255 = 100. No result exceeds alpha, as cairo requires.
std::uint32_t Pixel(std::uint32_t alpha, std::uint32_t red, std::uint32_t green, std::uint32_t blue) {
    auto times = [alpha](std::uint32_t colour) { return (colour * alpha + 127) / 255; };
    return alpha << 24 | times(red) << 16 | times(green) << 8 | times(blue);
}

// Takes over the error and frees it, so the message is copied first. The pointer must not be used
// afterwards.
std::string Take(GError* error) {
    std::string message = error ? error->message : "no reason given";
    if (error) g_error_free(error);
    return message;
}

}  // namespace

Image::Image(int width, int height) : m_width(width), m_height(height) {
    m_surface.reset(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    // cairo never returns null here but a surface in an error state, so only the status tells of a
    // failure.
    if (cairo_surface_status(m_surface.get()) != CAIRO_STATUS_SUCCESS) {
        throw std::runtime_error("no picture can be " + std::to_string(width) + " x " +
                                 std::to_string(height));
    }
    cairo_surface_mark_dirty(
        m_surface.get());  // else it counts as empty, whatever is written into its pixels
    // Points into the surface, which m_surface keeps alive. Row can step by m_width because rows
    // of 32-bit pixels have no padding in cairo.
    m_pixels = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(m_surface.get()));
}

std::optional<Image> LoadImage(const std::string& path) {
    std::unique_ptr<GdkPixbuf, decltype(&g_object_unref)> file(
        gdk_pixbuf_new_from_file(path.c_str(), nullptr), g_object_unref);
    if (!file) return {};
    Image image(gdk_pixbuf_get_width(file.get()), gdk_pixbuf_get_height(file.get()));
    const guint8* pixels = gdk_pixbuf_read_pixels(file.get());
    int channels = gdk_pixbuf_get_n_channels(file.get());
    int stride = gdk_pixbuf_get_rowstride(file.get());
    for (int y = 0; y < image.Height(); ++y) {
        // The file's rows may be padded, so each one starts at a multiple of the stride and not
        // where the last one ended.
        const guint8* from = pixels + static_cast<std::ptrdiff_t>(y) * stride;
        std::uint32_t* to = image.Row(y);
        for (int x = 0; x < image.Width(); ++x, from += channels) {
            *to++ = Pixel(channels == 4 ? from[3] : 255, from[0], from[1], from[2]);
        }
    }
    return image;
}

std::optional<Image> RenderSvg(const std::string& text, int width, int height, std::string& fault) {
    GError* error = nullptr;
    auto bytes = reinterpret_cast<const guint8*>(text.data());
    std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> svg(
        rsvg_handle_new_from_data(bytes, text.size(), &error), g_object_unref);
    if (!svg) {
        fault = Take(error);
        return {};
    }
    Image image(width, height);
    RsvgRectangle page{0, 0, static_cast<double>(width), static_cast<double>(height)};
    // The unnamed context lives until the call is over. `error` is still null here, as GLib
    // demands, because the SVG was read without one.
    if (!rsvg_handle_render_document(svg.get(), Draw(image).get(), &page, &error)) {
        fault = Take(error);
        return {};
    }
    cairo_surface_flush(image.Surface());
    return image;
}

Image Cut(const Image& image, const Frame& frame, int width, int height) {
    Image cut(width, height);
    // Through a picture of just the frame, so that nothing around it bleeds in while scaling.
    std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> part(
        cairo_surface_create_for_rectangle(image.Surface(), frame.x, frame.y, frame.width, frame.height),
        cairo_surface_destroy);
    Cairo cairo = Draw(cut);
    // The scale has to be set before the source, since cairo fixes a source to the coordinates in
    // force when it is set. A frame 64 wide cut to 32 is drawn at 0.5.
    cairo_scale(cairo.get(), static_cast<double>(width) / frame.width,
                static_cast<double>(height) / frame.height);
    cairo_set_source_surface(cairo.get(), part.get(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(cairo.get()), CAIRO_FILTER_BEST);
    // Beyond its border the part repeats its edge pixels; otherwise the filter would mix in
    // transparency and leave pale edges.
    cairo_pattern_set_extend(cairo_get_source(cairo.get()), CAIRO_EXTEND_PAD);
    cairo_paint(cairo.get());
    cairo_surface_flush(cut.Surface());
    return cut;
}

void Tint(Image& image, int colour) {
    Cairo cairo = Draw(image);
    // A real copy, since a copied Image would share the pixels that are about to change. As the
    // mask it keeps the colour off transparent places, which would otherwise be filled with it.
    Image shape = Cut(image, {0, 0, image.Width(), image.Height()}, image.Width(), image.Height());
    cairo_set_operator(cairo.get(), CAIRO_OPERATOR_MULTIPLY);
    cairo_set_source_rgb(cairo.get(), (colour >> 16) / 255.0, (colour >> 8 & 255) / 255.0,
                         (colour & 255) / 255.0);
    cairo_mask_surface(cairo.get(), shape.Surface(), 0, 0);
    cairo_surface_flush(image.Surface());
}

void ColourTeam(Image& image, int colour) {
    // `colour` must lie within 0xrrggbb: the red part is not masked.
    const float team[] = {static_cast<float>(colour >> 16), static_cast<float>(colour >> 8 & 255),
                          static_cast<float>(colour & 255)};
    for (int y = 0; y < image.Height(); ++y) {
        for (std::uint32_t *pixel = image.Row(y), *end = pixel + image.Width(); pixel < end; ++pixel) {
            std::uint32_t alpha = *pixel >> 24;
            // Nothing is visible here, and the divisions below need an alpha above zero.
            if (alpha == 0) continue;
            float red = static_cast<float>(*pixel >> 16 & 255) * 255 / static_cast<float>(alpha);
            float green = static_cast<float>(*pixel >> 8 & 255) * 255 / static_cast<float>(alpha);
            float blue = static_cast<float>(*pixel & 255) * 255 / static_cast<float>(alpha);

            // The art uses one hue for it: red, with a little more than half as much blue above the green.
            float strength = red - green;
            // Grey has no strength and must not be divided by it. Pure red has a share of 0 and
            // full magenta one of 1, so both keep their colour.
            float share = strength > 0 ? (blue - green) / strength : 0;
            if (strength < 16 || share < 0.3f || share > 0.75f) continue;
            std::uint32_t result[3];
            for (int i = 0; i < 3; ++i) {
                // Green is the grey part that all three colours share; the rest is replaced by the
                // team's colour at the same strength. For 0x0000ff, the pixel 118, 0, 65 has
                // strength 118 and becomes 0, 0, 127. The clamp matters for light tones, where a
                // sum above 255 would spill into the next channel in Pixel.
                float shade = green + team[i] * strength / 236;  // 236: the pure tone's red above its green
                result[i] = static_cast<std::uint32_t>(std::clamp(shade, 0.0f, 255.0f));
            }
            *pixel = Pixel(alpha, result[0], result[1], result[2]);
        }
    }
}

void RoundCorners(Image& image, float radius) {
    const double width = image.Width(), height = image.Height(), quarter = std::acos(0.0);
    Cairo cairo = Draw(image);
    // Angles run clockwise from the right, and cairo joins each arc to the one before with a
    // straight line, so the four arcs make the whole outline.
    cairo_arc(cairo.get(), width - radius, radius, radius, -quarter, 0);
    cairo_arc(cairo.get(), width - radius, height - radius, radius, 0, quarter);
    cairo_arc(cairo.get(), radius, height - radius, radius, quarter, 2 * quarter);
    cairo_arc(cairo.get(), radius, radius, radius, 2 * quarter, 3 * quarter);
    cairo_close_path(cairo.get());
    // Keeps the picture only where the outline covers it. This operator also clears what lies
    // outside the path, which an ordinary fill would leave alone.
    cairo_set_operator(cairo.get(), CAIRO_OPERATOR_DEST_IN);
    cairo_fill(cairo.get());
    cairo_surface_flush(image.Surface());
}

void FadeLeftEdge(Image& image, int width) {
    for (int x = 0; x < std::min(width, image.Width()); ++x) {
        // The squared sine starts at 0 and rises smoothly: with a width of 8, x = 4 gives 0.5. A
        // width of 0 never gets here.
        double share = std::sin(std::acos(0.0) * x / width);
        for (int y = 0; y < image.Height(); ++y) {
            std::uint32_t &pixel = image.Row(y)[x], faded = 0;
            // All four bytes shrink alike, alpha too, because the colours are already multiplied
            // by it.
            for (int shift : {0, 8, 16, 24})
                faded |= static_cast<std::uint32_t>((pixel >> shift & 0xff) * share * share) << shift;
            pixel = faded;
        }
    }
    cairo_surface_mark_dirty(image.Surface());
}

Frame VisibleFrame(const Image& image) {
    int left = image.Width(), right = -1, top = image.Height(), bottom = -1;
    for (int y = 0; y < image.Height(); ++y) {
        const std::uint32_t* row = image.Row(y);
        for (int x = 0; x < image.Width(); ++x) {
            if (row[x] >> 24 == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = y;
        }
    }
    // A picture with nothing visible still gets one pixel, as Cut divides by the frame's sides.
    if (right < 0) return {0, 0, 1, 1};
    return {left, top, right + 1 - left, bottom + 1 - top};
}

std::vector<std::byte> UploadPixels(const Image& image) {
    std::vector<std::byte> bytes(static_cast<std::size_t>(image.Width()) * image.Height() * 4);
    auto to = reinterpret_cast<std::uint32_t*>(bytes.data());
    // Rows run from the bottom up, while red and blue change places: 0xff112233 becomes
    // 0xff332211, which lies in little-endian memory as 11 22 33 ff. Alpha stays multiplied in.
    for (int y = image.Height(); y-- > 0;) {
        const std::uint32_t* row = image.Row(y);
        for (int x = 0; x < image.Width(); ++x) {
            *to++ = (row[x] & 0xff00ff00) | (row[x] >> 16 & 255) | (row[x] & 255) << 16;
        }
    }
    return bytes;
}

}  // namespace Packing
