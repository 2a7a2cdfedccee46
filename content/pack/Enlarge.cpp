#include "content/pack/Enlarge.h"

#include <cairo.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zlib.h>

#include <filesystem>

namespace Packing {

namespace {

namespace fs = std::filesystem;

/// Results are kept between runs and checkouts: starting the program for every icon takes seconds.
fs::path KeptFile(const Image& image, int factor) {
    const char* cache = std::getenv("XDG_CACHE_HOME");
    const char* home = std::getenv("HOME");
    fs::path folder = cache ? fs::path(cache) : fs::path(home ? home : ".") / ".cache";
    auto* pixels = reinterpret_cast<const Bytef*>(image.Row(0));
    auto bytes = static_cast<size_t>(image.Width()) * image.Height() * 4;
    return folder / "tarrowind" / "enlarged" /
           (std::to_string(crc32_z(0, pixels, bytes)) + "-" + std::to_string(adler32_z(1, pixels, bytes)) +
            "-" + std::to_string(image.Width()) + "x" + std::to_string(factor) + ".png");
}

bool RunScaler(std::string factor, std::string from, std::string to) {
    std::string program = "xbrzscale";
    char* words[] = {program.data(), factor.data(), from.data(), to.data(), nullptr};
    posix_spawn_file_actions_t quiet;
    posix_spawn_file_actions_init(&quiet);
    posix_spawn_file_actions_addopen(&quiet, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
    posix_spawn_file_actions_adddup2(&quiet, STDOUT_FILENO, STDERR_FILENO);
    pid_t child = 0;
    int status = 0;
    bool hasStarted = posix_spawnp(&child, program.c_str(), &quiet, nullptr, words, environ) == 0;
    posix_spawn_file_actions_destroy(&quiet);
    return hasStarted && waitpid(child, &status, 0) == child && status == 0;
}

}  // namespace

Image Enlarge(const Image& image, int factor) {
    fs::path kept = KeptFile(image, factor);
    std::error_code ignored;
    if (!fs::exists(kept, ignored)) {
        fs::create_directories(kept.parent_path(), ignored);
        std::string stem = kept.string() + "." + std::to_string(getpid());
        std::string small = stem + ".small.png", large = stem + ".large.png";
        cairo_surface_mark_dirty(image.Surface());
        if (cairo_surface_write_to_png(image.Surface(), small.c_str()) == CAIRO_STATUS_SUCCESS &&
            RunScaler(std::to_string(factor), small, large)) {
            fs::rename(large, kept, ignored);
        }
        fs::remove(small, ignored);
    }
    int width = image.Width() * factor, height = image.Height() * factor;
    if (auto large = LoadImage(kept); large && large->Width() == width && large->Height() == height)
        return *large;
    return Cut(image, {0, 0, image.Width(), image.Height()}, width, height);
}

}  // namespace Packing
