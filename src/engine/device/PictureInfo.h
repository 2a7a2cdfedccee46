#pragma once
#include <cstddef>
#include <span>
#include <string_view>
#include <vector>

class Bundle;

/// Pixels of an atlas or a single picture, ready for upload: RGBA, 8 bits each, colours multiplied by alpha,
/// the bottom row first, no gap between rows.
struct PictureInfo {
    int width = 0;
    int height = 0;
    std::span<const std::byte> pixels;  // lies in the bundle and lives as long

    explicit operator bool() const { return width > 0; }
};

/// Empty, with one line in the log, when the bundle has no such picture or its size is wrong.
PictureInfo ReadPicture(const Bundle& bundle, std::string_view name);

/// The bytes of an entry that `ReadPicture` reads.
std::vector<std::byte> WritePicture(const PictureInfo& picture);
