/*
 * Holds the pose of the battle's camera and moves it in separate layers. Pan and zoom go through
 * `SetMoveAndZoomCamera`, which keeps them within the limits that `UpdateCameraSetting` loads, so
 * the setting should come before other moves. `SetTargetCamera` moves nothing itself: it shifts
 * `camTarget` and starts the glide, and `OnUpdate` then carries the whole rig there. Because pan
 * and rig are independent, the player's pan survives while the rig follows a unit.
 */
#include "battle/camera/InGameCameraControl.h"

#include "battle/camera/ZP_Test_FlotFallow.h"
#include "battle/camera/ZP_VFX_SkillCamera.h"
#include "battle/field/GameManager.h"
#include "data/stage/DataStage_Mapcamera.h"
#include "engine/base/Static.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "framework/Logging.h"
#include "state/account/SessionChoices.h"

ENUM_NAMES(_tagINGAME_CAMERA_CONTROL_TYPE, Battle, LabyrinthLobby);
COMPONENT(InGameCameraControl, Component)
FIELDS(tagIngameCameraControlType, camera, sZP_Test_FlotFallow, Movecamera, Rotatecamera, Zoomcamera,
       sFrontIngameBG, m_sCameraCutscene)
NEEDS(camera, sZP_Test_FlotFallow, Movecamera, Rotatecamera, Zoomcamera, m_sCameraCutscene);

static Static<Ref<InGameCameraControl>> s_shownControl;

Ref<InGameCameraControl> InGameCameraControl::GetInstance() {
    return *s_shownControl;
}

void InGameCameraControl::OnEnable() {
    *s_shownControl = this;
}

void InGameCameraControl::UpdateCameraSetting(int mapId) {
    auto setting = DataStage_Mapcamera::Instance()->FindResource(mapId);
    // A map without a row gets row 0; if that is missing too, the pose and limits stay as they
    // were.
    if (!setting) setting = DataStage_Mapcamera::Instance()->GetResource(0);
    if (setting) {
        const auto& row = setting->excelData;
        camTarget = {row.start_x, nFixedMoveY, row.start_y};
        InitTargetMoveCamera();
        Zoomcamera->SetPosition({0, 0, row.start_z});
        Rotatecamera->SetRotation(glm::angleAxis(glm::radians(row.start_rotate_x), glm::vec3(1, 0, 0)));
        const glm::vec3 middle(row.camera_x, row.camera_y, row.camera_z);
        // A negative range would swap the limits, and `glm::clamp` needs the lower one first. A
        // middle of 7 with a range of 5 allows 2 to 12.
        const glm::vec3 range =
            glm::abs(glm::vec3(row.camera_range_x, row.camera_range_y, row.camera_range_z));
        MinScroll = middle - range;
        MaxScroll = middle + range;
        // Gives the way back from an overview a sensible view even before one was saved.
        prevInGameCameraPos = GetMoveAndZoomCamera();
    }
    InitPosZ = GetMoveAndZoomCamera().z;
}

void InGameCameraControl::InitTargetMoveCamera() {
    GetObject().SetWorldPosition(camTarget);
}

glm::vec3 InGameCameraControl::GetMoveAndZoomCamera() const {
    // The second part is the depth, so it comes from the object's z, not its y.
    return {Movecamera->Position().x, Movecamera->Position().z, Zoomcamera->Position().z};
}

void InGameCameraControl::SetMoveAndZoomCamera(glm::vec3 viewPoint) {
    viewPoint = glm::clamp(viewPoint, MinScroll, MaxScroll);
    Movecamera->SetPosition({viewPoint.x, Movecamera->Position().y, viewPoint.y});
    Zoomcamera->SetPosition({0, 0, viewPoint.z});
}

glm::vec2 InGameCameraControl::Scroll(float dx, float dy) {
    SetMoveAndZoomCamera(GetMoveAndZoomCamera() + glm::vec3(dx, dy, 0));
    return {dx, dy};
}

