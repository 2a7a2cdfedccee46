/*
 * Puts a bundle together in memory. `Add` copies each entry to its sorted place, and `Bytes` then
 * works in two passes: the first settles the offsets and the length of the file, the second copies
 * head, places, names and data into a buffer of that length. Both passes walk `m_entries` in the
 * same order, so place number i belongs to entry number i.
 */
#include "engine/device/BundleWriter.h"

#include "engine/device/BundleFormat.h"

bool BundleWriter::Add(std::string name, BundleKind kind, std::string_view text) {
    return Add(std::move(name), kind, std::as_bytes(std::span(text)));
}

bool BundleWriter::Add(std::string name, BundleKind kind, std::span<const std::byte> data) {
    auto isBefore = [](const Entry& entry, const std::string& added) {
        return BundleOrder(entry.name, added) < 0;
    };
    // Finds the first entry that is not before the new one, so a name that differs only in case
    // turns up right here and is refused.
    auto place = std::lower_bound(m_entries.begin(), m_entries.end(), name, isBefore);
    if (place != m_entries.end() && BundleOrder(place->name, name) == 0) return false;
    m_entries.insert(place, {std::move(name), kind, {data.begin(), data.end()}});
    return true;
}

std::vector<std::byte> BundleWriter::Bytes() const {
    std::string names;
    for (auto& entry : m_entries) names += entry.name;
    std::uint64_t end = sizeof(BundleHead) + m_entries.size() * sizeof(BundlePlace) + names.size();

    std::vector<BundlePlace> places;
    std::uint32_t nameOffset = 0;
    for (auto& entry : m_entries) {
        std::uint64_t alignment = entry.data.size() >= BundlePage ? BundlePage : BundleAlignment;
        // Rounds up to the next multiple: after 96 bytes a small entry starts at (96 + 63) / 64 *
        // 64 = 128, a large one at 4096.
        std::uint64_t offset = (end + alignment - 1) / alignment * alignment;
        places.push_back({.offset = offset,
                          .length = entry.data.size(),
                          .nameOffset = nameOffset,
                          .nameLength = static_cast<std::uint32_t>(entry.name.size()),
                          .kind = static_cast<std::uint32_t>(entry.kind),
                          .unused = 0});
        nameOffset += places.back().nameLength;
        end = offset + entry.data.size();
    }

    // All zero at first, so the gaps between entries are the same each time.
    std::vector<std::byte> bytes(end);
    std::byte* next = bytes.data();
    auto append = [&next](const void* data, std::size_t length) {
        // An empty vector may hand over a null pointer, which `memcpy` must not get even for no
        // bytes.
        if (length) std::memcpy(next, data, length);
        next += length;
    };
    BundleHead head{.mark = {},
                    .entries = static_cast<std::uint32_t>(m_entries.size()),
                    .namesLength = static_cast<std::uint32_t>(names.size()),
                    .fileLength = end};
    BundleMark.copy(head.mark, sizeof head.mark);
    append(&head, sizeof head);
    append(places.data(), places.size() * sizeof(BundlePlace));
    append(names.data(), names.size());
    for (std::size_t i = 0; i < m_entries.size(); ++i) {
        next = bytes.data() + places[i].offset;
        append(m_entries[i].data.data(), m_entries[i].data.size());
    }
    return bytes;
}
