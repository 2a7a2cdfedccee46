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
///     <clip name="Popup_Show" length="0.3">
///       <track property="scale" keys="0:0.8 0.3:1" ease="back-out"/>
///       <track object="Panel/Glow" property="alpha" keys="0:0 0.2:1 0.3:0"/>
///       <track object="Icon" property="sprite" frames="0:icon_a 0.1:icon_b"/>
///       <event time="0.2" call="event_Sound" text="POPUP_OPEN"/>
///     </clip>
///
/// in content/clips, or among the `<clips>` of an Animator or a ClipPlayer in a scene file.
/// `AnimatedProperty` has the properties. An event's argument is `text`, `int` or `float`.
class AnimationClip : public Counted {
public:
    struct Track {
        std::string object;  // path below the animated object; empty: itself
        std::string property;
        std::vector<Curve> curves;  // one for each number of the property, or one for all
        struct Frame {
            float time = 0;
            std::string text;
        };
        std::vector<Frame> frames;  // in place of curves: names and texts, each stands until the next
    };
    struct Event {
        float time = 0;
        std::string operation;  // of the HANDLERS of the animated object's components
        Value argument;
    };

    std::string name;
    float length = 0;  // seconds; where the file says none, up to the last key
    bool isLooping = false;
    std::vector<Track> tracks;
    std::vector<Event> events;  // by time

    /// From content/clips; empty, with a line in the log, when there is none.
    static Ptr<AnimationClip> Find(std::string_view name);
    static Ptr<AnimationClip> Read(const SceneElement& element);
    /// Frames of a figure, shown through its `Figure`.
    static Ptr<AnimationClip> From(const FigureClip& clip);
};
