#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Component.h"

class TweenPosition;

/// Starts several moves together, each after a delay of its own, when it is first shown.
class UITweenObject : public Component {
public:
    struct st_UiTween : Record {
        Ref<TweenPosition> uiTween;
        glm::vec3 fromPosition{0}, toPosition{0};
        float duration = 0.3f, delay = 0;  // seconds
    };

    /// Shows the objects and starts the moves, also once more.
    void RefreshObjects();

    void OnCreate() override { RefreshObjects(); }

protected:
    std::vector<st_UiTween> listTween;
};
