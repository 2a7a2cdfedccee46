#pragma once
#include <string>
#include <vector>

#include "engine/objects/Component.h"

class Label;

/// What passes the time while the game starts: music, and tips in turn.
class IntroMusic : public Component {
public:
    static constexpr int INTRO_THEME = -1, MAIN_THEME = -9;

    void OnStart() override;
    /// One of the opening's pieces, by its place, or a theme. The tips begin with a theme.
    void SoundMusicPlay(int soundOpening);

    std::vector<std::string> audioClip_listIntro;

protected:
    std::string audioClip_efxIntro, audioClip_bgmMain, audioClip_bgmIntro;
    Ref<Object> tooltip_Panel;
    Ref<Label> tooltip_Text;
    float tooltip_MaxTime = 3;  // seconds for each
    int tooltip_MaxCount = 10;

private:
    Routine showTooltip();

    Ptr<RunningRoutine> tooltipRoutine;
};
