/*
 * Checks that pictures survive being encoded and decoded, and that damaged files give an empty
 * picture and one line in the log. The samples are built in code: a PNG from a gradient with
 * rising alpha, and a JPEG from libjpeg. The damaged ones are made from these by cutting, flipping
 * bits or rewriting the header. A last test covers reading and updating a texture's pixels.
 */
#include "engine/draw/Picture.h"

#include <gtest/gtest.h>
#include <jpeglib.h>
#include <zlib.h>

#include "engine/base/Color.h"
#include "engine/base/Log.h"
#include "engine/draw/Texture.h"

namespace {

Picture Sample() {
    Picture picture(30, 20);
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 30; ++x) {
            // Alpha rises from 0 in row 0 to 255 in row 19. Colours are stored multiplied by
            // alpha, so no channel may exceed it.
            uint8_t alpha = static_cast<uint8_t>(y * 255 / 19);
            uint8_t pixel[] = {alpha, 0, static_cast<uint8_t>(alpha * x / 29), alpha};
            std::memcpy(&picture.pixels[(y * 30 + x) * 4], pixel, 4);
        }
    return picture;
}

std::vector<uint8_t> SampleJpeg() {
    jpeg_compress_struct info{};
    jpeg_error_mgr errors;
    info.err = jpeg_std_error(&errors);
    jpeg_create_compress(&info);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // The library allocates this buffer; pointer and size are final only after
    // jpeg_finish_compress, and the caller has to free it.
    jpeg_mem_dest(&info, &bytes, &size);
    info.image_width = info.image_height = 64;
    info.input_components = 3;
    info.in_color_space = JCS_RGB;
    jpeg_set_defaults(&info);
    jpeg_start_compress(&info, TRUE);
    for (int y = 0; y < 64; ++y) {  // red above, blue below
        std::vector<uint8_t> row;
        for (int x = 0; x < 64; ++x)
            row.insert(row.end(), {uint8_t(y < 32 ? 255 : 0), 0, uint8_t(y < 32 ? 0 : 255)});
        JSAMPROW start = row.data();
        jpeg_write_scanlines(&info, &start, 1);
    }
    jpeg_finish_compress(&info);
    std::vector<uint8_t> result(bytes, bytes + size);
    jpeg_destroy_compress(&info);
    free(bytes);
    return result;
}

// Counts the log lines of one failed decoding. The receiver refers to a local variable, so it is
// removed before returning.
int LinesFor(std::span<const uint8_t> bytes) {
    int lines = 0;
    int receiver = Log::AddReceiver([&](Log::Level, const std::string&) { ++lines; });
    EXPECT_TRUE(Picture::Decode(bytes, "test").IsEmpty());
    Log::RemoveReceiver(receiver);
    return lines;
}

}  // namespace

TEST(PictureTest, PngComesBackAsItWas) {
    Picture sample = Sample();
    Picture read = Picture::Decode(sample.EncodePng(), "test");
    ASSERT_EQ(read.width, 30);
    ASSERT_EQ(read.height, 20);
    EXPECT_EQ(read.pixels, sample.pixels);
    // The stored blue equals the alpha of 134 here, so At gives 1: it divides the alpha out again.
    EXPECT_NEAR(read.At(29, 10).b, 1, 0.01f);
    EXPECT_EQ(read.At(30, 0).a, 0);
}

TEST(PictureTest, JpegStandsUpright) {
    Picture read = Picture::Decode(SampleJpeg(), "test");
    ASSERT_EQ(read.width, 64);
    // The red lines were written first, at the top, and are found at row 60: a Picture counts its
    // rows from the bottom.
    EXPECT_GT(read.At(5, 60).r, 0.9f);
    EXPECT_GT(read.At(5, 5).b, 0.9f);
    EXPECT_EQ(read.At(5, 5).a, 1);
}

TEST(PictureTest, BrokenFilesGiveOneLineAndNothing) {
    auto png = Sample().EncodePng(), jpeg = SampleJpeg();
    for (auto* whole : {&png, &jpeg})
        for (size_t size : {size_t(0), size_t(3), size_t(20), whole->size() / 2, whole->size() * 3 / 4})
            EXPECT_EQ(LinesFor(std::span(*whole).first(size)), 1) << size << " of " << whole->size();

    auto damaged = png;
    damaged[damaged.size() / 2] ^= 0x55;
    EXPECT_EQ(LinesFor(damaged), 1);

    auto huge = png;  // says that it is 60,000 pixels wide and high
    const uint8_t size[] = {0, 0, 0xEA, 0x60, 0, 0, 0xEA, 0x60};
    // Width and height stand at byte 16 of a PNG, high byte first; 0xEA60 is 60,000. The checksum
    // over the header's 17 bytes of type and data is renewed below, so that the size is what gets
    // refused and not a wrong sum.
    std::memcpy(&huge[16], size, 8);
    uint32_t sum = static_cast<uint32_t>(crc32(0, &huge[12], 17));
    for (int i = 0; i < 4; ++i) huge[29 + i] = static_cast<uint8_t>(sum >> (24 - 8 * i));
    EXPECT_EQ(LinesFor(huge), 1);
}

TEST(TextureTest, OnlyReadableOnesGiveTheirPixels) {
    EXPECT_THROW(Texture::From(Sample())->At(0, 0), std::logic_error);
    auto texture = Texture::From(Sample(), true);
    uint8_t green[] = {0, 255, 0, 255};
    texture->Update(3, 4, 1, 1, green);
    EXPECT_EQ(texture->At(3, 4).g, 1);
    EXPECT_THROW(texture->Update(30, 4, 1, 1, green), std::out_of_range);
}
