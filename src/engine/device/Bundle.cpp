/*
 * Maps a file of named entries into memory and finds them by a binary search that ignores the case
 * of ASCII letters. `Open` runs `Map`, the checksum if one is expected, and `Index`, and gives out
 * a bundle only if none reports a fault. Names and data of entries point into the mapping, so they
 * end with the bundle. `Copy` instead reads a part into memory of its own, and all bundles
 * together remember just the last one.
 */
#include "engine/device/Bundle.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include "engine/base/Log.h"
#include "engine/device/BundleFormat.h"

/// What `Copy` has answered last.
struct LastCopy {
    std::span<const std::byte> part;
    std::shared_ptr<const std::uint8_t> bytes;

    static LastCopy& Get() {
        static LastCopy& last = *new LastCopy;  // bundles may close until the very end
        return last;
    }
};

// Below 0 if `a` comes first, 0 if both are the same but for case: "Ab" equals "aB", and "ab"
// comes before "abc". Other bytes count as unsigned, whatever sign `char` has. The entries of a
// file must be sorted in this very order, as `Index` demands and `Find` relies on.
int BundleOrder(std::string_view a, std::string_view b) {
    auto lower = [](char c) {
        return c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : static_cast<unsigned char>(c);
    };
    for (std::size_t i = 0; i < std::min(a.size(), b.size()); ++i) {
        if (int difference = lower(a[i]) - lower(b[i])) return difference;
    }
    return a.size() == b.size() ? 0 : a.size() < b.size() ? -1 : 1;
}

Ptr<Bundle> Bundle::Open(const std::string& path, std::optional<std::uint32_t> expectedCrc) {
    auto bundle = New<Bundle>();
    bundle->m_path = path;
    const char* fault = bundle->Map();
    if (!fault && expectedCrc) {
        auto bytes = reinterpret_cast<const Bytef*>(bundle->m_file.data());
        if (crc32_z(0, bytes, bundle->m_file.size()) != *expectedCrc) fault = "its checksum is wrong";
    }
    if (!fault) fault = bundle->Index();
    if (!fault) return bundle;
    Log::Error("bundle " + path + " is not used: " + fault);
    return {};
}

Bundle::~Bundle() {
    LastCopy::Get() = {};  // another file may come to lie there
    if (m_file.data()) munmap(const_cast<std::byte*>(m_file.data()), m_file.size());
    if (m_handle >= 0) close(m_handle);
}

// Returns the fault as text, or null. What it has opened before a fault is released by the
// destructor, once `Open` drops the bundle. The handle stays open after the mapping because `Copy`
// reads through it.
const char* Bundle::Map() {
    m_handle = open(m_path.c_str(), O_RDONLY | O_CLOEXEC);
    if (m_handle < 0) return std::strerror(errno);
    struct stat status{};
    const char* fault = nullptr;
    if (fstat(m_handle, &status) != 0 || !S_ISREG(status.st_mode)) {
        fault = "it is no file";
    } else if (status.st_size < static_cast<off_t>(sizeof(BundleHead))) {
        fault = "it is cut short";
    } else {
        auto length = static_cast<std::size_t>(status.st_size);
        void* memory = mmap(nullptr, length, PROT_READ, MAP_PRIVATE, m_handle, 0);
        if (memory == MAP_FAILED) {
            fault = std::strerror(errno);
        } else {
            m_file = {static_cast<const std::byte*>(memory), length};
        }
    }
    return fault;
}

const char* Bundle::Index() {
    BundleHead head;
    // `Map` has refused files that are shorter than a head, so this stays inside.
    std::memcpy(&head, m_file.data(), sizeof head);
    if (std::string_view(head.mark, sizeof head.mark) != BundleMark) return "it is no bundle of this version";
    if (head.fileLength != m_file.size()) return "it is cut short";

    // 32-bit counts times small sizes: the sum fits 64 bits.
    std::uint64_t names = sizeof head + std::uint64_t{head.entries} * sizeof(BundlePlace);
    // The head is followed by the list of places, the names and the data; `names` and `data` are
    // where the last two begin.
    std::uint64_t data = names + head.namesLength;
    if (data > m_file.size()) return "its list of entries is damaged";

    m_entries.reserve(head.entries);
    for (std::uint32_t i = 0; i < head.entries; ++i) {
        BundlePlace place;
        std::memcpy(&place, m_file.data() + sizeof head + i * sizeof place, sizeof place);
        // The length is compared with what is left after the offset, so no sum can overflow: in a
        // file of 1000 bytes, offset 900 allows up to 100. The offset is checked first, or the
        // difference could wrap around.
        if (std::uint64_t{place.nameOffset} + place.nameLength > head.namesLength || place.offset < data ||
            place.offset > m_file.size() || place.length > m_file.size() - place.offset) {
            return "an entry lies outside of it";
        }
        auto name = reinterpret_cast<const char*>(m_file.data()) + names + place.nameOffset;
        m_entries.push_back({.name = {name, place.nameLength},
                             .kind = static_cast<BundleKind>(place.kind),
                             .data = m_file.subspan(place.offset, place.length)});
        // Equal names are refused as well, so a name has one entry at most.
        if (i > 0 && BundleOrder(m_entries[i - 1].name, m_entries[i].name) >= 0) {
            return "its entries are out of order";  // searches would miss some
        }
    }
    return nullptr;
}

const Bundle::Entry* Bundle::Find(std::string_view name) const {
    auto isBefore = [](const Entry& entry, std::string_view wanted) {
        return BundleOrder(entry.name, wanted) < 0;
    };
    auto found = std::lower_bound(m_entries.begin(), m_entries.end(), name, isBefore);
    // The search stops at the first entry that is not before the name. That may be a later one,
    // hence the second comparison.
    return found != m_entries.end() && BundleOrder(found->name, name) == 0 ? &*found : nullptr;
}

std::span<const std::byte> Bundle::Read(std::string_view name) const {
    const Entry* entry = Find(name);
    // An unknown name and an entry without data both give a length of 0; `Find` tells them apart.
    return entry ? entry->data : std::span<const std::byte>();
}

std::string_view Bundle::ReadText(std::string_view name) const {
    auto bytes = Read(name);
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// `part` must lie in this bundle's mapping, because its distance from the start serves as the
// offset in the file. Whoever holds the result keeps the bytes, even after the next copy or the
// end of the bundle.
std::shared_ptr<const std::uint8_t> Bundle::Copy(std::span<const std::byte> part) const {
    LastCopy& last = LastCopy::Get();
    if (last.part.data() == part.data() && last.part.size() == part.size()) return last.bytes;
    last = {};  // its memory serves for the next
    std::shared_ptr<std::uint8_t[]> copy(new std::uint8_t[part.size()]);
    std::size_t done = 0;
    while (done < part.size()) {
        // A read may bring less than was asked for, so it goes on from `done`. The end of the file
        // counts as a failure, too, since the part would stay incomplete.
        ssize_t count =
            pread(m_handle, copy.get() + done, part.size() - done, part.data() + done - m_file.data());
        if (count <= 0)
            throw std::runtime_error("bundle " + m_path + " cannot be read: " + std::strerror(errno));
        done += static_cast<std::size_t>(count);
    }
    // The pointer to the first byte shares ownership with the array, which is therefore still
    // freed as an array.
    last = {part, {copy, copy.get()}};
    return last.bytes;
}
