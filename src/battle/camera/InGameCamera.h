#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Component.h"

class BoardCamera;
class ScreenCamera;
class Sound;
struct ShakeInstance;

/// The rig with the battle's cameras. It shakes them, and plays the music of the round.
class InGameCamera : public Component {
public:
    std::string chapterSoundBGM;

    static Ref<InGameCamera> GetInstance();  // the one that is shown

    void FindObjects();
    Ref<BoardCamera> GetGameCameraMain();
    // Only where a scene brings them: canvases need no camera.
    Ref<ScreenCamera> GetGameCameraUI();
    Ref<ScreenCamera> GetGameCameraTextUI();

    /// One of `ZP_CameraShakePresets`.
    void Shake(const ShakeInstance& preset);

    /// Chooses the round's music and plays it.
    void ChangeChapter();
    void Audio_PlayMusic();
    void Audio_Destroy();

    // A free look with the mouse, for a scene that binds these.
    void Zoom(float notches);
    void MouseDown(glm::vec2 pixels) { mousePos = pixels; }
    void MouseMove(glm::vec2 pixels);
    void MouseUp(glm::vec2 pixels) { MouseMove(pixels); }

    void OnEnable() override;
    void OnDisable() override { Audio_Destroy(); }

protected:
    Ref<BoardCamera> _gameCameraMain;
    Ref<ScreenCamera> _gameCameraUI, _gameCameraTextUI;

private:
    Ptr<Sound> objAudioMusic;  // only without a scene manager
    float Distance = 40;
    glm::vec2 mousePos{0};
};
