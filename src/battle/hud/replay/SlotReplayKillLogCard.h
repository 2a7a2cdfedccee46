#pragma once
#include "engine/objects/Component.h"

class CanvasGroup;
class Image;
class PlayerBase;

/// Who has felled whom. It slides in, stays a while, and fades.
class SlotReplayKillLogCard : public Component {
public:
    void SetCardData(const PlayerBase& attacker, const PlayerBase& defender);
    void ShowCard(bool visible);  // at once, and it stays so

protected:
    Ref<Object> goPanel;
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> AttackerHeroIcon, DefenderHeroIcon, AttackerFrame, DefenderFrame;
    float Appear = 0.5f, Waiting = 4, Disappear = 0.5f;  // seconds

private:
    Routine PlayAni();
};
