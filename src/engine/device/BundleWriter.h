#pragma once
#include <cstddef>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Bundle.h"

/// Collects entries and writes them as one bundle. Used by the packer, and by tests that need a small one.
class BundleWriter {
public:
    /// False when there is an entry of that name already; upper and lower case are the same.
    [[nodiscard]] bool Add(std::string name, BundleKind kind, std::string_view text);
    [[nodiscard]] bool Add(std::string name, BundleKind kind, std::span<const std::byte> data);

    /// The whole file. The same entries give the same bytes, in whatever order they came.
    std::vector<std::byte> Bytes() const;

private:
    struct Entry {
        std::string name;
        BundleKind kind;
        std::vector<std::byte> data;
    };
    std::vector<Entry> m_entries;  // in the order of `BundleOrder`
};
