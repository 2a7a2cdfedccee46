#pragma once
#include <map>
#include <string>
#include <vector>

#include "content/pack/Image.h"
#include "engine/device/SpriteInfo.h"

class BundleWriter;

namespace Packing {

/// Gathers the sprites of a bundle, lays them out on pages, and writes pages and catalogue.
class Atlas {
public:
    /// `sprite` says everything but the place; its `atlas` is the group that shares pages with it.
    void Add(SpriteInfo sprite, Image image);

    void Write(BundleWriter& writer);

private:
    struct Piece {
        SpriteInfo sprite;
        Image image;
    };
    void WriteGroup(const std::string& name, std::vector<Piece>& pieces, BundleWriter& writer);

    std::map<std::string, std::vector<Piece>> m_groups;
    std::vector<SpriteInfo> m_catalogue;
};

/// Cuts invisible edges away, all but `margin` pixels where there are as many; the sprite keeps its size and
/// place through a negative overdraw. A margin lets figures end softly; what is stretched over a page must
/// have none.
Image Trim(SpriteInfo& sprite, const Image& image, int margin);

}  // namespace Packing
