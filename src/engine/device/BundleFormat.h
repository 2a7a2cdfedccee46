#pragma once
#include <cstdint>
#include <string_view>

/// How a bundle lies in its file: the head, one `BundlePlace` for each entry in the order of `BundleOrder`,
/// the names, then the entries' bytes. Shared by `Bundle` and `BundleWriter`, and by nobody else.
struct BundleHead {
    char mark[8];
    std::uint32_t entries;
    std::uint32_t namesLength;
    std::uint64_t fileLength;
};

struct BundlePlace {
    std::uint64_t offset;  // from the start of the file
    std::uint64_t length;
    std::uint32_t nameOffset;  // from the start of the names
    std::uint32_t nameLength;
    std::uint32_t kind;
    std::uint32_t unused;
};

inline constexpr std::string_view BundleMark = "tarrow1\n";
inline constexpr std::uint64_t BundleAlignment = 64;
inline constexpr std::uint64_t BundlePage =
    4096;  // large entries start on a page, so that they can be released

/// Below, at or above zero as `a` stands before, at or behind `b`; case is ignored in A to Z.
int BundleOrder(std::string_view a, std::string_view b);
