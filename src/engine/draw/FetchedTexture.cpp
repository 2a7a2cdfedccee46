/*
 * Answers from alpha bytes whether a stretch of the texture hides everything or shows nothing, and
 * counts uploaded bytes. Both questions turn two corners into a pixel rectangle with
 * `PartBetween`. The opaque one scans that rectangle and remembers the answer; the clear one looks
 * into a coarse map of blocks, which `FindSeen` fills at first use.
 */
#include "engine/draw/FetchedTexture.h"

#include <glm/common.hpp>

static size_t s_uploadedBytes = 0;

size_t FetchedTexture::UploadedBytes() {
    return s_uploadedBytes;
}

void FetchedTexture::Upload() {
    s_uploadedBytes += size_t(m_width) * m_height * 4;
    Texture::Upload();
}

/// With the pixels that smoothing mixes in. None where it repeats.
std::optional<FetchedTexture::Part> FetchedTexture::PartBetween(glm::vec2 uv, glm::vec2 otherUv) const {
    glm::vec2 size(m_width, m_height);
    // Half a pixel more on each side: 0.25 to 0.5 of 64 pixels gives floor(15.5) = 15 and
    // ceil(32.5) = 33, so pixels 15 to 32 count.
    glm::vec2 min = glm::floor(glm::min(uv, otherUv) * size - 0.5f);
    glm::vec2 max = glm::ceil(glm::max(uv, otherUv) * size + 0.5f);
    if (m_wrap == Wrap::CLAMP) {
        min = glm::clamp(min, glm::vec2(0), size - 1.f);
        max = glm::clamp(max, glm::vec2(1), size);
    }
    if (!(min.x >= 0 && min.y >= 0 && max.x <= size.x && max.y <= size.y)) return {};
    glm::ivec2 from(min), to(max);
    return Part{from.x, from.y, to.x, to.y};
}

bool FetchedTexture::IsOpaque(glm::vec2 uv, glm::vec2 otherUv) {
    // Once known, an opaque whole answers for every part, even where `PartBetween` gives none.
    if (IsOpaque({0, 0, m_width, m_height})) return true;
    auto part = PartBetween(uv, otherUv);
    return part && IsOpaque(*part);
}

bool FetchedTexture::IsClear(glm::vec2 uv, glm::vec2 otherUv) {
    auto part = PartBetween(uv, otherUv);
    if (!part) return false;
    if (m_isSeen.empty()) FindSeen();
    auto [left, bottom, right, top] = *part;
    // Blocks count as a whole: a clear part that shares one with a visible pixel is reported as
    // not clear.
    for (int y = bottom / BLOCK; y * BLOCK < top; ++y)
        for (int x = left / BLOCK; x * BLOCK < right; ++x)
            if (m_isSeen[static_cast<size_t>(y * Columns() + x)]) return false;
    return true;
}

void FetchedTexture::FindSeen() {
    m_isSeen.resize(static_cast<size_t>(Columns() * ((m_height + BLOCK - 1) / BLOCK)));
    std::shared_ptr<const uint8_t> pixels = m_read();
    for (int y = 0; y < m_height; ++y) {
        const uint8_t* row = pixels.get() + size_t(y) * m_width * 4;
        for (int x = 0; x < m_width; ++x)
            if (row[x * 4 + 3] > 0) m_isSeen[static_cast<size_t>(y / BLOCK * Columns() + x / BLOCK)] = true;
    }
}

bool FetchedTexture::IsOpaque(const Part& part) {
    constexpr size_t MOST_KNOWN = 256;  // a part that moves is a new one in each frame
    if (auto known = m_known.find(part); known != m_known.end()) return known->second;
    if (m_known.size() >= MOST_KNOWN) m_known.clear();
    auto [left, bottom, right, top] = part;
    std::shared_ptr<const uint8_t> pixels = m_read();
    uint8_t alpha = 255;
    // The AND stays 255 only while each alpha is 255; the scan ends after the first row that
    // breaks this.
    for (int y = bottom; y < top && alpha == 255; ++y) {
        const uint8_t* row = pixels.get() + size_t(y) * m_width * 4;
        for (int x = left; x < right; ++x) alpha &= row[x * 4 + 3];
    }
    return m_known[part] = alpha == 255;
}
