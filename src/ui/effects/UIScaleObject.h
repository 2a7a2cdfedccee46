#pragma once
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Object.h"

/// Lets objects pop in: each grows from nothing after a delay of its own, once.
class UIScaleObject : public Component {
public:
    struct st_UiScale : Record {
        Ref<Object> uiScale;
        float toScale = 1;
        float duration = 0.2f, delay = 0;  // seconds of game time
    };

    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override;

protected:
    std::vector<st_UiScale> listScale;

private:
    void SetScales(bool areGrown);
};
