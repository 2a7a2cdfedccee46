/*
 * Keeps the enabled listeners in the order of enabling, so disabling the last one gives the ear
 * back to the one before it.
 */
#include "engine/sound/SoundListener.h"

#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(SoundListener, Component);

static Static<std::vector<SoundListener*>> s_active;

void SoundListener::OnEnable() {
    s_active->push_back(this);
}

void SoundListener::OnDisable() {
    std::erase(*s_active, this);
}

Ref<SoundListener> SoundListener::Current() {
    return s_active->empty() ? nullptr : s_active->back();
}
