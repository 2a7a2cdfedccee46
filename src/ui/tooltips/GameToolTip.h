#pragma once
#include <vector>

#include "ui/tooltips/TooltipTrigger.h"

/// Shows tooltips that stand in the scene itself. For a text in the common panel there is `bl_ToolTipItem`.
class GameToolTip : public TooltipTrigger {
public:
    GameToolTip() : TooltipTrigger(0.5f) {}
    void OnCreate() override;

protected:
    bool OnShowToolTip() override;
    void OnHideToolTip(float wait) override;
    void ShowToolTip(bool isShown, float wait);

    std::vector<Ref<Object>> listTooltipObject;  // an Animator on one gets `Fade`
    float FadeSpeed = 1;
    bool moveMousePosition = false;  // switches it off
};
