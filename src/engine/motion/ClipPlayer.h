#pragma once
#include <string_view>
#include <vector>

#include "engine/motion/AnimationClip.h"
#include "engine/objects/Component.h"

/// Plays clips by name, without states: loading marks, an effect that is rewound and played again. The first
/// clip plays by itself when the object is shown, unless `playAtOnce` is false.
class ClipPlayer : public Component {
public:
    ClipPlayer();
    ~ClipPlayer() override;
    void OnEnable() override;
    void OnLateUpdate() override;

    /// From where it stands; a clip that has run to its end begins anew. Without a name: the first one. False
    /// when it has no such clip.
    bool Play(std::string_view clip = {});
    void Stop();    // and back to the beginning
    void Rewind();  // the object is at once as at the beginning; what plays goes on from there
    bool IsPlaying(std::string_view clip = {}) const;
    float Length(std::string_view clip = {}) const;  // seconds; -1 when it has no such clip

protected:
    std::vector<Ptr<AnimationClip>> m_Clips;
    bool m_PlayAtOnce = true;
    bool m_RealTime = false;  // else game time

private:
    struct Running;
    std::unique_ptr<Running> m_running;
};
