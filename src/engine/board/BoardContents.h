#pragma once
// Only for the .cpp files of this folder.
#include "engine/board/Board.h"
#include "engine/draw/Material.h"

/// What is active in space, as it was enabled.
struct Board::Contents {
    std::vector<BoardCamera*> cameras;
    std::vector<BoardPart*> parts;
    std::vector<BoardCollider*> colliders;
    Color ambient;
    bool isDrawn = false;  // the screens know of it
};

/// For pictures that face the camera: a bit of them lies below their place, and with that in the ground.
/// Shrunk towards the camera they look the same and stand in front of it.
void BringNearer(const BoardCamera& camera, glm::mat4& model);
/// The one that all have who show a picture of this texture, so that a board is drawn in one go.
Ptr<Material> SharedMaterialFor(const Ptr<Texture>& texture, Material::Blend blend = Material::Blend::NORMAL,
                                std::string_view shader = "board");
