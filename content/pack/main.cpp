// pack: turns the sources in content/ into the bundles that the client loads.
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <string>
#include <string_view>

#include "content/pack/Packer.h"
#include "content/pack/Parallel.h"

static const char Help[] =
    "pack --out DIR [--art DIR | --plain] [--content DIR]\n"
    "  --out DIR       where the bundles and Versions.txt go\n"
    "  --art DIR       the art package, if it is not where Debian puts it\n"
    "  --plain         draws emblems in place of the art\n"
    "  --content DIR   the sources, if not content/\n";

/// What is being done, and how far it is: on a terminal one line that changes, elsewhere a line for each
/// step.
static void ShowProgress(const std::string& step, std::size_t done, std::size_t count) {
    static std::string s_last;
    static const bool s_isTerminal = isatty(STDERR_FILENO);
    if (s_isTerminal)
        std::fprintf(stderr, "\r\033[K%s: %zu of %zu", step.c_str(), done, count);
    else if (s_last != step)
        std::fprintf(stderr, "%s\n", step.c_str());
    s_last = step;
}

/// Debian installs each release of the art below `folder`, in one of its own. The latest, or nothing.
static std::string LatestRelease(const std::string& folder) {
    std::string latest;
    std::error_code missing;
    for (auto& release : std::filesystem::directory_iterator(folder, missing))
        if (is_directory(release.path() / "data/core/images"))
            latest = std::max(latest, release.path().string());
    return latest;
}

int main(int argc, char** argv) {
    Packing::PackOrder order{
        .content = "content", .out = "", .art = LatestRelease("/usr/share/games/wesnoth")};
    for (int i = 1; i < argc; ++i) {
        std::string_view word = argv[i];
        std::string* value = word == "--out"       ? &order.out
                             : word == "--art"     ? &order.art
                             : word == "--content" ? &order.content
                                                   : nullptr;
        if (word == "--plain") {
            order.art = "";
        } else if (value && i + 1 < argc) {
            *value = argv[++i];
        } else {
            std::fputs(Help, stderr);
            return 2;
        }
    }
    if (order.out.empty()) {
        std::fputs(Help, stderr);
        return 2;
    }
    Packing::ListenToProgress(&ShowProgress);
    try {
        auto faults = Packing::Pack(order);
        if (isatty(STDERR_FILENO)) std::fputs("\r\033[K", stderr);
        for (auto& line : faults) std::fprintf(stderr, "%s\n", line.c_str());
        if (!faults.empty()) std::fprintf(stderr, "pack: %zu mistakes in the content\n", faults.size());
        return faults.empty() ? 0 : 1;
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "pack: %s\n", failure.what());
        return 1;
    }
}
