/*
 * Saves a tour's pictures at full size and collects them, halved, on sheets. IfAsked prepares the
 * folder, Add writes a picture and keeps its half, and WriteSheets has to come last because it
 * uses the halves gathered so far.
 */
#include "tests/tours/Gallery.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Format.h"

namespace {

constexpr int COLUMNS = 3, ON_A_SHEET = 12, GAP = 6, BYTES = 4;

void Write(const std::filesystem::path& file, const Picture& picture) {
    std::vector<uint8_t> png = picture.EncodePng();
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    EXPECT_TRUE(stream.flush()) << file << " could not be written.";
}

// Averages each block of two by two pixels, channel by channel. An odd last row or column is
// dropped.
Picture Halved(const Picture& whole) {
    Picture half(whole.width / 2, whole.height / 2);
    uint8_t* to = half.pixels.data();
    for (int y = 0; y < half.height; ++y) {
        const uint8_t* lower = whole.pixels.data() + 2 * y * whole.width * BYTES;
        const uint8_t* upper = lower + whole.width * BYTES;
        for (int x = 0; x < half.width; ++x, lower += 2 * BYTES, upper += 2 * BYTES)
            for (int c = 0; c < BYTES; ++c)
                *to++ = static_cast<uint8_t>((lower[c] + lower[c + BYTES] + upper[c] + upper[c + BYTES]) / 4);
    }
    return half;
}

// Needs at least one picture, and all of them as large as the first. Rows are stored from the
// bottom up, so the first picture gets the highest offset: of five pictures, number 0 lies in row
// 1 and number 4 in row 0, second column.
Picture SheetOf(std::span<const Picture> pictures) {
    int count = static_cast<int>(pictures.size()), rows = (count + COLUMNS - 1) / COLUMNS;
    int width = pictures[0].width, height = pictures[0].height;
    Picture sheet(std::min(count, COLUMNS) * (width + GAP) - GAP, rows * (height + GAP) - GAP);
    for (int i = 0; i < count; ++i) {
        int left = i % COLUMNS * (width + GAP), bottom = (rows - 1 - i / COLUMNS) * (height + GAP);
        for (int y = 0; y < height; ++y)
            std::copy_n(pictures[static_cast<size_t>(i)].pixels.data() + y * width * BYTES, width * BYTES,
                        sheet.pixels.data() + ((bottom + y) * sheet.width + left) * BYTES);
    }
    return sheet;
}

// The name is added to the folder's own path, so sheets lie beside the folder: first "mail.png",
// then "mail-2.png".
std::string SheetFile(const std::filesystem::path& folder, size_t number) {
    return folder.string() + (number ? Format("-{0}.png", static_cast<int>(number) + 1) : ".png");
}

}  // namespace

std::optional<Gallery> Gallery::IfAsked(const std::string& tour) {
    const char* folder = std::getenv("GALLERY_FOLDER");
    if (!folder) return {};
    Gallery gallery;
    // A size such as "1920x1080" replaces the default; text that does not begin with a number
    // leaves it as it is.
    if (const char* size = std::getenv("GALLERY_SIZE"))
        std::sscanf(size, "%fx%f", &gallery.m_size.x, &gallery.m_size.y);
    gallery.m_folder = std::filesystem::path(folder) / tour;
    std::filesystem::create_directories(gallery.m_folder);
    // What an earlier walk has left would be taken for new.
    for (auto& old : std::filesystem::directory_iterator(gallery.m_folder))
        if (old.path().extension() == ".png" && old.path().filename().string().find('-') == 2)
            std::filesystem::remove(old);
    // Ends at the first sheet that does not exist, as remove then returns false.
    for (size_t number = 0; std::filesystem::remove(SheetFile(gallery.m_folder, number));) ++number;
    return gallery;
}

void Gallery::Add(const std::string& name, const Picture& picture) {
    // Stored before the file is named, so that numbering starts at 01.
    m_halves.push_back(Halved(picture));
    Write(m_folder / Format("{0:D2}-{1}.png", static_cast<int>(m_halves.size()), name), picture);
}

void Gallery::WriteSheets() const {
    // 14 pictures make a sheet of twelve and one of two; without pictures SheetOf is not called.
    for (size_t first = 0; first < m_halves.size(); first += ON_A_SHEET)
        Write(SheetFile(m_folder, first / ON_A_SHEET),
              SheetOf(
                  std::span(m_halves).subspan(first, std::min<size_t>(ON_A_SHEET, m_halves.size() - first))));
}
