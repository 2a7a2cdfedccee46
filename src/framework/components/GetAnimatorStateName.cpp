/*
 * Compares the animator's state name with the last one on each update, and logs it only when it
 * differs.
 */
#include "framework/components/GetAnimatorStateName.h"

#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"

COMPONENT(GetAnimatorStateName, Component);

// Without an animator the name is empty, which the log shows as "Empty". As the remembered name
// starts empty too, that is logged only after a named state.
std::string GetAnimatorStateName::GetCurrentAnimatorStateName() const {
    Ref<Animator> animator = GetObject().Get<Animator>();
    return animator ? animator->StateName() : "";
}

void GetAnimatorStateName::OnUpdate() {
    std::string now = GetCurrentAnimatorStateName();
    if (now == currentStateName) return;
    currentStateName = now;
    UtilFunction::Log("GetAnimatorStateName AnimatorStateName = " + (now.empty() ? "Empty" : now));
}
