/*
 * Plays the states of a controller on an object, layer by layer. What changes while playing is
 * kept in one Running, made on the first question or order and thrown away by Rebind, which first
 * puts the object's old values back. Each frame moves every layer on through Step, which cuts the
 * frame's time into parts at transitions and at ends of blends, and then Show applies the result
 * once for all layers. Events and listeners may hide the object or replace the Running in the
 * middle of this, so the code checks for that after each call that can reach them.
 */
#include "engine/motion/Animator.h"

#include "engine/base/Log.h"
#include "engine/motion/ClipRun.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(Animator, Component)
FIELDS(m_Controller, m_Clips, m_Speed, m_RealTime, stateEntered);

using Condition = AnimatorController::Condition;
using Parameter = AnimatorController::Parameter;
using Transition = AnimatorController::Transition;

static constexpr int MOST_TURNS = 100;       // in one frame; states without a length may lead in a circle
static constexpr double A_MOMENT = 0.00001;  // seconds: what rounding leaves over

// One layer in motion. `run` belongs to `state`; `next` and `nextRun` count only while `over` is
// above 0. Until the blend ends, `state` is still the old one, and that is what questions about
// the layer are answered with.
struct Animator::Layer {
    const AnimatorController::Layer* plan = nullptr;
    size_t state = 0;
    ClipRun run;
    std::optional<size_t> entered;  // the state that began and whose listeners have yet to hear of it

    // While `state` becomes `next`, which takes `over` seconds.
    size_t next = 0;
    ClipRun nextRun;
    double over = 0, blended = 0;

    const AnimatorController::State& State() const { return plan->states[state]; }
    const AnimatorController::State& Next() const { return plan->states[next]; }
    bool IsBlending() const { return over > 0; }
    // With `over` 0.2 and `blended` 0.05 the next state has a share of 0.25. The test keeps a
    // layer that is not blending from dividing by 0.
    float Share() const { return IsBlending() ? static_cast<float>(blended / over) : 0; }

    /// False when an event ended or restarted what runs here.
    bool Advance(Animator& owner, double seconds) {
        // An event of the old state may already have changed this layer, so the next state must
        // not be moved after a false.
        if (!run.Advance(owner, seconds * SpeedOf(State()))) return false;
        blended += seconds;
        return !IsBlending() || nextRun.Advance(owner, seconds * SpeedOf(Next()), Share());
    }
    // The run is moved, not started again: the new state goes on from where it got to during the
    // blend.
    void EndBlend() {
        state = next;
        run = std::move(nextRun);
        over = 0;
    }
    static double SpeedOf(const AnimatorController::State& state) {
        // A negative speed counts as 0, so such a state stands still and does not run backwards.
        return static_cast<double>(std::max(state.speed, 0.f));
    }
};

// All that one start of the controller has changed. It is counted so that OnAnimate can hold on to
// it while an event puts another in its place.
struct Animator::Running : Counted {
    Ptr<AnimatorController> controller;  // the layers point into it
    std::vector<float> parameters;
    std::vector<Layer> layers;
    Originals originals;

    bool IsTrigger(const Condition& condition) const {
        return controller->parameters[condition.parameter].kind == Parameter::TRIGGER;
    }
    bool Holds(const Condition& c) const {
        float value = parameters[c.parameter];
        switch (c.test) {
            case Condition::IS:
                return value != 0;
            case Condition::IS_NOT:
                return value == 0;
            case Condition::ABOVE:
                return value > c.value;
            case Condition::BELOW:
                return value < c.value;
            default:
                return value == c.value;
        }
    }

    /// What leaves the present state first within `seconds`, which then says when. Null: nothing does.
    const Transition* Choose(const Layer& layer, double& seconds) const {
        const Transition* chosen = nullptr;
        auto consider = [&](const Transition& transition) {
            auto& conditions = transition.conditions;
            if (!std::all_of(conditions.begin(), conditions.end(), [&](auto& c) { return Holds(c); })) return;
            // Time left until the clip has run `at` times, first in seconds of the clip, then at
            // the state's speed. With `at` 1, 0.9 rounds done, a length of 2 and speed 2, 0.2
            // seconds are missing and the transition is due in 0.1. At speed 0 the division gives
            // infinity, so it is not due in any frame. A clip of length 0 misses nothing and can
            // be left at once.
            double missing = (transition.at - layer.run.Rounds()) * layer.run.Length();
            double due = missing > 0 ? missing / Layer::SpeedOf(layer.State()) : 0;
            // `seconds` shrinks to the best moment so far, so a later candidate must be strictly
            // earlier. On a tie the first one stands: those from any state go before the state's
            // own, and each list goes in its written order.
            if (due > seconds || (chosen && due == seconds)) return;
            chosen = &transition;
            seconds = due;
        };
        for (auto& transition : layer.plan->fromAny) {
            auto& conditions = transition.conditions;
            // A bool that stays set would otherwise start its own state anew again and again. A
            // trigger is used up by the transition, so it may lead back to the same state.
            if (transition.to != layer.state ||
                std::any_of(conditions.begin(), conditions.end(), [&](auto& c) { return IsTrigger(c); }))
                consider(transition);
        }
        for (auto& transition : layer.State().transitions) consider(transition);
        return chosen;
    }
};

