#pragma once
// Only for the .cpp files of this folder.
#include <array>
#include <glm/vec2.hpp>
#include <map>
#include <optional>
#include <vector>

#include "engine/draw/Texture.h"

/// What `Texture::From` makes of pixels that lie elsewhere. They never change, so it can remember which parts
/// of them hide what is behind.
class FetchedTexture : public Texture {
public:
    FetchedTexture(int width, int height, Fetch fetch) : Texture(width, height), m_read(std::move(fetch)) {}

    /// Between these two corners, as vertices name them, and in the pixels that smoothing mixes in.
    bool IsOpaque(glm::vec2 uv, glm::vec2 otherUv);
    bool IsClear(glm::vec2 uv, glm::vec2 otherUv) override;

    /// What all of them have brought to the card so far.
    static size_t UploadedBytes();

private:
    void Upload() override;

    using Part = std::array<int, 4>;  // left, bottom, and one beyond right and top
    std::optional<Part> PartBetween(glm::vec2 uv, glm::vec2 otherUv) const;
    bool IsOpaque(const Part& part);

    static constexpr int BLOCK = 8;  // pixels
    int Columns() const { return (m_width + BLOCK - 1) / BLOCK; }
    void FindSeen();

    Fetch m_read;
    std::map<Part, bool> m_known;
    std::vector<bool> m_isSeen;  // each block, by rows; empty until somebody asks
};
