/*
 * Gives each thing one picture the first time it is drawn, then leaves the drawing to
 * PictureOnBoard. The kind selects a list of names in the map's look, and a hash of the place in
 * the world selects one of them. Nothing is drawn by lot, so the same place and look give the same
 * result in every run.
 */
#include "battle/terrain/TerrainThing.h"

#include <iterator>
#include <sstream>

#include "battle/terrain/TerrainLook.h"
#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"

ENUM_NAMES(TerrainThingKind, FOREST, TREE, STONE, PLANT, BUILDING);
COMPONENT(TerrainThing, PictureOnBoard) FIELDS(m_Kind);

void TerrainThing::ChoosePicture() {
    Ref<TerrainLook> look = TerrainLook::Of(*this);
    if (!look) return;
    // In the order of TerrainThingKind, as the kind is the index: a new kind needs its list at the
    // same position here.
    const std::string* lists[] = {&look->forests, &look->trees, &look->stones, &look->plants,
                                  &look->buildings};
    std::istringstream list(*lists[static_cast<int>(m_Kind)]);
    const std::vector<std::string> names(std::istream_iterator<std::string>(list), {});
    if (names.empty()) return;

    // Read before the shift below, so that every hash comes from the place the map gave.
    const glm::vec3 place = GetObject().WorldPosition();
    // Another `which` gives another number for the same place, so picture, size and shift do not
    // depend on each other.
    auto chance = [&](float which) { return TerrainLook::Hash({place.x + which, place.z}); };
    // The hash has to stay below 1 for the index to fit: of 5 names, 0.5 takes number 2 and 0.99
    // number 4.
    sprite =
        ResManager::GetResSprite(names[static_cast<size_t>(chance(0) * static_cast<float>(names.size()))]);
    SetMaterial(look->MaterialFor(sprite));
    stance = PictureStance::STANDING;
    // Between 0.9 and 1.1 times the picture's own value.
    pixelsPerUnit *= 0.9f + 0.2f * chance(100);
    // Up to 0.175 either way along x and z; the height stays.
    GetObject().SetPosition(GetObject().Position() +
                            glm::vec3(chance(200) - 0.5f, 0, chance(300) - 0.5f) * 0.35f);
}

void TerrainThing::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    // The mark is set before the choice, so a thing without a look or without names is not tried
    // again in each frame.
    if (!std::exchange(m_hasChosen, true)) ChoosePicture();
    PictureOnBoard::Draw(camera, draws);
}