// Constructor and destructor stand here because the header only declares Running, and the pointer
// to it needs the whole type.
Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::OnEnable() {
    m_time.Begin();
    // Shows the first state right away, so the object isn't seen in its unanimated look until the
    // next OnAnimate.
    if (Run()) Show(*m_running);
}

void Animator::OnDisable() {
    if (!GetObject().ActiveInScene()) Rebind();
}

void Animator::OnAnimate() {
    Ptr<Running> running = Run();  // an event may put another in its place
    if (!running) return;
    // The clock is asked once for all layers, so they stay in step. A negative speed gives
    // negative seconds, which are raised to 0 below.
    double seconds = static_cast<double>(m_time.Passed(m_RealTime) * m_Speed);
    for (Layer& layer : running->layers) {
        Step(*running, layer, std::max(seconds, 0.0));
        if (!IsActive() || m_running != running) return;
    }
    Show(*running);
}

/// Brings a layer further. When an event hides the object, goes to another state or exchanges the controller,
/// the rest of the frame is left out.
void Animator::Step(Running& running, Layer& layer, double seconds) {
    for (int turn = 0; turn < MOST_TURNS; ++turn) {
        // Told before a transition is chosen, so parameters that a listener sets already count in
        // this turn. A state entered in the very last turn is told of in the next frame.
        TellEntered(layer);
        if (!IsActive() || m_running.Get() != &running) return;
        // A blend is not overrun: with 0.03 seconds of it left in a frame of 0.05, this turn takes
        // 0.03 and the next one plays the remaining 0.02 in the new state. Nothing is chosen
        // during a blend, so a trigger set meanwhile waits for its end.
        double part = layer.IsBlending() ? std::min(seconds, layer.over - layer.blended) : seconds;
        const Transition* leaving = layer.IsBlending() ? nullptr : running.Choose(layer, part);
        // A transition due later in the frame is not taken yet. The layer first advances to that
        // moment, and the next turn finds the transition due at once, apart from rounding.
        // Triggers are cleared before entering, so each starts one transition.
        if (leaving && part < A_MOMENT) {
            for (auto& condition : leaving->conditions)
                if (running.IsTrigger(condition)) running.parameters[condition.parameter] = 0;
            Enter(running, layer, leaving->to, leaving->over);
            continue;
        }
        if (!layer.Advance(*this, part)) return;
        seconds -= part;
        // When neither a blend ended nor a transition is waiting, `part` was all the time there
        // was and the layer is done.
        if (layer.IsBlending() && layer.blended >= layer.over)
            layer.EndBlend();
        else if (!leaving)
            return;
    }
}

// With `over` 0 the state is replaced at once, which also breaks off a blend under way. Otherwise
// the old state runs on and the new one starts beside it from 0.
void Animator::Enter(Running& running, Layer& layer, size_t state, float over) {
    Ptr<AnimationClip> clip = FindClip(layer.plan->states[state].clip);
    layer.entered = state;
    layer.over = static_cast<double>(over);
    layer.blended = 0;
    if (layer.IsBlending()) {
        layer.next = state;
        layer.nextRun.Start(clip, 0, &running.originals);
    } else {
        layer.state = state;
        layer.run.Start(clip, 0, &running.originals);
    }
}

void Animator::TellEntered(Layer& layer) {
    if (!layer.entered) return;
    // Emptied before anyone is told: a listener that calls Play sets `entered` again, and that
    // must not be lost.
    auto& state = layer.plan->states[*std::exchange(layer.entered, {})];
    Guard("stateEntered", [&] {
        std::string operation = state.enter, name = state.name;
        stateEntered.Raise(name);
        if (!operation.empty()) GetObject().Send(operation, name);
    });
}

// The present state is applied in full and the next one over it by its share, so the order
// matters. Exactly one of the two gets true as last argument, the next one from a share of one
// half on.
void Animator::Show(Running& running) {
    for (Layer& layer : running.layers) {
        bool isMostlyNext = layer.Share() >= 0.5f;
        layer.run.Show(GetObject(), 1, !isMostlyNext);
        if (layer.IsBlending()) layer.nextRun.Show(GetObject(), layer.Share(), isMostlyNext);
    }
}

void Animator::SetController(Ptr<AnimatorController> controller) {
    if (controller == m_Controller) return;
    m_Controller = std::move(controller);
    Rebind();
}

void Animator::Play(std::string_view state, float from, int layer) {
    auto* found = GetLayer(layer);
    auto* wanted = found ? found->plan->Find(state) : nullptr;
    if (!wanted) {
        Log::Warning("the animator of " + GetObject().Path() + " has no state " + std::string(state));
        return;
    }
    Layer& playing = m_running->layers[static_cast<size_t>(layer)];
    // GetLayer has made the Running if there was none, so it can be used here. The state's place
    // comes from its address within the layer's list. Listeners are not told now but in the next
    // Step.
    Enter(*m_running, playing, static_cast<size_t>(wanted - playing.plan->states.data()), 0);
    // Started a second time because only now is the length of the clip known: 0.5 of a clip of 2
    // seconds starts at 1 second.
    playing.run.Start(playing.run.Clip(), static_cast<double>(from) * playing.run.Length(),
                      &m_running->originals);
}

