/*
 * Turns the particles of a neighbouring component into one mesh, with a square for each, built
 * anew from their present state whenever `Mesh` is called. `OnCreate` hides them from the screen,
 * `OnLateUpdate` turns the object to the camera, and `Draw` adds the mesh with the effect's
 * texture and blending.
 */
#include "engine/board/ParticlesOnBoard.h"

#include "engine/board/BoardCamera.h"
#include "engine/board/BoardContents.h"
#include "engine/draw/Renderer.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ParticlesOnBoard, BoardPart) FIELDS(m_PixelsPerUnit);

void ParticlesOnBoard::OnCreate() {
    m_IsTransparent = true;
    m_particles = GetObject().Get<Particles>();
    if (m_particles) m_particles->SetColor({1, 1, 1, 0});  // or the scene's screen would draw them, too
}

void ParticlesOnBoard::OnLateUpdate() {
    FaceCamera(GetObject());
}

Ptr<MeshData> ParticlesOnBoard::Mesh() {
    if (!m_particles || !m_particles->Effect()) return nullptr;
    Ptr<Sprite> sprite = m_particles->ShownSprite();
    auto mesh = New<MeshData>();
    // The longer side of the sprite counts as 1, so its proportions stay: 64 × 32 pixels give
    // {0.5, 0.25} / 33, and a particle of size 33 is one unit long.
    glm::vec2 half = sprite->pixels / std::max(sprite->pixels.x, sprite->pixels.y) / 2.f / m_PixelsPerUnit;
    for (const Particles::Particle& particle : m_particles->All()) {
        float angle = glm::radians(particle.angle);
        // `y` is `x` turned by a quarter, so corners stay square at any angle.
        glm::vec2 x = glm::vec2(std::cos(angle), std::sin(angle)) * particle.size, y(-x.y, x.x);
        // Corners are not shared: the third particle starts at vertex 8.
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

void ParticlesOnBoard::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    Ptr<MeshData> mesh = Mesh();
    if (!mesh || mesh->indices.empty()) return;
    // Made here and not taken from the shared ones, because texture and blending are set on it
    // below.
    if (!GetMaterial()) SetMaterial(New<Material>());
    Material& material = *GetMaterial();
    material.SetTexture("_MainTex", m_particles->ShownSprite()->texture);
    if (m_particles->Effect()->values.glows) material.SetBlend(Material::Blend::ADD);
    draws.push_back({mesh, GetObject().ToWorld(), GetMaterial(), true, m_Order});
    BringNearer(camera, draws.back().model);
}
