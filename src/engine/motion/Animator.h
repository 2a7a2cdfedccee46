#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/AnimationClip.h"
#include "engine/motion/AnimatorController.h"
#include "engine/motion/MotionTime.h"
#include "engine/objects/Component.h"

/// Moves its object and those below it through the states of a controller. It answers while its object is
/// hidden, and keeps what it is told there. Hiding the object sets everything back: it will begin anew, and
/// look as before its first clip. Disabling only the animator leaves all as it stands.
///
/// Layers count from 0; most controllers have one.
class Animator : public Component {
public:
    Animator();
    ~Animator() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnAnimate() override;

    const Ptr<AnimatorController>& Controller() const { return m_Controller; }
    void SetController(Ptr<AnimatorController> controller);  // begins anew with it

    /// Goes into a state at once, from its beginning or from a share of its length. An unknown one changes
    /// nothing and gives a line in the log.
    void Play(std::string_view state, float from = 0, int layer = 0);
    /// First states, parameters as at the start, the object as before the first clip.
    void Rebind();

    // Parameters; unknown ones read as 0. A trigger stays set until a transition uses it.
    void SetTrigger(std::string_view name) { SetParameter(name, 1); }
    void ResetTrigger(std::string_view name) { SetParameter(name, 0); }
    void SetBool(std::string_view name, bool value) { SetParameter(name, value ? 1 : 0); }
    bool GetBool(std::string_view name) const { return GetParameter(name) != 0; }
    void SetInt(std::string_view name, int value) { SetParameter(name, static_cast<float>(value)); }
    int GetInt(std::string_view name) const { return static_cast<int>(GetParameter(name)); }
    void SetFloat(std::string_view name, float value) { SetParameter(name, value); }
    float GetFloat(std::string_view name) const { return GetParameter(name); }
    std::vector<std::string> ParameterNames() const;

    // The current state; without a controller empty texts and 0. While it becomes another it is still the old
    // one.
    std::string StateName(int layer = 0) const;
    std::string StateTag(int layer = 0) const;
    float StateLength(int layer = 0) const;  // seconds, at its speed
    float StateTime(int layer = 0) const;    // in lengths of its clip: 1.5 is the middle of the second round
    std::string ClipName(int layer = 0) const;
    /// "Dummy.Atk -> Dummy.Idle" while one state becomes another, else empty.
    std::string TransitionName(int layer = 0) const;

    /// All clips of its states, each once.
    std::vector<Ptr<AnimationClip>> Clips() const;
    /// Seconds; -1 when no state plays a clip of that name.
    float ClipLength(std::string_view clip) const;

    float Speed() const { return m_Speed; }
    void SetSpeed(float speed) { m_Speed = speed; }

    Event<std::string> stateEntered;  // its name

protected:
    Ptr<AnimatorController> m_Controller;
    std::vector<Ptr<AnimationClip>> m_Clips;  // of its own; they go before those of content/clips
    float m_Speed = 1;
    bool m_RealTime = false;  // else game time

private:
    struct Layer;
    struct Running;
    const Ptr<Running>& Run() const;
    const Layer* GetLayer(int layer) const;  // null when there is none
    void SetParameter(std::string_view name, float value);
    float GetParameter(std::string_view name) const;
    Ptr<AnimationClip> FindClip(const std::string& name) const;

    void Step(Running& running, Layer& layer, double seconds);
    void Enter(Running& running, Layer& layer, size_t state, float over);
    void TellEntered(Layer& layer);
    void Show(Running& running);

    MotionTime m_time;
    mutable Ptr<Running> m_running;  // made by the first question or order; empty without a controller
};
