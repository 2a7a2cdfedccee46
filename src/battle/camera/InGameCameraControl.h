#pragma once
#include <optional>

#include "battle/camera/CameraGlide.h"
#include "engine/objects/Component.h"

class BoardCamera;
class PlayerBase;
class ZP_Test_FlotFallow;
class ZP_VFX_SkillCamera;

enum class _tagINGAME_CAMERA_CONTROL_TYPE { Battle, LabyrinthLobby };

/// Where the battle's camera stands and where it goes; `CameraTouch` beside it lets the player move it.
///
/// The rig is a chain: its own object follows units, below it `Movecamera` pans, `Rotatecamera` tilts and
/// `Zoomcamera` steps back. The "view point" is the pan to the right, the pan into the depth, and the zoom,
/// which is below 0. Limits and poses come from `DataStage_Mapcamera`.
class InGameCameraControl : public Component {
public:
    static constexpr int REPLAY_SETTING = 50012;  // a row of that table which is no map's

    _tagINGAME_CAMERA_CONTROL_TYPE tagIngameCameraControlType = _tagINGAME_CAMERA_CONTROL_TYPE::Battle;
    glm::vec3 MinScroll{0, 0, -50}, MaxScroll{15, 15, -25};  // of the view point
    bool bUnitMoveCameraAnimation = false;                   // it follows a unit's walk
    Ref<BoardCamera> camera;
    Ref<ZP_Test_FlotFallow> sZP_Test_FlotFallow;

    static Ref<InGameCameraControl> GetInstance();  // the one that is shown

    /// The pose and limits of a map. A pan stays.
    void UpdateCameraSetting(int mapId);
    void InitTargetMoveCamera();

    glm::vec3 GetMoveAndZoomCamera() const;
    void SetMoveAndZoomCamera(glm::vec3 viewPoint);  // within the limits
    glm::vec2 Scroll(float dx, float dy);
    /// How large things are, for what is drawn over them: 1 at the map's first zoom.
    float getDiffZ() const;
    /// Whether a place is too near the edge of the picture.
    bool CheckOutScreen(glm::vec3 place) const;

    /// Glides until `amount` before a target that is off the screen; or, in automatic play, by that much
    /// towards one that is not.
    void SetTargetCamera(glm::vec3 target, float amount, bool isOffScreen);
    void StopTargetCamera();
    bool IsFollowing() const { return bUpdateCamTargetMove; }

    // Views of the whole map, and back. Nothing happens on a map without a row of its own.
    void InGameHeroArrangeStart(int mapId);
    void InGameHeroArrangeEnd(int mapId);
    void InGameUnitInfoStatus(bool isShown, int mapId);
    void UpdateCameraMinOrMaxZoom(int mapId, bool isMax);
    void BossRaidTurnCamera(bool isStart, int mapId);
    Routine DelayBossRaidTurnCamera(float delay, bool isStart, int mapId);
    Routine LerpToPoint(glm::vec3 viewPoint);
    Routine BossRaidLerpToPoint(glm::vec3 viewPoint);  // slower
    Routine TestMoveLerpToPoint(glm::vec3 target, bool changesX, bool changesY);

    // To the death that ends the battle; each only once. Touches and the battle's clock stop.
    void SetDeadTargetCamera(glm::vec3 place);  // and close
    void SetDeadMoveTargetCamera(glm::vec3 place);
    void DeadCameraMove(glm::vec3 place);
    Routine FinishMoveLerpToPoint(glm::vec3 place);

    /// Begins or ends the close-up of a skill. `animationKey` names the animator of the second camera.
    /// `timeScale` up to 0.1: time eases to the usual pace of cut scenes.
    void PlayCutScene(const Ref<PlayerBase>& unit, const std::string& animationKey, bool play,
                      bool darkensLand = false, float timeScale = 0);
    void SetSkillCamera(const Ref<PlayerBase>& unit, const std::string& animationKey);
    void EndSkillCamera();
    void SetFrontBGEnable(bool isShown);

    void OnEnable() override;
    void OnUpdate() override;

protected:
    Ref<Object> Movecamera, Rotatecamera, Zoomcamera;
    Ref<Object> sFrontIngameBG;  // what hangs before the battle; may be missing
    Ref<ZP_VFX_SkillCamera> m_sCameraCutscene;

private:
    static constexpr float nFixedMoveY = -2.2f;  // the height of the rig
    void FitToWindow();
    Routine MoveViewPoint(glm::vec3 to, float unitsPerSecond);
    std::optional<glm::vec3> Overview(int mapId) const;
    void RushToDeath(glm::vec3 place);
    void StartCutScene(const Ref<PlayerBase>& unit, const std::string& animationKey, bool darkensLand,
                       float timeScale);
    void EndCutScene(const Ref<PlayerBase>& unit);

    glm::vec3 camTarget{0};  // what the rig follows, in the world
    CameraGlide m_glide{0.35f};
    bool bUpdateCamTargetMove = false;
    float InitPosZ = 20;
    float m_fieldOfView = 0;           // as the scene has it
    glm::vec3 prevInGameCameraPos{0};  // the view point before an overview
    bool bDeadAnimation = false, bDeadMoveAnimation = false, m_bShowDeadCamera = false;
    Ptr<RunningRoutine> m_lightReturn, m_timeEase;
};
