/*
 * Finds sprites by name, first among those made at run time, then bundle by bundle from the newest
 * to the oldest. Adding a bundle reads only its catalogue; a sprite and the page it lies on are
 * made when first asked for and then shared. Scene files come in through finders that are
 * registered at program start and fall back to a placeholder. Two cleaning calls work on the
 * bundles' entries alone: one forgets what nobody else holds, the other only frees the card.
 */
#include "engine/draw/Sprites.h"

#include "engine/base/Color.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/device/Bundle.h"
#include "engine/device/PictureInfo.h"
#include "engine/device/SpriteInfo.h"
#include "engine/objects/FieldText.h"

namespace {

struct Source {
    Ptr<Bundle> bundle;
    std::unordered_map<std::string, SpriteInfo> catalogue;  // by name in lower case
    std::unordered_map<std::string, Ptr<Sprite>> sprites;   // those asked for
    // By atlas name. An empty entry marks a page that could not be read.
    std::unordered_map<std::string, Ptr<Texture>> pages;
};

struct Store {
    std::unordered_map<std::string, Ptr<Sprite>> made;
    std::vector<Source> sources;  // the one added last in front
};

Static<Store> s_store;

Ptr<Texture> FindPage(Source& source, const std::string& name) {
    auto [place, isNew] = source.pages.try_emplace(name);
    if (!isNew) return place->second;
    PictureInfo picture = ReadPicture(*source.bundle, name);
    if (!picture) return {};  // stays known as missing, so that it is reported once
    // The function holds the bundle, so a texture that is still shown can fetch its pixels after
    // the bundle was removed from the store.
    auto fetch = [bundle = source.bundle, picture] { return bundle->Copy(picture.pixels); };
    return place->second = Texture::From(picture.width, picture.height, fetch);
}

Ptr<Sprite> FindIn(Source& source, const std::string& key) {
    if (auto known = source.sprites.find(key); known != source.sprites.end()) return known->second;
    auto found = source.catalogue.find(key);
    if (found == source.catalogue.end()) return {};
    const SpriteInfo& info = found->second;
    // This is the order in which the quads read them: x and z are left and right, y and w bottom
    // and top.
    auto sides = [](const Sides& s) { return glm::vec4(s.left, s.bottom, s.right, s.top); };

    auto sprite = New<Sprite>();
    sprite->texture = FindPage(source, info.atlas);
    // An empty result lets the search go on in the older bundles.
    if (!sprite->texture) return {};
    // On a page 256 wide, a part 64 wide may start at 192 at most. An entry that fails leaves the
    // catalogue, so it is reported once.
    if (info.x > sprite->texture->Width() - info.width || info.y > sprite->texture->Height() - info.height) {
        Log::Error("The picture " + info.name + " does not lie within its page");
        source.catalogue.erase(found);
        return {};
    }
    sprite->name = info.name;
    sprite->corner = {info.x, info.y};
    sprite->pixels = {info.width, info.height};
    sprite->scale = info.scale;
    sprite->size = {info.sizeX, info.sizeY};
    sprite->border = sides(info.border);
    sprite->overdraw = sides(info.overdraw);
    sprite->pivot = {info.pivotX, info.pivotY};
    return source.sprites[key] = sprite;
}

/// For scene files: they show a placeholder where a picture is missing.
Ptr<Sprite> FindForScene(std::string_view name) {
    if (auto sprite = Sprites::Find(name)) return sprite;
    Log::Warning("There is no picture " + std::string(name));
    return Sprites::Placeholder();
}

Ptr<Texture> FindTextureForScene(std::string_view name) {
    auto sprite = FindForScene(name);
    // A sprite that spans its whole texture has a UV range of exactly 1 in both directions.
    // Otherwise the caller gets the neighbours on the page as well.
    if (sprite->UvMax() - sprite->UvMin() != glm::vec2(1))
        Log::Warning("The picture " + std::string(name) + " shares its texture with others");
    return sprite->texture;
}

// The value is of no use; its initialiser runs for the sake of the two registrations.
const bool s_areFoundForScenes = [] {
    SetAssetFinder(typeid(Ptr<Sprite>), &FindForScene);
    SetAssetFinder(typeid(Ptr<Texture>), &FindTextureForScene);
    return true;
}();

}  // namespace

void Sprites::Add(const Ptr<Bundle>& bundle) {
    // A bundle that is added again moves to the front and starts with empty sprites and pages.
    Remove(bundle);
    Source source{bundle};
    // Of two names that differ only in case, emplace keeps the first.
    for (auto& info : ReadCatalogue(*bundle)) source.catalogue.emplace(Lower(info.name), info);
    auto& sources = s_store->sources;
    sources.insert(sources.begin(), std::move(source));
}

void Sprites::Remove(const Ptr<Bundle>& bundle) {
    std::erase_if(s_store->sources, [&](const Source& source) { return source.bundle == bundle; });
}

void Sprites::Add(std::string_view name, Ptr<Sprite> sprite) {
    if (sprite)
        s_store->made[Lower(name)] = std::move(sprite);
    else
        s_store->made.erase(Lower(name));
}

Ptr<Sprite> Sprites::Find(std::string_view name) {
    std::string key = Lower(name);
    if (auto made = s_store->made.find(key); made != s_store->made.end()) return made->second;
    for (auto& source : s_store->sources)
        if (auto sprite = FindIn(source, key)) return sprite;
    return {};
}

Ptr<Sprite> Sprites::Placeholder() {
    static Ptr<Sprite> s_sprite;
    if (s_sprite) return s_sprite;
    constexpr int SIZE = 32;
    const uint32_t colors[] = {Color{0.1f, 0.1f, 0.1f}.Bytes(), Color{0.9f, 0.2f, 0.7f}.Bytes()};
    Picture picture(SIZE, SIZE);
    // Squares of 8 pixels: pixel 40 is column 8 of row 1, so 1 + 0 gives the second colour; pixel
    // 264 is column 8 of row 8, so 1 + 1 gives the first again.
    for (int i = 0; i < SIZE * SIZE; ++i)
        std::memcpy(&picture.pixels[i * 4], &colors[(i % SIZE / 8 + i / SIZE / 8) % 2], 4);
    return s_sprite = Sprite::From(Texture::From(std::move(picture), true), "placeholder");
}

void Sprites::DropUnused() {
    for (auto& source : s_store->sources) {
        // Sprites must go before pages, because each holds its texture: the other way round, a
        // page would outlive its last sprite until the next call.
        std::erase_if(source.sprites, [](auto& entry) { return entry.second.IsOnly(); });
        std::erase_if(source.pages, [](auto& entry) { return entry.second.IsOnly(); });
    }
}

void Sprites::ReleaseIdle() {
    for (auto& source : s_store->sources)
        for (auto& [name, page] : source.pages)
            if (page) page->LeaveCardIfIdle();
}
