/*
 * Wraps zlib for check sums, packing and unpacking. Packing knows the largest possible result
 * beforehand and works in one step; unpacking does not, so it grows its buffer as it goes and
 * stops once the caller's limit is passed.
 */
#include "engine/base/Checksum.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

// Passing the earlier result on lets data be summed piece by piece: "ab" gives the same as "b"
// with the sum of "a" as before.
uint32_t Crc32(std::string_view bytes, uint32_t before) {
    return static_cast<uint32_t>(crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::string Deflate(std::string_view bytes) {
    uLongf size = compressBound(bytes.size());
    std::string packed(size, '\0');
    if (compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()),
                 bytes.size()) != Z_OK)
        throw std::runtime_error("packing failed");
    // compress has replaced the bound in size with the true length.
    packed.resize(size);
    return packed;
}

std::optional<std::string> Inflate(std::string_view packed, size_t limit) {
    constexpr size_t PORTION = 64 * 1024;
    z_stream stream{};
    // zlib counts the input in 32 bits here, so longer input is refused before the cast.
    if (packed.size() > UINT32_MAX || inflateInit(&stream) != Z_OK) return {};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());

    std::string bytes;
    int result = Z_OK;
    while (result == Z_OK && bytes.size() <= limit) {
        size_t done = bytes.size();
        // The buffer doubles once it holds 64 KiB, which keeps copying low for large results.
        size_t room = std::min(std::max(PORTION, done),
                               limit - done + 1);  // one past the limit shows that there is more
        room = std::min<size_t>(room, UINT32_MAX);
        bytes.resize(done + room);
        stream.next_out = reinterpret_cast<Bytef*>(bytes.data() + done);
        stream.avail_out = static_cast<uInt>(room);
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(done + room - stream.avail_out);
    }
    // Input that breaks off does not reach the stream's end, and bytes left behind it count as
    // damage too.
    bool whole = result == Z_STREAM_END && stream.avail_in == 0 && bytes.size() <= limit;
    inflateEnd(&stream);
    if (!whole) return {};
    return bytes;
}
