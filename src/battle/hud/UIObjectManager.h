#pragma once
#include "battle/hud/HudPart.h"

class CanvasGroup;
class Image;

/// The root of the HUD: hides it for cut scenes, announces the rounds, and covers the change between them.
class UIObjectManager : public HudPart<UIObjectManager> {
public:
    void OnEnable() override;

    void SetObjectActive(bool bEnable);
    void SetHighlightBG(bool bEnable);  // a shade over the board

protected:
    Ref<CanvasGroup> sCanvasMain;
    Ref<Object> sMoodPanel, m_curtain;
    Ref<Image> m_sHighlightBlackBG;

private:
    void CreateRound(int nCurrentRound, int nLastRound, bool bArrangeEnd, bool);
    void CreateRoundBG(float nDealy) { StartRoutine(SweepCurtain(nDealy)); }
    Routine SweepCurtain(float seconds);
    Routine MoveCurtain(float from, float to, float seconds);
    void DrawMoodBG();

    Ref<Object> m_banner;
    bool m_bHighlightBlackEnable = false;
};
