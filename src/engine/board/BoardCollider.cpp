/*
 * Finds how far along a ray an object is met, by testing the triangles of the `BoardPart` beside
 * the collider. `Board::CastThrough` asks the enabled colliders in the shared list, and anything
 * below 0 is a miss.
 */
#include "engine/board/BoardCollider.h"

#include "engine/board/BoardContents.h"
#include "engine/board/BoardPart.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(BoardCollider, Component);

/// How many times `way` it is from `from` to the triangle; below 0 when that way misses it.
static float ToTriangle(glm::vec3 from, glm::vec3 way, glm::vec3 a, glm::vec3 b, glm::vec3 c) {
    glm::vec3 ab = b - a, ac = c - a, across = glm::cross(way, ac);
    float volume = glm::dot(ab, across);
    if (volume == 0) return -1;  // along its plane
    glm::vec3 start = from - a, other = glm::cross(start, ab);
    float u = glm::dot(start, across) / volume, v = glm::dot(way, other) / volume;
    // u and v are shares of the two edges from `a`; 0.7 and 0.5 add up to 1.2, which lies beyond
    // the third.
    return u < 0 || v < 0 || u + v > 1 ? -1 : glm::dot(ac, other) / volume;
}

void BoardCollider::OnEnable() {
    Board::All().colliders.push_back(this);
}

void BoardCollider::OnDisable() {
    std::erase(Board::All().colliders, this);
}

float BoardCollider::Distance(const Ray& ray) const {
    Ref<BoardPart> part = GetObject().Get<BoardPart>();
    Ptr<MeshData> mesh = part ? part->Mesh() : nullptr;
    if (!mesh || glm::determinant(GetObject().ToWorld()) == 0) return -1;
    glm::mat4 toLocal = glm::inverse(GetObject().ToWorld());
    // `way` must not be made 1 long again: in an object scaled by 2 it is 0.5 long, and so the
    // result still counts in units of the world.
    glm::vec3 from = toLocal * glm::vec4(ray.from, 1), way = toLocal * glm::vec4(ray.direction, 0);
    float nearest = -1;
    for (size_t i = 0; i + 2 < mesh->indices.size(); i += 3) {
        auto corner = [&](size_t n) { return mesh->vertices[mesh->indices[i + n]].position; };
        float distance = ToTriangle(from, way, corner(0), corner(1), corner(2));
        if (distance >= 0 && (nearest < 0 || distance < nearest) && part->IsSolidAt(from + way * distance))
            nearest = distance;
    }
    return nearest;
}
