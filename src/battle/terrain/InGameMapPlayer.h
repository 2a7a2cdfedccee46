#pragma once
#include "engine/objects/Component.h"

/// Stands beside the map: it keeps a status for the scene's controls, and leads home.
class InGameMapPlayer : public Component {
public:
    enum class PlayStatusMode {
        Ready,
        PlayTime,
        Crash,
        Pause,
        TimeOver,
        FinishReady,
        FinishResult,
        MissionFail
    };

    static PlayStatusMode playStatus();  // `Ready` where there is no such object
    static void SetPlayStatus(PlayStatusMode status);
    void ChangeStatus(PlayStatusMode valueStatus) { _playStatus = valueStatus; }
    void CanvasUI_Start() { ChangeStatus(PlayStatusMode::Ready); }

    void goBackToLobby();

    void OnStart() override { CanvasUI_Start(); }

private:
    PlayStatusMode _playStatus = PlayStatusMode::Ready;
};
