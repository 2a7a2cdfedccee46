#pragma once
#include "engine/objects/Component.h"

class Animator;

/// The films with which the seasons begin. While one runs, it has the whole screen and the music.
class SeasonOpenings : public Component {
public:
    void Open_Openning(int season);
    void OnSkipButton();  // nothing when none runs
    bool IsRunning() const { return static_cast<bool>(m_OpenningRoutine); }

    void OnDisable() override { OnSkipButton(); }

protected:
    std::vector<Ref<Animator>> m_UIFX_Openings;  // by season
    Ref<Object> m_SkipButton;

private:
    void Play(int season, const std::string& music);
    Routine WaitEffectOpening(Ref<Animator> film);

    Ptr<RunningRoutine> m_OpenningRoutine;
};
