/*
 * Enlarges pixel art by a whole factor with an outside program. Pictures of one factor are laid
 * out on shared sheets, each sheet is enlarged or taken from a folder of earlier results, and the
 * pieces are cut out again into the images they came from. Sheets are worked on in parallel; that
 * needs each image to be listed once, as its sheet reads and replaces it without a lock.
 */
#include "content/pack/Enlarge.h"

#include <cairo.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zlib.h>

#include <filesystem>

#include "content/pack/Parallel.h"

namespace Packing {

namespace {

namespace fs = std::filesystem;

/// Many pictures with one factor, in rows. The scaler works for most of a second before it looks at the first
/// pixel, so it gets a few large sheets.
struct Sheet {
    static constexpr int GAP = 4;      // empty pixels around each: the scaler looks at three neighbours
    static constexpr int SIDE = 2048;  // pixels of the enlarged sheet

    struct Piece {
        size_t picture;
        int left, top;
    };

    /// False when it does not fit any more.
    bool Add(size_t picture, const Image& image) {
        // The limit is for the small sheet: with factor 3 it is 2048 / 3 = 682 pixels.
        int limit = SIDE / factor;
        if (right > GAP && right + image.Width() + GAP > limit) {
            right = GAP;
            top = height;
        }
        // An empty sheet takes a picture of any size, so the second `Add` in `LayOut` cannot fail.
        // A sheet that has refused one is not tried again, so it does not matter that `right` and
        // `top` may have moved.
        if (!pieces.empty() && top + image.Height() + GAP > limit) return false;
        pieces.push_back({picture, right, top});
        right += image.Width() + GAP;
        width = std::max(width, right);
        // Counts the gap below, so the next row can start right at `height`.
        height = std::max(height, top + image.Height() + GAP);
        return true;
    }

    int factor;
    int width = 0, height = 0;
    int right = GAP, top = GAP;  // where the next one goes
    std::vector<Piece> pieces{};
};

std::vector<Sheet> LayOut(const std::vector<PixelArt>& pictures) {
    std::map<int, std::vector<Sheet>> sheets;  // by factor
    for (size_t i = 0; i < pictures.size(); ++i) {
        auto& [image, factor] = pictures[i];
        auto& some = sheets[factor];
        if (!some.empty() && some.back().Add(i, *image)) continue;
        some.push_back({.factor = factor});
        some.back().Add(i, *image);
    }
    std::vector<Sheet> all;
    for (auto& [factor, some] : sheets) std::ranges::move(some, std::back_inserter(all));
    return all;
}

/// Results are kept between runs and checkouts.
fs::path KeptFile(const Image& sheet, int factor) {
    const char* cache = std::getenv("XDG_CACHE_HOME");
    const char* home = std::getenv("HOME");
    fs::path folder = cache ? fs::path(cache) : fs::path(home ? home : ".") / ".cache";
    std::error_code failure;
    folder = folder / "tarrowind" / "sheets";
    fs::create_directories(folder, failure);
    if (failure) folder = fs::temp_directory_path();
    // The name comes from the pixels, so changing one picture gives its whole sheet a new name,
    // while untouched sheets are found again. The checksums run over all rows at once, which needs
    // them to lie in memory without gaps.
    auto* pixels = reinterpret_cast<const Bytef*>(sheet.Row(0));
    auto bytes = static_cast<size_t>(sheet.Width()) * sheet.Height() * 4;
    return folder /
           (std::to_string(crc32_z(0, pixels, bytes)) + "-" + std::to_string(adler32_z(1, pixels, bytes)) +
            "-" + std::to_string(sheet.Width()) + "x" + std::to_string(factor) + ".png");
}

// Takes copies, since the argument list wants pointers to writable characters.
bool RunScaler(std::string factor, std::string from, std::string to) {
    std::string program = "xbrzscale";
    char* words[] = {program.data(), factor.data(), from.data(), to.data(), nullptr};
    posix_spawn_file_actions_t quiet;
    posix_spawn_file_actions_init(&quiet);
    posix_spawn_file_actions_addopen(&quiet, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
    // The actions run in this order: standard error follows standard output to where it already
    // points by then.
    posix_spawn_file_actions_adddup2(&quiet, STDOUT_FILENO, STDERR_FILENO);
    pid_t child = 0;
    int status = 0;
    bool hasStarted = posix_spawnp(&child, program.c_str(), &quiet, nullptr, words, environ) == 0;
    posix_spawn_file_actions_destroy(&quiet);
    // A status of 0 means that the program ended by itself and reported success; a signal or
    // another exit code gives something else.
    return hasStarted && waitpid(child, &status, 0) == child && status == 0;
}

Image EnlargeSheet(const Image& sheet, int factor) {
    fs::path kept = KeptFile(sheet, factor);
    std::error_code ignored;
    if (!fs::exists(kept, ignored)) {
        // The process number keeps two runs from writing the same file; the rename then shows
        // others only a finished one.
        std::string stem = kept.string() + "." + std::to_string(getpid());
        std::string small = stem + ".small.png", large = stem + ".large.png";
        // The pixels were written past cairo, which has to be told before it reads them.
        cairo_surface_mark_dirty(sheet.Surface());
        if (cairo_surface_write_to_png(sheet.Surface(), small.c_str()) == CAIRO_STATUS_SUCCESS &&
            RunScaler(std::to_string(factor), small, large)) {
            fs::rename(large, kept, ignored);
        }
        fs::remove(small, ignored);
    }
    int width = sheet.Width() * factor, height = sheet.Height() * factor;
    if (auto large = LoadImage(kept); large && large->Width() == width && large->Height() == height)
        return *large;
    // This plain scaling is not kept, so the next run tries the scaler again.
    return Cut(sheet, {0, 0, sheet.Width(), sheet.Height()}, width, height);
}

}  // namespace

void Enlarge(const std::string& step, const std::vector<PixelArt>& pictures) {
    std::vector<Sheet> sheets = LayOut(pictures);
    ForAll(step, sheets.size(), [&](size_t number) {
        const Sheet& sheet = sheets[number];
        Image whole(sheet.width, sheet.height);
        for (auto& [picture, left, top] : sheet.pieces) {
            const Image& image = *pictures[picture].image;
            for (int y = 0; y < image.Height(); ++y)
                std::copy_n(image.Row(y), image.Width(), whole.Row(top + y) + left);
        }
        whole = EnlargeSheet(whole, sheet.factor);
        for (auto& [picture, left, top] : sheet.pieces) {
            Image& image = *pictures[picture].image;
            // Worked out before `image` is replaced, as it needs the old size: 16 by 16 pixels at
            // 4, 4 with factor 3 are cut from 12, 12 as 48 by 48.
            Frame frame{left * sheet.factor, top * sheet.factor, image.Width() * sheet.factor,
                        image.Height() * sheet.factor};
            image = Cut(whole, frame, frame.width, frame.height);
        }
    });
}

}  // namespace Packing
