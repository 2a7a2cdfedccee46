#pragma once
#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"
#include "engine/screen/ScreenPart.h"
#include "engine/screen/input/Pointer.h"

class Graphic;
class Image;

/// Base of what players press: it looks different while it is held down and while it cannot be used.
class Selectable : public ScreenPart, public PressHandler, public HoverHandler {
public:
    /// Its own switch. `CanBeUsed` also asks the groups above, and whether it is active.
    bool IsInteractable() const { return m_IsInteractable; }
    void SetInteractable(bool interactable);
    bool CanBeUsed() const;

    /// The picture whose sprite changes; by default the image of its own object.
    Ref<Image> Target() const;
    void SetTarget(Ref<Image> target) { m_target = target; }

    /// What multiplies its colours while it cannot be used; white changes nothing.
    void SetDisabledColor(const Color& color);
    /// Held down it is scaled by this, and keeps its picture and its colours.
    void ShowHeldByScale(float scale);
    /// Multiplies the colours of everything below its object, as its state asks.
    Color StateColor() const;
    bool IsHeld() const { return m_isHeld && m_isOver; }

    Kind PartKind() const final { return SELECTABLE; }
    void OnEnable() override;
    void OnDisable() override;
    void OnPress(const Pointer& pointer) override;
    void OnRelease(const Pointer& pointer) override;
    void OnEnter(const Pointer& pointer) override;
    void OnLeave(const Pointer& pointer) override;

    /// Brings its looks in line with its state; groups call it when they change.
    virtual void ShowState();

protected:
    bool m_IsInteractable = true;
    Ref<Image> m_target;
    Color m_downColor{0.85f, 0.85f, 0.85f, 1};
    Color m_disabledColor{1, 1, 1, 0.45f};
    Ptr<Sprite> m_downSprite;
    Ptr<Sprite> m_disabledSprite;
    float m_downScale = 1;

private:
    bool m_isHeld = false, m_isOver = false;
    bool m_isScaled = false;
    Color m_color;  // of its state
};
