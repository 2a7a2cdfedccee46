/*
 * Records where the object has been and draws a ribbon through these places. `OnLateUpdate` drops
 * places that are too old and adds the present one; `Draw` builds the mesh for the camera at hand,
 * since the ribbon turns its broad side to it. Enabling starts an empty trail.
 */
#include "engine/board/TrailOnBoard.h"

#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/BoardContents.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(TrailOnBoard, BoardPart) FIELDS(color, width, seconds);

void TrailOnBoard::OnEnable() {
    BoardPart::OnEnable();
    Clear();
}

void TrailOnBoard::OnLateUpdate() {
    constexpr float SMALLEST_STEP = 0.02f;
    double now = Clock::GameTime();
    while (!m_places.empty() && now - m_places.front().time >= double{seconds}) m_places.pop_front();
    glm::vec3 here = GetObject().WorldPosition();
    // A resting object adds nothing, so its trail runs out until a single place is left, which
    // `Draw` does not show.
    if (m_places.empty() || glm::distance(m_places.back().position, here) > SMALLEST_STEP)
        m_places.push_back({here, now});
}

void TrailOnBoard::Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) {
    if (m_places.size() < 2) return;
    const glm::vec3 eye = camera.GetObject().WorldPosition(), origin = GetObject().WorldPosition();
    auto mesh = New<MeshData>();
    for (size_t i = 0; i < m_places.size(); ++i) {
        const size_t ahead = std::max<size_t>(i, 1);
        const glm::vec3 place = m_places[i].position;
        // At right angles to the way and to the line of sight. The first place has none before it
        // and borrows the direction of the first step.
        glm::vec3 across = glm::cross(m_places[ahead].position - m_places[ahead - 1].position, place - eye);
        float fresh = std::max(0.f, 1 - static_cast<float>(Clock::GameTime() - m_places[i].time) / seconds);
        // At an age of 0.1 of 0.2 seconds `fresh` is 0.5, and a width of 0.2 gives 0.05 to each
        // side. The lower bound avoids a division by zero where the way leads straight to the eye.
        across *= width * fresh / 2 / std::max(glm::length(across), 0.0001f);
        for (float side : {-1.f, 0.f, 1.f})  // bright along its middle, clear at its edges
            mesh->vertices.push_back({place - origin + across * side,
                                      {0, 0},
                                      color.WithAlpha(side == 0 ? color.a * fresh : 0).Bytes()});
        if (i == 0) continue;
        // Each place has three vertices: 0 to 2 belong to the one before, 3 to 5 to this one, with
        // two triangles on either side of the middle line.
        for (size_t index : {0, 1, 4, 0, 4, 3, 1, 2, 5, 1, 5, 4})
            mesh->indices.push_back(static_cast<uint16_t>((i - 1) * 3 + index));
    }
    if (!m_shared) m_shared = SharedMaterialFor(nullptr, Material::Blend::ADD, "ui");
    glm::mat4 model(1);
    model[3] = glm::vec4(origin, 1);
    BringNearer(camera, model);
    draws.push_back({mesh, model, m_shared, true, m_Order});
}