void Animator::Rebind() {
    // Taken out first, so a loop in OnAnimate sees that its Running is no longer the current one.
    // The old values go back before a new Running starts its clips, which must begin from the
    // object's own look.
    Ptr<Running> before = std::exchange(m_running, nullptr);
    if (before)
        for (auto& [path, restore] : before->originals) restore();
    if (IsActive() && Run()) Show(*m_running);
}

// Const, since mere questions may be the first to need it. It works on a hidden object too, so
// parameters set there are kept. Null only without a controller.
const Ptr<Animator::Running>& Animator::Run() const {
    if (m_running || !m_Controller) return m_running;
    m_running = New<Running>();
    m_running->controller = m_Controller;
    for (auto& parameter : m_Controller->parameters) m_running->parameters.push_back(parameter.value);
    for (auto& plan : m_Controller->layers) {
        Layer& layer = m_running->layers.emplace_back();
        layer.plan = &plan;
        // The first state counts as entered, but its listeners hear of it in the first Step and
        // not in here. It exists because the reader refuses layers without states.
        layer.entered = 0;
        layer.run.Start(FindClip(plan.states[0].clip), 0, &m_running->originals);
    }
    return m_running;
}

Ptr<AnimationClip> Animator::FindClip(const std::string& name) const {
    if (name.empty()) return nullptr;
    for (auto& clip : m_Clips)
        if (clip && clip->name == name) return clip;
    // An object with a Figure gets its clip from there or not at all; content/clips is not asked.
    if (Ref<Figure> figure = GetObject().Get<Figure>()) return figure->Clip(name);
    return AnimationClip::Find(name);
}

void Animator::SetParameter(std::string_view name, float value) {
    if (!Run()) return;
    // The controller's parameters and the values in the Running go by the same index. The
    // controller is shared, so only the copy in the Running may change.
    auto& all = m_Controller->parameters;
    for (size_t i = 0; i < all.size(); ++i) {
        if (all[i].name != name) continue;
        m_running->parameters[i] = value;
        return;
    }
    Log::Debug("the animator of " + GetObject().Path() + " has no parameter " + std::string(name));
}

float Animator::GetParameter(std::string_view name) const {
    if (!Run()) return 0;
    auto& all = m_Controller->parameters;
    auto found = std::find_if(all.begin(), all.end(), [&](auto& p) { return p.name == name; });
    return found == all.end() ? 0 : m_running->parameters[static_cast<size_t>(found - all.begin())];
}

std::vector<std::string> Animator::ParameterNames() const {
    std::vector<std::string> names;
    if (m_Controller)
        for (auto& parameter : m_Controller->parameters) names.push_back(parameter.name);
    return names;
}

const Animator::Layer* Animator::GetLayer(int layer) const {
    bool isThere = Run() && layer >= 0 && static_cast<size_t>(layer) < m_running->layers.size();
    return isThere ? &m_running->layers[static_cast<size_t>(layer)] : nullptr;
}

std::string Animator::StateName(int layer) const {
    auto* found = GetLayer(layer);
    return found ? found->State().name : "";
}

std::string Animator::StateTag(int layer) const {
    auto* found = GetLayer(layer);
    return found ? found->State().tag : "";
}

float Animator::StateLength(int layer) const {
    auto* found = GetLayer(layer);
    if (!found) return 0;
    float length = static_cast<float>(found->run.Length());
    // A clip of 2 seconds at speed 0.5 takes 4. At speed 0 or below the plain length of the clip
    // is given, as there is nothing to divide by.
    return found->State().speed > 0 ? length / found->State().speed : length;
}

float Animator::StateTime(int layer) const {
    auto* found = GetLayer(layer);
    return found ? static_cast<float>(found->run.Rounds()) : 0;
}

std::string Animator::ClipName(int layer) const {
    auto* found = GetLayer(layer);
    return found && found->run.Clip() ? found->run.Clip()->name : "";
}

std::string Animator::TransitionName(int layer) const {
    auto* found = GetLayer(layer);
    if (!found || !found->IsBlending()) return "";
    return found->plan->name + "." + found->State().name + " -> " + found->plan->name + "." +
           found->Next().name;
}

// Goes through the controller and not the Running, so asking starts nothing. Clips are told apart
// by address, so two of the same name may both be in the list; ClipLength then takes the first.
std::vector<Ptr<AnimationClip>> Animator::Clips() const {
    std::vector<Ptr<AnimationClip>> clips;
    if (!m_Controller) return clips;
    for (auto& layer : m_Controller->layers)
        for (auto& state : layer.states)
            if (auto clip = FindClip(state.clip);
                clip && std::find(clips.begin(), clips.end(), clip) == clips.end())
                clips.push_back(clip);
    return clips;
}

float Animator::ClipLength(std::string_view name) const {
    for (auto& clip : Clips())
        if (clip->name == name) return clip->length;
    return -1;
}
