/*
 * Takes the name of the state just entered, looks it up in the animator's layers and plays that
 * state's clip on an active figure below.
 */
#include "battle/show/scripts/SpineAnimationBehavior.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(SpineAnimationBehavior, Component) HANDLERS(OnStateEnter);

void SpineAnimationBehavior::OnStateEnter(const std::string& state) {
    Ref<Figure> figure = GetObject().FindIn<Figure>(Object::ACTIVE);
    // Layers without the state are skipped.
    for (auto& layer : GetObject().Get<Animator>()->Controller()->layers)
        if (auto* entered = layer.Find(state); entered && figure) figure->Play(entered->clip);
}
