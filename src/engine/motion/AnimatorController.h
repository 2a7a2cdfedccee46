#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ptr.h"

struct SceneElement;

/// The states of an animated thing, and what leads from one to another. Many animators share one.
///
///     <animator name="Unit">
///       <trigger name="triggerAttack1"/> <bool name="boolDie"/>
///       <state name="Idle" clip="stand"/>                            the first one is the start
///       <state name="Atk" clip="attack" tag="busy" speed="1.5">
///         <go to="Idle" at="1" over="0.1"/>                          when the clip has run once
///       </state>
///       <any> <go to="Atk" when="triggerAttack1"/> <go to="Die" when="boolDie"/> </any>
///       <layer name="Face"> … </layer>                               states of their own, at the same time
///     </animator>
///
/// in content/animators/. Conditions are `trigger`, `bool`, `!bool`, `number>2`, `number<2`, `number=2`;
/// several stand behind each other with a blank.
class AnimatorController : public Counted {
public:
    struct Parameter {
        enum Kind { BOOL, TRIGGER, INT, FLOAT };
        std::string name;
        Kind kind = BOOL;
        float value = 0;  // at the start
    };
    struct Condition {
        enum Test { IS, IS_NOT, ABOVE, BELOW, EQUAL };
        int parameter = 0;  // its place in `parameters`
        Test test = IS;
        float value = 0;
    };
    struct Transition {
        int to = 0;                         // its place among the states of the layer
        std::vector<Condition> conditions;  // all of them
        float at = -1;                      // earliest moment, in lengths of the clip; below 0: at any time
        float over = 0;                     // seconds in which one motion becomes the other
        bool mayRepeat = false;             // from any state: also from the one it leads to
    };
    struct State {
        std::string name, tag;
        std::string clip;  // of the object's figure or of content/clips; empty: nothing moves
        float speed = 1;
        std::string enter;  // operation to call, with the state's name, when it begins
        std::vector<Transition> transitions;
    };
    struct Layer {
        std::string name;
        std::vector<State> states;
        std::vector<Transition> fromAny;

        int Find(std::string_view state) const;  // -1: none
    };

    std::string name;
    std::vector<Parameter> parameters;
    std::vector<Layer> layers;  // at least one

    /// From content/animators; empty, with a line in the log, when there is none.
    static Ptr<AnimatorController> Find(std::string_view name);
    static Ptr<AnimatorController> Read(const SceneElement& element);
};
