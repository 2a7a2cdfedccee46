#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/Curve.h"
#include "engine/objects/Value.h"

struct FigureClip;
struct SceneElement;

/// What changes over a stretch of time: properties of an object and of those below it, and operations that
/// are called at their moment. Animators and clip players play it.
///
///     <clip name="Popup_Show" length="0.3" loop="false">
///       <track property="scale" keys="0:0.8 1:1" curve="back-out"/>
///       <track object="Panel/Glow" property="alpha" keys="0:0 0.2:1 0.3:0"/>
///       <track object="Icon" property="sprite" frames="0:icon_a 0.1:icon_b"/>
///       <event time="0.2" call="event_Sound" text="POPUP_OPEN"/>
///     </clip>
///
/// in content/clips/, or among the `<Clips>` of an Animator or a ClipPlayer in a scene file.
class AnimationClip : public Counted {
public:
    struct Track {
        std::string object;    // path below the animated object; empty: itself
        std::string property;  // position, x, y, scale, angle, alpha, color, active, sprite, Image.m_Fill …
        std::vector<Curve> curves;  // one for each number of the property
        struct Frame {
            float time = 0;
            std::string text;
        };
        std::vector<Frame> frames;  // in place of curves, for texts and names: each stands until the next
    };
    struct Event {
        float time = 0;
        std::string operation;  // of HANDLERS, of the components of the animated object
        Value argument;
    };

    std::string name;
    float length = 0;  // seconds
    bool isLooping = false;
    std::vector<Track> tracks;
    std::vector<Event> events;  // by time

    /// From content/clips; empty, with a line in the log, when there is none.
    static Ptr<AnimationClip> Find(std::string_view name);
    static Ptr<AnimationClip> Read(const SceneElement& element);
    /// Frames of a figure, shown through its `Figure`.
    static Ptr<AnimationClip> From(const FigureClip& clip);
};
