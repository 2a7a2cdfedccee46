/*
 * Makes the shared runner on first use, and anew whenever the stored reference is found empty.
 */
#include "net/plexo/RoutineRunner.h"

#include "engine/base/Static.h"
#include "engine/objects/Scenes.h"

Ref<Plexo::Engine::RoutineRunner> Plexo::Engine::RoutineRunner::Instance() {
    static Static<Ref<RoutineRunner>> s_instance;
    if (!*s_instance) {
        Ref<Object> object = Object::Make("RoutineRunner");
        Scenes::Keep(*object);
        *s_instance = object->Add<RoutineRunner>();
    }
    return *s_instance;
}
