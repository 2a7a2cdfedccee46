#pragma once
#include "engine/screen/ScreenPart.h"

class Object;

/// Fades everything on its object and below, and says whether it can be used and touched.
class CanvasGroup : public ScreenPart {
public:
    float Alpha() const { return m_alpha; }
    void SetAlpha(float alpha);
    bool IsInteractable() const { return m_IsInteractable; }
    void SetInteractable(bool interactable);
    /// Whether its graphics take touches. Else these reach what lies behind.
    bool BlocksTouches() const { return m_blocksTouches; }
    void SetBlocksTouches(bool blocks);
    /// Groups above it do not count for what is in this one.
    bool IgnoresParents() const { return m_ignoreParents; }
    void SetIgnoresParents(bool ignores);

    /// Whether the groups on and above this object let it be used.
    static bool LetsUse(const Object& object);

    Kind PartKind() const override { return GROUP; }
    void OnEnable() override;
    void OnDisable() override;

protected:
    float m_alpha = 1;
    bool m_IsInteractable = true;
    bool m_blocksTouches = true;
    bool m_ignoreParents = false;

private:
    void TellSelectables();
};
