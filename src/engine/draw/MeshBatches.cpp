/*
 * Joins the meshes of a pass into one vertex and one index array, with batches that name ranges of
 * the indices. `Fill` sorts the draws first, then appends each one, and opens a new batch only
 * where material or transparency differs from the draw before.
 */
#include "engine/draw/MeshBatches.h"

void MeshBatches::Fill(const Pass& pass) {
    struct Place {
        const MeshDraw* draw;
        float distance;
    };
    std::vector<Place> places;
    for (auto& draw : pass.meshes) {
        if (!draw.mesh || draw.mesh->indices.empty()) continue;
        // Column 3 is the mesh's origin in the world. The lower limit on w keeps the division from
        // meeting zero or a negative number.
        glm::vec4 center = pass.matrix * draw.model[3];
        places.push_back({&draw, center.z / std::max(center.w, 0.0001f)});
    }
    // Solid ones come first, then lower `order`. Within that, solid ones gather by material, and
    // transparent ones go from far to near so that they blend over what lies behind.
    std::stable_sort(places.begin(), places.end(), [](const Place& a, const Place& b) {
        if (a.draw->isTransparent != b.draw->isTransparent) return b.draw->isTransparent;
        if (a.draw->order != b.draw->order) return a.draw->order < b.draw->order;
        if (!a.draw->isTransparent) return a.draw->material.Get() < b.draw->material.Get();
        return a.distance > b.distance;
    });
    for (auto& [draw, distance] : places) {
        if (batches.empty() || batches.back().material != draw->material ||
            batches.back().isTransparent != draw->isTransparent)
            batches.push_back({draw->material, draw->isTransparent, static_cast<int>(indices.size()), 0});
        // Indices count within their mesh: after 8 earlier vertices, index 2 becomes 10.
        auto first = static_cast<uint32_t>(vertices.size());
        for (MeshVertex vertex : draw->mesh->vertices) {
            vertex.position = draw->model * glm::vec4(vertex.position, 1);
            vertices.push_back(vertex);
        }
        for (uint16_t index : draw->mesh->indices) {
            if (index >= draw->mesh->vertices.size()) throw std::out_of_range("mesh with a wrong index");
            indices.push_back(first + index);
        }
        batches.back().indices += static_cast<int>(draw->mesh->indices.size());
    }
}
