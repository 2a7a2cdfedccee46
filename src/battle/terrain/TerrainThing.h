#pragma once
#include "engine/board/PictureOnBoard.h"

enum class TerrainThingKind { FOREST, TREE, STONE, PLANT, BUILDING };

/// Something that stands beside the field. The map says of which kind; the theme and the place say which one.
class TerrainThing : public PictureOnBoard {
public:
    void Draw(const BoardCamera& camera, std::vector<MeshDraw>& draws) override;

protected:
    TerrainThingKind m_Kind = TerrainThingKind::TREE;

private:
    void ChoosePicture();

    bool m_hasChosen = false;
};
