/*
 * Supplies pictures, colours and light to the terrain pieces, and the repeatable randomness that
 * varies them. Pieces find it through `Of`, by way of the map above them, and pass its pictures to
 * `MaterialFor`. `Hash` and `Noise` depend on the place alone, so neighbouring pieces agree where
 * they meet.
 */
#include "battle/terrain/TerrainLook.h"

#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/InGameMapHurdle.h"
#include "engine/base/Clock.h"
#include "engine/board/BoardLight.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(TerrainLook, Component)
FIELDS(field, ground, rock, water, plain, fieldColor, groundColor, rockColor, waterColor, plainColor,
       foamColor, hazeColor, backdrop, forests, trees, stones, plants, buildings)
NEEDS(field, ground, rock, water, plain, backdrop);

Ref<TerrainLook> TerrainLook::Of(const Component& part) {
    Ref<InGameMapHurdle> map = part.GetObject().FindAbove<InGameMapHurdle>();
    return map && map->gameMapBlock ? map->gameMapBlock->look : nullptr;
}

void TerrainLook::OnCreate() {
    // Pieces take picture coordinates from world places, which run far past 1.
    for (auto& picture : {field, ground, rock, water, plain})
        picture->texture->SetWrap(Texture::Wrap::REPEAT);
}

Ptr<Material> TerrainLook::MaterialFor(const Ptr<Sprite>& picture) {
    return GetObject().GetOrAdd<BoardLight>()->Lit(picture ? picture->texture : nullptr);
}

void TerrainLook::OnUpdate() {
    const double time = Clock::GameTime();
    // The drift starts again at 0 about every 83 seconds, which is not seen, as the picture
    // repeats there.
    glm::vec2 drift(std::fmod(time * 0.012, 1) + std::sin(time * 0.9) * 0.006, std::sin(time * 0.6) * 0.012);
    MaterialFor(water)->SetVector("_Offset", glm::vec4(drift, 0, 0));
}

float TerrainLook::Hash(glm::vec2 place) {
    // Rounded to eighths of a unit, so that tiny errors in a place seldom change its value.
    glm::uvec2 whole(glm::ivec2(glm::round(place * 8.f)));
    uint32_t mixed = whole.x * 0x9E3779B1u ^ whole.y * 0x85EBCA77u;
    mixed = (mixed ^ mixed >> 15) * 0xC2B2AE3Du;
    mixed = (mixed ^ mixed >> 13) * 0x27D4EB2Fu;
    // At most 65535 / 65536, so 1 itself is not reached.
    return static_cast<float>(mixed >> 16) / 65536;
}

float TerrainLook::Noise(glm::vec2 place) {
    const glm::vec2 corner = glm::floor(place), share = glm::smoothstep(0.f, 1.f, place - corner);
    auto along = [&](float y) {
        return std::lerp(Hash(corner + glm::vec2(0, y)), Hash(corner + glm::vec2(1, y)), share.x);
    };
    return std::lerp(along(0), along(1), share.y) * 2 - 1;
}