float InGameCameraControl::getDiffZ() const {
    constexpr float FOLLOWS = 0.8390996f;  // so much of the zoom
    const float zoom = GetMoveAndZoomCamera().z;
    // With a first zoom of -40, a zoom of -50 gives 1 - (0.839 - 0.8 * 0.839), about 0.83, so
    // things shrink less than the distance grows. A zoom of 0 is caught because it would divide by
    // zero.
    return zoom == 0 ? 1 : 1 - (FOLLOWS - InitPosZ / zoom * FOLLOWS);
}

bool InGameCameraControl::CheckOutScreen(glm::vec3 place) const {
    glm::vec2 min(0.06f, 0.08f), max(0.94f, 0.85f);
    Ref<GameManager> game = GameManager::GetInstance();
    // The smaller frame makes `All_Moving` follow sooner; it takes precedence over the one for
    // boss raids.
    if (game && game->m_eCameraMoving == StageGameCameraMovingType::All_Moving) {
        min.y = 0.25f;
        max.y = 0.65f;
    } else if (GameManager::Mode() == AreaModeType::BossRaidDungeon) {
        max.y = 0.73f;
    }
    const Rect view = camera->Pixels();
    return !Rect{min, max}.Contains((camera->ToScreen(place) - view.min) / view.Size());
}

void InGameCameraControl::SetTargetCamera(glm::vec3 target, float amount, bool isOffScreen) {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!isOffScreen && !(game && game->m_bAuto)) return;
    target.x = std::clamp(target.x, MinScroll.x, MaxScroll.x);
    // Depth is the y of the view point, so z is held against the y limits, with a little room
    // beyond them.
    target.z = std::clamp(target.z, MinScroll.y - 0.25f, MaxScroll.y + 0.5f);
    auto towardsTarget = [&](glm::vec3 from) {
        // Normalizing a zero vector would give NaN and spoil the target.
        return from == target ? glm::vec3(0) : glm::normalize(target - from);
    };
    // Off the screen, the goal is counted back from the target, with a smaller offset in depth. In
    // sight, `camTarget` itself advances, so successive nudges add up.
    if (isOffScreen)
        camTarget = glm::vec3(target.x, camTarget.y, target.z) -
                    amount * towardsTarget(GetObject().WorldPosition()) * glm::vec3(1, 0, 0.38f);
    else
        camTarget += amount * towardsTarget(camTarget) * glm::vec3(1, 0, 2);
    m_glide.Start();
    UtilFunction::Log("Call SetTargetCamera");
}

void InGameCameraControl::StopTargetCamera() {
    m_glide.Stop();
    sZP_Test_FlotFallow->StopTargetCamera();
}

/// A window that is narrower than the design shows more above and below, not less of the field.
void InGameCameraControl::FitToWindow() {
    constexpr float DESIGN_ASPECT = 1138.f / 640;
    // Read just once: later values are already widened, and widening them again each frame would
    // let the angle grow without end.
    if (m_fieldOfView == 0) m_fieldOfView = camera->FieldOfView();
    const glm::vec2 size = camera->Pixels().Size();
    // A window of 800 by 640 gives 1138 / 800, about 1.42. A wider one than the design stays at 1.
    const float widening = std::max(1.f, DESIGN_ASPECT * size.y / std::max(size.x, 1.f));
    camera->SetFieldOfView(glm::degrees(2 * std::atan(std::tan(glm::radians(m_fieldOfView) / 2) * widening)));
}

void InGameCameraControl::OnUpdate() {
    FitToWindow();
    // Taken before the step, so `IsFollowing` still holds touches back in the frame of the last
    // step.
    bUpdateCamTargetMove = m_glide.IsRunning();
    if (!bUpdateCamTargetMove) return;
    const glm::vec3 place = GetObject().WorldPosition();
    // The rig keeps its own height; the glide changes x and z.
    GetObject().SetWorldPosition(m_glide.Step(place, {camTarget.x, place.y, camTarget.z}));
}
