/*
 * Blends the two colours and gives the result to the object's Graphic, looked up at each call;
 * without one nothing happens.
 */
#include "engine/motion/tweens/TweenColor.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Graphic.h"

COMPONENT(TweenColor, Tween) FIELDS(from, to);

void TweenColor::Show(float share) {
    if (Ref<Graphic> graphic = GetObject().Get<Graphic>()) graphic->SetColor(Color::Between(from, to, share));
}
