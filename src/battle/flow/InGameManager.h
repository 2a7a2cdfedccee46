#pragma once
#include "engine/base/Color.h"
#include "engine/objects/Component.h"

class InGameCamera;
class InGameMapPlayer;
class InGameMapStage;
class PlayerManager;
namespace UtilFunction {
enum class AttackStateType;
}

/// Holds the board of a battle, or of the labyrinth's lobby: map, camera and units lie below it.
class InGameManager : public Component {
public:
    static Ref<InGameManager> Instance();
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;  // the menus get their own time and light back

    // Each may be missing.
    Ref<InGameMapStage> gameMapStage;
    Ref<InGameMapPlayer> gameMapPlayer;
    Ref<InGameCamera> gameInCamera;
    Ref<PlayerManager> playerManager;

    bool IsMapStageLoad() const;
    int MapID() const;              // of this round
    Color MapAmbientColor() const;  // of its theme
    std::string MapEnvTexture() const;
    void EnableBlackBG(bool isShown);
    void PlayCameraShaking(UtilFunction::AttackStateType eType);

protected:
    Ref<Object> sBlackPanel;  // covers the screen while the battle loads
};
