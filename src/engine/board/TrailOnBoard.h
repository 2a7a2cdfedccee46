#pragma once
#include <deque>

#include "engine/base/Color.h"
#include "engine/board/BoardPart.h"

/// A glowing ribbon along the way that its object has come, which narrows and fades towards its end.
class TrailOnBoard : public BoardPart {
public:
    Color color;
    float width = 0.2f;
    float seconds = 0.2f;  // of game time, for which a place stays in it

    void OnEnable() override;
    void OnLateUpdate() override;
    /// For an object that was put elsewhere.
    void Clear() { m_places.clear(); }

    Ptr<MeshData> Mesh() override { return nullptr; }  // it has another for each camera
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

private:
    struct Place {
        glm::vec3 position;
        double time;
    };
    std::deque<Place> m_places;  // the oldest first
    Ptr<Material> m_shared;
};
