#pragma once
#include <glm/mat4x4.hpp>

#include "engine/objects/Object.h"
#include "engine/screen/ScreenPart.h"

class CanvasElements;
class ScreenCamera;

/// Draws the graphics below its object, depth first, later ones over earlier ones. Every scene's root carries
/// one, whose rectangle follows the window. One below another canvas keeps its own rectangle; it is for what
/// needs an order of its own.
///
/// On screens the world's unit is a pixel of the window, counted from its bottom left: `WorldPosition` of any
/// element and the position of a touch compare at once. Everything else is in units of the design.
class Canvas : public ScreenPart {
public:
    Canvas();
    ~Canvas() override;

    int Order() const { return m_order; }
    void SetOrder(int order);  // higher ones are drawn over lower ones; equal ones as they were enabled

    /// A nested one is not cut by the masks that it stands in: for what opens over everything around it.
    bool IsFree() const { return m_IsFree; }

    /// The camera that shows it. Without one it is drawn as if a camera of the depth `Order()` did.
    Ref<ScreenCamera> Camera() const { return m_camera; }
    void SetCamera(Ref<ScreenCamera> camera);

    /// Pixels in a unit of the design.
    float ScaleFactor() const;
    bool IsNested() const;
    Canvas& Outermost();  // itself when it isn't nested

    /// From pixels of the window to units of this canvas's rectangle, and back.
    glm::vec2 FromScreen(glm::vec2 pixels) const;
    glm::vec2 ToScreen(glm::vec2 place) const;

    Kind PartKind() const override { return CANVAS; }
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    /// Gives the object of an outermost canvas the rectangle of the window. It always has that: whoever moves
    /// it sees it back there with the next layout.
    void FitToWindow();
    /// Where its pixels lie on the window.
    Rect Pixels() const;
    /// For the screens: what it draws.
    CanvasElements& Elements();

protected:
    int m_order = 0;
    bool m_IsFree = false;
    Ref<ScreenCamera> m_camera;

private:
    Ptr<CanvasElements> m_elements;
};
