/*
 * Turns a scene element into a controller whose transitions and conditions refer to states and
 * parameters by index, so that animators need no names while playing. The reader goes in a fixed
 * order: all parameters, then the layer formed by the root itself, then nested layers, and within
 * a layer all states before any transition. Whatever names something unknown is reported and left
 * out. Controllers found by name are kept in a map and shared, so they must not change once
 * animators play them.
 */
#include "engine/motion/AnimatorController.h"

#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/base/Static.h"
#include "engine/motion/KeyText.h"
#include "engine/objects/SceneText.h"

namespace {

using Controller = AnimatorController;

// Also tells parameters from other tags: an empty answer means that the element is something else.
std::optional<Controller::Parameter::Kind> KindOf(std::string_view tag) {
    if (tag == "bool") return Controller::Parameter::BOOL;
    if (tag == "trigger") return Controller::Parameter::TRIGGER;
    if (tag == "int") return Controller::Parameter::INT;
    if (tag == "float") return Controller::Parameter::FLOAT;
    return {};
}

/// Reads the states of a controller; parameters and states are known before the transitions name them.
class Reader {
public:
    explicit Reader(Controller& controller) : m_controller(controller) {}

    void Read(const SceneElement& root) {
        for (auto& child : root.children)
            if (auto kind = KindOf(child.tag)) ReadParameter(child, *kind);
        // The root is read as a layer of its own and comes first, so its states are those of layer
        // 0 and nested layers count from 1.
        ReadLayer(root);
        for (auto& child : root.children)
            if (child.tag == "layer") ReadLayer(child);
    }

private:
    void ReadParameter(const SceneElement& element, Controller::Parameter::Kind kind) {
        Controller::Parameter parameter{std::string(TextOf(element, "name")), kind};
        // A bool is set only by the word "true"; the other kinds, triggers included, take a number
        // and start at 0 without one.
        if (kind == Controller::Parameter::BOOL)
            parameter.value = TextOf(element, "value") == "true" ? 1 : 0;
        else
            parameter.value = NumberOf(element, "value", 0);
        m_controller.parameters.push_back(parameter);
    }

    void ReadLayer(const SceneElement& element) {
        Controller::Layer layer;
        // Without a name of its own the layer keeps the default from its declaration.
        if (element.tag == "layer" || element.Find("layer"))
            layer.name = TextOf(element, element.tag == "layer" ? "name" : "layer");
        // States are all added before the second pass, for two reasons: a transition may lead to a
        // state written further down, and the second pass hands out references into `states`,
        // which would dangle if the list still grew.
        for (auto& child : element.children)
            if (child.tag == "state") ReadState(child, layer);
        if (layer.states.empty()) return element.Complain("there is no state");
        size_t state = 0;
        for (auto& child : element.children) {
            // ReadState adds one entry for each state element, so this counter finds the entry
            // that belongs to the child.
            if (child.tag == "state")
                ReadTransitions(child, layer, layer.states[state++].transitions);
            else if (child.tag == "any")
                ReadTransitions(child, layer, layer.fromAny);
            else if (!KindOf(child.tag) && child.tag != "layer")
                child.Complain("an animator has no " + child.tag);
        }
        m_controller.layers.push_back(std::move(layer));
    }

    static void ReadState(const SceneElement& element, Controller::Layer& layer) {
        Controller::State& state = layer.states.emplace_back();
        state.name = TextOf(element, "name");
        state.tag = TextOf(element, "tag");
        state.clip = TextOf(element, "clip");
        state.enter = TextOf(element, "enter");
        state.speed = NumberOf(element, "speed", 1);
    }

    void ReadTransitions(const SceneElement& element, const Controller::Layer& layer,
                         std::vector<Controller::Transition>& transitions) {
        for (auto& child : element.children) {
            std::string to(TextOf(child, "to"));
            auto* state = layer.Find(to);
            if (child.tag != "go" || !state) {
                child.Complain(child.tag == "go" ? "there is no state " + to : "a state has no " + child.tag);
                continue;
            }
            Controller::Transition transition;
            // The address within the list gives the index: the third state becomes 2.
            transition.to = static_cast<size_t>(state - layer.states.data());
            transition.at = static_cast<double>(NumberOf(child, "at", 0));
            transition.over = std::max(NumberOf(child, "over", 0), 0.f);
            bool isRead = true;
            // Several blanks in a row give empty parts, which are skipped; ReadCondition looks at
            // the first character and needs one. After the first failure the remaining conditions
            // are not read.
            for (auto condition : Split(TextOf(child, "when"), ' '))
                if (!condition.empty()) isRead = isRead && ReadCondition(condition, child, transition);
            // With neither, the transition would hold in each turn and the state could never last.
            if (transition.conditions.empty() && !child.Find("at"))
                child.Complain("this would leave the state at once: it needs at or when");
            else if (isRead)
                transitions.push_back(std::move(transition));
        }
    }

    bool ReadCondition(std::string_view text, const SceneElement& element,
                       Controller::Transition& transition) {
        Controller::Condition condition;
        std::string_view name = text;
        if (text[0] == '!') {
            condition.test = Controller::Condition::IS_NOT;
            // "!boolDie" gives IS_NOT with the name "boolDie". "Speed>2" has its sign at 5 and
            // gives ABOVE with "Speed" and 2. A bare name keeps the default test IS, which holds
            // for any value but 0.
            name.remove_prefix(1);
        } else if (size_t sign = text.find_first_of("<>="); sign != std::string_view::npos) {
            condition.test = text[sign] == '>'   ? Controller::Condition::ABOVE
                             : text[sign] == '<' ? Controller::Condition::BELOW
                                                 : Controller::Condition::EQUAL;
            name = text.substr(0, sign);
            auto value = ParseFloat(text.substr(sign + 1));
            if (!value) return element.Complain(std::string(text) + " compares with no number"), false;
            condition.value = *value;
        }
        auto& all = m_controller.parameters;
        auto found = std::find_if(all.begin(), all.end(), [&](auto& p) { return p.name == name; });
        if (found == all.end()) return element.Complain("there is no parameter " + std::string(name)), false;
        condition.parameter = static_cast<size_t>(found - all.begin());
        transition.conditions.push_back(condition);
        return true;
    }

    Controller& m_controller;
};

Static<std::map<std::string, Ptr<Controller>, std::less<>>> s_controllers;

}  // namespace

const AnimatorController::State* AnimatorController::Layer::Find(std::string_view state) const {
    auto found = std::find_if(states.begin(), states.end(), [&](auto& s) { return s.name == state; });
    return found == states.end() ? nullptr : &*found;
}

Ptr<AnimatorController> AnimatorController::Find(std::string_view name) {
    if (auto known = s_controllers->find(name); known != s_controllers->end()) return known->second;
    auto element = SceneTexts::Read("animators/" + std::string(name));
    // A null is kept as well, so a name without a readable controller is tried only once.
    return (*s_controllers)[std::string(name)] = element ? Read(*element) : nullptr;
}

Ptr<AnimatorController> AnimatorController::Read(const SceneElement& element) {
    auto controller = New<AnimatorController>();
    Reader(*controller).Read(element);
    // Null when no layer could be read, so whoever gets a controller from here can count on a
    // first layer with a first state.
    return controller->layers.empty() ? nullptr : controller;
}
