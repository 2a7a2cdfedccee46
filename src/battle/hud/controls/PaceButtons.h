#pragma once
#include "engine/objects/Component.h"

class Image;

/// The control bar's buttons for the speed of the battle and for how much its camera moves.
class PaceButtons : public Component {
public:
    void OnEnable() override;

    void OnGameSpeedClick();
    void OnCameraMovingClick();

protected:
    Ref<Image> m_sGameSpeedBtn, m_sGameCameraMovingBtn;  // their signs

private:
    void DrawSpeed();
    void DrawCamera();

    bool m_showsLockedSpeed = false;  // a third one, while the battle runs at the second
};
