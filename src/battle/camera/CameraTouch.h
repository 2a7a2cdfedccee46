#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Component.h"

class InGameCameraControl;

/// Lets the player move the camera of its object: one finger pans, two fingers or the wheel zoom.
class CameraTouch : public Component {
public:
    /// Whether a touch there, as shares of the view, may begin a drag.
    bool CheckClickArea(glm::vec2 point) const;

    void OnCreate() override;
    void OnUpdate() override;

protected:
    bool bScrollOn = true;
    bool avoidClipping = false;  // the zoom stops before what stands in the way
    float dragSpeed = 1;
    float zoomSpeed = 1.5f;  // for each notch of the wheel
    float minZoomDistance = 8, maxZoomDistance = 30;

private:
    bool IsLobby() const;  // of the labyrinth: there is no battle
    bool IsOpen() const;
    void MapControllInPhone(bool& isScroll, float threshold);
    void MapControllInPC();
    void Pinch();
    void ZoomBy(float change);

    Ref<InGameCameraControl> m_control;
    glm::vec2 beginTouchMousePos{0}, prevMousePos{0};
    bool m_bClickUI = false;
    bool m_isZooming = false;  // towards `currentZoom`
    float currentZoom = 0, touchZoomSpeed = 0;
    bool m_isLobbyScroll = false;
};
