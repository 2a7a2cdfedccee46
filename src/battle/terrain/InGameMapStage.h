#pragma once
#include "engine/objects/Component.h"

class InGameMapBlock;
class ItemData_StageItem;

/// Loads the map of the chosen stage when it is first shown, and again for a further round. It puts the
/// middle of the field at the origin of the board, from which the camera counts.
class InGameMapStage : public Component {
public:
    Ref<ItemData_StageItem> gameStageItem;
    bool IsFindMapStage = false;  // the map stands

    static Ref<InGameMapStage> GetInstance();  // the one that is shown
    /// Its land, with the light on it; empty without a map.
    static Ref<InGameMapBlock> Land();

    void FindObjects();
    /// Not `isGamePlaying`: a child whose name begins with "_" may serve for any stage.
    void FindMapStage(bool isGamePlaying);
    /// The round's music; a raid keeps what it has.
    void MapStageSound(bool isGamePlaying);

    /// A template of the terrain, or empty. They are kept for as long as the client runs.
    static Ref<Object> GetStagePrefab(std::string_view strPrefabName);
    static void ClearStagePrefab();

    void OnEnable() override;

private:
    void CentreField();

    bool isFindObjects = false;
};
