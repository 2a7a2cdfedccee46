/*
 * Offers ItsDestroyTime as a handler; it destroys the whole object, not just this component.
 */
#include "framework/components/DestroyMe.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"

COMPONENT(DestroyMe, Component) HANDLERS(ItsDestroyTime);

void DestroyMe::ItsDestroyTime() {
    GetObject().Destroy();
}
