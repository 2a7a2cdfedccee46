#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/motion/AnimatedProperty.h"
#include "engine/motion/AnimationClip.h"

class Component;

/// How properties were before a clip first changed them, by path.
using Originals = std::map<std::string, std::function<void()>>;

/// One running of a clip on an object: for animators, clip players and figures. Each event is called once in
/// each round, in order, however long the frames are.
class ClipRun {
public:
    /// `from` in seconds; events before it are left out. An empty clip moves nothing. What the object was
    /// like goes to `originals`.
    void Start(Ptr<AnimationClip> clip, double from = 0, Originals* originals = nullptr);
    void SetLooping(bool loops) { m_isLooping = loops && Length() > 0; }  // at first as the clip says

    /// Moves on and calls events; at each of them the object looks as it should at that moment. False when
    /// one of them ended or restarted this run, or hid the object.
    bool Advance(Component& owner, double seconds, float weight = 1);
    /// Sets what the tracks say now. Numbers are mixed with what stands there, names can't be.
    void Show(Object& object, float weight = 1, bool withNames = true);

    const Ptr<AnimationClip>& Clip() const { return m_clip; }
    double Time() const { return m_time; }
    double Length() const { return m_clip ? static_cast<double>(m_clip->length) : 0; }
    /// In lengths of the clip; one without a length has always run once.
    double Rounds() const { return Length() > 0 ? m_time / Length() : 1; }
    double TimeInRound() const {
        return m_isLooping ? std::fmod(m_time, Length()) : std::min(m_time, Length());
    }
    bool IsAtEnd() const { return !m_isLooping && m_time >= Length(); }

private:
    struct Bound {
        AnimatedProperty property;
        const AnimationClip::Track* track = nullptr;
        int frame = -1;  // shown last
    };
    void Bind(Object& object);
    double EventTime() const;  // when the next event is due
    void PassEvent();

    Ptr<AnimationClip> m_clip;
    Originals* m_originals = nullptr;
    std::vector<Bound> m_bound;
    bool m_isBound = false, m_isLooping = false;
    double m_time = 0;   // over all rounds
    size_t m_event = 0;  // the next one
    double m_round = 0;  // its round
    int m_starts = 0;
};
