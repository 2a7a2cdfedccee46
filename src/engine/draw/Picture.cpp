/*
 * Turns PNG and JPEG bytes into premultiplied pixels with the bottom row first, and such pixels
 * back into PNG. `Decode` chooses a decoder by the first bytes. Both decoders check the size
 * before they allocate pixels, and report failure as a text, which `Decode` logs before it returns
 * an empty picture.
 */
#include "engine/draw/Picture.h"

#include <png.h>

#include <csetjmp>
#include <cstdio>
// After <cstdio>, which it needs.
#include <jerror.h>
#include <jpeglib.h>

#include "engine/base/Color.h"
#include "engine/base/Log.h"

namespace {

// Both limits apply: 8192 × 2048 is exactly `MAX_PIXELS`, so a picture with the longest side may
// be no higher than 2048.
constexpr uint32_t MAX_SIDE = 8192;
constexpr uint64_t MAX_PIXELS = 4096 * 4096;  // 64 MB

/// Null, or what is wrong.
const char* CheckSize(uint32_t width, uint32_t height) {
    if (width == 0 || height == 0) return "no pixels";
    if (width > MAX_SIDE || height > MAX_SIDE || uint64_t(width) * height > MAX_PIXELS) return "too large";
    return nullptr;
}

void Premultiply(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        unsigned alpha = pixels[i + 3];
        if (alpha == 255) continue;
        // Adding 127 rounds to the nearest: 201 at alpha 128 gives (25728 + 127) / 255 = 101,
        // where plain division would give 100.
        for (size_t c = i; c < i + 3; ++c) pixels[c] = static_cast<uint8_t>((pixels[c] * alpha + 127) / 255);
    }
}

/// Null, or what is wrong.
const char* DecodePng(std::span<const uint8_t> bytes, Picture& picture, std::string& message) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    auto fail = [&] {
        // Copied into the caller's string, because `image` and the text in it end with this
        // function.
        message = image.message;
        png_image_free(&image);
        return message.c_str();
    };
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return fail();
    if (const char* error = CheckSize(image.width, image.height)) {
        png_image_free(&image);
        return error;
    }
    // libpng converts grey and palette pictures to these four bytes as well. Its alpha is
    // straight, hence `Premultiply` at the end.
    image.format = PNG_FORMAT_RGBA;
    picture = Picture(static_cast<int>(image.width), static_cast<int>(image.height));
    int stride = -4 * picture.width;  // negative: the bottom row first
    if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), stride, nullptr)) return fail();
    Premultiply(picture.pixels);
    return nullptr;
}

// Carries the jump target and the error text through libjpeg's callbacks. It belongs to `Decode`,
// so the text outlives `DecodeJpeg`.
struct JpegErrors {
    jpeg_error_mgr manager;  // first, because libjpeg hands back a pointer to it
    jmp_buf end;
    char message[JMSG_LENGTH_MAX];
};

// libjpeg relies on this handler not to return. The text is written first, then control lands at
// the `setjmp` in `DecodeJpeg`.
[[noreturn]] void EndJpeg(j_common_ptr info) {
    auto* errors = reinterpret_cast<JpegErrors*>(info->err);
    errors->manager.format_message(info, errors->message);
    std::longjmp(errors->end, 1);
}

// Negative levels are warnings. Those for missing data become errors; the rest is dropped and
// decoding goes on.
void HearJpegWarning(j_common_ptr info, int level) {
    int code = info->err->msg_code;
    if (level < 0 && (code == JWRN_JPEG_EOF || code == JWRN_HIT_MARKER)) EndJpeg(info);  // cut short
}

/// Null, or what is wrong. Nothing here may need a destructor: errors jump out of the middle.
const char* DecodeJpeg(const uint8_t* bytes, size_t size, Picture& picture, JpegErrors& errors) {
    jpeg_decompress_struct info{};
    // This fills in all the standard handlers, so our two must be set after it, and before the
    // first call that can fail.
    info.err = jpeg_std_error(&errors.manager);
    errors.manager.error_exit = EndJpeg;
    errors.manager.emit_message = HearJpegWarning;
    // Errors arrive here a second time, with 1. `info` started as zeros, so destroying it works
    // even if creating it failed.
    if (setjmp(errors.end)) {
        jpeg_destroy_decompress(&info);
        return errors.message;
    }
    jpeg_create_decompress(&info);
    jpeg_mem_src(&info, bytes, size);
    jpeg_read_header(&info, TRUE);
    if (const char* error = CheckSize(info.image_width, info.image_height)) {
        jpeg_destroy_decompress(&info);
        return error;
    }
    // libjpeg-turbo sets the fourth byte to 255, so nothing needs to be premultiplied.
    info.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&info);
    picture = Picture(static_cast<int>(info.output_width), static_cast<int>(info.output_height));
    while (info.output_scanline < info.output_height) {
        size_t row = info.output_height - 1 - info.output_scanline;
        JSAMPROW to = &picture.pixels[row * info.output_width * 4];
        jpeg_read_scanlines(&info, &to, 1);
    }
    jpeg_finish_decompress(&info);
    jpeg_destroy_decompress(&info);
    return nullptr;
}

bool StartsWith(std::span<const uint8_t> bytes, std::initializer_list<uint8_t> mark) {
    return bytes.size() >= mark.size() && std::equal(mark.begin(), mark.end(), bytes.begin());
}

}  // namespace

Picture Picture::Decode(std::span<const uint8_t> bytes, std::string_view name) {
    Picture picture;
    // `error` may point into `message` or `jpegErrors`, so both must live until it is logged.
    std::string message;
    JpegErrors jpegErrors;
    const char* error = "neither PNG nor JPEG";
    if (StartsWith(bytes, {0x89, 'P', 'N', 'G'}))
        error = DecodePng(bytes, picture, message);
    else if (StartsWith(bytes, {0xff, 0xd8, 0xff}))
        error = DecodeJpeg(bytes.data(), bytes.size(), picture, jpegErrors);
    if (!error) return picture;
    Log::Warning("Picture " + std::string(name) + " cannot be read: " + error);
    // Not `picture`: a decoder that failed midway may have left it partly filled.
    return {};
}

std::vector<uint8_t> Picture::EncodePng() const {
    if (IsEmpty()) return {};
    std::vector<uint8_t> straight = pixels;
    for (size_t i = 0; i < straight.size(); i += 4) {
        unsigned alpha = straight[i + 3];
        // Opaque pixels are the same either way, and alpha 0 cannot be divided by.
        if (alpha == 255 || alpha == 0) continue;
        for (size_t c = i; c < i + 3; ++c)
            straight[c] = static_cast<uint8_t>(std::min(255u, (straight[c] * 255 + alpha / 2) / alpha));
    }
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    // An upper bound, so one write is enough; it sets `size` to the bytes used, and the buffer is
    // cut to that.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<uint8_t> file(size);
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, straight.data(), -4 * width, nullptr)) {
        Log::Warning(std::string("Picture cannot be written: ") + image.message);
        return {};
    }
    file.resize(size);
    return file;
}

Color Picture::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {0, 0, 0, 0};
    return Straight(&pixels[(size_t(y) * width + x) * 4]);
}

Color Picture::Straight(const uint8_t* pixel) {
    if (pixel[3] == 0) return {0, 0, 0, 0};
    float alpha = pixel[3];
    // Colour and alpha carry the same factor 255, so it cancels out: 50 at alpha 100 is 0.5.
    return {pixel[0] / alpha, pixel[1] / alpha, pixel[2] / alpha, alpha / 255};
}
