#pragma once
#include "engine/objects/Component.h"

class BoardCamera;
class PictureOnBoard;
class PlayerBase;

/// Fills the picture behind a unit in its cut scene, in the colour of its element and with its portrait.
/// Meanwhile the camera sees nothing of the land.
class CutSceneBackdrop : public Component {
public:
    void Show(PlayerBase& unit, BoardCamera& camera);
    void OnLateUpdate() override;
    void OnDisable() override;

protected:
    Ref<Object> m_Canvas;  // stands before the camera; the picture is 10 of its units high
    Ref<Object> m_Side;    // holds the portrait, and comes nearer to the middle in a narrow window
    Ref<PictureOnBoard> m_Portrait;
    std::vector<Ref<PictureOnBoard>> m_Tinted;

private:
    Ref<BoardCamera> m_camera;
};
