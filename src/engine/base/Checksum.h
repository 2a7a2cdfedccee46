#pragma once
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Check sums and packing for bundles, tables and stored files.

/// The CRC-32 of zip files. `before`: that of the bytes that stand before these.
uint32_t Crc32(std::string_view bytes, uint32_t before = 0);

std::string Deflate(std::string_view bytes);  // as a zlib stream

/// Unpacks one whole zlib stream. None when it is damaged, or when more than `limit` bytes would come out.
std::optional<std::string> Inflate(std::string_view packed, size_t limit);
