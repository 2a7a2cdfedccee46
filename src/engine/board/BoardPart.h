#pragma once
#include <vector>

#include "engine/draw/Material.h"
#include "engine/draw/MeshData.h"
#include "engine/objects/Component.h"

class Board;
class BoardCamera;
struct MeshDraw;

/// Base of everything that cameras of a board see. It is drawn once with each of its materials, one over the
/// other: the second of a unit is its outline.
///
/// Materials are shared by all who have them; `OwnMaterial` gives this part a copy of its own to write to.
class BoardPart : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;
    void OnPlaced() override { m_isBoardKnown = false; }

    int MaterialCount() const { return static_cast<int>(m_Materials.size()); }
    Ptr<Material> GetMaterial(int place = 0) const;           // empty when there is none
    void SetMaterial(Ptr<Material> material, int place = 0);  // an empty one draws nothing
    void SetMaterials(std::vector<Ptr<Material>> materials);
    Material& OwnMaterial(int place = 0);
    bool HasOwnMaterial(int place = 0) const { return m_own >> place & 1; }

    /// Lower ones are drawn first. What can be seen through then lies below higher ones, whatever its
    /// distance.
    int Order() const { return m_Order; }
    void SetOrder(int order) { m_Order = order; }

    /// What it looks like, in units of its object; rays meet it there. Empty: nothing.
    virtual Ptr<MeshData> Mesh() = 0;
    /// Whether rays end at this point of the mesh, in units of its object, or go on through a gap.
    virtual bool IsSolidAt(glm::vec3) { return true; }
    /// Adds what this camera sees of it.
    virtual void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws);

    Ref<Board> GetBoard();  // the one that it stands on

protected:
    std::vector<Ptr<Material>> m_Materials;
    int m_Order = 0;
    bool m_IsTransparent = false;  // can be seen through

private:
    uint32_t m_own = 0;  // one bit for each material that only this part has
    Ref<Board> m_board;
    bool m_isBoardKnown = false;
};
