#include "engine/board/ParticlesOnBoard.h"

#include "engine/board/BoardContents.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ParticlesOnBoard, BoardPart) FIELDS(m_PixelsPerUnit);

void ParticlesOnBoard::OnCreate() {
    m_IsTransparent = true;
}

void ParticlesOnBoard::OnLateUpdate() {
    FaceCamera(GetObject());
}

Ptr<MeshData> ParticlesOnBoard::Mesh() {
    Ref<Particles> particles = GetObject().Get<Particles>();
    Ptr<Sprite> sprite = particles ? particles->ShownSprite() : nullptr;
    if (!sprite) return nullptr;
    if (!GetMaterial() || GetMaterial()->GetTexture("_MainTex") != sprite->texture)
        OwnMaterial().SetTexture("_MainTex", sprite->texture);

    auto mesh = New<MeshData>();
    glm::vec2 half = sprite->pixels / std::max(sprite->pixels.x, sprite->pixels.y) / 2.f / m_PixelsPerUnit;
    for (const Particles::Particle& particle : particles->All()) {
        float angle = glm::radians(particle.angle);
        glm::vec2 x = glm::vec2(std::cos(angle), std::sin(angle)) * particle.size, y(-x.y, x.x);
        auto first = static_cast<uint16_t>(mesh->vertices.size());
        for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)}) {
            glm::vec2 from = corner * 2.f - 1.f;
            glm::vec2 place = particle.position / m_PixelsPerUnit + x * half.x * from.x + y * half.y * from.y;
            mesh->vertices.push_back({glm::vec3(place, 0), glm::mix(sprite->UvMin(), sprite->UvMax(), corner),
                                      particle.color.Bytes()});
        }
        for (int index : {0, 1, 2, 0, 2, 3}) mesh->indices.push_back(static_cast<uint16_t>(first + index));
    }
    return mesh;
}
