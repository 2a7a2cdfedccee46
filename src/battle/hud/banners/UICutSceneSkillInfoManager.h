#pragma once
#include <functional>

#include "battle/hud/HudPart.h"

class Image;
class Label;

/// What is seen while the HUD is hidden: the caption of a skill's cut scene, the button that skips a boss's
/// entrance or its change of phase, and the dark in which a battle ends.
class UICutSceneSkillInfoManager : public HudPart<UICutSceneSkillInfoManager> {
public:
    void OnEnable() override;

    void SetObjectActive(bool bEnable, int nSkillID);  // the caption; a skill without a line has none
    /// Shows the button, whose tap hides it and calls `endCutScene`. An empty one only hides it.
    void ShowSkipActive(std::function<void()> endCutScene);

protected:
    void OnButtonSkip();

    Ref<Object> sSkillPanel, sSkipBtn;
    Ref<Image> SkillImage, FinishBlackBGImage;
    Ref<Label> SkillName, SkillDesc;

private:
    void ShowCaption(int skill) { SetObjectActive(true, skill); }
    void HideCaption() { SetObjectActive(false, 0); }
    void FadeToFinish(float seconds, float alpha);
    void OnNextRound(float);

    std::function<void()> m_endCutScene;
};
