#pragma once
#include "engine/objects/Component.h"

class InGameMapBlock;
class ItemData_StageItem;
class MapManager;

/// Builds a stage's map below its object, anew each time: the hexes, and the land that they lie on.
class InGameMapHurdle : public Component {
public:
    Ref<ItemData_StageItem> gameStageItem;  // what to build

    Ref<MapManager> mapManager;
    Ref<InGameMapBlock> gameMapBlock;
    int nMapSizeX = 1, nMapSizeY = 1;

    void Make_MapHurdle();
    void ClearObjects();

private:
    void Make_MapManager();
    void Make_MapBlock();
};
