/*
 * Reads and writes pictures as a head of 64 bytes, which begins with width and height, and the
 * pixels behind it, 4 bytes each. Reading copies the head but hands out the pixels as a view.
 */
#include "engine/device/PictureInfo.h"

#include "engine/base/Log.h"
#include "engine/device/Bundle.h"

namespace {

constexpr int MaxSide = 8192;

struct Head {
    std::uint32_t width;
    std::uint32_t height;
    std::uint32_t unused[14];  // pixels start on a line of the cache
};

}  // namespace

PictureInfo ReadPicture(const Bundle& bundle, std::string_view name) {
    auto entry = bundle.Find(name);
    if (!entry || entry->kind != BundleKind::PICTURE) {
        Log::Warning("bundle " + bundle.Path() + " has no picture " + std::string(name));
        return {};
    }
    // Stays all 0 when the entry is shorter than a head, and the test for a width of 0 then turns
    // it away before the subtraction there could wrap.
    Head head{};
    if (entry->data.size() >= sizeof head)
        std::memcpy(&head, bundle.Copy(entry->data.first(sizeof head)).get(), sizeof head);
    // Counted in 64 bits, as the sides are not checked yet: 65536 x 65536 x 4 would be 0 in 32
    // bits.
    std::uint64_t length = std::uint64_t{head.width} * head.height * 4;
    if (head.width == 0 || head.width > MaxSide || head.height == 0 || head.height > MaxSide ||
        length != entry->data.size() - sizeof head) {
        Log::Warning("bundle " + bundle.Path() + ": picture " + std::string(name) + " is damaged");
        return {};
    }
    return {static_cast<int>(head.width), static_cast<int>(head.height), entry->data.subspan(sizeof head)};
}

std::vector<std::byte> WritePicture(const PictureInfo& picture) {
    Head head{static_cast<std::uint32_t>(picture.width), static_cast<std::uint32_t>(picture.height), {}};
    std::vector<std::byte> bytes(sizeof head + picture.pixels.size());
    std::memcpy(bytes.data(), &head, sizeof head);
    std::copy(picture.pixels.begin(), picture.pixels.end(), bytes.begin() + sizeof head);
    return bytes;
}
