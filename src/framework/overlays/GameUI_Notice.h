#pragma once
#include "engine/base/Color.h"
#include "engine/objects/Component.h"

class Image;

/// The layers above all screens, where the overlays live, and four full-screen grounds that features switch
/// on and off. Made at first use, stays for the whole run.
class GameUI_Notice : public Component {
public:
    static Ref<GameUI_Notice> Instance();  // empty without its template, and once the client quits

    static void FindObjects() { Instance(); }  // for the start: makes it, and overlays with it
    static void ChangeTextFont();              // gives all overlays the font of the language

    static void EnableBlackBG(bool isShown);
    static void EnableTutorialBlackBG(bool isShown);
    static void EnableEmptyBG(bool isShown);
    /// Fades the ground in that colour in or out, after a delay. Seconds of game time.
    static void EnableFadeBG(bool bEnable, Color sColor, float Delay = 2, float duration = 0.5f);
    static void FadeBGFadeIn(float duration = 0.5f);
    static void FadeBGFadeOut(float duration = 0.5f);
    static bool GetFadeBGActive();

    Ref<Object> screenNotice;    // notices
    Ref<Object> screenFullView;  // over them: waiters, tips while loading

    void OnCreate() override;

protected:
    Routine FadeLater(bool bEnable, Color sColor, float delay, float duration);
    Routine Fade(bool isIn, float duration);
    void StartFade(bool isIn, float duration);

    Ref<Object> screenBlackBG, screenBlackTutorialBG, screenEmptyBG;
    Ref<Image> screenFadeBG;

private:
    Ptr<RunningRoutine> m_waiting, m_fading;
};
