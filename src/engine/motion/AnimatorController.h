#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ptr.h"

struct SceneElement;

/// The states of an animated thing, and what leads from one to another. Many animators share one.
///
///     <animator>
///       <trigger name="triggerAttack1"/> <bool name="boolDie"/> <float name="Speed" value="1"/>
///       <state name="Idle" clip="stand"/>                       the first one is the start
///       <state name="Atk" clip="attack" tag="busy" speed="1.5">
///         <go to="Idle" at="1" over="0.1"/>                     when the clip has run once
///       </state>
///       <any>                                                   from every state
///         <go to="Atk" when="triggerAttack1"/>
///         <go to="Die" when="boolDie"/>
///       </any>
///       <layer name="Face"> … </layer>                          states of its own, at the same time; the
///       name
///                                                               of the first layer is `layer` of the
///                                                               animator
///     </animator>
///
/// in content/animators, or as the `<controller>` of an Animator in a scene file. `when` has conditions with
/// blanks between them, all of which must hold: a trigger or a bool, `!bool`, `number>2`, `number<2`,
/// `number=2`.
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
        size_t parameter = 0;  // its place in `parameters`
        Test test = IS;
        float value = 0;
    };
    struct Transition {
        size_t to = 0;  // its place among the states of the layer
        std::vector<Condition> conditions;
        double at = 0;   // not before its clip has run so often
        float over = 0;  // seconds in which one motion becomes the other
    };
    struct State {
        std::string name, tag;
        std::string clip;  // of the figure, of the animator or of content/clips; empty: nothing moves
        float speed = 1;
        std::string enter;  // operation to call when it begins, with its name
        std::vector<Transition> transitions;
    };
    struct Layer {
        std::string name = "Base Layer";
        std::vector<State> states;  // at least one
        /// These lead to the state itself only by a trigger.
        std::vector<Transition> fromAny;

        const State* Find(std::string_view state) const;  // null when there is none
    };

    std::vector<Parameter> parameters;
    std::vector<Layer> layers;  // at least one

    /// From content/animators; empty, with a line in the log, when there is none.
    static Ptr<AnimatorController> Find(std::string_view name);
    static Ptr<AnimatorController> Read(const SceneElement& element);
};
