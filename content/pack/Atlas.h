#pragma once
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "content/pack/Image.h"
#include "engine/device/SpriteInfo.h"

class BundleWriter;

namespace Packing {

/// Gathers the sprites of a bundle, lays them out on pages, and writes pages and catalogue. It comes out the
/// same in whichever order they were added.
class Atlas {
public:
    /// `sprite` says everything but the place; its `atlas` is the group that shares pages with it. From any
    /// thread.
    void Add(SpriteInfo sprite, Image image);

    void Write(BundleWriter& writer);

private:
    struct Piece {
        SpriteInfo sprite;
        Image image;
    };
    void WriteGroup(const std::string& name, std::vector<Piece>& pieces, BundleWriter& writer);

    std::mutex m_mutex;
    std::map<std::string, std::vector<Piece>> m_groups;
    std::vector<SpriteInfo> m_catalogue;
};

/// Cuts invisible edges away, all but `margin` pixels where there are as many; the sprite keeps its size and
/// place through a negative overdraw. A margin lets figures end softly; what is stretched over a page must
/// have none.
Image Trim(SpriteInfo& sprite, const Image& image, int margin);

}  // namespace Packing
