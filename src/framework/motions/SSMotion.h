#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Component.h"

enum class AnimType {
    NO_ANIM,    // none, also: at rest
    SHOW,       // the scene opens
    SHOW_BACK,  // what covered it is gone
    HIDE,       // it closes
    HIDE_BACK,  // another screen covers it
};
const char* Name(AnimType type);

/// Moves a scene when it comes and goes: an optional component on its root or below. The scene manager calls,
/// in this order, `Reset`, and a frame later `Time…` and `Play…` of the kind; then it waits.
class SSMotion : public Component {
public:
    virtual void Reset(AnimType) {}  // poses the start
    // Seconds to wait; up to 0.1 it waits until `IsAniFinish` instead.
    virtual float TimeShow() { return 0; }
    virtual float TimeShowBack() { return 0; }
    virtual float TimeHide() { return 0; }
    virtual float TimeHideBack() { return 0; }
    virtual void PlayShow() {}
    virtual void PlayShowBack() {}
    virtual void PlayHide() {}
    virtual void PlayHideBack() {}
    bool IsAniFinish() const { return m_State == AnimType::NO_ANIM; }

    void SetOffset(glm::vec2 offset);  // from where its rectangle belongs

protected:
    AnimType m_State = AnimType::NO_ANIM;
};
