#pragma once
#include "engine/base/Static.h"
#include "engine/objects/Component.h"

/// A part of the HUD of which a battle has one, and which others call.
template <class T>
class HudPart : public Component {
public:
    static Ref<T> GetInstance() { return Instance(); }  // empty outside of a battle
    void OnCreate() override { Instance() = static_cast<T*>(this); }

private:
    static Ref<T>& Instance() {
        static Static<Ref<T>> instance;
        return *instance;
    }
};
