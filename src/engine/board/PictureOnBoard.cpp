/*
 * Makes a rectangle from the sprite's size, pivot and overdraw, and places it as `stance` demands.
 * `Mesh` lays the corners out around the object's place; `Draw` turns them to the camera for
 * FACING and STANDING and leaves the other two as the object is turned.
 */
#include "engine/board/PictureOnBoard.h"

#include "engine/board/BoardCamera.h"
#include "engine/board/BoardContents.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"

ENUM_NAMES(PictureStance, FACING, STANDING, LYING, TURNED);
COMPONENT(PictureOnBoard, BoardPart) FIELDS(sprite, color, stance, pixelsPerUnit, glows, shines, opacity);

Ptr<MeshData> PictureOnBoard::Mesh() {
    if (!sprite || !sprite->texture || opacity <= 0) return nullptr;
    const uint32_t tint = color.WithAlpha(color.a * std::min(opacity, 1.f)).Bytes();
    const glm::vec4 over = sprite->overdraw;
    glm::vec2 min = -sprite->pivot * sprite->size - glm::vec2(over.x, over.y);
    glm::vec2 max = (1.f - sprite->pivot) * sprite->size + glm::vec2(over.z, over.w);
    // With the pivot at the lower edge and 6 pixels of overdraw below it, min.y is -6. STANDING
    // takes that off, so the picture moves up by 6 pixels and its lowest edge touches the place.
    const glm::vec2 origin(0, stance == PictureStance::STANDING ? min.y : 0);
    auto mesh = New<MeshData>();
    for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
        glm::vec2 at = (glm::mix(min, max, corner) - origin) / pixelsPerUnit;
        glm::vec3 place = stance == PictureStance::LYING ? glm::vec3(at.x, 0, at.y) : glm::vec3(at, 0);
        mesh->vertices.push_back({place, glm::mix(sprite->UvMin(), sprite->UvMax(), corner), tint});
    }
    mesh->indices = {0, 1, 2, 0, 2, 3};
    return mesh;
}

void PictureOnBoard::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    Ptr<MeshData> mesh = Mesh();
    if (!mesh) return;
    Ptr<Material> material = GetMaterial();
    // With a material of its own, `glows` and `shines` choose nothing here.
    if (!material)
        material = m_shared = SharedMaterialFor(
            sprite->texture, glows ? Material::Blend::ADD : Material::Blend::NORMAL, shines ? "ui" : "board");

    glm::mat4 model = GetObject().ToWorld();
    if (stance == PictureStance::FACING || stance == PictureStance::STANDING) {
        // The camera's rotation, applied from the left, would also swing the place around the
        // world's origin, so the place is put back afterwards.
        glm::vec4 place = model[3];
        model = glm::mat4_cast(camera.Rotation()) * model;
        model[3] = place;
        BringNearer(camera, model);
    }
    draws.push_back({mesh, model, material, true, m_Order});
}
