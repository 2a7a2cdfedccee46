#pragma once
#include "battle/field/PlayerBase.h"
#include "battle/hud/HudPart.h"
#include "data/quest/DataQuest_TutorialBE_Tip.h"

class CanvasGroup;
class Typewriter;

/// In the first stages the hero whose turn it is says what can be done just now; each tip once in a battle.
class InGameTutorialTipManager : public HudPart<InGameTutorialTipManager> {
public:
    using Tip = StructResource::stDataQuest_TutorialBE_Tip;

    void OnEnable() override;

    /// `nType` is a `DataQuest_TutorialBE_Tip::Action_State`.
    void CheckTutorialStatus(Ref<PlayerBase> sSelectUnit, int nType);
    void ShowInGameTutorialTip(const Tip& tip);

protected:
    void OnFinishTutorialTip();

    Ref<Typewriter> uiStoryText;
    Ref<CanvasGroup> uiStoryMovePanel;
    Ref<Object> uiBtn, EffectObject;

private:
    void OnTargetChosen(Ref<PlayerBase> unit);
    void OnHudShown(bool isShown);
    void Hide();
    Routine PointAt(Ref<Object> target);
    Routine FadeAway();
};
