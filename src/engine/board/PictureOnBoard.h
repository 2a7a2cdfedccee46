#pragma once
#include "engine/base/Color.h"
#include "engine/board/BoardPart.h"
#include "engine/draw/Sprite.h"

enum class PictureStance {
    FACING,    // faces the camera, its pivot at the object's place; the object's turn around z counts
    STANDING,  // faces the camera, with the lowest thing that is seen of it on the object's place
    LYING,     // flat on the ground, its top away from the camera
    TURNED,    // as its object is turned
};

/// A plain picture on a board: a tree, a missile, a mark on a field. Clips may change its fields.
class PictureOnBoard : public BoardPart {
public:
    Ptr<Sprite> sprite;
    Color color;
    PictureStance stance = PictureStance::FACING;
    float pixelsPerUnit = 33;  // of its art
    bool glows = false;        // brightens what lies behind
    bool shines = false;       // takes no light of the board: it is as bright in the dark
    float opacity = 1;         // times that of its colour

    Ptr<MeshData> Mesh() override;
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

private:
    Ptr<Material> m_shared;  // for as long as it was given no material
};
