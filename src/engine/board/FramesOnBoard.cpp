/*
 * Works out from the game time since it was enabled which frame is due, puts that into `sprite`,
 * and leaves shape and drawing to PictureOnBoard. No state advances between draws: each `Mesh`
 * starts from the clock.
 */
#include "engine/board/FramesOnBoard.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/Figures.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(FramesOnBoard, PictureOnBoard) FIELDS(m_Figure, m_Delay, m_Speed, m_Loop);

void FramesOnBoard::OnEnable() {
    PictureOnBoard::OnEnable();
    m_shownAt = Clock::GameTime();
    if (!Figures::Has(m_Figure)) Log::Error("there is no figure " + m_Figure);
}

Ptr<MeshData> FramesOnBoard::Mesh() {
    Ptr<AnimationClip> clip = Figures::FindClip(m_Figure, "play");
    if (!clip) return nullptr;
    // With a delay of 0.5 and a speed of 2, 0.75 s after the start stand for 0.5 s of the clip.
    // During the delay the time is negative; fmod keeps the sign, so loops wait, too.
    float time = (static_cast<float>(Clock::GameTime() - m_shownAt) - m_Delay) * m_Speed;
    if (m_Loop) time = std::fmod(time, clip->length);
    if (time < 0 || time >= clip->length) return nullptr;

    const auto& frames = clip->tracks.front().frames;
    auto next = std::ranges::upper_bound(frames, time, {}, &AnimationClip::Track::Frame::time);
    sprite = Sprites::Find(std::prev(next)->text);
    return PictureOnBoard::Mesh();
}

Ptr<Sprite> FramesOnBoard::FirstFrame() const {
    Ptr<AnimationClip> clip = Figures::FindClip(m_Figure, "play");
    return clip ? Sprites::Find(clip->tracks.front().frames.front().text) : nullptr;
}
