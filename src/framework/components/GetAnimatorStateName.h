#pragma once
#include <string>

#include "engine/objects/Component.h"

/// For developers: writes to the log which state the animator of its object enters.
class GetAnimatorStateName : public Component {
public:
    std::string GetCurrentAnimatorStateName() const;

    void OnUpdate() override;

private:
    std::string currentStateName;
};
