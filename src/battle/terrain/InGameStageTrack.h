#pragma once
#include "engine/objects/Component.h"

class ItemData_StageItem;

/// Holds what is laid out along one stage, until the next one is looked for.
class InGameStageTrack : public Component {
public:
    Ref<ItemData_StageItem> mapStageItem;

    void FindStageTrack() { ClearMapTrack(); }
    void ClearMapTrack();
};
