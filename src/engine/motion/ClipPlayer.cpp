/*
 * Plays one clip at a time through a single ClipRun, which holds the position, while m_isPlaying
 * only says whether OnAnimate moves it. Play therefore resumes after Stop, and a finished run
 * keeps its clip until Play or Rewind starts it again.
 */
#include "engine/motion/ClipPlayer.h"

#include "engine/motion/ClipRun.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ClipPlayer, Component) FIELDS(m_Clips, m_PlayAtOnce, m_RealTime);

ClipPlayer::ClipPlayer() : m_run(std::make_unique<ClipRun>()) {}
ClipPlayer::~ClipPlayer() = default;

void ClipPlayer::OnEnable() {
    m_time.Begin();
    if (!m_PlayAtOnce) return;
    Play();
    Rewind();
}

void ClipPlayer::OnAnimate() {
    if (!m_isPlaying) return;
    // False means that an event called by Advance restarted the run, hid the object or removed
    // this player, so nothing here may be touched afterwards.
    if (!m_run->Advance(*this, static_cast<double>(m_time.Passed(m_RealTime)))) return;
    m_run->Show(GetObject());
    if (m_run->IsAtEnd()) m_isPlaying = false;
}

bool ClipPlayer::Play(std::string_view name) {
    Ptr<AnimationClip> clip = Find(name);
    if (!clip) return false;
    if (clip != m_run->Clip() || m_run->IsAtEnd()) m_run->Start(clip);
    m_isPlaying = true;
    return true;
}

void ClipPlayer::Stop() {
    m_isPlaying = false;
}

void ClipPlayer::Rewind() {
    m_run->Start(m_run->Clip() ? m_run->Clip() : Find({}));
    m_run->Show(GetObject());
}

float ClipPlayer::Length(std::string_view name) const {
    Ptr<AnimationClip> clip = Find(name);
    return clip ? clip->length : -1;
}

Ptr<AnimationClip> ClipPlayer::Find(std::string_view name) const {
    for (auto& clip : m_Clips)
        if (clip && (name.empty() || clip->name == name)) return clip;
    return nullptr;
}
