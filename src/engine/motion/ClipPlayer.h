#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/motion/AnimationClip.h"
#include "engine/motion/MotionTime.h"
#include "engine/objects/Component.h"

class ClipRun;

/// Plays clips by name, without states: loading marks, an effect that is rewound and played again. Its first
/// clip plays by itself whenever the object is shown, unless `playAtOnce` is false. Where no name is given,
/// the first clip is meant.
class ClipPlayer : public Component {
public:
    ClipPlayer();
    ~ClipPlayer() override;
    void OnEnable() override;
    void OnAnimate() override;

    /// From where it stands; what has run to its end begins anew. False when there is no such clip.
    bool Play(std::string_view clip = {});
    void Stop();    // where it stands
    void Rewind();  // the object is at once as at the beginning; what plays goes on from there
    bool IsPlaying() const { return m_isPlaying; }
    float Length(std::string_view clip = {}) const;  // seconds; -1 when there is no such clip

protected:
    std::vector<Ptr<AnimationClip>>
        m_Clips;  // of content/clips, by their names, or written in the scene file
    bool m_PlayAtOnce = true;
    bool m_RealTime = false;  // else game time

private:
    Ptr<AnimationClip> Find(std::string_view clip) const;

    MotionTime m_time;
    std::unique_ptr<ClipRun> m_run;
    bool m_isPlaying = false;
};
