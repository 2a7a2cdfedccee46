/*
 * Collects trimmed sprites in groups, packs each group in rows onto pages, and writes the pages
 * and then a catalogue that says where each sprite lies. Adding is locked and may come from many
 * threads; writing takes no lock, so it has to wait until the last sprite is in, and it is done
 * once. Sorting by height and name makes the result independent of the order in which sprites
 * came.
 */
#include "content/pack/Atlas.h"

#include "engine/device/BundleWriter.h"
#include "engine/device/PictureInfo.h"

namespace Packing {

namespace {

// Small, since a screen waits for every page of which it shows a piece. Software drawing rounds the sides of
// its textures up to 64 pixels, and would compile each shader once more for powers of two.
constexpr int PageSide = 320;
constexpr int BigSide = PageSide - 2;  // a picture so wide or high has a page of its own

/// Draws `image` with a repeated edge around it, so that neighbours never bleed in.
void PlaceOn(Image& page, const Image& image, int left, int top) {
    // Rows -1 and `Height()` repeat the first and last row, so `left` and `top` must be at least 1
    // and a free pixel must follow on the other sides.
    for (int y = -1; y <= image.Height(); ++y) {
        const std::uint32_t* from = image.Row(std::clamp(y, 0, image.Height() - 1));
        std::uint32_t* to = page.Row(top + y) + left;
        std::copy(from, from + image.Width(), to);
        to[-1] = from[0];
        to[image.Width()] = from[image.Width() - 1];
    }
}

bool Put(BundleWriter& writer, const std::string& name, const Image& page) {
    return writer.Add(name, BundleKind::PICTURE,
                      WritePicture({page.Width(), page.Height(), UploadPixels(page)}));
}

}  // namespace

void Atlas::Add(SpriteInfo sprite, Image image) {
    sprite.width = image.Width();
    sprite.height = image.Height();
    if (image.Width() >= BigSide || image.Height() >= BigSide) sprite.atlas += "/" + sprite.name;
    std::lock_guard lock(m_mutex);
    // The group is looked up before `sprite` is moved from, since its `atlas` is the key.
    auto& group = m_groups[sprite.atlas];
    group.push_back({std::move(sprite), std::move(image)});
}

void Atlas::Write(BundleWriter& writer) {
    for (auto& [name, pieces] : m_groups) WriteGroup(name, pieces, writer);
    auto isBefore = [](const SpriteInfo& a, const SpriteInfo& b) { return a.name < b.name; };
    std::sort(m_catalogue.begin(), m_catalogue.end(), isBefore);
    if (!writer.Add(std::string(CatalogueEntry), BundleKind::CATALOGUE, WriteCatalogue(m_catalogue))) {
        throw std::runtime_error("an atlas must not be called 'catalogue'");
    }
}

/// Rows from the top down, the highest pieces first.
void Atlas::WriteGroup(const std::string& name, std::vector<Piece>& pieces, BundleWriter& writer) {
    // Big pictures come here as well, since `Add` has given them a group of their own.
    if (pieces.size() == 1) {  // alone it needs no edge, and can be repeated
        pieces[0].sprite.x = pieces[0].sprite.y = 0;
        m_catalogue.push_back(pieces[0].sprite);
        if (!Put(writer, name, pieces[0].image)) throw std::runtime_error("two atlases are called " + name);
        return;
    }
    auto isHigher = [](const Piece& a, const Piece& b) {
        return a.image.Height() != b.image.Height() ? a.image.Height() > b.image.Height()
                                                    : a.sprite.name < b.sprite.name;
    };
    std::sort(pieces.begin(), pieces.end(), isHigher);

    std::size_t first = 0;
    for (int number = 1; first < pieces.size(); ++number) {
        int x = 0, y = 0, rowHeight = 0;
        std::size_t next = first;
        for (; next < pieces.size(); ++next) {
            auto& [sprite, image] = pieces[next];
            // Two pieces 200 wide do not share a row: the second would end at 202 + 202 = 404,
            // beyond 320.
            if (x + image.Width() + 2 > PageSide) {
                x = 0;
                y += rowHeight;
                rowHeight = 0;
            }
            // What does not fit starts the next page. A piece below `BigSide` takes at most 317 +
            // 2 = 319 pixels, so an empty page has room for it and the outer loop moves on.
            if (y + image.Height() + 2 > PageSide) break;
            sprite.x = x + 1;
            sprite.y = y + 1;
            x += image.Width() + 2;
            rowHeight = std::max(rowHeight, image.Height() + 2);
        }
        Image page(PageSide, y + rowHeight);
        std::string pageName = number == 1 ? name : name + "-" + std::to_string(number);
        for (; first < next; ++first) {
            auto& [sprite, image] = pieces[first];
            PlaceOn(page, image, sprite.x, sprite.y);
            // From here on `y` counts from the bottom of the page: on a page 100 high, a piece 40
            // high at 1 from the top gets 100 - 1 - 40 = 59. `PlaceOn` needs the count from the
            // top, so it goes first.
            sprite.y = page.Height() - sprite.y - image.Height();
            sprite.atlas = pageName;
            m_catalogue.push_back(sprite);
        }
        if (!Put(writer, pageName, page)) throw std::runtime_error("two atlases are called " + pageName);
    }
}

Image Trim(SpriteInfo& sprite, const Image& image, int margin) {
    Frame visible = VisibleFrame(image);
    // With 100 pixels across, of which 50 are visible from 20 on, and a margin of 1, the frame
    // starts at 19 and is 52 wide. At a scale of 2 the overdraw then shrinks by 9.5 on the left
    // and 14.5 on the right.
    Frame frame{std::max(visible.x - margin, 0), std::max(visible.y - margin, 0), 0, 0};
    frame.width = std::min(visible.x + visible.width + margin, image.Width()) - frame.x;
    frame.height = std::min(visible.y + visible.height + margin, image.Height()) - frame.y;
    auto units = [&sprite](int pixels) { return static_cast<float>(pixels) / sprite.scale; };
    sprite.overdraw.left -= units(frame.x);
    sprite.overdraw.top -= units(frame.y);
    sprite.overdraw.right -= units(image.Width() - frame.x - frame.width);
    sprite.overdraw.bottom -= units(image.Height() - frame.y - frame.height);
    return Cut(image, frame, frame.width, frame.height);
}

}  // namespace Packing
