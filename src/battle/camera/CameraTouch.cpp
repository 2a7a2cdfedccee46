/*
 * Turns fingers and the wheel into pans and zooms of the control on the same object. An update
 * first settles whether input is open, then handles the fingers, then the wheel. A drag moves the
 * view at once through `Scroll`, while pinch and wheel just shift `currentZoom`, towards which
 * `MapControllInPC` eases over the following frames. The flag for a running drag lives in the
 * `GameManager` during a battle and in this component in the lobby.
 */
#include "battle/camera/CameraTouch.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/field/GameManager.h"
#include "battle/terrain/HudCover.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/account/SessionChoices.h"
#include "ui/overlays/UITouchEffect.h"

COMPONENT(CameraTouch, Component)
FIELDS(bScrollOn, avoidClipping, dragSpeed, zoomSpeed, minZoomDistance, maxZoomDistance);

void CameraTouch::OnCreate() {
    m_control = GetObject().Get<InGameCameraControl>();
}

bool CameraTouch::IsLobby() const {
    return m_control->tagIngameCameraControlType == _tagINGAME_CAMERA_CONTROL_TYPE::LabyrinthLobby;
}

bool CameraTouch::CheckClickArea(glm::vec2 point) const {
    return IsLobby() ? g_HudCover->AllowsLobbyDrag(point) : g_HudCover->AllowsDrag(point);
}

bool CameraTouch::IsOpen() const {
    Ref<GameManager> game = GameManager::GetInstance();
    // Automatic play by itself leaves touches open; it takes `All_Moving` as well to hold them
    // back.
    bool isHeld = game && (game->GetGamePlayerStatus() == GamePlayStutas::NoTouch ||
                           (game->m_bAuto && game->m_eCameraMoving == StageGameCameraMovingType::All_Moving));
    return !isHeld && !m_control->IsFollowing() && SSSceneManager::GetPopUpCount() == 0 &&
           !SSSceneManager::IsSceneActive("ZiVuriPopup_Chatting") && !SSSceneManager::CheckSceneWaitKey() &&
           !UITouchEffect::IsShowingWaiter();
}

void CameraTouch::OnUpdate() {
    Ref<GameManager> game = GameManager::GetInstance();
    if (!game && !IsLobby()) return;
    bool& isScroll = game ? game->m_bIsScroll : m_isLobbyScroll;
    if (Input::Fingers().empty()) isScroll = false;
    // An unfinished zoom keeps the update going after the last finger or wheel event, or it would
    // stop halfway.
    if (Input::Fingers().empty() && Input::Events().empty() && !m_isZooming) return;
    if (!IsOpen()) {
        m_isZooming = false;
        m_bClickUI = true;  // a touch that is down now begins no drag later
        return;
    }
    constexpr float LOBBY_DRAG = 0.03f;  // of the view
    MapControllInPhone(isScroll, game ? game->m_bScrollApplyPos : LOBBY_DRAG);
    MapControllInPC();
}

void CameraTouch::MapControllInPhone(bool& isScroll, float threshold) {
    constexpr glm::vec2 VIEW_SIZE{21, 17};  // units of ground, so that it stays about under the finger
    const auto& fingers = Input::Fingers();
    if (fingers.size() == 2) Pinch();
    if (!bScrollOn || fingers.empty()) return;
    if (fingers.size() > 1) {
        isScroll = m_bClickUI = true;  // nor does the finger that stays make the picture jump
        return;
    }

    const Rect view = m_control->camera->Pixels();
    // As shares of the view, the threshold and the drag do not depend on the resolution: the
    // middle is (0.5, 0.5) in a window of any size.
    const glm::vec2 point = (fingers[0].position - view.min) / view.Size();
    if (fingers[0].isNew) {
        beginTouchMousePos = point;
        isScroll = false;
        m_bClickUI = !CheckClickArea(point) || Touch::IsOverScreen(fingers[0].position);
    }
    if (m_bClickUI) return;
    const glm::vec2 moved = glm::abs(point - beginTouchMousePos);
    if (!isScroll && std::max(moved.x, moved.y) <= threshold) return;
    // The frame that passes the threshold starts from the present point, so its step is 0 and the
    // distance already covered causes no jump.
    if (!std::exchange(isScroll, true)) prevMousePos = point;
    // Previous minus present, so the ground goes along with the finger: 0.1 of the view to the
    // right pans 2.1 units to the left at a `dragSpeed` of 1. The speed counts squared, so 2 pans
    // four times as far.
    const glm::vec2 way = (std::exchange(prevMousePos, point) - point) * VIEW_SIZE * dragSpeed * dragSpeed;
    m_control->Scroll(way.x, way.y);
}

void CameraTouch::Pinch() {
    const Input::Finger &one = Input::Fingers()[0], &other = Input::Fingers()[1];
    if (one.delta != glm::vec2(0) && other.delta != glm::vec2(0)) {
        const glm::vec2 gap = one.position - other.position, before = gap - one.delta + other.delta;
        // Compares the line between the fingers with that of the frame before. A cosine of at most
        // 0.7, a turn of about 45 degrees or more, is no pinch; nor are two fingers on one point,
        // where both sides are 0.
        bool isTwist = std::abs(glm::dot(gap, before)) <= 0.7f * glm::length(gap) * glm::length(before);
        if (!isTwist) touchZoomSpeed = glm::length(gap) - glm::length(before);
    }
    ZoomBy(Clock::Delta() * 3 * touchZoomSpeed);
    // The speed fades while the fingers rest: a frame of 0.02 s leaves 0.7 of it. The clamp keeps
    // a frame longer than 1/15 s from reversing the zoom.
    touchZoomSpeed *= Clamp01(1 - 15 * Clock::Delta());
}

void CameraTouch::MapControllInPC() {
    for (const InputEvent& event : Input::Events())
        if (event.kind == InputEvent::WHEEL && !Touch::IsOverScreen(Input::Position()))
            ZoomBy(event.y * zoomSpeed);
    if (!m_isZooming) return;

    float goal = currentZoom, pace = 4;
    if (avoidClipping) {
        const Ray back{GetObject().WorldPosition(), m_control->camera->Rotation() * glm::vec3(0, 0, -1)};
        if (RayHit hit = m_control->camera->GetBoard()->Cast(back, -currentZoom)) {
            // Stays a bit before the obstacle: a hit at 20 gives a zoom of -17. With a pace of 50,
            // a frame of 0.02 s already gets there in one step.
            goal = -hit.distance * 0.85f;
            pace = 50;
        }
    }
    glm::vec3 view = m_control->GetMoveAndZoomCamera();
    view.z = std::lerp(view.z, goal, Clamp01(Clock::Delta() * pace));
    m_control->SetMoveAndZoomCamera(view);
    // Ends near the goal as far as the map's limits let it go, or as soon as the control did not
    // keep the value it was given. Otherwise a goal beyond the limits would keep the zoom running.
    m_isZooming =
        std::abs(view.z - std::clamp(goal, m_control->MinScroll.z, m_control->MaxScroll.z)) > 0.02f &&
        view.z == m_control->GetMoveAndZoomCamera().z;
}

void CameraTouch::ZoomBy(float change) {
    // A new zoom starts from where the camera is, since a drag, a cut or an overview may have left
    // `currentZoom` stale. Zooms are below 0, so the distances 8 and 30 become the range from -30
    // to -8.
    if (!std::exchange(m_isZooming, true)) currentZoom = m_control->GetMoveAndZoomCamera().z;
    currentZoom = std::clamp(currentZoom + change, -maxZoomDistance, -minZoomDistance);
}
