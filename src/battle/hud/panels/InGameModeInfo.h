#pragma once
#include "battle/hud/HudPart.h"

class Label;

/// Says that nothing is at stake: in a raid for practice, and against the player's own defence.
class InGameModeInfo : public HudPart<InGameModeInfo> {
public:
    void OnEnable() override;
    void UpdateModeInfo(bool isActive);

protected:
    Ref<Object> goPracticeMode;

private:
    void OnGameStart(bool) { UpdateModeInfo(true); }
};

/// In a guild war: how long the opponent is still reserved for this attack.
class InGameShowTimer : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;
    static std::string TextOf(int secondsLeft);

protected:
    Ref<Object> m_panel;
    Ref<Label> m_timer;

private:
    void Init(bool bActive);

    int m_secondsShown = -1;
};
