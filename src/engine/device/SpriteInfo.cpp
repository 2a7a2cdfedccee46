/*
 * Reads a bundle's catalogue of sprites and writes it, with the `Fields` overloads giving the
 * order of the values for both. Each sprite's numbers are checked before the list is handed out,
 * and one bad sprite makes the reading give none.
 */
#include "engine/device/SpriteInfo.h"

#include "engine/base/Log.h"
#include "engine/device/Bundle.h"
#include "engine/device/ByteList.h"

static void Fields(auto& list, Sides& sides) {
    list(sides.left, sides.bottom, sides.right, sides.top);
}

static void Fields(auto& list, SpriteInfo& sprite) {
    // The second call goes on where the first one stopped; moving a member in either changes the
    // layout of the bytes.
    list(sprite.name, sprite.atlas, sprite.x, sprite.y, sprite.width, sprite.height, sprite.scale);
    list(sprite.sizeX, sprite.sizeY, sprite.pivotX, sprite.pivotY, sprite.border, sprite.overdraw);
}

static bool IsUsableSprite(const SpriteInfo& sprite) {
    // The absolute value is compared because overdraw may be below 0.
    for (float value : {sprite.sizeX, sprite.sizeY, sprite.pivotX, sprite.pivotY, sprite.border.left,
                        sprite.border.bottom, sprite.border.right, sprite.border.top, sprite.overdraw.left,
                        sprite.overdraw.bottom, sprite.overdraw.right, sprite.overdraw.top}) {
        if (!(std::abs(value) < 10000)) return false;  // also when it is no number
    }
    // 200 pixels at scale 2 are 100 units, so a scale near 0 would give lengths without use.
    return sprite.scale > 0.01f && sprite.scale < 100 && sprite.x >= 0 && sprite.y >= 0 && sprite.width > 0 &&
           sprite.height > 0;
}

std::vector<SpriteInfo> ReadCatalogue(const Bundle& bundle) {
    auto entry = bundle.Find(CatalogueEntry);
    if (!entry) return {};
    std::vector<SpriteInfo> sprites;
    ByteListReader reader(entry->data);
    reader(sprites);
    // Whether a sprite lies within its page is asked when it is shown: a look at every page would delay the
    // start.
    if (reader.IsWhole() && std::ranges::all_of(sprites, IsUsableSprite)) return sprites;
    Log::Error("bundle " + bundle.Path() + ": its catalogue of sprites is damaged");
    return {};
}

std::vector<std::byte> WriteCatalogue(std::vector<SpriteInfo> sprites) {
    ByteListWriter writer;
    writer(sprites);
    // A plain return would copy the bytes, since they are a member and not a local variable.
    return std::move(writer.bytes);
}
