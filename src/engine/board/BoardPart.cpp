/*
 * Enters parts in the list that boards draw from and looks after their materials. `Draw` adds the
 * mesh once for each material that is there. A bit in `m_own` marks a place whose material is a
 * private copy; putting in another material clears it.
 */
#include "engine/board/BoardPart.h"

#include "engine/board/BoardContents.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(BoardPart, Component) FIELDS(m_Materials, m_Order, m_IsTransparent);

void BoardPart::OnEnable() {
    Board::All().parts.push_back(this);
}

void BoardPart::OnDisable() {
    std::erase(Board::All().parts, this);
}

Ref<Board> BoardPart::GetBoard() {
    // An empty answer is remembered as well; `OnPlaced` makes it look again.
    if (!std::exchange(m_isBoardKnown, true)) m_board = GetObject().FindAbove<Board>();
    return m_board;
}

Ptr<Material> BoardPart::GetMaterial(int place) const {
    return place >= 0 && place < MaterialCount() ? m_Materials[static_cast<size_t>(place)] : nullptr;
}

void BoardPart::SetMaterial(Ptr<Material> material, int place) {
    // `m_own` has 32 bits, one for each place.
    if (place < 0 || place >= 32) throw std::out_of_range("a part of the board has up to 32 materials");
    if (place >= MaterialCount()) m_Materials.resize(static_cast<size_t>(place) + 1);
    m_Materials[static_cast<size_t>(place)] = std::move(material);
    m_own &= ~(1u << place);
}

void BoardPart::SetMaterials(std::vector<Ptr<Material>> materials) {
    m_Materials = std::move(materials);
    m_own = 0;
}

Material& BoardPart::OwnMaterial(int place) {
    if (!HasOwnMaterial(place)) {
        Ptr<Material> shared = GetMaterial(place);
        SetMaterial(shared ? shared->Copy() : New<Material>("board"), place);
        // Must follow `SetMaterial`, which clears this bit.
        m_own |= 1u << place;
    }
    return *GetMaterial(place);
}

void BoardPart::Draw(const BoardCamera&, std::vector<MeshDraw>& draws) {
    Ptr<MeshData> mesh = Mesh();
    for (auto& material : m_Materials)
        if (mesh && material)
            draws.push_back({mesh, GetObject().ToWorld(), material, m_IsTransparent, m_Order});
}
